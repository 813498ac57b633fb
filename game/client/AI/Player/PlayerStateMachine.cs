/*
 * Ties the player's states to the events that interrupt them. Init fills in the states, enters
 * IDLE and subscribes; Dispose undoes the subscriptions. Death, a finishing move and an immediate
 * reload change the state directly from their event handlers. Orders that have to wait are stored
 * as wishes instead, one for reloading and one for using, and the TryTake methods hand each out
 * once. Attack presses are kept as a time in lastStrikeWish, which states such as PlayerReload
 * write.
 */
using AV.Q4.Client.Core.AI.AIStateMachine;
using AV.Q4.Client.Core.Combat.Abilities;
using AV.Q4.Client.Signals;
using Quarry.Engine;

namespace AV.Q4.Client.Core.AI;

/// <summary>What the player's character does by itself: strike, use things, reload, die. Walking is the stick's business.</summary>
public sealed class PlayerStateMachine : BaseStateMachine, ICombatStateMachine
{
    /// <summary>Seconds for which he remembers what he wanted to use.</summary>
    private const float MEMORY = 3;

    /// <summary>R was pressed while an ability ran.</summary>
    private bool m_wantsToReload;

    /// <summary>
    /// The moment at which the wish to use something expires. The lowest double means that there is
    /// no wish, since the clock is never below it.
    /// </summary>
    private double m_wantsToUseUntil = double.MinValue;

    /// <summary>When the attack button was last held while something else ran. A tap just before its end brings its blow, too.</summary>
    public double lastStrikeWish { get; set; } = double.MinValue;

    public ICharacterAI characterAI { get; private set; } = null!;

    public bool hasActiveAbility => abilityController.activeAbility != null;

    /// <summary>A finishing move is suffered to its end.</summary>
    public override bool canUpdate => !characterAI.character.health.isDead || currentStateType == AIStateType.RECEIVE_FATALITY;

    [Dependency] public PlayerAbilityController abilityController { get; private set; } = null!;
    [Dependency] private IPlayerActionController playerActionController { get; set; } = null!;
    [Dependency] private ICombatTargetDetector targetDetector { get; set; } = null!;
    [Dependency] private IStateMachinesMediator stateMachinesMediator { get; set; } = null!;
    [Dependency] private ISignalBus signalBus { get; set; } = null!;
    [Dependency] private PlayerOrders orders { get; set; } = null!;
    [Dependency] private IGameTimeScaleProvider timeScaleProvider { get; set; } = null!;

    [Dependency(nameof(PlayerIdle))] private IAIState idleState { get; set; } = null!;
    [Dependency(nameof(PlayerChase))] private IAIState chaseState { get; set; } = null!;
    [Dependency(nameof(PlayerAttack))] private IAIState attackState { get; set; } = null!;
    [Dependency(nameof(PlayerInteraction))] private IAIState interactionState { get; set; } = null!;
    [Dependency(nameof(PlayerAbility))] private IAIState abilityState { get; set; } = null!;
    [Dependency(nameof(PlayerPerformFatality))] private IAIState playerPerformFatality { get; set; } = null!;
    [Dependency(nameof(PlayerReceiveFatality))] private IAIState playerReceiveFatality { get; set; } = null!;
    [Dependency(nameof(PlayerDead))] private IAIState playerDead { get; set; } = null!;
    [Dependency(nameof(PlayerReload))] private IAIState playerReload { get; set; } = null!;

    /// <summary>
    /// The states must be added before IDLE is entered, and the character must be set before its
    /// events are subscribed to. Whatever is subscribed here needs its counterpart in Dispose.
    /// </summary>
    public void Init(ICharacterAI characterAI)
    {
        this.characterAI = characterAI;
        AddState(AIStateType.IDLE, idleState);
        AddState(AIStateType.CHASE, chaseState);
        AddState(AIStateType.ATTACK, attackState);
        AddState(AIStateType.INTERACTION, interactionState);
        AddState(AIStateType.ABILITY, abilityState);
        AddState(AIStateType.PERFORM_FATALITY, playerPerformFatality);
        AddState(AIStateType.RECEIVE_FATALITY, playerReceiveFatality);
        AddState(AIStateType.DEAD, playerDead);
        AddState(AIStateType.RELOAD, playerReload);
        ChangeState(AIStateType.IDLE);
        stateMachinesMediator.RegisterStateMachine(this);
        signalBus.Subscribe<BeforeLocationUnload>(Reset);
        characterAI.character.fatalities.FatalityStarted += OnFatalityStarted;
        characterAI.character.health.Dead += OnDead;
        playerActionController.StartedReload += OnReloadStarted;
        playerActionController.interactionButton.Pressed += OnUsePressed;
    }

    public override void Dispose()
    {
        // Without Init there is no character and nothing was registered or subscribed, so there is
        // nothing to undo.
        if (characterAI == null) return;
        stateMachinesMediator.UnregisterStateMachine(this);
        signalBus.Unsubscribe<BeforeLocationUnload>(Reset);
        characterAI.character.fatalities.FatalityStarted -= OnFatalityStarted;
        characterAI.character.health.Dead -= OnDead;
        playerActionController.StartedReload -= OnReloadStarted;
        playerActionController.interactionButton.Pressed -= OnUsePressed;
    }

    /// <summary>Back to rest, in another place or another life.</summary>
    public void Reset()
    {
        ChangeState(AIStateType.IDLE);
        abilityController.Reset();
        m_wantsToReload = false;
        m_wantsToUseUntil = double.MinValue;
        // A finishing move that was cut short must not leave the game slow.
        timeScaleProvider.ScaleOut(0, 0).Forget(this);
    }

    /// <summary>On the level ground, and with nothing in between.</summary>
    public bool IsCloseToTarget(float requiredDistance)
    {
        // A main target must exist when this is called, as it is used without a check. Squares are
        // compared to spare a root: with a required distance of 3, a target 2.5 away gives 6.25
        // against 9 and is close enough, if the line to it is free.
        var (player, target) = (characterAI.character, targetDetector.mainTarget!);
        return player.pos.GetFlatDirectionTo(target.pos).LengthSquared() <= requiredDistance.Pow2() &&
            !Sight.HasObstaclesBetween(player, target, Sight.AnyLayer);
    }

    /// <summary>
    /// Reading the wish clears it, so one press leads to one reload at most.
    /// </summary>
    public bool TryTakeReloadWish()
    {
        var isWanted = m_wantsToReload;
        m_wantsToReload = false;
        return isWanted;
    }

    /// <summary>The key was pressed for a moment while he did something else.</summary>
    public bool TryTakeUseWish()
    {
        // A press at second 10 is remembered until 13: asked at 12.9 this is true, at 13 it is
        // false. The wish is cleared either way, so an expired one doesn't linger.
        var isWanted = Time.Now < m_wantsToUseUntil;
        m_wantsToUseUntil = double.MinValue;
        return isWanted;
    }

    private void OnUsePressed()
    {
        // Only an order that has to wait is stored. With another answer, an earlier wish stays
        // until it is taken, expires or is reset. A second waiting press starts the time anew.
        if (orders.Answer(PlayerOrder.USE) == OrderAnswer.WAITS) m_wantsToUseUntil = Time.Now + MEMORY;
    }

    private void OnFatalityStarted() => ChangeState(AIStateType.RECEIVE_FATALITY);

    private void OnDead() => ChangeState(AIStateType.DEAD);

    private void OnReloadStarted()
    {
        var answer = orders.Answer(PlayerOrder.RELOAD);
        // The state is checked as well as the answer, so that a reload can't pull a dead player
        // out of DEAD.
        if (answer == OrderAnswer.AT_ONCE && currentStateType != AIStateType.DEAD) ChangeState(AIStateType.RELOAD);
        // Assigned on every press, unlike the wish to use: an answer other than WAITS also erases
        // a reload wish left from before.
        m_wantsToReload = answer == OrderAnswer.WAITS;
    }
}
