using System.Numerics;
using Quarry.Builder.Modelling;
using Quarry.Engine.Drawing;

namespace Quarry.Builder.Places;

/// <summary>Ground that was cut into a mountain: a dusty floor between benches, each as high as a machine could reach.</summary>
internal abstract class StoneGround(Vector2 low, Vector2 high) : Ground(low, high)
{
    private const float BenchDepth = 4.6f;
    private const float BenchHeight = 3.2f;

    private static readonly Color s_stone = Color.Parse("#868070");
    private static readonly Color s_dust = Color.Parse("#A6977A");
    private static readonly Color s_dark = Color.Parse("#6A6154");

    /// <summary>Where wheels have run.</summary>
    protected abstract Way[] Tracks { get; }

    /// <summary>How far behind the edge of the floor a place lies; below 0 on the floor.</summary>
    protected abstract float Behind(Vector2 p);

    protected override float Height(Vector2 p)
    {
        var behind = Behind(p);
        if (behind <= 0) return 0;
        behind += Noise.At(p, 3, 110) * 0.5f * Noise.Step(0, 1, behind);
        var bench = MathF.Floor(behind / BenchDepth);
        return (bench + Noise.Step(0, 0.16f, behind / BenchDepth - bench)) * BenchHeight;
    }

    protected override bool IsSteep => true;

    protected override float Roughness(Vector2 p) => Behind(p) > 0 ? 3 : 1;

    protected override Color Paint(Vector2 p)
    {
        // Bare rock in large fields, and dust where the wind has left it.
        var color = Color.Lerp(s_stone, s_dust, Noise.Step(-0.05f, 0.05f, Noise.At(p, 6, 111) + Noise.At(p, 1.7f, 113) * 0.35f));
        color = Color.Lerp(color, s_dark, Noise.Step(0.36f, 0.44f, Noise.At(p, 5, 112) + Noise.At(p, 1.6f, 114) * 0.2f) * 0.25f);
        // Layers show where the rock was cut.
        var height = Height(p);
        var layer = 0.88f + Noise.Of((int)(height * 2.4f), 7, 114) * 0.22f;
        return Behind(p) > -0.2f ? Color.Lerp(color, s_stone, 0.6f).Times(layer) : color;
    }

    protected override float Grass(Vector2 p) => Noise.At(p, 5, 115) > 0.45f && Tracks.All(t => t.Distance(p) > 2) ? 0.22f : 0.01f;

    protected override float Pebbles(Vector2 p) => Behind(p) > -1.6f ? 0.4f : 0.09f;

    protected override void AddMore(Model model)
    {
        foreach (var track in Tracks) Ruts(model, track);
    }

    protected override Color Straw => Color.Parse("#B5A468");

    protected override Color Herb => Color.Parse("#7A7C4C");
}

/// <summary>The bottom of the quarry: a lane between spoil heaps that opens into the Foreman's ring.</summary>
internal sealed class QuarryPitGround() : StoneGround(new Vector2(-21, -27), new Vector2(21, 37))
{
    private static readonly Vector2 s_ring = new(0, 18);

    protected override Way[] Tracks { get; } =
    [
        new(3, new(0, -80), new(1, -24), new(-2, -14), new(3, -4), new(0.6f, 3), new(-1, 9)),
        new(3, new(3, -4), new(9, -12), new(12, -20)),
    ];

    /// <summary>Paints the ring in which the Foreman walks his rounds: the ground is trodden dark there.</summary>
    protected override Color Paint(Vector2 p)
    {
        var around = Vector2.Distance(p, s_ring) + Noise.At(p, 2.4f, 117) * 0.8f;
        return Color.Lerp(base.Paint(p), Color.Parse("#75695A"), (1 - Noise.Step(10.6f, 11.6f, around)) * 0.8f);
    }

    protected override void AddMore(Model model)
    {
        base.AddMore(model);
        Ruts(model, Round(6.6f), 0.38f, 0.56f, 0.78f);
        model.Add("Ring", s =>
        {
            // Blood of those who didn't get out of the Foreman's way.
            for (var i = 0; i < 9; i++) Splash(s, OnRing(i * 0.71f + 0.2f, 4.4f + Noise.Of(i, 0, 118) * 5), i);
            // The floor has broken along its edge, where the machines came in.
            for (var i = 0; i < 13; i++) Slab(s, OnRing(i * MathF.Tau / 13 + Noise.Of(i, 2, 118) * 0.3f, 10.8f + Noise.Of(i, 3, 118) * 3.4f), 1 + Noise.Of(i, 4, 118) * 0.9f, i);
        });
        model.Add("Rails", s =>
        {
            Rails(s, new Vector2(11.4f, -1.5f), new Vector2(12.6f, 7.6f));
            Rails(s, new Vector2(-15.6f, 17), new Vector2(-8.6f, 26));
        });
        model.Add("Chalk", Chalk);
    }

    /// <summary>The circle that the Foreman walks.</summary>
    private static Way Round(float radius) => new(1, [.. Enumerable.Range(0, 25).Select(i => OnRing(i * MathF.Tau / 24, radius))]);

    /// <summary>Old blood, and the drops that flew on.</summary>
    private void Splash(Shape s, Vector2 at, int seed) => s.At(new Vector3(at.X, 0, at.Y), () =>
    {
        var color = Color.Parse("#6E4636");
        // Drops are the smaller, the farther they flew: all alike they would look like a paw's print.
        var most = 0.7f + Noise.Of(seed, 7, 118) * 0.8f;
        Spot(s, Vector2.Zero, new Vector2(0.2f, 0.36f) * most, color, 0.05f, seed);
        const int Drops = 9;
        for (var i = 0; i < Drops; i++)
        {
            var far = (i + Noise.Of(i, seed, 124)) / Drops;
            var (sin, cos) = MathF.SinCos((Noise.Of(i, seed, 123) - 0.5f) * (1.5f - far));
            var (at, size) = (new Vector2(sin, cos) * (0.3f + far * 1.2f), new Vector2(0.035f, 0.11f) * (1.1f - far * 0.8f));
            Spot(s, at * most, size * most, color, 0.05f, seed * 7 + i);
        }
    }, new Vector3(0, Noise.Of(seed, 6, 118) * 360, 0));

    private static Vector2 OnRing(float turn, float radius) => s_ring + new Vector2(MathF.Sin(turn), MathF.Cos(turn)) * radius;

    private static void Slab(Shape s, Vector2 at, float radius, int seed)
    {
        const int Corners = 7;
        var outline = new Vector3[Corners];
        for (var i = 0; i < Corners; i++)
        {
            var (sin, cos) = MathF.SinCos(MathF.Tau * (i + Noise.Of(i, seed, 119) * 0.7f) / Corners);
            outline[i] = new Vector3(sin, 0, cos) * radius * (0.65f + Noise.Of(i, seed, 121) * 0.45f);
        }
        var color = Color.Lerp(Color.Parse("#8A867B"), Color.Parse("#9C917B"), Noise.Of(seed, 5, 119));
        // Three pieces that have moved apart.
        foreach (var (first, last) in ((int, int)[])[(0, 2), (2, 5), (5, Corners)])
        {
            Vector3[] piece = [Vector3.Zero, .. Enumerable.Range(first, last - first + 1).Select(i => outline[i % Corners])];
            var away = Vector3.Normalize(piece[1] + piece[^1]) * (0.05f + Noise.Of(first, seed, 122) * 0.14f) + new Vector3(at.X, 0, at.Y);
            Vector3[] low = [.. piece.Select(c => c + away)];
            Vector3[] high = [.. piece.Select(c => c * 0.97f + away + new Vector3(0, 0.08f + first * 0.008f, 0))];
            s.Bridge(low, high, color.Times(0.65f));
            s.Polygon(color, high);
        }
    }

    /// <summary>What is left of the railway that took the stone away. It ends under what came down.</summary>
    private static void Rails(Shape s, Vector2 from, Vector2 to)
    {
        var (way, length) = (Vector2.Normalize(to - from), Vector2.Distance(from, to));
        var side = new Vector2(way.Y, -way.X);
        for (var at = 0.3f; at < length; at += 0.75f)
        {
            if (Noise.Of((int)(at * 4), (int)from.X, 120) < 0.2f) continue;
            var middle = from + way * at;
            s.At(new Vector3(middle.X, 0.05f, middle.Y), () => s.Box(Vector3.Zero, new Vector3(1.7f, 0.08f, 0.24f), Color.Parse("#5A4838")),
                new Vector3(0, MathF.Atan2(way.X, way.Y) / Engine.Scalars.ToRadians + (Noise.Of((int)(at * 4), 1, 120) - 0.5f) * 14, 0));
        }
        foreach (var rail in (float[])[-0.55f, 0.55f])
        {
            var (a, b) = (from + side * rail, to + side * rail);
            s.Bar(new Vector3(a.X, 0.14f, a.Y), new Vector3(b.X, 0.14f, b.Y), 0.06f, 4, Color.Parse("#7A5240"));
        }
        for (var i = 0; i < 7; i++)
        {
            var p = to + way * (Noise.Of(i, 2, 120) - 0.3f) * 1.4f + side * (Noise.Of(i, 3, 120) - 0.5f) * 2.4f;
            var size = 0.22f + Noise.Of(i, 4, 120) * 0.3f;
            s.Rock(new Vector3(p.X, size * 0.4f, p.Y), new Vector3(size, size * 0.8f, size), Color.Parse("#8A857A"), i);
        }
    }

    /// <summary>The number of this face, on a block that was cut and never fetched.</summary>
    private static void Chalk(Shape s) => s.At(new Vector3(7.4f, 0, 32.6f), () =>
    {
        s.Frustum(new Vector3(0, -0.1f, 0), new Vector2(1.9f, 0.7f), new Vector2(1.7f, 0.45f), 2.7f, Color.Parse("#858177"), new Vector2(0, 0.3f));
        var chalk = Color.Parse("#E4E0D2");
        Stroke(new(-0.95f, 2.1f), new(-0.95f, 0.7f));
        Stroke(new(-0.35f, 2.1f), new(0.55f, 2.1f));
        Stroke(new(0.55f, 2.1f), new(0, 0.7f));

        void Stroke(Vector2 from, Vector2 to)
        {
            var across = Vector2.Normalize(new Vector2(to.Y - from.Y, from.X - to.X)) * 0.09f;
            s.Facing(chalk, -Vector3.UnitZ, OnFace(from - across), OnFace(from + across), OnFace(to + across), OnFace(to - across));
        }

        // The front leans back by the height.
        static Vector3 OnFace(Vector2 p) => new(p.X, p.Y, -0.7f + (p.Y + 0.1f) / 2.7f * 0.55f - 0.02f);
    }, new Vector3(0, -8, 0));

    protected override float Behind(Vector2 p)
    {
        var half = 13.5f + 4.3f * Noise.Step(-2.5f, 5, p.Y);
        return MathF.Max(MathF.Abs(p.X) - half, p.Y - 33.5f);
    }
}

/// <summary>The cut that leads out of the quarry, straight towards whoever holds its gate.</summary>
internal sealed class QuarryGateGround() : StoneGround(new Vector2(-19, -21), new Vector2(19, 80))
{
    protected override Way[] Tracks { get; } =
    [
        new(3, new(0, -80), new(0, -20), new(-1.5f, 4), new(2, 26), new(-3, 48), new(0, 120)),
        new(3, new(-1.5f, 4), new(5, 20), new(4, 44), new(8, 120)),
    ];

    protected override float Behind(Vector2 p) => MathF.Abs(p.X) - 15.5f - Noise.At(new Vector2(0, p.Y), 9, 116) * 0.8f;
}
