using System.Numerics;

namespace Quarry.Builder.Places;

/// <summary>A road, path or stream across the ground, with its bends rounded.</summary>
internal sealed class Way
{
    private readonly Vector2[] m_points;

    public Way(float width, params Vector2[] corners)
    {
        Width = width;
        for (var round = 0; round < 3; round++) corners = Round(corners);
        m_points = corners;
    }

    public float Width { get; }

    /// <summary>How far a place is from the middle line.</summary>
    public float Distance(Vector2 p)
    {
        var nearest = float.MaxValue;
        for (var i = 1; i < m_points.Length; i++)
        {
            var (a, b) = (m_points[i - 1], m_points[i]);
            var along = Math.Clamp(Vector2.Dot(p - a, b - a) / (b - a).LengthSquared(), 0, 1);
            nearest = MathF.Min(nearest, Vector2.DistanceSquared(p, a + (b - a) * along));
        }
        return MathF.Sqrt(nearest);
    }

    /// <summary>1 on the way, 0 beside it, with an edge that wanders.</summary>
    public float Covers(Vector2 p, float softness = 0.5f)
    {
        var edge = Width / 2 + Noise.At(p, 1.7f, 31) * softness * 0.8f;
        return 1 - Noise.Step(edge - softness / 2, edge + softness / 2, Distance(p));
    }

    /// <summary>Places at even distances along the middle line, with the direction there.</summary>
    public IEnumerable<(Vector2 Place, Vector2 Ahead)> Steps(float every)
    {
        var left = 0f;
        for (var i = 1; i < m_points.Length; i++)
        {
            var way = m_points[i] - m_points[i - 1];
            var length = way.Length();
            for (; left <= length; left += every) yield return (m_points[i - 1] + way * (left / length), way / length);
            left -= length;
        }
    }

    private static Vector2[] Round(Vector2[] corners)
    {
        var made = new List<Vector2> { corners[0] };
        for (var i = 1; i < corners.Length; i++)
        {
            var (a, b) = (corners[i - 1], corners[i]);
            if (i > 1) made.Add(Vector2.Lerp(a, b, 0.25f));
            if (i < corners.Length - 1) made.Add(Vector2.Lerp(a, b, 0.75f));
        }
        made.Add(corners[^1]);
        return [.. made];
    }
}
