/*
 * Moves one unit over the navigation mesh and publishes its position, speed and arrival as plain
 * properties. OnWake fetches the agent, OnStart sets its priority and avoidance, and OnUpdate
 * copies its values once per frame. TrySetDestination sets a goal and clears the arrival flag;
 * OnUpdate raises the flag again when the unit is near enough, and keeps the agent paused from
 * then on.
 */
using System.Numerics;
using Quarry.Engine;

namespace AV.Q4.Client.Core.AI;

/// <summary>What a crowd's mind knows of the legs of one of its units.</summary>
public interface INavMeshAgent
{
    float velocitySqrMagnitude { get; }

    Vector3 position { get; }

    bool isEnabled { get; }

    bool isReachedPath { get; }

    bool isValidPath { get; }

    /// <summary>Where it shall look once it stands.</summary>
    void SetStateRotation(Quaternion rotation);

    void Pause();

    void Unpause();

    bool TrySetDestination(Vector3 position);
}

/// <summary>Light legs for one of very many. Others read plain values here instead of asking the agent.</summary>
public sealed class NavMeshAgentMovement : Component, INavMeshAgent
{
    private const float SAME_POINT_SQUARED = 0.001f;
    private const float MOVING_SQUARED = 0.1f;
    private const int MIN_PRIORITY = 1;
    private const int MAX_PRIORITY = 99;

    /// <summary>
    /// The default of 0.1 means a distance of about 0.32.
    /// </summary>
    [Authored(Meaning = "How near counts as there, squared")] private float m_pathReachingThreshold = 0.1f;

    private readonly NavPath m_path = new();
    private NavAgent m_agent = null!;
    private AvoidanceQuality m_defaultAvoidanceQuality;
    private Quaternion m_targetRotation = Quaternion.Identity;
    private Vector3 m_destination;
    private int m_avoidancePriority;

    public float velocitySqrMagnitude { get; private set; }

    public Vector3 position { get; private set; }

    /// <summary>
    /// Copied from the agent in OnUpdate, so before the first update Pause, Unpause and
    /// TrySetDestination do nothing.
    /// </summary>
    public bool isEnabled { get; private set; }

    public bool isReachedPath { get; private set; }

    public bool isValidPath { get; private set; }

    public void SetStateRotation(Quaternion rotation) => m_targetRotation = rotation;

    /// <summary>One step of turning to where it shall look.</summary>
    public void UpdateStateRotation() => Transform.Rotation = Quaternion.Lerp(Transform.Rotation, m_targetRotation, Time.Delta);

    public void Pause()
    {
        if (isEnabled) m_agent.IsStopped = true;
    }

    public void Unpause()
    {
        if (isEnabled) m_agent.IsStopped = false;
    }

    /// <summary>False also while it is on its way there already.</summary>
    public bool TrySetDestination(Vector3 position)
    {
        if (!isEnabled) return false;
        // Refuses only while the unit moves: a goal 0.02 from the old one gives 0.0004, below
        // 0.001. A unit that stands may be sent to the same point again.
        if (Vector3.DistanceSquared(position, m_destination) < SAME_POINT_SQUARED && velocitySqrMagnitude > MOVING_SQUARED) return false;
        m_agent.IsStopped = false;
        // The finite check comes first, so NaN or infinity never reaches the path search. A
        // partial path counts as failure, and then the old destination and arrival flag stay.
        isValidPath = float.IsFinite(position.LengthSquared()) && m_agent.FindPath(position, m_path) &&
            m_path.Status == NavPathStatus.Complete && m_agent.SetPath(m_path);
        if (!isValidPath) return false;
        (m_destination, isReachedPath) = (position, false);
        return true;
    }

    public void Stop() => m_agent.Enabled = false;

    public void RestorePriority() => SetPriority(m_avoidancePriority);

    public void SetPriority(int priority) => m_agent.Priority = priority;

    public void SetMovementSpeed(float speed) => m_agent.Speed = speed;

    protected override void OnWake()
    {
        m_agent = GetComponent<NavAgent>()!;
        this.CheckNotNull(m_agent);
        // With its own position as goal, a unit that was sent nowhere counts as arrived on its
        // first update.
        m_destination = position = Transform.Position;
    }

    protected override void OnStart()
    {
        // Must be read before SetQuality overwrites it below, or walking units would get None as
        // their default.
        m_defaultAvoidanceQuality = m_agent.Avoidance;
        // Among equals nobody would step aside, or everybody.
        m_avoidancePriority = Luck.Fate.Next(MIN_PRIORITY, MAX_PRIORITY + 1);
        RestorePriority();
        SetQuality(AvoidanceQuality.None);
    }

    protected override void OnUpdate()
    {
        position = Transform.Position;
        isEnabled = m_agent.Enabled;
        // Only TrySetDestination clears this flag, so a unit that is moved after its arrival
        // doesn't walk back.
        if (isReachedPath)
        {
            velocitySqrMagnitude = 0;
            Pause();
            return;
        }
        velocitySqrMagnitude = m_agent.Velocity.LengthSquared();
        isReachedPath = Vector3.DistanceSquared(position, m_destination) < m_pathReachingThreshold;
        // A unit that has arrived doesn't step aside for others any more.
        SetQuality(isReachedPath ? AvoidanceQuality.None : m_defaultAvoidanceQuality);
    }

    protected override void OnDisable() => isEnabled = false;

    private void SetQuality(AvoidanceQuality quality)
    {
        if (m_agent.Avoidance != quality) m_agent.Avoidance = quality;
    }
}
