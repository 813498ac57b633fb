using AV.Q4.Client.Traveling;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI;

/// <summary>Nothing is left of what the player defended.</summary>
public sealed class HordeDefeatPanel : TweenedWindow
{
    [Authored] private Button m_restartButton = null!;

    [Dependency] private IRestartLevelMediator restartLevelMediator { get; set; } = null!;

    protected override void OnCreated()
    {
        base.OnCreated();
        this.CheckNotNull(m_restartButton);
        m_restartButton?.Clicked.Add(Restart);
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        m_restartButton?.Clicked.Remove(Restart);
    }

    private void Restart()
    {
        restartLevelMediator.RestartCurrentLocation();
        CloseNow();
    }
}
