using AV.Q4.Client.Core.Combat.Horde;
using AV.Q4.Client.Core.UpgradableEnvironment;
using AV.Q4.Client.Gameplay;
using Quarry.Engine;

namespace AV.Q4.Client.Core.Cutscene;

/// <summary>The fight is lost with the object that it watches: shows how, and lets the player try again.</summary>
public sealed class HordeDeadCutsceneStarter : KeelBehaviour
{
    [Authored] private DestroyableObject m_destroyableObject = null!;
    [Authored(Meaning = "Address of a template with a timeline")] private string m_cutscenePath = "";

    [Dependency] private ICutscenePlayer cutscenePlayer { get; set; } = null!;
    [Dependency] private IGameplayStateMachine gameplayStateMachine { get; set; } = null!;
    [Dependency] private IWindowManager windowManager { get; set; } = null!;
    [Dependency] private HordeModeManager hordeModeManager { get; set; } = null!;

    protected override void OnCreated()
    {
        m_destroyableObject.Destroyed += OnDestroyed;
    }

    protected override void OnDestroy() => m_destroyableObject?.Destroyed -= OnDestroyed;

    private void OnDestroyed()
    {
        hordeModeManager.NotifyPlayerDead();
        cutscenePlayer.PlayCutscene(m_cutscenePath, Transform, OnCutsceneFinished);
    }

    private void OnCutsceneFinished()
    {
        // The player may have left the place meanwhile.
        if (!this.IsAlive()) return;
        gameplayStateMachine.SwitchTo(GameplayStateType.DEFAULT);
        windowManager.FindWindow<HordeDefeatPanel>()?.OpenNow();
    }
}
