using System.Numerics;
using AV.Q4.Client.Core.Combat.Abilities;
using AV.Q4.Client.Core.InteractiveObjects;
using Quarry.Engine;
using CameraComponent = Quarry.Engine.Drawing.Camera;

namespace AV.Q4.Client.Core;

/// <summary>Walks the player where the stick points, as seen on the screen, and turns him to what he aims at.</summary>
public sealed class PlayerMovementController : BaseMovementController
{
    private const float WALK = 0.5f;

    /// <summary>Below this share of a step something is in the way.</summary>
    private const float BLOCKED = 0.6f;

    [Authored(Meaning = "What the camera looks at, near the head")] private Transform m_cameraLookAt = null!;

    private bool m_fullscreenWindowOpened;
    private float m_combatMovementSpeed = 1;
    private int m_turnedFrame = int.MinValue / 2;
    private PlayerCombatCharacter m_combatCharacter = null!;
    private PlayerCharacterAttributes m_playerAttributes = null!;

    public event Action? Teleported;

    public Transform cameraLookAt => m_cameraLookAt;

    [Dependency("JoystickPlayer")] private IJoystickController joystickController { get; set; } = null!;
    [Dependency] private CombatJoystick combatJoystickController { get; set; } = null!;
    [Dependency] private CameraComponent mainCamera { get; set; } = null!;
    [Dependency] private IWindowManager windowManager { get; set; } = null!;
    [Dependency] private IInteractionManager interactionManager { get; set; } = null!;
    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;
    [Dependency] private IGameSettings gameSettings { get; set; } = null!;
    [Dependency] private IPlayerNoiseGenerator playerNoiseGenerator { get; set; } = null!;
    [Dependency] private PlayerAbilityController abilityController { get; set; } = null!;
    [Dependency("GRENADE")] private IAbilityTrajectoryHelper grenadeTrajectoryHelper { get; set; } = null!;
    [Dependency("SNIPER")] private IAbilityTrajectoryHelper sniperTrajectoryHelper { get; set; } = null!;

    private bool isFighting => m_animationView.isAttacking || m_animationView.isInCombatState;

    protected override void OnCreated()
    {
        base.OnCreated();
        m_combatCharacter = GetComponent<PlayerCombatCharacter>()!;
        m_playerAttributes = (PlayerCharacterAttributes)m_combatCharacter.attributes;
        windowManager.FullscreenWindowOpening += OnFullscreenWindowOpening;
        windowManager.FullscreenWindowClosing += OnFullscreenWindowClosing;
        m_playerAttributes.AttributesChanged += OnAttributesChanged;
    }

    protected override void OnStart()
    {
        base.OnStart();
        UpdateMovementSpeed();
    }

    protected override void OnUpdate()
    {
        UpdateTransformVelocity();
        if (m_fullscreenWindowOpened || !canMove || m_combatCharacter.health.isDead)
        {
            Stop();
            ClearDirection();
            return;
        }
        UpdateInputMovement();
        UpdateInputRotation();
    }

    protected override void OnDestroy()
    {
        if (m_playerAttributes == null) return;
        windowManager.FullscreenWindowOpening -= OnFullscreenWindowOpening;
        windowManager.FullscreenWindowClosing -= OnFullscreenWindowClosing;
        m_playerAttributes.AttributesChanged -= OnAttributesChanged;
    }

    /// <summary>Effects change the player's own speed; what the difficulty adds comes on top.</summary>
    public override void UpdateMovementSpeed()
    {
        var scale = gameState.readOnlyPlayerAbilityEffects.Enumerate().GetMovementSpeedMultiplier();
        SetMovementSpeed(scale * gameSettings.movementSpeed + m_playerAttributes.difficultAffectedMovementSpeed);
    }

    public override void SetDestination(Vector3 destination, float strength)
    {
        BeginDestinationMovement(strength);
        SetAgentDestination(destination, GetMovementSpeed(strength > 0 ? strength : m_movementStrength));
        UpdateAnimatorMovementSpeed();
    }

    public override void RotateTo(Vector3 point)
    {
        m_turnedFrame = Time.Frame;
        base.RotateTo(point);
    }

    public override void TeleportTo(Vector3 position, float yaw)
    {
        base.TeleportTo(position, yaw);
        Teleported?.Invoke();
    }

    public override float GetMovementSpeed(float strength) =>
        isFighting ? base.GetMovementSpeed(WALK) * m_combatMovementSpeed : base.GetMovementSpeed(strength);

    protected override void ModifyMovementStrength()
    {
        if (isFighting) m_movementStrength = Math.Clamp(m_combatMovementSpeed * WALK, WALK, 1);
        if (m_animationView.isInStealth) m_movementStrength = WALK;
        m_animationView.movementStrength = m_movementStrength;
    }

    protected override void UpdateAnimatorMovementSpeed() =>
        SetAnimatorSpeed(isFighting && m_combatMovementSpeed < WALK
            ? GetMovementSpeed(WALK) / m_normalSpeedCurve.At(WALK)
            : m_movementSpeed / m_normalSpeedCurve.At(1));

    private void UpdateInputMovement()
    {
        if (!sniperTrajectoryHelper.isActive && TryConvert(joystickController, out var direction) && interactionManager.TryToInterrupt())
        {
            MoveTo(direction, joystickController.dirMagnitude);
            ModifyMovementStrength();
            MoveAndRoundCorners();
            playerNoiseGenerator.GenerateNoise(m_animationView.isInStealth ? gameSettings.crouchNoiseRange : gameSettings.walkNoiseRange);
        }
        else
        {
            // A path that somebody else has set goes on.
            ClearDirection();
        }
    }

    private void MoveAndRoundCorners()
    {
        var start = Transform.Position;
        var wanted = GetMovementSpeed(m_movementStrength) * Time.Delta;
        if (wanted <= 0) return;
        UpdateAgentMovement();
        var made = Vector3.Distance(start, Transform.Position) / wanted;
        if (made < BLOCKED && CornerFinder.TryFindWayRound(start, movementDirection, out var side))
        {
            ForceMove(side * (wanted * (1 - made)));
            made = Vector3.Distance(start, Transform.Position) / wanted;
        }
        // Along a wall he comes less far than he wants to, and at a full stride his feet would slide.
        m_animationView.movementStrength = m_movementStrength * Math.Clamp(made, 0, 1);
    }

    private void UpdateInputRotation()
    {
        if (TryConvert(combatJoystickController, out var aim))
        {
            if (combatJoystickController.isMove) RotateAgent(aim, m_movementStrength);
        }
        else if (abilityController.prepareAbilityState == PrepareAbilityState.PREPARING && GetActiveTrajectory() is { } trajectory)
        {
            RotateAgent((trajectory.endPosition - Transform.Position).Flat(), m_movementStrength);
        }
        // Whoever is being turned to an enemy keeps his face to him while he runs away. Otherwise the two turns hold him halfway.
        else if (movementDirection != Vector3.Zero && Time.Frame > m_turnedFrame + 1)
        {
            UpdateRotation();
        }
    }

    private IAbilityTrajectoryHelper? GetActiveTrajectory() =>
        grenadeTrajectoryHelper.isActive ? grenadeTrajectoryHelper : sniperTrajectoryHelper.isActive ? sniperTrajectoryHelper : null;

    private bool TryConvert(IJoystickController joystick, out Vector3 direction) =>
        mainCamera.TryConvertScreenDirToWorld(m_cameraLookAt.Position, joystick.screenDir, out direction);

    private void OnFullscreenWindowOpening() => m_fullscreenWindowOpened = true;

    private void OnFullscreenWindowClosing() => m_fullscreenWindowOpened = false;

    private void OnAttributesChanged()
    {
        m_combatMovementSpeed = m_playerAttributes.currentWeaponItemConfig?.combatMovementSpeed ?? 1;
        UpdateMovementSpeed();
    }
}
