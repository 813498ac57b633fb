using AV.Q4.Client.Core.AI.AIStateMachine;

namespace AV.Q4.Client.Core.AI;

/// <summary>What several states of the player ask.</summary>
public abstract class PlayerState : IAIState
{
    /// <summary>Seconds in which he has turned round.</summary>
    protected const float TURN_DURATION = 0.5f;

    protected PlayerStateMachine m_stateMachine { get; private set; } = null!;

    /// <summary>A gun that is empty or being loaded.</summary>
    protected bool cannotFire => gameState.readOnlyWeaponState is { isMelee: false } weapon && (weapon.isReloading || weapon.currentAmmoCount < 1);

    protected bool hasAbilityPending => m_stateMachine.hasActiveAbility || m_stateMachine.abilityController.hasQueuedAbilities;

    [Dependency] protected IReadOnlyGameState gameState { get; private set; } = null!;

    public virtual void Initialize(IAIStateMachine stateMachine) => m_stateMachine = (PlayerStateMachine)stateMachine;

    public virtual void Enter() { }

    public abstract AIStateType Update();

    public virtual void Exit() { }

    public virtual void OnPause() { }

    public virtual void OnUnpause() { }
}

/// <summary>A state in which the player walks by himself. Pushing the stick ends that.</summary>
public abstract class PlayerWalkingState : PlayerState
{
    protected bool isSteered => joystickController.dirMagnitude > 0;

    [Dependency] protected PlayerMovementController movementController { get; private set; } = null!;
    [Dependency("JoystickPlayer")] private IJoystickController joystickController { get; set; } = null!;

    public override void Exit() => movementController.Stop();

    public override void OnPause() => movementController.Pause();

    public override void OnUnpause() => movementController.Unpause();
}
