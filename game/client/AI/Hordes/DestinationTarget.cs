using System.Numerics;
using Quarry.Engine;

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

/// <summary>Lays out the places around something that a crowd attacks.</summary>
public abstract class DestinationTarget : Component
{
    private const float CAST_RADIUS = 50;

    private static readonly ILog m_log = new Log<DestinationTarget>();

    [Authored(Meaning = "How many can attack it at once")] private int m_maxAgentsCount;
    [Authored(Meaning = "From how far they reach it")] private float m_attackRange;

    private readonly List<DestinationPoint> m_cachedPoints = [];

    public IReadOnlyList<DestinationPoint> points => m_cachedPoints;

    public int count => m_cachedPoints.Count;

    public float attackRange => m_attackRange;

    public abstract Vector3 center { get; }

    public virtual Vector3 GetPoint(int index) => m_cachedPoints[index].m_position;

    /// <summary>Makes the places anew.</summary>
    public void CachePositions(int agentsCount)
    {
        m_cachedPoints.Clear();
        foreach (var (position, rotation) in Arrange().Take(Math.Min(agentsCount, m_maxAgentsCount)))
        {
            if (Navigation.Sample(position, CAST_RADIUS, out var nearest)) m_cachedPoints.Add(new DestinationPoint(nearest, rotation));
            else m_log.Error($"Can't cast {position} position");
        }
    }

    /// <summary>As many as are asked for, the best ones first.</summary>
    protected abstract IEnumerable<(Vector3 Position, Quaternion Rotation)> Arrange();

    protected static Vector3 RandomDirection() => GetDirection(Random.Shared.NextSingle() * 360);

    protected static Vector3 GetDirection(float yaw) => Vector3.Transform(Vector3.UnitZ, Rotations.Yaw(yaw));

    protected override void OnWake() => CacheLater().Forget(this);

    private async Task CacheLater()
    {
        // The ground of a fresh scene is complete one frame later.
        await Wait.Frame(this);
        CachePositions(m_maxAgentsCount);
    }
}

public sealed class PointDestinationTarget : DestinationTarget
{
    public override Vector3 center => Transform.Position;

    public override Vector3 GetPoint(int index) => base.GetPoint(0);

    protected override IEnumerable<(Vector3 Position, Quaternion Rotation)> Arrange() => [(Transform.Position, Transform.Rotation)];
}

/// <summary>Rings, or a part of them, around the object.</summary>
public sealed class CircleDestinationTarget : DestinationTarget
{
    [Authored(Meaning = "Room for one unit")] private float m_instanceRadius = 0.45f;
    [Authored(Meaning = "How untidy they stand")] private float m_maxRandomizedOffset = 0.05f;
    [Authored(Meaning = "Yaw at which the rings begin")] private float m_startAngle;
    [Authored(Meaning = "Radius that stays free inside")] private float m_startOffset;
    [Authored] private Vector3 m_positionOffset;
    [Authored(Meaning = "Degrees that the rings cover, 1 to 360")] private float m_maxAngle = 360;

    public override Vector3 center => m_middle + m_startOffset * GetDirection(m_startAngle + m_maxAngle / 2);

    private Vector3 m_middle => Transform.Position + m_positionOffset;

    protected override IEnumerable<(Vector3 Position, Quaternion Rotation)> Arrange()
    {
        if (m_maxAngle <= 0 || m_instanceRadius <= 0) yield break;
        for (var radius = m_startOffset + m_instanceRadius; ; radius += m_instanceRadius)
        {
            var step = 360f / (int)(2 * MathF.PI * radius / m_instanceRadius);
            for (var angle = 0f; angle < m_maxAngle; angle += step)
            {
                var place = m_middle + radius * GetDirection(m_startAngle + angle) + m_maxRandomizedOffset * RandomDirection();
                yield return (place, Rotations.Look((m_middle - place).Flat()));
            }
        }
    }
}

/// <summary>Rows in front of a wall.</summary>
public sealed class BoxDestinationTarget : DestinationTarget
{
    [Authored(Meaning = "Length of a row, at least 1")] private float m_width = 1;
    [Authored] private Vector3 m_offset;
    [Authored(Meaning = "Room for one unit")] private float m_instanceRadius = 0.45f;
    [Authored(Meaning = "How untidy they stand")] private float m_maxRandomOffset;

    public override Vector3 center => Transform.Position + Vector3.Transform((m_offset + new Vector3(m_width, 0, 0)) * 0.5f, Transform.Rotation);

    protected override IEnumerable<(Vector3 Position, Quaternion Rotation)> Arrange()
    {
        if (m_width <= 0 || m_instanceRadius <= 0) yield break;
        for (var depth = 0f; ; depth += m_instanceRadius)
        {
            for (var x = 0f; x < m_width; x += m_instanceRadius)
            {
                var place = Vector3.Transform(m_offset + new Vector3(x, 0, -depth), Transform.Rotation);
                yield return (Transform.Position + place + Random.Shared.NextSingle() * m_maxRandomOffset * RandomDirection(), Transform.Rotation);
            }
        }
    }
}
