namespace AV.Q4.Client.Core.AI;

/// <summary>Waits for what the buttons say.</summary>
public sealed class PlayerIdle : PlayerState
{
    [Dependency] private ICombatTargetDetector targetDetector { get; set; } = null!;
    [Dependency] private IPlayerActionController playerActionController { get; set; } = null!;
    [Dependency("JoystickCombat")] private IJoystickController combatJoystickController { get; set; } = null!;

    public override void Enter() => targetDetector.UpdateState();

    public override AIStateType Update()
    {
        if (hasAbilityPending) return AIStateType.ABILITY;
        if (cannotFire) return AIStateType.RELOAD;
        if (((CombatJoystick)combatJoystickController).isPressed) return AIStateType.ATTACK;
        return playerActionController.isInteractionPressed ? AIStateType.INTERACTION : AIStateType.IDLE;
    }
}
