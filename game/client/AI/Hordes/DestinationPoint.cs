using System.Numerics;

namespace AV.Q4.Client.Core.AI;

/// <summary>A place for one unit at something that a crowd attacks.</summary>
public sealed class DestinationPoint(Vector3 position, Quaternion rotation)
{
    public readonly Vector3 m_position = position;
    public readonly Quaternion m_rotation = rotation;

    /// <summary>Who has taken it.</summary>
    public INavMeshAgent? m_agent;

    /// <summary>Its holder can get there.</summary>
    public bool m_isValid;

    /// <summary>The holder's, squared.</summary>
    public float m_distance;

    public void Update()
    {
        m_isValid = m_agent is { isEnabled: true, isValidPath: true };
        m_distance = m_agent == null ? 0 : Vector3.DistanceSquared(m_position, m_agent.position);
    }
}
