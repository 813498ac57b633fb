using System.Numerics;
using AV.Q4.Client.Core.Animation.Views;
using Quarry.Engine;

namespace AV.Q4.Client.Core;

/// <summary>
/// Moves a character over the ground: along a path to a destination, or pushed in a direction. Turns it smoothly and
/// tells its animation how fast it goes.
/// </summary>
public abstract class BaseMovementController : KeelBehaviour
{
    private const float WALK_CURVE_VALUE = 0.5f;
    private const float STOPPING_DISTANCE = 0.1f;
    private const float SAME_POINT_SQUARED = 0.01f;
    private const float MOVING_SPEED = 1;

    [Authored(Meaning = "The speed for which the animation was made, by strength: 0.5 is walking, 1 is running")]
    private Curve m_movementSpeedCurve = Curve.One;

    [Authored(Meaning = "The same for sneaking")]
    private Curve m_movementStealthSpeedCurve = Curve.One;

    [Authored(Meaning = "Seconds that a turn takes, by strength")]
    private Curve m_rotationDurationByStrength = Curve.One;

    [Authored(Meaning = "Runs when it is faster than this many times its walk")]
    private float m_runMultiplierThreshold = 1.7f;

    private readonly NavPath m_path = new();
    private Vector3? m_destination;
    private bool m_isOnItsWay;
    private float m_rotationVelocity;
    private Vector3 m_prevPosition;

    /// <summary>The agent's velocity is at least 1.</summary>
    public bool isMoving => m_agent.Velocity.LengthSquared() >= MOVING_SPEED;

    public Vector3 agentMovementVelocity => m_agent.Velocity;

    /// <summary>How far the character came in the last frame.</summary>
    public Vector3 transformMovementVelocity { get; private set; }

    public bool hasPath => m_agent.HasPath || m_agent.IsPathPending;

    /// <summary>Where it is being pushed, or zero.</summary>
    public Vector3 movementDirection { get; private set; }

    public bool isDestinationReached => m_agent.HasPath && !isMoving && m_agent.RemainingDistance < m_agent.StoppingDistance;

    public bool canMove => !m_animationView.isBusy && !m_animationView.isLockedByAttack;

    protected NavAgent m_agent { get; private set; } = null!;

    protected BaseAnimationView m_animationView { get; private set; } = null!;

    /// <summary>0 to 1.</summary>
    protected float m_movementStrength { get; set; }

    /// <summary>Units a second at full strength.</summary>
    protected float m_movementSpeed { get; private set; }

    protected bool m_isDestinationMovement { get; private set; } = true;

    protected Curve m_normalSpeedCurve => m_movementSpeedCurve;

    private Curve m_speedCurve => m_animationView.isInStealth ? m_movementStealthSpeedCurve : m_movementSpeedCurve;

    protected override void OnCreated()
    {
        m_agent = GetComponentInChildren<NavAgent>(includeInactive: true)!;
        m_animationView = GetComponentInChildren<BaseAnimationView>(includeInactive: true)!;
        m_prevPosition = Transform.Position;
    }

    protected override void OnStart() => m_agent.StoppingDistance = STOPPING_DISTANCE;

    protected override void OnUpdate()
    {
        UpdateTransformVelocity();
        ModifyMovementStrength();
        UpdateAgentMovement();
        UpdateAnimatorMovementSpeed();
        if (!m_isDestinationMovement) UpdateRotation();
    }

    /// <summary>Finds the speed anew, after what it depends on changed.</summary>
    public abstract void UpdateMovementSpeed();

    /// <summary>Walks to a point, if there is a way.</summary>
    /// <param name="strength">-1 keeps the current one.</param>
    public virtual void SetDestination(Vector3 destination, float strength)
    {
        BeginDestinationMovement(strength);
        UpdateAnimatorMovementSpeed();
        TrySetDestination(destination);
    }

    /// <summary>Whether it is on its way there. Asking again for the same point costs nothing.</summary>
    public bool TrySetDestination(Vector3 destination)
    {
        if (!m_agent.Enabled) return false;
        // While it can't get there it isn't worth a search in every frame.
        if (m_destination is { } known && Vector3.DistanceSquared(known, destination) < SAME_POINT_SQUARED) return m_isOnItsWay && m_agent.HasPath;
        m_agent.IsStopped = false;
        m_destination = destination;
        m_isOnItsWay = IsValidPoint(destination, validateLength: true) && m_agent.SetPath(m_path);
        return m_isOnItsWay;
    }

    /// <summary>Pushes the character in a direction until told otherwise.</summary>
    public void MoveTo(Vector3 direction, float strength)
    {
        if (m_isDestinationMovement) Stop();
        (movementDirection, m_isDestinationMovement, m_movementStrength) = (direction, false, strength);
        UpdateAnimatorMovementSpeed();
    }

    public virtual void Stop()
    {
        m_destination = null;
        if (Enabled && m_agent.Enabled && m_agent.IsOnMesh) m_agent.ClearPath();
    }

    public void ClearDirection() => movementDirection = Vector3.Zero;

    /// <summary>Stands still but keeps its path.</summary>
    public void Pause() => m_agent.IsStopped = true;

    public void Unpause() => m_agent.IsStopped = false;

    public virtual void SetActive(bool isActive) => m_agent.Enabled = Enabled = isActive;

    /// <summary>Moves at once, as far as the ground goes.</summary>
    public void ForceMove(Vector3 offset) => m_agent.Move(offset);

    public void SetMovementSpeed(float speed)
    {
        m_agent.Speed = m_movementSpeed = speed;
        ModifyMovementStrength();
        UpdateAnimatorMovementSpeed();
    }

    public virtual void TeleportTo(Vector3 position, float yaw)
    {
        m_agent.Warp(position);
        Transform.Rotation = Rotations.Yaw(yaw);
        m_animationView.ResetAnimator();
        m_destination = null;
        transformMovementVelocity = Vector3.Zero;
    }

    /// <summary>One smooth step of turning towards a point.</summary>
    public virtual void RotateTo(Vector3 point) => RotateAgent(Transform.Position.GetFlatDirectionTo(point), m_movementStrength);

    public bool IsValidPoint(Vector3 point, bool validateLength) => NavMeshUtilities.IsValidDestination(m_agent, m_path, point, validateLength);

    public AvoidanceQuality GetQuality() => m_agent.Avoidance;

    public void SetQuality(AvoidanceQuality quality) => m_agent.Avoidance = quality;

    /// <summary>Units a second.</summary>
    public virtual float GetMovementSpeed(float strength) => m_speedCurve.At(strength) * m_movementSpeed / m_speedCurve.At(1);

    protected virtual void UpdateAnimatorMovementSpeed() => SetAnimatorSpeed(m_movementSpeed / m_speedCurve.At(m_movementStrength));

    protected void SetAnimatorSpeed(float speed) => m_animationView.SetMovementSpeedMultiplier(speed);

    /// <summary>Whether it walks or runs.</summary>
    protected virtual void ModifyMovementStrength()
    {
        m_movementStrength = m_movementSpeed > m_speedCurve.At(WALK_CURVE_VALUE) * m_runMultiplierThreshold ? 1 : WALK_CURVE_VALUE;
        m_animationView.movementStrength = m_movementStrength;
    }

    protected virtual void UpdateRotation() => RotateAgent(movementDirection, m_movementStrength);

    protected void BeginDestinationMovement(float strength)
    {
        if (strength > 0) m_movementStrength = strength;
        m_isDestinationMovement = true;
        ModifyMovementStrength();
    }

    protected void SetAgentDestination(Vector3 destination, float speed)
    {
        m_agent.Speed = speed;
        // A window may have stopped it in a state that he has left since.
        m_agent.IsStopped = false;
        m_agent.SetDestination(destination);
    }

    protected void UpdateTransformVelocity()
    {
        transformMovementVelocity = Transform.Position - m_prevPosition;
        m_prevPosition = Transform.Position;
    }

    protected void UpdateAgentMovement()
    {
        if (!canMove)
        {
            Stop();
            ClearDirection();
        }
        else if (!m_isDestinationMovement) m_agent.Move(movementDirection * (GetMovementSpeed(m_movementStrength) * Time.Delta));
    }

    protected void RotateAgent(Vector3 direction, float strength)
    {
        // No direction means no turn: a character that stands keeps its back to whoever it likes.
        if (direction.IsZero()) return;
        var yaw = Transform.Rotation.ToEuler().Y;
        var target = Rotations.Look(direction).ToEuler().Y;
        var duration = m_rotationDurationByStrength.At(strength);
        Transform.Rotation = Rotations.Yaw(Scalars.SmoothDampAngle(yaw, target, ref m_rotationVelocity, duration, Time.Delta));
    }
}
