using System.Numerics;

namespace Quarry.Engine;

public enum NavPathStatus
{
    /// <summary>There is no way at all, or no ground below the start or the end.</summary>
    Invalid,

    /// <summary>It leads as close to the end as one can walk.</summary>
    Partial,
    Complete,
}

/// <summary>
/// A way over the ground from corner to corner, which knows how far whoever follows it has come. Make one and use it again for
/// every search.
/// </summary>
public sealed class NavPath
{
    private readonly List<Vector3> m_corners = [];
    private int m_next = 1;

    public NavPathStatus Status { get; internal set; }

    public IReadOnlyList<Vector3> Corners => m_corners;

    /// <summary>Copies as many corners as fit and tells how many.</summary>
    public int CopyCorners(Span<Vector3> into)
    {
        var count = Math.Min(into.Length, m_corners.Count);
        for (var i = 0; i < count; i++) into[i] = m_corners[i];
        return count;
    }

    /// <summary>
    /// Where to go from here, straight on. A corner counts as passed only once the way behind it is in sight: a step earlier the
    /// wall would still hold one up.
    /// </summary>
    /// <param name="reach">How near one must have come to a corner.</param>
    public Vector3 Follow(Vector3 position, float reach)
    {
        if (m_corners.Count == 0) return position;
        while (m_next < m_corners.Count - 1 && Flat.Distance(position, m_corners[m_next]) < reach && IsPast(position)) m_next++;
        return m_corners[Math.Min(m_next, m_corners.Count - 1)];
    }

    /// <summary>How far it still is from here, as seen on a map.</summary>
    public float LengthFrom(Vector3 position)
    {
        if (m_corners.Count == 0) return 0;
        var length = Flat.Distance(position, m_corners[Math.Min(m_next, m_corners.Count - 1)]);
        for (var i = m_next + 1; i < m_corners.Count; i++) length += Flat.Distance(m_corners[i - 1], m_corners[i]);
        return length;
    }

    public void Clear()
    {
        Status = NavPathStatus.Invalid;
        m_corners.Clear();
        m_next = 1;
    }

    internal void Add(Vector3 corner)
    {
        if (m_corners.Count == 0 || (m_corners[^1] - corner).LengthSquared() > 1e-6f) m_corners.Add(corner);
    }

    internal bool IsAtLastCorner => m_next >= m_corners.Count - 1;

    internal void CopyFrom(NavPath other)
    {
        Status = other.Status;
        m_next = other.m_next;
        m_corners.Clear();
        m_corners.AddRange(other.m_corners);
    }

    /// <summary>Whether a place lies on the straight line through the next corner and the one behind it, or on its far side.</summary>
    private bool IsPast(Vector3 position)
    {
        const float Tolerance = 0.002f;
        var (before, at, behind) = (m_corners[m_next - 1], m_corners[m_next], m_corners[m_next + 1]);
        return MathF.Sign(Flat.Cross(at, behind, before)) * Flat.Cross(at, behind, position) <= Tolerance * Flat.Distance(at, behind);
    }
}
