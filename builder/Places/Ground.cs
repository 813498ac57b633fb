using System.Numerics;
using Quarry.Builder.Modelling;
using Quarry.Engine.Drawing;

namespace Quarry.Builder.Places;

/// <summary>
/// The ground of one place, from where one walks to the hills behind the haze. A place says how high each spot lies, what
/// colour it has and what grows there. Where one walks, heights are those of the scene's <c>NavGround</c>s.
/// </summary>
internal abstract class Ground(Vector2 low, Vector2 high)
{
    private const float Fine = 0.62f;
    private const float Beyond = 55;

    // Small enough that the few lamps which may light one piece are all that shine there.
    private const float GroundPiece = 7.5f;
    private const float PlantPiece = 15;

    // Nobody walks there, and fewer pieces are drawn faster.
    private const float LandPiece = 30;

    private readonly Dictionary<(int, int), Shape> m_pieces = [];
    private readonly Dictionary<(int, int), Shape> m_land = [];
    private readonly Dictionary<(int, int), Shape> m_plants = [];
    private readonly Dictionary<(int, int), Shape> m_trees = [];

    protected abstract float Height(Vector2 p);

    protected abstract Color Paint(Vector2 p);

    /// <summary>Whether its slopes throw shadows worth their cost.</summary>
    protected virtual bool IsSteep => false;

    /// <summary>Chance of grass, 0 to 1.</summary>
    protected abstract float Grass(Vector2 p);

    /// <summary>0 where it is even as asphalt, 1 for open land.</summary>
    protected virtual float Roughness(Vector2 p) => 1;

    /// <summary>Chance of pebbles, 0 to 1.</summary>
    protected virtual float Pebbles(Vector2 p) => 0.05f;

    /// <summary>Chance of fallen leaves, 0 to 1.</summary>
    protected virtual float FallenLeaves(Vector2 p) => 0;

    /// <summary>Chance that grass is in flower, 0 to 1.</summary>
    protected virtual float Flowers(Vector2 p) => 0;

    protected virtual Color Flower => Color.Parse("#D8D2C0");

    protected virtual Color Herb => Color.Parse("#4F6B3C");

    protected virtual Color Straw => Color.Parse("#A79B63");

    protected virtual Color Leaf => Color.Parse("#A8692F");

    /// <summary>Chance of a tree, 0 to 1: for woods that nobody enters.</summary>
    protected virtual float Trees(Vector2 p) => 0;

    protected virtual Color Needles => Color.Parse("#43603F");

    /// <summary>Roads, water and the like.</summary>
    protected virtual void AddMore(Model model) { }

    public Model Make()
    {
        var model = new Model();
        model.Materials[0] = new ModelMaterial("Ground") { CastsShadows = IsSteep };
        var plants = model.AddMaterial(new ModelMaterial("Plants", DoubleSided: true) { CastsShadows = false });
        var trees = model.AddMaterial(new ModelMaterial("Trees"));
        Cover();
        Grow();
        Wood(trees);
        foreach (var ((x, z), shape) in m_pieces) model.Add($"Ground {x} {z}").Shape = shape;
        foreach (var ((x, z), shape) in m_land) model.Add($"Land {x} {z}").Shape = shape;
        foreach (var ((x, z), shape) in m_plants) model.Add($"Plants {x} {z}").Shape = shape;
        foreach (var ((x, z), shape) in m_trees) model.Add($"Trees {x} {z}").Shape = shape;
        AddMore(model);
        return model;

        void Cover()
        {
            var (xs, zs) = (Lines(low.X, high.X), Lines(low.Y, high.Y));
            var corners = new Vector3[xs.Length, zs.Length];
            var colors = new Color[xs.Length, zs.Length];
            for (var i = 0; i < xs.Length; i++)
            {
                for (var j = 0; j < zs.Length; j++)
                {
                    // Nothing in nature stands in rows.
                    var step = MathF.Min(Step(xs, i), Step(zs, j));
                    var p = new Vector2(xs[i] + (Noise.Of(i, j, 5) - 0.5f) * step * 0.6f, zs[j] + (Noise.Of(i, j, 6) - 0.5f) * step * 0.6f);
                    corners[i, j] = At(p);
                    colors[i, j] = Paint(p);
                }
            }
            for (var i = 1; i < xs.Length; i++)
            {
                for (var j = 1; j < zs.Length; j++)
                {
                    var at = new Vector2(xs[i], zs[j]);
                    var isWalked = at.X >= low.X && at.X <= high.X && at.Y >= low.Y && at.Y <= high.Y;
                    var piece = isWalked ? Piece(m_pieces, at, GroundPiece, 0.03f) : Piece(m_land, at, LandPiece, 0.03f);
                    var (a, b, c, d) = ((i - 1, j - 1), (i - 1, j), (i, j), (i, j - 1));
                    if (Noise.Of(i, j, 7) < 0.5f) (a, b, c, d) = (b, c, d, a);
                    Face(a, b, c);
                    Face(a, c, d);

                    void Face((int I, int J) a, (int I, int J) b, (int I, int J) c) => piece.Blended(
                        [corners[a.I, a.J], corners[b.I, b.J], corners[c.I, c.J]], [colors[a.I, a.J], colors[b.I, b.J], colors[c.I, c.J]]);
                }
            }
        }

        void Grow()
        {
            const float Every = 0.46f;
            var random = new Random(3);
            for (var x = low.X - 7; x < high.X + 7; x += Every)
            {
                for (var z = low.Y - 7; z < high.Y + 7; z += Every)
                {
                    var p = new Vector2(x + random.NextSingle() * Every, z + random.NextSingle() * Every);
                    var chance = random.NextSingle();
                    var piece = Piece(m_plants, p, PlantPiece, 0.08f);
                    piece.Material = plants;
                    var grass = Grass(p);
                    if (chance < grass * 0.16f && Noise.At(p, 3.5f, 22) > 0.1f) Weed(piece, p, random);
                    else if (chance < grass * 0.85f) Tuft(piece, p, random);
                    else if (random.NextSingle() < Pebbles(p)) Pebble(piece, p, random);
                    else if (random.NextSingle() < FallenLeaves(p)) Leaves(piece, p, random);
                }
            }
        }
    }

    /// <summary>Trees of few faces, all of one piece of land in one mesh.</summary>
    private void Wood(int material)
    {
        const float Every = 2.9f;
        const float Reach = 22;
        var random = new Random(8);
        for (var x = low.X - Reach; x < high.X + Reach; x += Every)
        {
            for (var z = low.Y - Reach; z < high.Y + Reach; z += Every)
            {
                var p = new Vector2(x + random.NextSingle() * Every * 0.8f, z + random.NextSingle() * Every * 0.8f);
                if (random.NextSingle() >= Trees(p)) continue;
                var piece = Piece(m_trees, p, PlantPiece, 0.07f);
                piece.Material = material;
                if (random.NextSingle() < 0.82f) Pine(piece, Rooted(p), random);
                else Shrub(piece, Rooted(p), random);
            }
        }
    }

    private void Pine(Shape shape, Vector3 foot, Random random)
    {
        var size = 0.85f + random.NextSingle() * 0.6f;
        var color = Needles.Times(0.85f + random.NextSingle() * 0.3f);
        shape.Cylinder(foot - new Vector3(0, 0.2f, 0), 0.17f * size, 1.7f * size, 5, Color.Parse("#4E3F2E"), 0.12f * size);
        for (var i = 0; i < 4; i++)
        {
            var radius = (1.75f - i * 0.36f) * size;
            var at = foot + new Vector3((random.NextSingle() - 0.5f) * 0.15f, (1.1f + i * 1.2f) * size, (random.NextSingle() - 0.5f) * 0.15f);
            shape.At(at, () => shape.Lathe(Vector3.Zero, 6, color.Times(0.8f + i * 0.1f), new Vector2(radius, 0), new Vector2(0.05f, 2 * size)), new Vector3(0, random.NextSingle() * 60, 0));
        }
    }

    private void Shrub(Shape shape, Vector3 foot, Random random)
    {
        var size = 0.6f + random.NextSingle() * 0.5f;
        shape.Rock(foot + new Vector3(0, size * 0.5f, 0), new Vector3(size, size * 0.75f, size), Color.Lerp(Herb, Straw, random.NextSingle() * 0.35f), random.Next(1000));
    }

    /// <summary>A strip of asphalt on the ground: worn, patched, its edges broken away.</summary>
    protected void Road(Model model, Way way, Color asphalt, float markings = 0.8f, Func<Vector2, bool>? isGone = null)
    {
        const float Length = 1;
        var pieces = new Dictionary<(int, int), Shape>();
        float[] lanes = [-0.5f, -0.36f, -0.18f, 0, 0.18f, 0.36f, 0.5f];
        var steps = way.Steps(Length).ToArray();
        for (var i = 1; i < steps.Length; i++)
        {
            if (isGone?.Invoke(steps[i].Place) == true || isGone?.Invoke(steps[i - 1].Place) == true) continue;
            var piece = Piece(pieces, steps[i].Place, GroundPiece, 0.03f);
            for (var lane = 1; lane < lanes.Length; lane++)
            {
                var edge = lane == 1 || lane == lanes.Length - 1;
                if (edge && Noise.Of(i, lane, 11) < 0.03f) continue;
                var tone = Noise.Of(i / 3, lane / 2, 12) < 0.1f ? 0.84f : 1;
                var (a, b, c, d) = (Corner(i - 1, lane - 1), Corner(i, lane - 1), Corner(i, lane), Corner(i - 1, lane));
                piece.Blended([a, b, c, d], [Tar(a, tone), Tar(b, tone), Tar(c, tone), Tar(d, tone)]);
            }
            if (i % 4 < 2 && Noise.Of(i / 4, 0, 13) < markings) Line(piece, steps[i - 1], steps[i], Color.Lerp(asphalt, Color.Parse("#C9BF9E"), 0.7f));
        }
        foreach (var ((x, z), shape) in pieces) model.Add($"Road {x} {z}").Shape = shape;

        Vector3 Corner(int i, int lane)
        {
            var (place, ahead) = steps[i];
            var side = lanes[lane] * way.Width;
            if (lane == 0 || lane == lanes.Length - 1) side += (Noise.Of(i, lane, 14) - 0.5f) * 0.95f;
            var p = place + new Vector2(ahead.Y, -ahead.X) * side;
            return new Vector3(p.X, Height(p) + 0.035f, p.Y);
        }

        Color Tar(Vector3 at, float tone)
        {
            var p = new Vector2(at.X, at.Z);
            var dust = Noise.Step(0.15f, 0.5f, way.Distance(p) / way.Width + Noise.At(p, 2.3f, 15) * 0.12f);
            return Color.Lerp(asphalt.Times(tone * (1 + Noise.At(p, 3, 16) * 0.08f)), Paint(p), dust * 0.4f);
        }
    }

    /// <summary>Two ruts with hard edges, broken off now and then.</summary>
    /// <param name="tone">How bright they are beside the ground around them.</param>
    protected void Ruts(Model model, Way way, float fromMiddle = 1.15f, float width = 0.4f, float tone = 0.85f)
    {
        const float Length = 0.8f;
        var pieces = new Dictionary<(int, int), Shape>();
        var steps = way.Steps(Length).Where(s => s.Place.X > low.X - 8 && s.Place.X < high.X + 8 && s.Place.Y > low.Y - 8 && s.Place.Y < high.Y + 8).ToArray();
        for (var i = 1; i < steps.Length; i++)
        {
            foreach (var side in (float[])[-fromMiddle, fromMiddle])
            {
                if (!IsThere(i, side)) continue;
                var (a, b) = (Edge(i - 1, side - width / 2), Edge(i - 1, side + width / 2));
                var (c, d) = (Edge(i, side + width / 2), Edge(i, side - width / 2));
                // Where a rut breaks off it fades, or it would lie there like a strip of tape.
                var (from, to) = (IsThere(i - 1, side) ? tone : 1, IsThere(i + 1, side) ? tone : 1);
                Piece(pieces, steps[i].Place, GroundPiece, 0.03f)
                    .Blended([a, d, c, b], [Pressed(a, from), Pressed(d, to), Pressed(c, to), Pressed(b, from)], Vector3.UnitY);
            }
        }
        foreach (var ((x, z), shape) in pieces) model.Add($"Ruts {x} {z}").Shape = shape;

        Vector3 Edge(int i, float side)
        {
            var (place, ahead) = steps[i];
            var p = place + new Vector2(ahead.Y, -ahead.X) * (side + (Noise.Of(i, (int)(side * 20), 19) - 0.5f) * 0.12f);
            return At(p) + new Vector3(0, 0.03f, 0);
        }

        bool IsThere(int i, float side) => i > 0 && i < steps.Length && Noise.Of(i / 3, (int)side, 18) >= 0.16f;

        Color Pressed(Vector3 at, float bright) => Paint(new Vector2(at.X, at.Z)).Times(bright);
    }

    /// <summary>Light on running water: a thin streak at each step, along the current.</summary>
    /// <param name="reach">How far from the middle they may lie.</param>
    /// <param name="level">Height of the water at a place of the middle line.</param>
    protected static void Streaks(Shape shape, (Vector2 Place, Vector2 Ahead)[] steps, float reach, Func<Vector2, float> level)
    {
        const float Width = 0.07f;
        for (var i = 1; i < steps.Length; i++)
        {
            var (place, ahead) = steps[i];
            var side = new Vector2(ahead.Y, -ahead.X);
            var at = place + side * ((Noise.Of(i, 1, 22) * 2 - 1) * reach);
            var half = ahead * (0.35f + Noise.Of(i, 2, 22) * 0.5f);
            shape.Facing(Color.Parse("#86A8B2"), Vector3.UnitY, On(at - half), On(at - side * Width / 2), On(at + half), On(at + side * Width / 2));

            Vector3 On(Vector2 p) => new(p.X, level(place) + 0.07f, p.Y);
        }
    }

    /// <summary>Standing water, brighter in its middle, on ground that is the wetter the nearer it lies.</summary>
    protected void Puddles(Model model, (float X, float Z, float Size)[] places, Color color, float above)
    {
        var damp = model.AddMaterial(new ModelMaterial("Damp", Gloss: 0.4f, Opacity: 0.28f) { CastsShadows = false });
        var water = model.AddMaterial(new ModelMaterial("Puddle", Gloss: 1, Opacity: 0.85f) { CastsShadows = false });
        model.Add("Puddles", s =>
        {
            s.Grounding = (0, 1);
            foreach (var (x, z, size) in places)
            {
                var (at, reach, seed) = (new Vector2(x, z), new Vector2(size, size * 0.68f), (int)(x * 7 + z * 3 + 200));
                s.Material = damp;
                Spot(s, at, reach + new Vector2(0.16f), Color.Parse("#101416"), above + 0.008f, seed);
                s.Material = water;
                var middle = new Vector3(x, Height(at) + above + 0.016f, z);
                var rim = Rim(at, reach, above + 0.016f, seed);
                var (bright, dark) = (color.Times(1.2f), color.Times(0.7f));
                for (var i = 0; i < rim.Length; i++) s.Blended([middle, rim[i], rim[(i + 1) % rim.Length]], [bright, dark, dark], Vector3.UnitY);
            }
        });
    }

    /// <summary>Something lying flat on the ground.</summary>
    protected void Spot(Shape shape, Vector2 at, Vector2 size, Color color, float above, int seed) => shape.Polygon(color, Rim(at, size, above, seed));

    /// <summary>Dark in its middle; its edge is the ground around it.</summary>
    protected void Stain(Shape shape, Vector2 at, Vector2 size, Color color, float above, int seed)
    {
        var (middle, rim) = (new Vector3(at.X, Height(at) + above, at.Y), Rim(at, size, above, seed));
        for (var i = 0; i < rim.Length; i++)
        {
            var (a, b) = (rim[i], rim[(i + 1) % rim.Length]);
            shape.Blended([middle, a, b], [color, Paint(new Vector2(a.X, a.Z)), Paint(new Vector2(b.X, b.Z))], Vector3.UnitY);
        }
    }

    private Vector3[] Rim(Vector2 at, Vector2 size, float above, int seed)
    {
        var corners = new Vector3[11];
        for (var i = 0; i < corners.Length; i++)
        {
            var (sin, cos) = MathF.SinCos(MathF.Tau * i / corners.Length);
            var p = at + new Vector2(sin, cos) * size * (0.8f + Noise.Of(i, seed, 17) * 0.4f);
            corners[i] = new Vector3(p.X, Height(at) + above, p.Y);
        }
        return corners;
    }

    private void Line(Shape shape, (Vector2 Place, Vector2 Ahead) from, (Vector2 Place, Vector2 Ahead) to, Color color)
    {
        shape.Polygon(color, Edge(from, -0.07f), Edge(to, -0.07f), Edge(to, 0.07f), Edge(from, 0.07f));

        Vector3 Edge((Vector2 Place, Vector2 Ahead) at, float side) =>
            new(at.Place.X + at.Ahead.Y * side, Height(at.Place) + 0.045f, at.Place.Y - at.Ahead.X * side);
    }

    private void Tuft(Shape shape, Vector2 at, Random random)
    {
        var tall = Noise.At(at, 4, 21) > 0.25f && random.NextSingle() < 0.6f;
        var foot = Paint(at);
        var tip = Color.Lerp(foot.Times(1.25f), Straw, tall ? 0.75f : 0.2f + random.NextSingle() * 0.3f);
        var blades = tall ? 5 : 4;
        var blooms = random.NextSingle() < Flowers(at);
        for (var i = 0; i < blades; i++)
        {
            var (sin, cos) = MathF.SinCos(random.NextSingle() * MathF.Tau);
            var away = new Vector3(sin, 0, cos);
            var low = Rooted(at) + away * 0.08f;
            var side = new Vector3(cos, 0, -sin) * (0.03f + random.NextSingle() * 0.025f);
            var height = (tall ? 0.38f : 0.17f) * (0.7f + random.NextSingle() * 0.6f);
            var top = low + away * height * 0.55f + new Vector3(0, height, 0);
            // Lit like the ground it stands on, from whichever side one looks.
            shape.Blended([low - side, top, low + side], [foot, tip, foot], Vector3.UnitY);
            if (blooms && i < 3) Blossom(shape, top, Flower);
        }
    }

    /// <summary>Broad leaves around one root, some in flower.</summary>
    private void Weed(Shape shape, Vector2 at, Random random)
    {
        var color = Color.Lerp(Herb, Paint(at), 0.25f + random.NextSingle() * 0.25f);
        var size = 0.2f + random.NextSingle() * 0.22f;
        var turn = random.NextSingle() * MathF.Tau;
        var root = Rooted(at);
        for (var i = 0; i < 6; i++)
        {
            var (sin, cos) = MathF.SinCos(turn + i * MathF.Tau / 6 + random.NextSingle() * 0.4f);
            var (away, side) = (new Vector3(sin, 0, cos), new Vector3(cos, 0, -sin));
            var middle = root + away * size * 0.6f + new Vector3(0, size * 0.75f, 0);
            var tip = root + away * size * 1.25f + new Vector3(0, size * 0.45f, 0);
            var dark = color.Times(0.65f);
            shape.Blended([root, middle - side * size * 0.24f, tip], [dark, color, color.Times(1.2f)]);
            shape.Blended([root, tip, middle + side * size * 0.24f], [dark, color.Times(1.2f), color.Times(0.9f)]);
        }
    }

    private static void Blossom(Shape shape, Vector3 at, Color color)
    {
        const float Size = 0.045f;
        shape.Blended([at + new Vector3(-Size, 0, 0), at + new Vector3(0, 0.02f, Size), at + new Vector3(Size, 0, 0), at + new Vector3(0, -0.02f, -Size)], [color, color, color, color], Vector3.UnitY);
    }

    private void Pebble(Shape shape, Vector2 at, Random random)
    {
        var size = 0.05f + random.NextSingle() * random.NextSingle() * 0.16f;
        var turn = random.NextSingle() * MathF.Tau;
        var color = Color.Lerp(Color.Parse("#827C70"), Paint(at), 0.25f + random.NextSingle() * 0.5f);
        var low = new Vector3[5];
        var high = new Vector3[5];
        for (var i = 0; i < 5; i++)
        {
            var (sin, cos) = MathF.SinCos(turn + MathF.Tau * i / 5);
            low[i] = Rooted(at) + new Vector3(sin, 0, cos) * size * (0.8f + random.NextSingle() * 0.4f);
            high[i] = low[i] + new Vector3(-sin * size * 0.4f, size * (0.7f + random.NextSingle() * 0.3f), -cos * size * 0.4f);
        }
        shape.Bridge(low, high, color);
        shape.Polygon(color.Times(1.08f), high);
    }

    private void Leaves(Shape shape, Vector2 at, Random random)
    {
        for (var i = 0; i < 3; i++)
        {
            var p = at + new Vector2(random.NextSingle() - 0.5f, random.NextSingle() - 0.5f) * 0.7f;
            var (sin, cos) = MathF.SinCos(random.NextSingle() * MathF.Tau);
            var size = 0.65f + Noise.Of((int)(p.X * 50), (int)(p.Y * 50), 23) * 0.5f;
            var along = new Vector3(sin, (random.NextSingle() - 0.5f) * 0.5f, cos) * 0.09f * size;
            var across = new Vector3(cos, (random.NextSingle() - 0.5f) * 0.6f, -sin) * 0.05f * size;
            var center = Rooted(p) + new Vector3(0, 0.08f, 0);
            shape.Facing(Color.Lerp(Leaf, Straw, random.NextSingle() * 0.5f), Vector3.UnitY, center - along, center + across, center + along, center - across);
        }
    }

    /// <summary>The ground as it is seen: never quite even, but never so uneven that feet would sink.</summary>
    private Vector3 At(Vector2 p) => new(p.X, Height(p) + Noise.At(p, 1.3f, 8) * 0.05f * Roughness(p) - (1 - Roughness(p)) * 0.02f, p.Y);

    private Vector3 Rooted(Vector2 p) => At(p) - new Vector3(0, 0.02f, 0);

    private static Shape Piece(Dictionary<(int, int), Shape> pieces, Vector2 p, float size, float grain)
    {
        var key = ((int)MathF.Floor(p.X / size), (int)MathF.Floor(p.Y / size));
        if (!pieces.TryGetValue(key, out var piece)) pieces[key] = piece = new Shape { Grain = grain, Grounding = (0, 1) };
        return piece;
    }

    /// <summary>Close together where one walks, ever wider apart towards the horizon.</summary>
    private static float[] Lines(float from, float to)
    {
        var lines = new List<float>();
        for (var (at, step) = (from, Fine); at > from - Beyond; at -= step *= 1.16f) lines.Insert(0, at);
        for (var at = from + Fine; at < to; at += Fine) lines.Add(at);
        for (var (at, step) = (to, Fine); at < to + Beyond; at += step *= 1.16f) lines.Add(at);
        return [.. lines];
    }

    private static float Step(float[] lines, int i) => i == 0 ? lines[1] - lines[0] : lines[i] - lines[i - 1];
}
