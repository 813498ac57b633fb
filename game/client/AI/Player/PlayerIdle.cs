using System.Numerics;
using Quarry.Engine;

namespace AV.Q4.Client.Core.AI;

/// <summary>Waits for what the buttons say.</summary>
public sealed class PlayerIdle : PlayerState
{
    private double m_turnsUntil;

    [Dependency] private ICombatTargetDetector targetDetector { get; set; } = null!;
    [Dependency] private IPlayerActionController playerActionController { get; set; } = null!;
    [Dependency] private CombatJoystick combatJoystickController { get; set; } = null!;
    [Dependency] private PlayerMovementController movementController { get; set; } = null!;
    [Dependency] private ICombat combat { get; set; } = null!;

    public override void Enter()
    {
        targetDetector.UpdateState();
        m_turnsUntil = m_stateMachine.lastStrikeWish + TURN_DURATION;
        m_stateMachine.lastStrikeWish = double.MinValue;
    }

    public override AIStateType Update()
    {
        if (hasAbilityPending) return AIStateType.ABILITY;
        if (cannotFire || m_stateMachine.TryTakeReloadWish()) return AIStateType.RELOAD;
        // A short tap is over before he has turned to whoever is behind him, and must bring its blow all the same.
        if (combatJoystickController.isPressed) m_turnsUntil = Time.Now + TURN_DURATION;
        var wantsToStrike = Time.Now < m_turnsUntil;
        // Aiming raises the weapon in any case, the button alone only where there is somebody to hit.
        if (combatJoystickController.isMove || (wantsToStrike && HasTarget())) return AIStateType.ATTACK;
        if (wantsToStrike) TurnToNearestEnemy();
        return m_stateMachine.TryTakeUseWish() || playerActionController.isInteractionPressed ? AIStateType.INTERACTION : AIStateType.IDLE;
    }

    private bool HasTarget()
    {
        targetDetector.UpdateState();
        return targetDetector.isValidMainTarget && m_stateMachine.IsCloseToTarget(m_stateMachine.characterAI.character.attributes.attackDistance);
    }

    /// <summary>Who only presses the button means whoever is near, also behind him.</summary>
    private void TurnToNearestEnemy()
    {
        if (combat.FindNearestToPlayer() is { } nearest) movementController.RotateTo(nearest.pos);
    }
}
