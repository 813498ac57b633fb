using AV.Q4.Client.Core.Combat.Horde;
using AV.Q4.Client.Signals;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI;

/// <summary>Opens a moment after the last one fell.</summary>
public sealed class HordeWinPanel : TweenedWindow
{
    [Authored] private Button m_continueButton = null!;
    [Authored(Meaning = "Seconds")] private float m_openDelay = 2;

    private bool m_isDue;

    [Dependency] private HordeModeManager hordeModeManager { get; set; } = null!;
    [Dependency] private ISignalBus signalBus { get; set; } = null!;

    protected override void OnCreated()
    {
        base.OnCreated();
        m_continueButton?.Clicked.Add(CloseNow);
        hordeModeManager.HordeDead += OnHordeDead;
        signalBus.Subscribe<BeforeLocationUnload>(OnBeforeLocationUnload);
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        m_continueButton?.Clicked.Remove(CloseNow);
        hordeModeManager?.HordeDead -= OnHordeDead;
        signalBus?.Unsubscribe<BeforeLocationUnload>(OnBeforeLocationUnload);
    }

    private void OnHordeDead() => OpenLater().Forget(this);

    private void OnBeforeLocationUnload() => m_isDue = false;

    private async Task OpenLater()
    {
        m_isDue = true;
        await Wait.Seconds(m_openDelay, this);
        // Whoever has travelled meanwhile isn't told in the next place.
        if (m_isDue) this.OpenIfClosed();
        m_isDue = false;
    }
}
