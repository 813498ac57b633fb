/*
 * Sends the player after the main target, setting its current position as goal on each update, and
 * hands over to attack within attackDistance.
 */
using AV.Q4.Client.Core.InteractiveObjects;

namespace AV.Q4.Client.Core.AI;

/// <summary>Runs to the target until it is in reach.</summary>
public sealed class PlayerChase : PlayerWalkingState
{
    [Dependency] private IInteractionManager interactionManager { get; set; } = null!;
    [Dependency] private ICombatTargetDetector targetDetector { get; set; } = null!;
    [Dependency] private PlayerCombatCharacter combatCharacter { get; set; } = null!;

    public override AIStateType Update()
    {
        if (!targetDetector.isValidMainTarget) return AIStateType.IDLE;
        // Comes after the target check, so without a valid target even an active ability goes by
        // way of idle.
        if (m_stateMachine.hasActiveAbility) return AIStateType.ABILITY;
        if (!interactionManager.TryToInterrupt() || isSteered) return AIStateType.IDLE;
        if (m_stateMachine.IsCloseToTarget(combatCharacter.attributes.attackDistance)) return AIStateType.ATTACK;
        movementController.SetDestination(targetDetector.mainTarget!.pos, 1);
        return AIStateType.CHASE;
    }
}
