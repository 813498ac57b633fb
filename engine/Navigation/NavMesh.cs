using System.Numerics;

namespace Quarry.Engine;

/// <summary>A place on the mesh: a point and the triangle below it, -1 for none.</summary>
internal readonly record struct NavPoint(int Triangle, Vector3 Position)
{
    public static readonly NavPoint None = new(-1, default);

    public bool IsOnMesh => Triangle >= 0;
}

/// <summary>
/// Walkable ground as triangles that know their neighbours. Triangles below a closed obstacle stay where they are and
/// are only marked.
/// </summary>
internal sealed class NavMesh
{
    private const float CellSize = 2;

    private readonly Triangle[] m_triangles;
    private readonly Portal[] m_portals;
    private readonly Dictionary<(int X, int Z), int[]> m_cells;
    private readonly int[] m_closed;
    private readonly int[] m_seen;
    private readonly List<int> m_open = [];
    private int m_round;

    public NavMesh(Triangle[] triangles, Portal[] portals)
    {
        m_triangles = triangles;
        m_portals = portals;
        m_closed = new int[triangles.Length];
        m_seen = new int[triangles.Length];
        m_cells = Sort(triangles);
    }

    /// <summary>Grows with every opening and closing.</summary>
    public int Version { get; private set; }

    public int Count => m_triangles.Length;

    public bool IsOpen(int triangle) => m_closed[triangle] == 0;

    public ref readonly Triangle this[int triangle] => ref m_triangles[triangle];

    public ReadOnlySpan<Portal> PortalsOf(int triangle)
    {
        ref readonly var t = ref m_triangles[triangle];
        return m_portals.AsSpan(t.FirstPortal, t.PortalCount);
    }

    public void Switch(ReadOnlySpan<int> triangles, bool closed)
    {
        foreach (var triangle in triangles) m_closed[triangle] += closed ? 1 : -1;
        Version++;
    }

    /// <summary>The nearest open point within a radius.</summary>
    public NavPoint Nearest(Vector3 point, float radius)
    {
        var best = NavPoint.None;
        var bestSquared = radius * radius;
        var (cx, cz) = CellOf(point.X, point.Z);
        var rings = (int)MathF.Min(MathF.Ceiling(radius / CellSize) + 1, 100);
        for (var ring = 0; ring <= rings; ring++)
        {
            // The least distance of anything in this ring of cells. If something nearer was found already, the search ends.
            var least = MathF.Max(0, ring - 1) * CellSize;
            if (least * least > bestSquared) break;
            for (var z = cz - ring; z <= cz + ring; z++)
            {
                var step = Math.Abs(z - cz) == ring ? 1 : ring * 2;
                for (var x = cx - ring; x <= cx + ring; x += Math.Max(step, 1)) Look(x, z);
            }
        }
        return best;

        void Look(int x, int z)
        {
            if (!m_cells.TryGetValue((x, z), out var cell)) return;
            foreach (var triangle in cell)
            {
                if (!IsOpen(triangle)) continue;
                var closest = m_triangles[triangle].Closest(point);
                var squared = (closest - point).LengthSquared();
                if (squared > bestSquared) continue;
                bestSquared = squared;
                best = new NavPoint(triangle, closest);
            }
        }
    }

    /// <summary>
    /// Walks in a straight line as far as the ground goes, gliding along its border: of all that can be reached nearby,
    /// it ends as close to the target as possible.
    /// </summary>
    public NavPoint Walk(NavPoint from, Vector3 offset)
    {
        var target = from.Position + offset;
        var middle = (from.Position + target) / 2;
        var reach = new Vector2(offset.X, offset.Z).Length() / 2 + 0.01f;
        var best = from;
        var bestSquared = float.MaxValue;
        m_round++;
        m_open.Clear();
        m_open.Add(from.Triangle);
        m_seen[from.Triangle] = m_round;
        for (var i = 0; i < m_open.Count; i++)
        {
            var triangle = m_open[i];
            var closest = m_triangles[triangle].ClosestFlat(target);
            var squared = Flat.DistanceSquared(closest, target);
            if (squared < bestSquared)
            {
                bestSquared = squared;
                best = new NavPoint(triangle, closest);
                if (squared <= 1e-10f) break;
            }
            foreach (ref readonly var portal in PortalsOf(triangle))
            {
                if (m_seen[portal.To] == m_round || !IsOpen(portal.To)) continue;
                if (Flat.DistanceToSegmentSquared(middle, portal.Left, portal.Right) > reach * reach) continue;
                m_seen[portal.To] = m_round;
                m_open.Add(portal.To);
            }
        }
        return best;
    }

    private static (int, int) CellOf(float x, float z) => ((int)MathF.Floor(x / CellSize), (int)MathF.Floor(z / CellSize));

    private static Dictionary<(int, int), int[]> Sort(Triangle[] triangles)
    {
        var cells = new Dictionary<(int, int), List<int>>();
        for (var i = 0; i < triangles.Length; i++)
        {
            ref readonly var t = ref triangles[i];
            var min = Vector3.Min(t.A, Vector3.Min(t.B, t.C));
            var max = Vector3.Max(t.A, Vector3.Max(t.B, t.C));
            var (minX, minZ) = CellOf(min.X, min.Z);
            var (maxX, maxZ) = CellOf(max.X, max.Z);
            for (var z = minZ; z <= maxZ; z++)
            {
                for (var x = minX; x <= maxX; x++)
                {
                    // Skips cells that the triangle doesn't touch: a long thin one crosses few cells of the box around it.
                    var center = new Vector3((x + 0.5f) * CellSize, 0, (z + 0.5f) * CellSize);
                    if (Flat.DistanceSquared(t.ClosestFlat(center), center) > CellSize * CellSize / 2 + 0.01f) continue;
                    if (!cells.TryGetValue((x, z), out var cell)) cells[(x, z)] = cell = [];
                    cell.Add(i);
                }
            }
        }
        return cells.ToDictionary(c => c.Key, c => c.Value.ToArray());
    }

    /// <summary>Corners in the order in which the inside lies to the left, x to the right and z up.</summary>
    internal struct Triangle(Vector3 a, Vector3 b, Vector3 c)
    {
        public readonly Vector3 A = a;
        public readonly Vector3 B = b;
        public readonly Vector3 C = c;
        public int FirstPortal;
        public int PortalCount;

        public readonly Vector3 Center => (A + B + C) / 3;

        /// <summary>The nearest point in space.</summary>
        public readonly Vector3 Closest(Vector3 point)
        {
            var flat = ClosestFlat(point);
            if (MathF.Abs(A.Y - B.Y) + MathF.Abs(A.Y - C.Y) < 0.001f) return flat;
            var normal = Vector3.Normalize(Vector3.Cross(C - A, B - A));
            return ClosestFlat(point - normal * Vector3.Dot(point - A, normal));
        }

        /// <summary>The nearest point seen from above, at the triangle's height there.</summary>
        public readonly Vector3 ClosestFlat(Vector3 point)
        {
            if (Flat.Cross(A, B, point) >= 0 && Flat.Cross(B, C, point) >= 0 && Flat.Cross(C, A, point) >= 0) return AtHeight(point);
            var ab = Flat.ClosestOnSegment(point, A, B);
            var bc = Flat.ClosestOnSegment(point, B, C);
            var ca = Flat.ClosestOnSegment(point, C, A);
            var (dab, dbc, dca) = (Flat.DistanceSquared(ab, point), Flat.DistanceSquared(bc, point), Flat.DistanceSquared(ca, point));
            return dab <= dbc && dab <= dca ? ab : dbc <= dca ? bc : ca;
        }

        private readonly Vector3 AtHeight(Vector3 point)
        {
            var area = Flat.Cross(A, B, C);
            if (area < 1e-9f) return A;
            var (u, v) = (Flat.Cross(B, C, point) / area, Flat.Cross(C, A, point) / area);
            return point with { Y = A.Y * u + B.Y * v + C.Y * (1 - u - v) };
        }
    }

    /// <summary>The opening to a neighbour; left and right as one sees them walking through.</summary>
    internal readonly record struct Portal(int To, Vector3 Left, Vector3 Right);
}

/// <summary>Geometry seen from above.</summary>
internal static class Flat
{
    /// <summary>Positive when the point lies left of the line from a to b, x to the right and z up.</summary>
    public static float Cross(Vector3 a, Vector3 b, Vector3 point) => (b.X - a.X) * (point.Z - a.Z) - (b.Z - a.Z) * (point.X - a.X);

    public static float DistanceSquared(Vector3 a, Vector3 b)
    {
        var (x, z) = (a.X - b.X, a.Z - b.Z);
        return x * x + z * z;
    }

    public static float Distance(Vector3 a, Vector3 b) => MathF.Sqrt(DistanceSquared(a, b));

    public static Vector3 ClosestOnSegment(Vector3 point, Vector3 a, Vector3 b)
    {
        var (x, z) = (b.X - a.X, b.Z - a.Z);
        var squared = x * x + z * z;
        if (squared < 1e-12f) return a;
        return a + (b - a) * Math.Clamp(((point.X - a.X) * x + (point.Z - a.Z) * z) / squared, 0, 1);
    }

    public static float DistanceToSegmentSquared(Vector3 point, Vector3 a, Vector3 b) =>
        DistanceSquared(ClosestOnSegment(point, a, b), point);
}
