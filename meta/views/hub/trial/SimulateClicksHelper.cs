/*
 * Sends a click at the zero position from the frame update while the toggle is on; it starts
 * switched off.
 */
using System.Numerics;
using Ambervale.Lodestar.MVVM.ViewModels.Clicker;
using Ambervale.Lodestar.MVVM.Views.Engine;
using Ambervale.Lodestar.Services;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.MVVM.Views;

/// <summary>Taps the clicker ten times a second, as long as its switch is on.</summary>
public sealed class SimulateClicksHelper : TestBuildWidget
{
    private const float SECONDS_BETWEEN = 0.1f;

    [Authored] private Toggle m_needSimulateClicks = null!;

    private double m_nextClick;

    protected override void Begin() => m_needSimulateClicks.IsOn = false;

    protected override void OnUpdate()
    {
        if (!m_needSimulateClicks.IsOn || Time.RealNow < m_nextClick) return;
        // Counted from now and not from the time that was due, so a slow frame costs clicks and is
        // not made up for by a burst.
        m_nextClick = Time.RealNow + SECONDS_BETWEEN;
        ServiceLocator.Get<ClickerViewModel>().clickCommand.Execute(Vector3.Zero);
    }
}
