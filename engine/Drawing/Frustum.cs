/*
 * Tells whether a sphere or a box may lie in a camera's view. The constructor takes six planes out
 * of the view-projection matrix, and both tests fail as soon as the shape lies wholly behind one
 * of them. Near a corner of the view a shape can pass although it is outside, so true means only
 * that it may be seen.
 */
using System.Numerics;

namespace Quarry.Engine.Drawing;

/// <summary>The space that a camera sees, as six planes that look inwards.</summary>
public readonly struct Frustum
{
    private readonly Vector4 m_left;
    private readonly Vector4 m_right;
    private readonly Vector4 m_bottom;
    private readonly Vector4 m_top;
    private readonly Vector4 m_near;
    private readonly Vector4 m_far;

    public Frustum(in Matrix4x4 viewProjection)
    {
        var m = viewProjection;
        // Columns, since System.Numerics multiplies row vectors: a point's dot product with this
        // one is its clip x. Inside means -w <= x <= w, hence the planes w + x and w - x.
        var x = new Vector4(m.M11, m.M21, m.M31, m.M41);
        var y = new Vector4(m.M12, m.M22, m.M32, m.M42);
        var z = new Vector4(m.M13, m.M23, m.M33, m.M43);
        var w = new Vector4(m.M14, m.M24, m.M34, m.M44);
        (m_left, m_right) = (Plane(w + x), Plane(w - x));
        (m_bottom, m_top) = (Plane(w + y), Plane(w - y));
        (m_near, m_far) = (Plane(w + z), Plane(w - z));
    }

    public bool Sees(Vector3 center, float radius)
    {
        var at = new Vector4(center, 1);
        return Vector4.Dot(m_left, at) >= -radius && Vector4.Dot(m_right, at) >= -radius &&
            Vector4.Dot(m_bottom, at) >= -radius && Vector4.Dot(m_top, at) >= -radius &&
            Vector4.Dot(m_near, at) >= -radius && Vector4.Dot(m_far, at) >= -radius;
    }

    public bool Sees(in Bounds box)
    {
        var (center, extents) = (new Vector4(box.Center, 1), box.Extents);
        return Reaches(m_left, center, extents) && Reaches(m_right, center, extents) &&
            Reaches(m_bottom, center, extents) && Reaches(m_top, center, extents) &&
            Reaches(m_near, center, extents) && Reaches(m_far, center, extents);
    }

    /// <summary>
    /// With normal (0.6, 0.8, 0) and extents (1, 2, 3), the box reaches 0.6 + 1.6 = 2.2 towards the
    /// plane, so its centre may lie that far behind.
    /// </summary>
    private static bool Reaches(Vector4 plane, Vector4 center, Vector3 extents) =>
        Vector4.Dot(plane, center) + Vector3.Dot(Vector3.Abs(new Vector3(plane.X, plane.Y, plane.Z)), extents) >= 0;

    /// <summary>
    /// Dividing by the normal's length makes dot products true distances, which a radius can be
    /// compared with.
    /// </summary>
    private static Vector4 Plane(Vector4 p) => p / new Vector3(p.X, p.Y, p.Z).Length();
}
