using AV.Q4.Client.Gameplay;
using Quarry.Engine;

namespace AV.Q4.Client.Core.AI;

/// <summary>Stops the fight while a window covers it.</summary>
public sealed class StateMachinesActivityController : KeelBehaviour
{
    [Dependency] private IWindowManager windowManager { get; set; } = null!;
    [Dependency] private IStateMachinesMediator stateMachineMediator { get; set; } = null!;
    [Dependency] private IGameplayStateMachine gameplayStateMachine { get; set; } = null!;
    [Dependency] private IServerApi serverApi { get; set; } = null!;

    protected override void OnCreated()
    {
        windowManager.FullscreenWindowOpening += OnFullscreenWindowOpening;
        windowManager.FullscreenWindowClosing += OnFullscreenWindowClosing;
    }

    protected override void OnUpdate()
    {
        // Windows stop only game time. The rules count by the clock, so they have to be told how long the fight stood still.
        if (Time.IsStopped) serverApi.DelayFight(TimeSpan.FromSeconds(Time.UnscaledDelta));
    }

    protected override void OnDestroy()
    {
        if (windowManager == null) return;
        windowManager.FullscreenWindowOpening -= OnFullscreenWindowOpening;
        windowManager.FullscreenWindowClosing -= OnFullscreenWindowClosing;
    }

    private void OnFullscreenWindowOpening()
    {
        if (gameplayStateMachine.currentGameplayType == GameplayStateType.DEFAULT) stateMachineMediator.PauseAll();
    }

    private void OnFullscreenWindowClosing()
    {
        if (gameplayStateMachine.currentGameplayType == GameplayStateType.DEFAULT) stateMachineMediator.UnpauseAll();
    }
}
