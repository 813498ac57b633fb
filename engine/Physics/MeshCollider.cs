/*
 * Tests rays and convex shapes against a list of triangles. SetTriangles stores the corners in the
 * object's space, Update transforms them into m_world, and Raycast, Part and PartBounds read only
 * that. After SetTriangles they need a Refresh first, since the new m_world holds zeros until
 * then.
 */
using System.Numerics;

namespace Quarry.Engine;

/// <summary>A shape of triangles, hit from their front side only. For what boxes can't describe; it costs more.</summary>
public sealed class MeshCollider : Collider
{
    private Vector3[] m_local = [];
    private Vector3[] m_world = [];

    internal override int PartCount => m_world.Length / 3;

    /// <summary>Three corners a triangle, clockwise seen from the front.</summary>
    public void SetTriangles(IReadOnlyList<Vector3> vertices, IReadOnlyList<int> indices)
    {
        m_local = new Vector3[indices.Count];
        // Corners are written out per index, so three entries in a row make one triangle and later
        // changes to the caller's lists have no effect.
        for (var i = 0; i < m_local.Length; i++) m_local[i] = vertices[indices[i]];
        m_world = new Vector3[m_local.Length];
        Invalidate();
    }

    internal override Convex Part(int index) => Convex.Triangle(m_world[index * 3], m_world[index * 3 + 1], m_world[index * 3 + 2]);

    internal override Bounds PartBounds(int index) =>
        Bounds.Empty.With(m_world[index * 3]).With(m_world[index * 3 + 1]).With(m_world[index * 3 + 2]);

    internal override bool Raycast(Vector3 origin, Vector3 direction, float length, out float distance, out Vector3 normal)
    {
        distance = length;
        normal = default;
        var hit = false;
        for (var i = 0; i + 2 < m_world.Length; i += 3)
        {
            // The nearest hit so far is the limit for the next triangle, so their order doesn't
            // matter.
            if (!RayTests.Triangle(origin, direction, distance, m_world[i], m_world[i + 1], m_world[i + 2], out var at)) continue;
            distance = at;
            // Corners (0,0,0), (0,1,0), (1,0,0) give (0,0,-1), the side from which they run
            // clockwise.
            normal = Vector3.Cross(m_world[i + 1] - m_world[i], m_world[i + 2] - m_world[i]).Normalized();
            hit = true;
        }
        return hit;
    }

    private protected override Bounds Update(Transform transform)
    {
        var matrix = transform.WorldMatrix;
        var bounds = Bounds.Empty;
        for (var i = 0; i < m_local.Length; i++)
        {
            m_world[i] = Vector3.Transform(m_local[i], matrix);
            bounds = bounds.With(m_world[i]);
        }
        // Without corners, the shape gets a box of no size at its object's place instead of
        // Bounds.Empty.
        return m_local.Length == 0 ? new Bounds(transform.Position, transform.Position) : bounds;
    }
}
