/*
 * Sends the avatar's triggers through one command and runs the idle cycle on two timers.
 * ChangeState chooses a screen's state and sends its default trigger; a call to
 * DefaultAnimationStartHandler then starts the pause after which SwitchAnimation sends another
 * trigger, and EndIdle sends the exit trigger where one is needed. The cycle goes on only when
 * DefaultAnimationStartHandler is called again. A trigger that others execute on the same command
 * stops both timers.
 */
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Logger;
using Quarry.Engine;
using Quarry.Engine.Reactive;
using R3;

namespace Ambervale.Lodestar.MVVM.ViewModels;

/// <summary>
/// Decides how the avatar passes its time: a default movement for each screen, and now and then one of its other habits.
/// </summary>
public sealed class AvatarAnimationHandler
{
    private const string LOG_PREFIX = nameof(AvatarAnimationHandler);

    private readonly IConfigService m_configService;
    private readonly SerialDisposable m_pause = new();
    private readonly SerialDisposable m_exit = new();
    private AvatarAnimationsConfig? m_animationsConfig;
    private AvatarAnimationStateConfig? m_currentState;
    /// <summary>
    /// Set while a screen change waits for an exit movement; DefaultAnimationStartHandler sends its
    /// default trigger and clears it.
    /// </summary>
    private AvatarAnimationStateConfig? m_delayedState;
    /// <summary>
    /// The idle movement that still owes an exit trigger, or null when none does.
    /// </summary>
    private TriggerConfig? m_currentTriggerConfig;
    private int m_currentIndex;
    /// <summary>
    /// Tells GiveWay that the trigger comes from Send, so the handler doesn't stop its own timers.
    /// </summary>
    private bool m_isSending;

    public AvatarAnimationHandler(IConfigService configService)
    {
        m_configService = configService;
        animationEventCommand.Subscribe(_ => GiveWay());
    }

    /// <summary>Every trigger for the avatar, whoever sends it.</summary>
    public Command<AvatarAnimationEventData> animationEventCommand { get; } = new();

    public Command<AnimationBoolData> setAnimationBoolCommand { get; } = new();

    /// <summary>
    /// Does nothing before ChangeState has loaded the config, as the trigger is null until then.
    /// </summary>
    public void SendItemsConfirmedEvent() => Send(m_animationsConfig?.newItemConfirmedTrigger);

    public void SendNewItemEvent() => Send(m_animationsConfig?.newItemTrigger);

    /// <param name="name">One of the five states in <see cref="AvatarConstants"/>.</param>
    public void ChangeState(string name)
    {
        StopTimers();
        m_animationsConfig = m_configService.GetConfig<AvatarAnimationsConfig>(ConfigsNames.AVATAR_ANIMATIONS_CONFIGURATION);
        if (m_animationsConfig == null)
        {
            LogService.LogError("Cant find AvatarAnimationsConfig config", LOG_PREFIX);
            return;
        }
        if (name is not (AvatarConstants.AVATAR_SCREEN_NOT_CONFIGURED_STATE or AvatarConstants.AVATAR_SCREEN_CONFIGURED_STATE
            or AvatarConstants.CUSTOMIZE_SCREEN_STATE
            or AvatarConstants.CLICKER_SCREEN_STATE or AvatarConstants.PROFILE_SCREEN_STATE))
        {
            LogService.LogError("Unknown state", LOG_PREFIX);
            return;
        }
        m_currentState = m_animationsConfig.states.GetValueOrDefault(name);
        if (m_currentState == null) return;
        // If the idle movement needs an exit, or an earlier change is still waiting, the default
        // trigger is held back. A second change during that wait only replaces the state to go to,
        // since EndIdle has no exit trigger left to send.
        if (m_currentTriggerConfig is not { isNeedExit: true } && m_delayedState == null)
        {
            Send(m_currentState.defaultTrigger);
            return;
        }
        // The new default follows once the avatar has put its arms down.
        m_delayedState = m_currentState;
        EndIdle();
    }

    public void DefaultAnimationStartHandler()
    {
        StopTimers();
        if (m_currentState == null)
        {
            LogService.LogError("Dont have animation state config", LOG_PREFIX);
            return;
        }
        if (m_delayedState is { } delayed)
        {
            m_delayedState = null;
            Send(delayed.defaultTrigger);
            return;
        }
        if (m_currentState.switchBehaviour == AvatarAnimationSwitchBehaviour.NONE) return;
        m_pause.Disposable = Observable.Timer(TimeSpan.FromSeconds(m_currentState.timeToSwitchFromDefault)).Subscribe(_ => SwitchAnimation());
    }

    private void SwitchAnimation()
    {
        if (m_currentState is not { availableTriggers: { Count: > 0 } triggers } state) return;
        // When not random, the index moves on before use: with 3 triggers and the index at 0, the
        // order is 1, 2, 0. The index outlives a screen change, and the remainder keeps it within
        // a shorter list.
        m_currentIndex = state.switchBehaviour == AvatarAnimationSwitchBehaviour.RANDOM
            ? Luck.Looks.Next(triggers.Count)
            : (m_currentIndex + 1) % triggers.Count;
        var next = triggers[m_currentIndex];
        Send(next.triggerName);
        if (!next.isNeedExit) return;
        m_currentTriggerConfig = next;
        m_exit.Disposable = Observable.Timer(TimeSpan.FromSeconds(next.timeToEnd)).Subscribe(_ => EndIdle());
    }

    private void EndIdle()
    {
        var ended = m_currentTriggerConfig;
        m_currentTriggerConfig = null;
        Send(ended?.exitTriggerName);
    }

    /// <summary>
    /// A SerialDisposable disposes what it held when it gets a new value, so this cancels both
    /// waits.
    /// </summary>
    private void StopTimers() => m_pause.Disposable = m_exit.Disposable = Disposable.Empty;

    /// <summary>Stops the avatar's idle movements when something else moves it. They begin again once it stands still.</summary>
    private void GiveWay()
    {
        if (m_isSending) return;
        StopTimers();
        m_currentTriggerConfig = null;
    }

    private void Send(string? trigger)
    {
        if (trigger == null) return;
        m_isSending = true;
        animationEventCommand.Execute(new AvatarAnimationEventData(trigger));
        m_isSending = false;
    }
}
