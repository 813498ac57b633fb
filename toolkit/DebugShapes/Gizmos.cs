/*
 * Defines the shapes of DebugDraw, each a shared mesh with a world matrix that is fixed at
 * construction. Start must come before Draw, as it makes the material and sets the lifetime. Cubes
 * and lines share one mesh and spheres use another; Grid builds both from a function that turns a
 * step around and a ring into a point.
 */
using System.Numerics;
using Quarry.Engine;
using Quarry.Engine.Drawing;

namespace AV.Q4.Client;

public static partial class DebugDraw
{
    /// <summary>One shape: a solid mesh at its place.</summary>
    public abstract class Gizmo(Mesh mesh, Matrix4x4 world)
    {
        private Material? m_material;
        /// <summary>
        /// Seconds left; IsOver counts them down.
        /// </summary>
        private float m_lifeTime;
        private int m_firstFrame;

        internal void Start(Color color, float lifeTime)
        {
            // Each gizmo needs its own material, because the colour is set on it.
            m_material = new Material(Shader.Find("Lit")) { CastsShadows = false };
            m_material.SetColor("_BaseColor", color);
            m_lifeTime = lifeTime;
            m_firstFrame = Time.Frame;
        }

        internal void Draw(Renderer view, DrawList list) => list.Add(view, mesh, 0, m_material!, world);

        /// <summary>A shape stays for at least one frame, however short its lifetime.</summary>
        internal bool IsOver() => Time.Frame > m_firstFrame && (m_lifeTime -= Time.Delta) <= 0;
    }

    /// <summary>
    /// With System.Numerics the left matrix applies first, so the size doesn't scale the position.
    /// </summary>
    public sealed class Cube(Vector3 center, Vector3 size)
        : Gizmo(s_cube, Matrix4x4.CreateScale(size) * Matrix4x4.CreateTranslation(center));

    public sealed class Sphere(Vector3 center, float radius)
        : Gizmo(s_sphere, Matrix4x4.CreateScale(radius) * Matrix4x4.CreateTranslation(center));

    /// <summary>Drawn as a thin bar, which is visible from every side and from farther away than a line one pixel wide.</summary>
    public sealed class Line(Vector3 start, Vector3 end) : Gizmo(s_cube, Between(start, end))
    {
        private const float Thickness = 0.03f;

        private static Matrix4x4 Between(Vector3 start, Vector3 end)
        {
            var way = end - start;
            // From (0,0,0) to (0,0,4) the unit cube becomes 0.03 x 0.03 x 4 and moves to (0,0,2),
            // so its ends lie on both points.
            return Matrix4x4.CreateScale(Thickness, Thickness, way.Length()) *
                Matrix4x4.CreateFromQuaternion(Rotations.FromTo(Vector3.UnitZ, way)) *
                Matrix4x4.CreateTranslation((start + end) / 2);
        }
    }

    private static readonly Mesh s_cube = Grid(4, 2, static (around, up) =>
    {
        // The half step turns the sides towards the axes: around = 0 gives 45 degrees and, at ring
        // 0, the corner (0.5, -0.5, 0.5).
        var angle = (around + 0.5f) * MathF.PI / 2;
        return new Vector3(MathF.Cos(angle) * MathF.Sqrt(0.5f), up - 0.5f, MathF.Sin(angle) * MathF.Sqrt(0.5f));
    });

    private static readonly Mesh s_sphere = Grid(16, 9, static (around, up) =>
    {
        // Height runs from pole to pole: ring 0 is -90 degrees, ring 4 the equator, ring 8 +90
        // degrees.
        var (angle, height) = (around * MathF.Tau / 16, (up / 8f - 0.5f) * MathF.PI);
        return new Vector3(MathF.Cos(angle) * MathF.Cos(height), MathF.Sin(height), MathF.Sin(angle) * MathF.Cos(height));
    });

    /// <summary>Rings above each other, closed at both ends, each face with corners of its own so that edges stay sharp.</summary>
    private static Mesh Grid(int around, int rings, Func<int, int, Vector3> point)
    {
        var corners = new List<Vector3>();
        for (var i = 0; i < around; i++)
        {
            for (var ring = 0; ring + 1 < rings; ring++)
            {
                // i + 1 reaches around in the last step, where the point function comes full
                // circle and closes the ring.
                var (a, b, c, d) = (point(i, ring), point(i + 1, ring), point(i + 1, ring + 1), point(i, ring + 1));
                corners.AddRange([a, d, c, a, c, b]);
            }
        }
        // Each end is a fan from point 0, the upper one in reverse order to face the other way.
        // The cube gets 2 triangles per end; on the sphere they shrink to nothing at the poles.
        for (var i = 1; i + 1 < around; i++)
        {
            corners.AddRange([point(0, 0), point(i, 0), point(i + 1, 0)]);
            corners.AddRange([point(0, rings - 1), point(i + 1, rings - 1), point(i, rings - 1)]);
        }
        // No corner is shared, so the indices just count up.
        var mesh = new Mesh { Positions = [.. corners], Indices = [.. Enumerable.Range(0, corners.Count)] };
        mesh.Apply();
        return mesh;
    }
}
