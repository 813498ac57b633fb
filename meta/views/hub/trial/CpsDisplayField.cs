/*
 * Writes every new rate of the clicker to a label with one decimal and a point in any locale, so
 * 12 reads as 12.0.
 */
using System.Globalization;
using Ambervale.Lodestar.MVVM.ViewModels.Clicker;
using Ambervale.Lodestar.Services;
using Quarry.Engine;
using Quarry.Engine.Ui;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.Engine;

/// <summary>Clicks per second of the clicker.</summary>
public sealed class CpsDisplayField : TestBuildWidget
{
    [Authored] private Label m_cpsField = null!;

    protected override void Begin() => Hold(ServiceLocator.Get<ClickerViewModel>().clicksPerSecond.Subscribe(
        clicks => m_cpsField.Text = clicks.ToString("F1", CultureInfo.InvariantCulture)));
}
