using System.Numerics;
using Quarry.Engine;
using Quarry.Engine.Drawing;

namespace Quarry.Builder.Modelling;

/// <summary>
/// A flat-shaded body put together from simple solids. Each face has a colour of its own, a little lighter or darker than
/// asked for, and grows darker towards the ground: that is what makes plain solids look worked on.
/// Space as in the game: x right, y up, z forward.
/// </summary>
public sealed class Shape
{
    private readonly List<Face> m_faces = [];
    private readonly Stack<Matrix4x4> m_places = new([Matrix4x4.Identity]);
    private readonly Random m_random = new(7);

    public IReadOnlyList<Face> Faces => m_faces;

    /// <summary>How much neighbouring faces differ in brightness.</summary>
    public float Grain { get; set; } = 0.05f;

    /// <summary>Brightness lost at the foot, and how far up that reaches.</summary>
    public (float Loss, float Height) Grounding { get; set; } = (0.25f, 1.2f);

    /// <summary>Number of the material that the next faces get.</summary>
    public int Material { get; set; }

    /// <summary>The bones that the next faces follow, for figures.</summary>
    public Func<Vector3, BoneWeights>? Skin { get; set; }

    /// <summary>
    /// For figures that take their colours from a picture: the column for the next faces, 0 to 1. How bright a face is picks the row.
    /// </summary>
    public float? Column { get; set; }

    /// <summary>What is made inside the action stands at this place, turned and stretched like this.</summary>
    public void At(Vector3 position, Action make, Vector3 degrees = default, Vector3? scale = null)
    {
        var place = Matrix4x4.CreateScale(scale ?? Vector3.One) * Matrix4x4.CreateFromQuaternion(Rotations.Euler(degrees)) *
            Matrix4x4.CreateTranslation(position);
        m_places.Push(place * m_places.Peek());
        make();
        m_places.Pop();
    }

    /// <summary>Corners clockwise as seen from the front.</summary>
    public void Polygon(Color color, params ReadOnlySpan<Vector3> corners)
    {
        var place = m_places.Peek();
        var placed = new Vector3[corners.Length];
        for (var i = 0; i < corners.Length; i++) placed[i] = Vector3.Transform(corners[i], place);
        if (place.GetDeterminant() < 0) Array.Reverse(placed);
        var normal = Vector3.Zero;
        for (var i = 1; i + 1 < placed.Length; i++) normal += Vector3.Cross(placed[i] - placed[0], placed[i + 1] - placed[0]);
        if (normal.LengthSquared() < 1e-12f) return;
        m_faces.Add(new Face(placed, normal.Normalized(), color.Times(1 + (m_random.NextSingle() * 2 - 1) * Grain), Material, Skin) { Column = Column });
    }

    /// <summary>A face whose colour changes from corner to corner, and that may catch the light as if it looked elsewhere.</summary>
    public void Blended(ReadOnlySpan<Vector3> corners, ReadOnlySpan<Color> colors, Vector3? normal = null)
    {
        var before = m_faces.Count;
        Polygon(Color.White, corners);
        if (m_faces.Count == before) return;
        var face = m_faces[^1];
        var tone = face.Color.R;
        var tints = new Color[colors.Length];
        for (var i = 0; i < tints.Length; i++) tints[i] = colors[i].Times(tone);
        m_faces[^1] = face with { Tints = tints, Normal = normal ?? face.Normal };
    }

    /// <summary>Corners in either direction; the face shows towards where it looks.</summary>
    public void Facing(Color color, Vector3 looksTo, params ReadOnlySpan<Vector3> corners)
    {
        if (Vector3.Dot(Vector3.Cross(corners[1] - corners[0], corners[2] - corners[0]), looksTo) >= 0)
        {
            Polygon(color, corners);
            return;
        }
        Span<Vector3> turned = stackalloc Vector3[corners.Length];
        for (var i = 0; i < corners.Length; i++) turned[i] = corners[^(i + 1)];
        Polygon(color, turned);
    }

    public void Box(Vector3 center, Vector3 size, Color color, float bevel = 0, float taper = 1)
    {
        var h = size / 2;
        if (bevel <= 0)
        {
            Frustum(center - new Vector3(0, h.Y, 0), new Vector2(h.X, h.Z), new Vector2(h.X, h.Z) * taper, size.Y, color);
            return;
        }
        // Bevelled along the upper edges and corners, where light catches.
        var b = MathF.Min(bevel, MathF.Min(h.X, MathF.Min(h.Y, h.Z)) * 0.9f);
        var low = Ring(center.Y - h.Y, h.X, h.Z, b);
        var mid = Ring(center.Y + h.Y - b, h.X * taper, h.Z * taper, b);
        var top = Ring(center.Y + h.Y, h.X * taper - b, h.Z * taper - b, b * 0.6f);
        Bridge(low, mid, color);
        Bridge(mid, top, color.Times(1.06f));
        Polygon(color.Times(1.03f), top);
        Polygon(color.Times(0.7f), [.. low.Reverse()]);

        Vector3[] Ring(float y, float x, float z, float cut) =>
        [
            new(center.X - x + cut, y, center.Z + z), new(center.X + x - cut, y, center.Z + z),
            new(center.X + x, y, center.Z + z - cut), new(center.X + x, y, center.Z - z + cut),
            new(center.X + x - cut, y, center.Z - z), new(center.X - x + cut, y, center.Z - z),
            new(center.X - x, y, center.Z - z + cut), new(center.X - x, y, center.Z + z - cut),
        ];
    }

    /// <summary>A block whose top may be smaller or larger than its foot.</summary>
    public void Frustum(Vector3 foot, Vector2 halfFoot, Vector2 halfTop, float height, Color color, Vector2 lean = default)
    {
        Vector3[] low = [new(-halfFoot.X, 0, halfFoot.Y), new(halfFoot.X, 0, halfFoot.Y), new(halfFoot.X, 0, -halfFoot.Y), new(-halfFoot.X, 0, -halfFoot.Y)];
        Vector3[] top = [new(-halfTop.X, height, halfTop.Y), new(halfTop.X, height, halfTop.Y), new(halfTop.X, height, -halfTop.Y), new(-halfTop.X, height, -halfTop.Y)];
        for (var i = 0; i < 4; i++)
        {
            low[i] += foot;
            top[i] += foot + new Vector3(lean.X, 0, lean.Y);
        }
        Bridge(low, top, color);
        Polygon(color.Times(1.05f), top);
        Polygon(color.Times(0.7f), [.. low.Reverse()]);
    }

    /// <summary>Turned around the y axis: radius and height from the foot up.</summary>
    public void Lathe(Vector3 foot, int sides, Color color, params ReadOnlySpan<Vector2> profile)
    {
        var last = RoundRing(foot, sides, profile[0]);
        if (profile[0].X > 0.001f) Polygon(color.Times(0.7f), [.. last.Reverse()]);
        for (var i = 1; i < profile.Length; i++)
        {
            var next = RoundRing(foot, sides, profile[i]);
            Bridge(last, next, color);
            last = next;
        }
        if (profile[^1].X > 0.001f) Polygon(color.Times(1.05f), last);
    }

    public void Cylinder(Vector3 foot, float radius, float height, int sides, Color color, float topRadius = -1) =>
        Lathe(foot, sides, color, new Vector2(radius, 0), new Vector2(topRadius < 0 ? radius : topRadius, height));

    /// <summary>A straight bar between two points.</summary>
    public void Bar(Vector3 from, Vector3 to, float radius, int sides, Color color, float endRadius = -1)
    {
        var way = to - from;
        var turn = Rotations.FromTo(Vector3.UnitY, way).ToEuler();
        At(from, () => Cylinder(Vector3.Zero, radius, way.Length(), sides, color, endRadius), turn);
    }

    /// <summary>A lump: a coarse ball whose corners are pushed about.</summary>
    public void Rock(Vector3 center, Vector3 radius, Color color, int seed, float roughness = 0.22f)
    {
        var random = new Random(seed);
        const int Rows = 4;
        const int Sides = 7;
        var rings = new List<Vector3[]>();
        for (var row = 0; row <= Rows; row++)
        {
            var angle = MathF.PI * row / Rows;
            var ring = new Vector3[Sides];
            for (var i = 0; i < Sides; i++)
            {
                var turn = MathF.Tau * (i + (row & 1) * 0.5f) / Sides;
                var push = row is 0 or Rows ? 1 : 1 + (random.NextSingle() * 2 - 1) * roughness;
                var flat = MathF.Sin(angle) * push;
                ring[i] = center + new Vector3(MathF.Sin(turn) * flat, -MathF.Cos(angle) * push, MathF.Cos(turn) * flat) * radius;
            }
            rings.Add(ring);
        }
        for (var row = 1; row <= Rows; row++) Bridge(rings[row - 1], rings[row], color, triangles: true);
    }

    /// <summary>Joins two outlines of equal length, the lower one first; both clockwise seen from above.</summary>
    public void Bridge(ReadOnlySpan<Vector3> low, ReadOnlySpan<Vector3> high, Color color, bool triangles = false)
    {
        for (var i = 0; i < low.Length; i++)
        {
            var next = (i + 1) % low.Length;
            if (!triangles)
            {
                Polygon(color, low[i], low[next], high[next], high[i]);
                continue;
            }
            Polygon(color, low[i], low[next], high[i]);
            Polygon(color, high[i], low[next], high[next]);
        }
    }

    private static Vector3[] RoundRing(Vector3 foot, int sides, Vector2 at)
    {
        var ring = new Vector3[sides];
        for (var i = 0; i < sides; i++)
        {
            // Clockwise seen from above: from forward to the right.
            var turn = MathF.Tau * (i + 0.5f) / sides;
            ring[i] = foot + new Vector3(MathF.Sin(turn) * at.X, at.Y, MathF.Cos(turn) * at.X);
        }
        return ring;
    }

    public sealed record Face(Vector3[] Corners, Vector3 Normal, Color Color, int Material, Func<Vector3, BoneWeights>? Skin)
    {
        /// <summary>A colour for each corner instead of one for all.</summary>
        public Color[]? Tints { get; init; }

        public float? Column { get; init; }
    }
}

/// <summary>Up to four bones by number, with shares that add up to 1.</summary>
public readonly record struct BoneWeights(Vector4 Bones, Vector4 Weights)
{
    public static BoneWeights One(int bone) => new(new Vector4(bone, 0, 0, 0), Vector4.UnitX);

    public static BoneWeights Two(int a, int b, float shareOfB) =>
        new(new Vector4(a, b, 0, 0), new Vector4(1 - Math.Clamp(shareOfB, 0, 1), Math.Clamp(shareOfB, 0, 1), 0, 0));
}
