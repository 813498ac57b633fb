using System.Numerics;
using NetTopologySuite.Geometries;
using NetTopologySuite.Operation.Buffer;
using NetTopologySuite.Operation.Overlay;
using NetTopologySuite.Operation.OverlayNG;
using NetTopologySuite.Triangulate.Polygon;

namespace Quarry.Engine;

/// <summary>
/// Makes the mesh of a scene: its ground, less what stands on it (widened by a walker's half width). Outlines of doors
/// become edges, so that each door owns its triangles.
/// </summary>
internal static class NavMeshBuilder
{
    public const float WalkerRadius = 0.35f;

    private const float StepHeight = 0.45f;
    private const float HeadHeight = 1.8f;
    private const float LeastThickness = 0.003f;

    private static readonly PrecisionModel s_precision = new(1000);
    private static readonly GeometryFactory s_factory = new(s_precision);

    public static NavMesh Build(
        IReadOnlyList<NavGround> grounds, IReadOnlyList<Collider> shapes, IReadOnlyList<NavObstacle> doors,
        out Dictionary<NavObstacle, int[]> doorTriangles)
    {
        var triangles = new List<NavMesh.Triangle>();
        var ofDoors = doors.ToDictionary(d => d, _ => new List<int>());
        var doorAreas = doors.Select(d => (Door: d, Area: Outline(d.WorldCorners()).Buffer(WalkerRadius / 2, Sharp))).ToArray();
        var made = new List<Vector3[]>();
        // Ramps first: the level ground is cut along their feet, and joined there.
        foreach (var ground in grounds.OrderByDescending(g => MathF.Round(1 - g.Transform.Up.Y, 3)))
        {
            var corners = ground.WorldCorners();
            var plane = GroundPlane.Through(corners);
            Geometry area = Outline(corners);
            // Areas at the same height must not cover the same place twice. Those of different storeys may lie above each other.
            foreach (var other in made)
            {
                var same = Outline(Between(other, plane, -StepHeight, StepHeight));
                if (!same.IsEmpty) area = Overlay(area, same, SpatialFunction.Difference);
            }
            made.Add(corners);
            foreach (var obstacle in Obstacles(shapes, grounds, plane, area)) area = Overlay(area, obstacle, SpatialFunction.Difference);
            foreach (var (door, outline) in doorAreas)
            {
                if (MathF.Abs(plane.HeightAt(door.Transform.Position) - door.Transform.Position.Y) > 1.5f) continue;
                var below = Overlay(area, outline, SpatialFunction.Intersection);
                if (below.IsEmpty) continue;
                area = Overlay(area, outline, SpatialFunction.Difference);
                var first = triangles.Count;
                Triangulate(below, plane, triangles);
                ofDoors[door].AddRange(Enumerable.Range(first, triangles.Count - first));
            }
            Triangulate(area, plane, triangles);
        }
        doorTriangles = ofDoors.ToDictionary(d => d.Key, d => d.Value.ToArray());
        var all = triangles.ToArray();
        return new NavMesh(all, NavPortals.Join(all, StepHeight));
    }

    private static readonly BufferParameters Sharp = new(2, EndCapStyle.Square, JoinStyle.Mitre, 2);

    /// <summary>One area for all shapes that a walker on this ground would run into.</summary>
    private static IEnumerable<Geometry> Obstacles(IReadOnlyList<Collider> shapes, IReadOnlyList<NavGround> grounds, GroundPlane plane, Geometry area)
    {
        var reach = area.EnvelopeInternal;
        var footprints = new List<Geometry>();
        foreach (var shape in shapes)
        {
            var box = shape.Bounds;
            var floor = plane.HeightAt(box.Center);
            if (box.Max.Y < floor + StepHeight || box.Min.Y > floor + HeadHeight) continue;
            if (!reach.Intersects(new Envelope(box.Min.X, box.Max.X, box.Min.Z, box.Max.Z))) continue;
            var footprint = Footprint(shape).ConvexHull();
            if (footprint is Polygon) footprints.Add(footprint.Buffer(WalkerRadius, Sharp));
        }
        foreach (var ground in grounds)
        {
            // Too high to step onto and too low to walk under: the side of a ramp or a dock.
            var raised = Outline(Between(ground.WorldCorners(), plane, StepHeight, HeadHeight));
            if (!raised.IsEmpty) footprints.Add(raised.Buffer(WalkerRadius, Sharp));
        }
        return footprints.Count == 0 ? [] : [UnaryUnionNG.Union(s_factory.BuildGeometry(footprints), s_precision)];
    }

    /// <summary>The part of another ground that lies between these two heights above this one.</summary>
    private static Vector3[] Between(Vector3[] corners, GroundPlane plane, float lowest, float highest)
    {
        return Cut(Cut(corners, c => c.Y - plane.HeightAt(c) - lowest), c => highest - (c.Y - plane.HeightAt(c)));

        static Vector3[] Cut(Vector3[] corners, Func<Vector3, float> inside)
        {
            var left = new List<Vector3>();
            for (var i = 0; i < corners.Length; i++)
            {
                var (from, to) = (corners[i], corners[(i + 1) % corners.Length]);
                var (start, end) = (inside(from), inside(to));
                if (start > 0) left.Add(from);
                if (start > 0 != end > 0) left.Add(Vector3.Lerp(from, to, start / (start - end)));
            }
            return [.. left];
        }
    }

    private static MultiPoint Footprint(Collider shape)
    {
        var points = new List<Coordinate>();
        for (var part = 0; part < shape.PartCount; part++)
        {
            var convex = shape.Part(part);
            // Eight directions tell the footprint of a box exactly and that of a round shape well enough.
            for (var i = 0; i < 8; i++)
            {
                var direction = new Vector3(MathF.Cos(i * MathF.PI / 4 + 0.01f), 0, MathF.Sin(i * MathF.PI / 4 + 0.01f));
                foreach (var up in (ReadOnlySpan<float>)[-0.01f, 0.01f])
                {
                    var corner = convex.Support(direction with { Y = up }) + direction * convex.Margin;
                    points.Add(new Coordinate(corner.X, corner.Z));
                }
            }
        }
        return s_factory.CreateMultiPointFromCoords([.. points]);
    }

    private static void Triangulate(Geometry area, GroundPlane plane, List<NavMesh.Triangle> triangles)
    {
        for (var i = 0; i < area.NumGeometries; i++)
        {
            if (area.GetGeometryN(i) is not Polygon { IsEmpty: false } polygon || polygon.Area < 0.01) continue;
            var pieces = new ConstrainedDelaunayTriangulator(polygon).GetResult();
            for (var j = 0; j < pieces.NumGeometries; j++)
            {
                var c = pieces.GetGeometryN(j).Coordinates;
                var (a, b, d) = (plane.At(c[0]), plane.At(c[1]), plane.At(c[2]));
                var area2 = Flat.Cross(a, b, d);
                // Leaves out slivers, such as the gap that rounding makes between a ramp and
                // the dock above it. What lies on both sides is joined directly.
                var longest = MathF.Sqrt(MathF.Max(Flat.DistanceSquared(a, b), MathF.Max(Flat.DistanceSquared(b, d), Flat.DistanceSquared(d, a))));
                if (MathF.Abs(area2) < LeastThickness * longest) continue;
                triangles.Add(area2 > 0 ? new NavMesh.Triangle(a, b, d) : new NavMesh.Triangle(a, d, b));
            }
        }
    }

    private static Polygon Outline(Vector3[] corners)
    {
        if (corners.Length < 3) return s_factory.CreatePolygon();
        var ring = corners.Append(corners[0]).Select(c => new Coordinate(s_precision.MakePrecise(c.X), s_precision.MakePrecise(c.Z)));
        return s_factory.CreatePolygon([.. ring]);
    }

    private static Geometry Overlay(Geometry a, Geometry b, SpatialFunction function) => OverlayNG.Overlay(a, b, function, s_precision);

    /// <summary>Height over x and z of a flat or tilted floor.</summary>
    private readonly record struct GroundPlane(float Height, float SlopeX, float SlopeZ)
    {
        public static GroundPlane Through(Vector3[] corners)
        {
            var normal = Vector3.Zero;
            for (var i = 0; i < corners.Length; i++) normal += Vector3.Cross(corners[i] - corners[0], corners[(i + 1) % corners.Length] - corners[0]);
            if (MathF.Abs(normal.Y) < 1e-6f) return new GroundPlane(corners[0].Y, 0, 0);
            var (slopeX, slopeZ) = (-normal.X / normal.Y, -normal.Z / normal.Y);
            return new GroundPlane(corners[0].Y - slopeX * corners[0].X - slopeZ * corners[0].Z, slopeX, slopeZ);
        }

        public float HeightAt(Vector3 point) => Height + SlopeX * point.X + SlopeZ * point.Z;

        public Vector3 At(Coordinate c)
        {
            var (x, z) = ((float)c.X, (float)c.Y);
            return new Vector3(x, Height + SlopeX * x + SlopeZ * z, z);
        }
    }
}
