/*
 * Holds an outline in the canvas's space, along which Painter cuts its quads. Both Set methods and
 * Intersect replace the points and then call Finish, which renews the bounds, the direction and
 * IsUpright to match. Cutting keeps what lies to the left of each edge, so it relies on the points
 * running counter-clockwise.
 */
using System.Numerics;

namespace Quarry.Engine.Ui;

/// <summary>A convex outline, counter-clockwise, that pieces are cut along.</summary>
internal sealed class ClipShape
{
    private const int Corners = 32;
    private const int StepsRoundCorner = 5;

    private readonly List<Vector2> m_points = [];
    private readonly List<Vector2> m_other = [];

    /// <summary>
    /// True if the outline fills its bounds; Painter then passes pieces within Min and Max uncut.
    /// </summary>
    public bool IsUpright { get; private set; }

    public Vector2 Min { get; private set; }

    public Vector2 Max { get; private set; }

    public int Count => m_points.Count;

    public Vector2 this[int index] => m_points[index];

    public void Set(ReadOnlySpan<Vector2> points)
    {
        m_points.Clear();
        foreach (var point in points) m_points.Add(point);
        Finish();
    }

    /// <summary>An outline within a rectangle, brought into the canvas's space.</summary>
    /// <param name="radius">Of a rectangle's corners.</param>
    public void Set(Rect rect, MaskShape shape, Matrix3x2 place, float radius = 0)
    {
        m_points.Clear();
        if (shape == MaskShape.Rectangle && radius > 0)
        {
            // At most half the shorter side, or the corners' centres would cross: 30 in a box of
            // 100 by 20 becomes 10.
            radius = MathF.Min(radius, MathF.Min(rect.Width, rect.Height) / 2);
            var inner = rect.Size / 2 - new Vector2(radius);
            for (var i = 0; i < 4 * StepsRoundCorner; i++)
            {
                var corner = i / StepsRoundCorner;
                // Each corner spans a quarter turn with both ends included: i = 7 is step 2 of
                // corner 1, so (1 + 2 / 4) * 90 = 135 degrees.
                var (sin, cos) = MathF.SinCos((corner + i % StepsRoundCorner / (StepsRoundCorner - 1f)) * MathF.PI / 2);
                var middle = inner * new Vector2(corner is 0 or 3 ? 1 : -1, corner < 2 ? 1 : -1);
                m_points.Add(Vector2.Transform(rect.Center + middle + new Vector2(cos, sin) * radius, place));
            }
        }
        else if (shape == MaskShape.Rectangle)
        {
            m_points.Add(Vector2.Transform(rect.Min, place));
            m_points.Add(Vector2.Transform(new Vector2(rect.X + rect.Width, rect.Y), place));
            m_points.Add(Vector2.Transform(rect.Max, place));
            m_points.Add(Vector2.Transform(new Vector2(rect.X, rect.Y + rect.Height), place));
        }
        else
        {
            for (var i = 0; i < Corners; i++)
            {
                var (sin, cos) = MathF.SinCos(i * 2 * MathF.PI / Corners);
                m_points.Add(Vector2.Transform(rect.Center + new Vector2(cos, sin) * rect.Size / 2, place));
            }
        }
        Finish();
    }

    /// <summary>Keeps only what lies in the other outline, too.</summary>
    public void Intersect(ClipShape other)
    {
        // Each edge cuts what the edges before it left over; without a common area no points
        // remain, and Painter takes fewer than three as empty.
        for (var edge = 0; edge < other.Count && m_points.Count > 0; edge++)
        {
            var (a, b) = (other[edge], other[(edge + 1) % other.Count]);
            m_other.Clear();
            for (var i = 0; i < m_points.Count; i++)
            {
                var (p, q) = (m_points[i], m_points[(i + 1) % m_points.Count]);
                var (before, after) = (Side(a, b, p), Side(a, b, q));
                if (before >= 0) m_other.Add(p);
                // The sides differ here, so the divisor can't be zero: 2 before and -6 after put
                // the new point at 2 / 8, a quarter of the way.
                if (before < 0 != after < 0) m_other.Add(Vector2.Lerp(p, q, before / (before - after)));
            }
            m_points.Clear();
            m_points.AddRange(m_other);
        }
        Finish();
    }

    /// <summary>Positive to the left of the way from a to b.</summary>
    public static float Side(Vector2 a, Vector2 b, Vector2 point) => (b.X - a.X) * (point.Y - a.Y) - (b.Y - a.Y) * (point.X - a.X);

    private void Finish()
    {
        (Min, Max) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        var area = 0f;
        for (var i = 0; i < m_points.Count; i++)
        {
            var (p, q) = (m_points[i], m_points[(i + 1) % m_points.Count]);
            Min = Vector2.Min(Min, p);
            Max = Vector2.Max(Max, p);
            area += p.X * q.Y - p.Y * q.X;
        }
        // A mirroring transform turns the order round, which shows as a negative area.
        if (area < 0) m_points.Reverse();
        // The sum is twice the area. Four points that fill their bounds form an upright rectangle:
        // a square turned by 45 degrees fills only half of them.
        IsUpright = m_points.Count == 4 && MathF.Abs(MathF.Abs(area) / 2 - (Max.X - Min.X) * (Max.Y - Min.Y)) <= 1e-3f * MathF.Abs(area);
    }
}
