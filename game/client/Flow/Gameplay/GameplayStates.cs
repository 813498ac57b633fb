/*
 * Sets up and takes down windows, controls and sound for the modes of play. GameplayStateMachine
 * gets the modes by name, calls Init on them once, and on a switch runs the old mode's Exit before
 * the new one's Enter. A mode therefore starts from what the last Exit left: after normal play,
 * with movement off and the state machines paused. Windows are looked up anew at each switch,
 * through the manager in the shared base class.
 */
using AV.Q4.Client.Content;
using AV.Q4.Client.Core.Combat.Weapon;
using AV.Q4.Client.Core.Craft;
using AV.Q4.Shared.Tutorial;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.SoundService;
using Quarry.Engine;
using Quarry.Engine.Sound;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Gameplay;

public abstract class GameplayState : IGameplayState
{
    [Dependency] protected IWindowManager windowManager { get; private set; } = null!;

    /// <summary>
    /// Called when the state machine is initialized, before any Enter; does nothing unless a mode
    /// overrides it.
    /// </summary>
    public virtual void Init() { }

    public abstract void Enter();

    public abstract void Exit();

    protected static void Open(IWindow? window) => window.OpenIfClosed();

    protected static void Close(IWindow? window) => window.CloseIfOpen();
}

/// <summary>Play with everything on.</summary>
public sealed class DefaultGameplayState : GameplayState
{
    /// <summary>
    /// Opened and closed together. HUDOverlayCanvas isn't among them, because it has to wait for
    /// the tutorial.
    /// </summary>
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
        // The tutorial may have ended long ago, and then no event would come to open the overlay.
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
        // Runs whether or not the overlay was opened in this round; a closed one stays as it is.
        Close(windowManager.FindWindowByName("HUDOverlayCanvas"));
        playerJoystick.SetActive(false);
        combatJoystick.SetActive(false);
        playerMovementController.Enabled = false;
        targetHighlighterMediator.SwitchState(false);
        stateMachinesMediator.PauseAll();
        craftIndicatorsMediator.DisableAllIndicators();
        // If the tutorial is still going the handler is attached, and the next Enter would add it
        // twice. If OnStepChanged has removed it already, this does nothing.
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

/// <summary>The controls of a mounted weapon take the place of the player's own.</summary>
public sealed class MountedWeaponGameplayState : GameplayState
{
    [Dependency] private IStaticWeaponProvider staticWeaponProvider { get; set; } = null!;
    [Dependency] private IStateMachinesMediator stateMachinesMediator { get; set; } = null!;

    public override void Enter()
    {
        var panel = windowManager.FindWindow<StaticWeaponPanel>();
        Open(panel);
        // The provider must have its weapon by now: the null check covers only the panel.
        panel?.AttachWeapon(staticWeaponProvider.staticWeapon!);
        // Normal play pauses the state machines as it ends, so they have to be set going again for
        // this mode.
        stateMachinesMediator.UnpauseAll();
    }

    public override void Exit()
    {
        Close(windowManager.FindWindow<StaticWeaponPanel>());
        stateMachinesMediator.PauseAll();
    }
}

public sealed class CutsceneGameplayState : GameplayState
{
    [Dependency] private IFadeController fadeController { get; set; } = null!;

    /// <summary>
    /// Leaving normal play closes the Tutorial window, so it has to be opened again for the
    /// cutscene.
    /// </summary>
    public override void Enter() => Open(windowManager.FindWindowByName("Tutorial"));

    public override void Exit()
    {
        // Not awaited, as Exit is synchronous: the next mode's Enter may run while the fade is
        // still going.
        fadeController.FadeOut().Forget(this);
        Open(windowManager.FindWindowByName("Tutorial"));
    }
}

public sealed class ExploringGameplayState : GameplayState
{
    [Dependency] private ISpeechBubbleTracker speechBubbleTracker { get; set; } = null!;

    public override void Enter()
    {
        speechBubbleTracker.HideAllBubbles();
        Open(windowManager.FindWindow<ExplorePanel>());
    }

    public override void Exit() => Close(windowManager.FindWindow<ExplorePanel>());
}

public sealed class DeadGameplayState : GameplayState
{
    public override void Enter() => Open(windowManager.FindWindow<DeathPanel>());

    public override void Exit() => Close(windowManager.FindWindow<DeathPanel>());
}

/// <summary>Leaves things as the mode before left them: no interface, no movement.</summary>
public sealed class EmptyGameplayState : GameplayState
{
    /// <summary>
    /// Coming from normal play, movement, joysticks and highlighting stay off, because that mode's
    /// Exit has just run.
    /// </summary>
    public override void Enter() { }

    public override void Exit() { }
}

public sealed class AVMetaState : GameplayState
{
    private const string HUB_TAP = "Tap";

    private static readonly ILog m_log = new Log("AVMetaModule");

    [Dependency] private IAudioSystem audioSystem { get; set; } = null!;

    public override void Enter()
    {
        Turn(ScreenOrientation.Portrait);
        audioSystem.DisableSound();
        // The hub's sounds don't come from the game's banks, but its buttons are of the same kit.
        AudioSource.ListenerVolume = 1;
        // The locator is read at each call, so no service is held here, and without a locator a
        // tap is silent.
        Control.CommonSound = static () => ServiceLocator.instance?.Resolve<IAudioService<AudioServiceItem>>().PlayEvent(HUB_TAP);
    }

    /// <summary>
    /// Orientation, listener volume and the common sound are static and outlive the mode, so what
    /// Enter changed is set again here.
    /// </summary>
    public override void Exit()
    {
        Turn(ProjectConst.defaultOrientation);
        audioSystem.EnableSound();
        AudioSource.ListenerVolume = 0;
        Control.CommonSound = null;
    }

    private static void Turn(ScreenOrientation orientation)
    {
        Screen.Orientation = orientation;
        // The second value is read back after setting, so the log shows whether the change took.
        m_log.Info($"Applied screen orientation: {orientation} [{Screen.Orientation}]");
    }
}
