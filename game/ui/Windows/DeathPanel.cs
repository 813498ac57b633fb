using AV.Q4.Client.Traveling;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client;

/// <summary>Try again, go home, or stand up where one fell.</summary>
public sealed class DeathPanel : TweenedWindow
{
    [Authored] private Button? m_resurrectButton;

    [Dependency] private IRestartLevelMediator restartLevelMediator { get; set; } = null!;

    [Dependency] private IServerApi serverApi { get; set; } = null!;

    [AuthoredAction]
    public void Retry() => restartLevelMediator.RestartCurrentLocation();

    [AuthoredAction]
    public void Leave() => restartLevelMediator.Leave();

    [AuthoredAction]
    public void Resurrect() => restartLevelMediator.Resurrect();

    protected override void OnStateChanged()
    {
        base.OnStateChanged();
        if (state != WindowState.Opening || m_resurrectButton == null) return;
        serverApi.UpdateResurrections();
        var game = serverApi.gameState;
        m_resurrectButton.Interactable = !game.wasResurrection && game.readOnlyPlayerProfile.readonlyDefaultResurrections.availableCount > 0;
    }
}
