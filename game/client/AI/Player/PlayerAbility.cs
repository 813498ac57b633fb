/*
 * Drives one ability through its states, a step per update. Enter keeps the active ability or
 * starts the queued one. Update deals with preparing first, then closes the distance and turns the
 * player, and only after that launches the ability or updates it. Exit ends and clears it, unless
 * it is still in state NONE.
 */
using AV.Q4.Client.Core.Combat.Abilities;
using Quarry.Engine;

namespace AV.Q4.Client.Core.AI;

/// <summary>Carries out the player's ability: aims it if need be, takes position, and sees it to its end.</summary>
public sealed class PlayerAbility : PlayerWalkingState
{
    private const float MAX_ABILITY_ANGLE = 45;
    private const float DISTANCE_MOVEMENT_DURATION = 0.3f;

    private static readonly ILog m_log = new Log<PlayerAbility>();

    /// <summary>
    /// Set on entry; it limits how long a missing target may hold back the launch.
    /// </summary>
    private double m_turnsUntil;

    [Dependency] private CombatJoystick combatJoystickController { get; set; } = null!;
    [Dependency] private ICombat combat { get; set; } = null!;
    [Dependency] private ICombatTargetDetector targetDetector { get; set; } = null!;
    [Dependency] private PlayerAbilityController abilityController { get; set; } = null!;
    [Dependency] private PlayerCombatCharacter combatCharacter { get; set; } = null!;

    private IAbility? runningAbility => abilityController.activeAbility;

    public override void Enter()
    {
        m_turnsUntil = Time.Now + TURN_DURATION;
        if (runningAbility != null) return;
        targetDetector.UpdateState();
        if (!abilityController.TryStartQueuedAbility() || runningAbility == null) m_log.Error("Can't enter ability state. Ability not assigned.");
        else if (!runningAbility.isReady) throw new InvalidOperationException("Started unavailable ability!");
    }

    public override AIStateType Update()
    {
        // PlayerIdle reads this time when it is entered, so a press during the ability can still
        // bring a blow afterwards, within TURN_DURATION.
        if (combatJoystickController.isPressed) m_stateMachine.lastStrikeWish = Time.Now;
        if (runningAbility is not { } ability)
        {
            m_log.Error("Can't update ability state. Ability not assigned.");
            return AIStateType.IDLE;
        }
        if (ability.state is IAbility.State.CANCELED or IAbility.State.ANIMATED) return AIStateType.IDLE;
        if (ability.state == IAbility.State.PREPARING)
        {
            ability.UpdatePreparing();
            return GetPreparingAbilityState(ability);
        }
        if (targetDetector.mainTarget is { } target)
        {
            // Walking comes before turning, and both return early, so an ability that asks for
            // both goes on only within maxDistance and 45 degrees of the target. Steering by hand
            // during the walk cancels it.
            if (ability.needMoveToTarget && !m_stateMachine.IsCloseToTarget(ability.config.maxDistance))
            {
                if (isSteered) return Cancel(ability);
                movementController.SetDestination(target.pos, 1);
                return AIStateType.ABILITY;
            }
            if (ability.needRotateToTarget)
            {
                movementController.RotateTo(target.pos);
                if (!combatCharacter.IsRotatedToTarget(target, MAX_ABILITY_ANGLE)) return AIStateType.ABILITY;
            }
        }
        else if (ability.needMoveToTarget && ability.state == IAbility.State.NONE && TurnToNearest(ability)) return AIStateType.ABILITY;
        else if (ability.needTarget) return Cancel(ability);

        // Reached when the player is in position, or without a target if the ability needs none.
        movementController.Stop();
        if (ability.state == IAbility.State.NONE) Launch(ability);
        else ability.Update();
        return AIStateType.ABILITY;
    }

    public override void Exit()
    {
        if (runningAbility is not { } ability)
        {
            m_log.Error("Can't exit ability state. Ability not assigned.");
            return;
        }
        // The ability hasn't begun yet. It stays active, and begins when this state is entered again.
        if (ability.state == IAbility.State.NONE) return;
        ability.End();
        abilityController.ClearActiveAbility();
    }

    /// <summary>
    /// The controller's state decides: cancel leaves for idle, start fires the ability, and
    /// preparing shifts the aim by the current delta and stays here.
    /// </summary>
    private AIStateType GetPreparingAbilityState(IAbility ability)
    {
        switch (abilityController.prepareAbilityState)
        {
            case PrepareAbilityState.CANCEL: return Cancel(ability);
            case PrepareAbilityState.START:
                ability.Start();
                return AIStateType.ABILITY;
            case PrepareAbilityState.PREPARING:
                ability.UpdatePreparingAbilityPosition(abilityController.abilityAimDelta);
                return AIStateType.ABILITY;
            default:
                m_log.Error($"Not supported preparing ability state: {abilityController.prepareAbilityState}");
                return AIStateType.IDLE;
        }
    }

    private static AIStateType Cancel(IAbility ability)
    {
        ability.Cancel();
        return AIStateType.IDLE;
    }

    /// <summary>A blow at somebody behind the player: he turns first.</summary>
    private bool TurnToNearest(IAbility strike)
    {
        // With false, Update goes on to cancel an ability that needs a target and to launch one
        // that doesn't.
        if (Time.Now >= m_turnsUntil || combat.FindNearestToPlayer(strike) is not { } nearest) return false;
        // His weapon doesn't reach him, so he never becomes its target.
        if (!strike.needTarget && combatCharacter.IsRotatedToTarget(nearest, MAX_ABILITY_ANGLE)) return false;
        movementController.RotateTo(nearest.pos);
        // Looks again during the turn, so that a target found now sends the next update down the
        // branch that has one.
        targetDetector.UpdateState();
        return true;
    }

    private void Launch(IAbility ability)
    {
        // Set before Prepare or Start, and null when an ability that needs no target has found
        // none.
        ability.SetTarget(targetDetector.mainTarget);
        if (ability.config.prepared) ability.Prepare();
        else ability.Start();
        // Not awaited, so the ability's updates go on during the step. It comes after the start
        // because it checks whether the ability was cancelled.
        StepBack(ability).Forget(movementController);
    }

    /// <summary>Lets the player step back when he stands too close to his target for the ability's movement.</summary>
    private async Task StepBack(IAbility ability)
    {
        var distance = ability.performDistance;
        if (ability.state == IAbility.State.CANCELED || distance <= 0 || targetDetector.mainTarget is not { } target) return;
        var way = combatCharacter.pos - target.pos;
        // Far enough already. With a performDistance of 2 and the target 1.2 away, 1.44 is not
        // above 4, so he is moved along the same line to a point 2 away from it.
        if (way.LengthSquared() > distance * distance) return;
        await movementController.MoveFromTo(combatCharacter.pos, target.pos + way.Normalized() * distance, DISTANCE_MOVEMENT_DURATION);
    }
}
