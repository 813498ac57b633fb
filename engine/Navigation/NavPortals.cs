using System.Numerics;

namespace Quarry.Engine;

/// <summary>Finds where triangles touch along an edge, or along a part of one, and can be walked across.</summary>
internal static class NavPortals
{
    private const float LeastWidth = 0.02f;

    public static NavMesh.Portal[] Join(NavMesh.Triangle[] triangles, float stepHeight)
    {
        var portals = new List<NavMesh.Portal>[triangles.Length];
        for (var i = 0; i < portals.Length; i++) portals[i] = [];

        // Most edges have a twin with the same ends; pieces cut apart (doors, ramps) may only share a part.
        var waiting = new Dictionary<(Corner, Corner), Edge>();
        foreach (var edge in Edges(triangles))
        {
            if (waiting.Remove((Corner.Of(edge.To), Corner.Of(edge.From)), out var twin)) Connect(edge, twin, edge.From, edge.To);
            else waiting[(Corner.Of(edge.From), Corner.Of(edge.To))] = edge;
        }
        var rest = waiting.Values.OrderBy(e => MathF.Min(e.From.X, e.To.X)).ToArray();
        for (var i = 0; i < rest.Length; i++)
        {
            var end = MathF.Max(rest[i].From.X, rest[i].To.X) + 0.01f;
            for (var j = i + 1; j < rest.Length && MathF.Min(rest[j].From.X, rest[j].To.X) <= end; j++)
            {
                if (rest[i].Triangle != rest[j].Triangle && Overlap(rest[i], rest[j], stepHeight, out var from, out var to))
                {
                    Connect(rest[i], rest[j], from, to);
                }
            }
        }

        var all = new List<NavMesh.Portal>();
        for (var i = 0; i < triangles.Length; i++)
        {
            triangles[i].FirstPortal = all.Count;
            triangles[i].PortalCount = portals[i].Count;
            all.AddRange(portals[i]);
        }
        return [.. all];

        // A triangle lies to the left of its edges. Seen by somebody who walks out across an edge, the edge's end is on the left.
        void Connect(in Edge a, in Edge b, Vector3 from, Vector3 to)
        {
            portals[a.Triangle].Add(new NavMesh.Portal(b.Triangle, to, from));
            portals[b.Triangle].Add(new NavMesh.Portal(a.Triangle, from, to));
        }
    }

    private static IEnumerable<Edge> Edges(NavMesh.Triangle[] triangles)
    {
        for (var i = 0; i < triangles.Length; i++)
        {
            yield return new Edge(i, triangles[i].A, triangles[i].B);
            yield return new Edge(i, triangles[i].B, triangles[i].C);
            yield return new Edge(i, triangles[i].C, triangles[i].A);
        }
    }

    /// <summary>
    /// The part that two edges running against each other on the same line share, in the order of the first. Where one lies
    /// more than a step above the other, as at the side of a ramp, nobody gets across.
    /// </summary>
    private static bool Overlap(in Edge a, in Edge b, float stepHeight, out Vector3 from, out Vector3 to)
    {
        (from, to) = (default, default);
        var way = new Vector2(a.To.X - a.From.X, a.To.Z - a.From.Z);
        var length = way.Length();
        if (length < LeastWidth) return false;
        way /= length;
        var (startT, startOff) = Locate(b.To, a.From, way);
        var (endT, endOff) = Locate(b.From, a.From, way);
        if (MathF.Abs(startOff) > 0.004f || MathF.Abs(endOff) > 0.004f || endT <= startT) return false;
        var (t0, t1) = (MathF.Max(0, startT), MathF.Min(length, endT));
        var (before, after) = (Rise(a, b, t0), Rise(a, b, t1));
        if (MathF.Max(MathF.Abs(before), MathF.Abs(after)) >= stepHeight)
        {
            if (before == after) return false;
            var (low, high) = ((-stepHeight - before) / (after - before), (stepHeight - before) / (after - before));
            (t0, t1) = (float.Lerp(t0, t1, Math.Clamp(MathF.Min(low, high), 0, 1)), float.Lerp(t0, t1, Math.Clamp(MathF.Max(low, high), 0, 1)));
        }
        if (t1 - t0 < LeastWidth) return false;
        from = Vector3.Lerp(a.From, a.To, t0 / length);
        to = Vector3.Lerp(a.From, a.To, t1 / length);
        return true;

        float Rise(in Edge a, in Edge b, float t) =>
            float.Lerp(b.To.Y, b.From.Y, (t - startT) / (endT - startT)) - float.Lerp(a.From.Y, a.To.Y, t / length);
    }

    private static (float Along, float Off) Locate(Vector3 point, Vector3 origin, Vector2 way)
    {
        var (x, z) = (point.X - origin.X, point.Z - origin.Z);
        return (x * way.X + z * way.Y, x * way.Y - z * way.X);
    }

    private readonly record struct Edge(int Triangle, Vector3 From, Vector3 To);

    /// <summary>
    /// A point on the grid on which the pieces were cut. With a coarser one, the two long edges of a very thin triangle
    /// would become the same.
    /// </summary>
    private readonly record struct Corner(int X, int Y, int Z)
    {
        public static Corner Of(Vector3 point) =>
            new((int)MathF.Round(point.X * 1000), (int)MathF.Round(point.Y * 100), (int)MathF.Round(point.Z * 1000));
    }
}
