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

/// <summary>A way over the ground from corner to corner. Make one and use it again for every search.</summary>
public sealed class NavPath
{
    private readonly List<Vector3> m_corners = [];

    public NavPathStatus Status { get; internal set; }

    public IReadOnlyList<Vector3> Corners => m_corners;

    /// <summary>Copies as many corners as fit and tells how many.</summary>
    public int CopyCorners(Span<Vector3> into)
    {
        var count = Math.Min(into.Length, m_corners.Count);
        for (var i = 0; i < count; i++) into[i] = m_corners[i];
        return count;
    }

    public void Clear()
    {
        Status = NavPathStatus.Invalid;
        m_corners.Clear();
    }

    internal void Add(Vector3 corner)
    {
        if (m_corners.Count == 0 || (m_corners[^1] - corner).LengthSquared() > 1e-6f) m_corners.Add(corner);
    }

    internal void CopyFrom(NavPath other)
    {
        Status = other.Status;
        m_corners.Clear();
        m_corners.AddRange(other.m_corners);
    }
}
