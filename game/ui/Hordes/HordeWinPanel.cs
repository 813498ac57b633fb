using AV.Q4.Client.Core.Combat.Horde;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI;

/// <summary>Opens a moment after the last one fell.</summary>
public sealed class HordeWinPanel : TweenedWindow
{
    [Authored] private Button m_continueButton = null!;
    [Authored(Meaning = "Seconds")] private float m_openDelay = 2;

    [Dependency] private HordeModeManager hordeModeManager { get; set; } = null!;

    protected override void OnCreated()
    {
        base.OnCreated();
        this.CheckNotNull(m_continueButton);
        m_continueButton?.Clicked.Add(CloseNow);
        hordeModeManager.HordeDead += OnHordeDead;
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        m_continueButton?.Clicked.Remove(CloseNow);
        hordeModeManager?.HordeDead -= OnHordeDead;
    }

    private void OnHordeDead() => OpenLater().Forget(this);

    private async Task OpenLater()
    {
        await Wait.Seconds(m_openDelay, this);
        OpenNow();
    }
}
