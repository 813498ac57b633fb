using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services;
using Quarry.Engine;
using Quarry.Engine.Ui;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.Engine;

/// <summary>The test group that the configs put the player into.</summary>
public sealed class AbTestView : TestBuildWidget
{
    [Authored] private Label m_abTestNameText = null!;

    protected override void Begin() =>
        Hold(ServiceLocator.Get<AbTestsViewModel>().abTestName.Subscribe(name => m_abTestNameText.Text = name ?? ""));
}
