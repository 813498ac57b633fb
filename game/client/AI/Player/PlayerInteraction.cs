/*
 * Brings the player to a usable object and holds the state while it is used. Enter tries to start
 * on the spot and walks if that fails; Update tries again on each step of the way. A hit, steering
 * by hand, a finished interaction or an order that breaks it off leads back to idle.
 */
using AV.Q4.Client.Core.InteractiveObjects;

namespace AV.Q4.Client.Core.AI;

/// <summary>Walks to the nearest thing that can be used, and uses it.</summary>
public sealed class PlayerInteraction : PlayerWalkingState
{
    private static readonly ILog m_log = new Log<PlayerInteraction>();

    private bool m_isInterrupted;

    [Dependency] private IInteractionManager interactionManager { get; set; } = null!;
    [Dependency] private INearestInteractiveObjectProvider nearestInteractiveObjectProvider { get; set; } = null!;
    [Dependency] private PlayerCombatCharacter combatCharacter { get; set; } = null!;
    [Dependency] private ICombat combat { get; set; } = null!;
    [Dependency] private PlayerOrders orders { get; set; } = null!;
    [Dependency] private CombatJoystick combatJoystickController { get; set; } = null!;

    public override void Enter()
    {
        var state = interactionManager.state;
        // Returns before the damage handler is added, so a hit doesn't end an interaction that was
        // already running on entry.
        if (state == InteractionState.INTERACTION_IN_PROGRESS) return;
        combatCharacter.attack.ViewDamageReceived += OnViewDamageReceived;
        if (interactionManager.TryStartInteraction()) m_log.Debug("Start interaction");
        else if (state == InteractionState.INTERACTION_AVAILABLE)
        {
            m_log.Debug("Move to nearest interactive object");
            WalkToNearest();
        }
    }

    public override AIStateType Update()
    {
        if (m_isInterrupted) return AIStateType.IDLE;
        // Read once, before the attempt to start, so the check after a failed attempt still uses
        // this value.
        var state = interactionManager.state;
        if (state == InteractionState.INTERACTION_IN_PROGRESS) return IsBrokenOff() ? AIStateType.IDLE : AIStateType.INTERACTION;
        if (state is InteractionState.NO_INTERACTIONS_AVAILABLE or InteractionState.FINISHED_INTERACTION) return AIStateType.IDLE;
        if (isSteered)
        {
            m_log.Debug("Stop moving by manual control");
            return AIStateType.IDLE;
        }
        if (interactionManager.TryStartInteraction())
        {
            m_log.Debug("Start interaction by reaching destination");
            // The player is put beside the body, not into it.
            if (nearestInteractiveObjectProvider.interactiveObject?.interactionType == InteractionType.CHECK_CORPSE) movementController.Stop();
            return AIStateType.INTERACTION;
        }
        if (state != InteractionState.INTERACTION_AVAILABLE) return AIStateType.IDLE;
        WalkToNearest();
        return AIStateType.INTERACTION;
    }

    public override void Exit()
    {
        // Left set, the flag would end the next interaction on its first update.
        m_isInterrupted = false;
        base.Exit();
        combatCharacter.attack.ViewDamageReceived -= OnViewDamageReceived;
    }

    private bool IsBrokenOff()
    {
        // Who searches in peace may press the button by chance.
        if (!hasAbilityPending && !(combatJoystickController.isPressed && combat.FindNearestToPlayer() != null)) return false;
        // If both are wanted, the ability counts. Only the answer AT_ONCE goes on to interrupt;
        // with another one the interaction continues.
        var order = hasAbilityPending ? PlayerOrder.ABILITY : PlayerOrder.STRIKE;
        return orders.Answer(order) == OrderAnswer.AT_ONCE && interactionManager.TryToInterrupt();
    }

    private void WalkToNearest()
    {
        // Without an object the movement keeps the goal it had.
        if (nearestInteractiveObjectProvider.interactiveObject is { } target) movementController.SetDestination(target.pos, 1);
    }

    /// <summary>
    /// Only notes the hit; the next Update leaves the state.
    /// </summary>
    private void OnViewDamageReceived(ICombatCharacter? attacker) => m_isInterrupted = true;
}
