/*
 * Turns a row of points into quads, one between each point and the one before unless IsStart
 * breaks the row, and keeps them in one geometry on the card. Build fills a reused array and
 * creates or updates the geometry, Collect adds it as a single draw item, and Release destroys it,
 * after which nothing is drawn until the next Build. The two corners of a point share its position
 * and differ only in the sign of Uv.Y.
 */
using System.Numerics;
using System.Runtime.InteropServices;

namespace Quarry.Engine.Drawing;

/// <summary>One place that a band runs through.</summary>
/// <param name="IsStart">Nothing joins it to the place before.</param>
/// <param name="Side">Where the band lies across its way; zero where it turns to the eye.</param>
internal readonly record struct RibbonPoint(Vector3 Position, float Width, Color Color, bool IsStart = false, Vector3 Side = default);

/// <summary>A band through a row of points, as the card keeps it. The shader gives it its width.</summary>
internal sealed class Ribbon
{
    /// <summary>
    /// Matches Vertex: 3 floats at byte 0, 3 at 12, 2 at 24 and 4 at 32, together the 48 bytes
    /// given in Build. Change them together.
    /// </summary>
    private static readonly VertexAttribute[] s_layout = [new(0, 3, 0), new(1, 3, 12), new(2, 2, 24), new(3, 4, 32)];

    private Vertex[] m_vertices = [];
    private uint m_geometry;
    private int m_quads;

    /// <summary>Around everything, in the space of the points.</summary>
    public Bounds Bounds { get; private set; }

    public void Build(ReadOnlySpan<RibbonPoint> points)
    {
        m_quads = 0;
        if (points.Length < 2)
        {
            Bounds = default;
            return;
        }
        // Growing to six vertices a point leaves room to spare: 10 points get 60, enough for up to
        // 15.
        if (m_vertices.Length < points.Length * 4) Array.Resize(ref m_vertices, points.Length * 6);
        var bounds = Bounds.Empty;
        for (var i = 0; i < points.Length; i++)
        {
            bounds = bounds.With(Bounds.Around(points[i].Position, new Vector3(points[i].Width)));
            if (i == 0 || points[i].IsStart) continue;
            // The corners go round the quad, 0 and 1 at the point before, 3 and 2 at this one; in
            // another order its edges would cross.
            var quad = m_vertices.AsSpan(m_quads++ * 4, 4);
            (quad[0], quad[1]) = Corners(points, i - 1);
            (quad[3], quad[2]) = Corners(points, i);
        }
        Bounds = bounds;
        if (m_quads == 0) return;
        // Only the part in use, since the array may hold older vertices behind it.
        var bytes = MemoryMarshal.AsBytes(m_vertices.AsSpan(0, m_quads * 4));
        if (m_geometry == 0) m_geometry = Gpu.Current.CreateGeometry(s_layout, 48, bytes, dynamic: true);
        else Gpu.Current.UpdateGeometry(m_geometry, bytes);
    }

    public void Collect(DrawList list, Renderer renderer, Material material, in Matrix4x4 world)
    {
        if (m_quads == 0) return;
        var item = new DrawItem
        {
            Renderer = renderer,
            Material = material,
            Geometry = m_geometry,
            Count = m_quads,
            IsQuads = true,
            World = world,
        };
        list.Add(item, Vector3.Transform(Bounds.Center, world));
    }

    public void Release()
    {
        if (m_geometry != 0) Gpu.Current.DestroyGeometry(m_geometry);
        // Zero stands for no geometry: a second Release skips the card, and Build creates a new
        // one.
        m_geometry = 0;
        m_quads = 0;
    }

    private static (Vertex, Vertex) Corners(ReadOnlySpan<RibbonPoint> points, int at)
    {
        ref readonly var point = ref points[at];
        var way = point.Side;
        if (way == Vector3.Zero)
        {
            // At the end of a run the point stands in for its missing neighbour. Between two
            // neighbours the way goes from one to the other, so both quads that meet here get the
            // same corners and leave no gap. For points at x = 0, 1 and 3, the middle one gets a
            // way of 3 along x.
            var from = at == 0 || point.IsStart ? point : points[at - 1];
            var to = at + 1 == points.Length || points[at + 1].IsStart ? point : points[at + 1];
            way = to.Position - from.Position;
        }
        // Uv.X runs from 0 to 1 over the whole row, breaks included. Build has turned away rows of
        // fewer than two points, so the divisor is at least 1.
        var corner = new Vertex
        {
            Position = point.Position,
            Way = way,
            Uv = new Vector2((float)at / (points.Length - 1), point.Width / 2),
            Color = point.Color.ToVector(),
        };
        return (corner, corner with { Uv = corner.Uv with { Y = -corner.Uv.Y } });
    }

    /// <summary>
    /// Build sends these as raw bytes, so the fields must stay in this order.
    /// </summary>
    [StructLayout(LayoutKind.Sequential)]
    private record struct Vertex
    {
        public Vector3 Position;
        public Vector3 Way;
        public Vector2 Uv;
        public Vector4 Color;
    }
}
