using System.Numerics;
using Quarry.Engine;

namespace AV.Q4.Client.Core.AI;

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

    internal static Vector3 RandomDirection() => GetDirection(Luck.Fate.NextSingle() * 360);

    protected static Vector3 GetDirection(float yaw)
    {
        var point = FastMath.GetPointOnEllipse(yaw, 1, 1);
        return new Vector3(point.X, 0, point.Y);
    }

    protected override void OnWake() => CacheLater().Forget(this);

    private async Task CacheLater()
    {
        // The ground of a fresh scene is complete one frame later.
        await Wait.Frame(this);
        CachePositions(m_maxAgentsCount);
    }
}
