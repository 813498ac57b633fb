/*
 * Describes shapes for distance tests by a core and a margin. The factory methods fill the fields
 * that their kind of core needs, and Support switches on that kind. Support and Center leave the
 * margin out, so callers have to add it, as Bounds does here and ConvexDistance.Between does for
 * both shapes.
 */
using System.Numerics;

namespace Quarry.Engine;

/// <summary>
/// A convex shape in the world: a core (point, segment, triangle or box) with a margin around it.
/// Spheres, capsules and rounded boxes are all of that kind, so one distance test serves every pair.
/// </summary>
internal struct Convex
{
    private enum Core
    {
        Point,
        Segment,
        Triangle,
        Box,
    }

    private Core m_core;
    /// <summary>
    /// Third corner, set for triangles only.
    /// </summary>
    private Vector3 m_c;
    /// <summary>
    /// The box's axes in the world, each as long as the half size along it, so that Support needs
    /// no rotation.
    /// </summary>
    private Vector3 m_x;
    private Vector3 m_y;
    private Vector3 m_z;

    /// <summary>First corner; the centre of boxes and spheres.</summary>
    public Vector3 A;
    public Vector3 B;
    public Vector3 Half;
    public Quaternion Rotation;
    public float Margin;

    public readonly Vector3 Center => m_core switch
    {
        Core.Segment => (A + B) / 2,
        Core.Triangle => (A + B + m_c) / 3,
        _ => A,
    };

    public static Convex Sphere(Vector3 center, float radius) => new() { m_core = Core.Point, A = center, Margin = radius };

    public static Convex Capsule(Vector3 a, Vector3 b, float radius) => new() { m_core = Core.Segment, A = a, B = b, Margin = radius };

    public static Convex Triangle(Vector3 a, Vector3 b, Vector3 c) => new() { m_core = Core.Triangle, A = a, B = b, m_c = c };

    public static Convex Box(Vector3 center, Vector3 half, Quaternion rotation) => new()
    {
        m_core = Core.Box,
        A = center,
        Half = half,
        Rotation = rotation,
        m_x = Vector3.Transform(Vector3.UnitX, rotation) * half.X,
        m_y = Vector3.Transform(Vector3.UnitY, rotation) * half.Y,
        m_z = Vector3.Transform(Vector3.UnitZ, rotation) * half.Z,
    };

    /// <summary>
    /// Only points move: the box's axes are offsets from A and stay valid. Points that a core
    /// doesn't use move along without effect on Support.
    /// </summary>
    public readonly Convex MovedBy(Vector3 offset)
    {
        var moved = this;
        moved.A += offset;
        moved.B += offset;
        moved.m_c += offset;
        return moved;
    }

    /// <summary>The core's farthest point in a direction.</summary>
    public readonly Vector3 Support(Vector3 direction)
    {
        switch (m_core)
        {
            case Core.Segment:
                return Vector3.Dot(B - A, direction) > 0 ? B : A;
            case Core.Triangle:
                var best = Vector3.Dot(B - A, direction) > 0 ? B : A;
                return Vector3.Dot(m_c - best, direction) > 0 ? m_c : best;
            case Core.Box:
                // Picks the corner axis by axis: an unturned box with half sizes 1, 2, 3 and
                // direction (1, -1, 0) gives A + (1, -2, 3), as a dot product of 0 keeps the
                // positive axis.
                return A + Signed(m_x, direction) + Signed(m_y, direction) + Signed(m_z, direction);
            default:
                return A;
        }
    }

    public readonly Bounds Bounds()
    {
        // One support point per side gives the core's exact extent; the margin comes on top.
        var max = new Vector3(Support(Vector3.UnitX).X, Support(Vector3.UnitY).Y, Support(Vector3.UnitZ).Z);
        var min = new Vector3(Support(-Vector3.UnitX).X, Support(-Vector3.UnitY).Y, Support(-Vector3.UnitZ).Z);
        return new Bounds(min, max).Grown(Margin);
    }

    private static Vector3 Signed(Vector3 axis, Vector3 direction) => Vector3.Dot(axis, direction) >= 0 ? axis : -axis;
}
