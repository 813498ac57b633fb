/*
 * Runs normal play: Enter opens the windows and switches on joysticks, movement, target
 * highlighting, state machines and craft indicators, and Exit switches the same things off, so
 * whatever is added to one belongs in the other too. The overlay canvas is held back until the
 * tutorial is over: Enter listens for step changes, and OnStepChanged opens it and stops
 * listening.
 */
using AV.Q4.Client.Core.Craft;
using AV.Q4.Shared.Tutorial;

namespace AV.Q4.Client.Gameplay;

/// <summary>Play with everything on.</summary>
public sealed class DefaultGameplayState : GameplayState
{
    private static readonly string[] s_windows = ["InteractionPanel", "HUD", "Tutorial"];

    [Dependency("JoystickPlayer")] private IJoystickController playerJoystick { get; set; } = null!;
    [Dependency("JoystickCombat")] private IJoystickController combatJoystick { get; set; } = null!;
    [Dependency] private PlayerMovementController playerMovementController { get; set; } = null!;
    [Dependency] private ITargetHighlighterMediator targetHighlighterMediator { get; set; } = null!;
    [Dependency] private IStateMachinesMediator stateMachinesMediator { get; set; } = null!;
    [Dependency] private ICraftIndicatorsMediator craftIndicatorsMediator { get; set; } = null!;
    [Dependency] private ITutorialStateProvider tutorialStateProvider { get; set; } = null!;
    [Dependency] private ITutorialController tutorialController { get; set; } = null!;

    public override void Enter()
    {
        foreach (var name in s_windows) Open(windowManager.FindWindowByName(name));
        tutorialController.StepChanged += OnStepChanged;
        // Asked at once, because with the tutorial already over no further step may come to
        // trigger it.
        OnStepChanged();
        playerJoystick.SetActive(true);
        combatJoystick.SetActive(true);
        playerMovementController.Enabled = true;
        targetHighlighterMediator.SwitchState(true);
        stateMachinesMediator.UnpauseAll();
        craftIndicatorsMediator.EnableVisibleIndicators();
    }

    public override void Exit()
    {
        foreach (var name in s_windows) Close(windowManager.FindWindowByName(name));
        // Not in s_windows, since Enter may not have opened it; Close leaves it alone if it is
        // closed.
        Close(windowManager.FindWindowByName("HUDOverlayCanvas"));
        playerJoystick.SetActive(false);
        combatJoystick.SetActive(false);
        playerMovementController.Enabled = false;
        targetHighlighterMediator.SwitchState(false);
        stateMachinesMediator.PauseAll();
        craftIndicatorsMediator.DisableAllIndicators();
        // Needed when the mode ends before the tutorial does, or the next Enter would subscribe a
        // second time. Removing a handler that is already gone has no effect.
        tutorialController.StepChanged -= OnStepChanged;
    }

    /// <summary>The rest of the interface comes with the end of the tutorial.</summary>
    private void OnStepChanged()
    {
        if (!tutorialStateProvider.isTutorialOver) return;
        tutorialController.StepChanged -= OnStepChanged;
        Open(windowManager.FindWindowByName("HUDOverlayCanvas"));
    }
}
