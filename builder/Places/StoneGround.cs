using System.Numerics;
using Quarry.Builder.Modelling;
using Quarry.Engine.Drawing;

namespace Quarry.Builder.Places;

/// <summary>Ground that was cut into a mountain: a dusty floor between benches, each as high as a machine could reach.</summary>
internal abstract class StoneGround(Vector2 low, Vector2 high) : Ground(low, high)
{
    private const float BenchDepth = 4.6f;
    private const float BenchHeight = 3.2f;

    private static readonly Color s_stone = Color.Parse("#857B6B");
    private static readonly Color s_dust = Color.Parse("#948972");
    private static readonly Color s_dark = Color.Parse("#6A6154");
    private static readonly Color s_track = Color.Parse("#6F6552");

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
        var color = Color.Lerp(s_stone, s_dust, Noise.Step(-0.3f, 0.4f, Noise.Rough(p, 6, 111)));
        color = Color.Lerp(color, s_dark, Noise.Step(0.15f, 0.6f, Noise.Rough(p, 4, 112)) * 0.6f);
        foreach (var track in Tracks)
        {
            var wheels = MathF.Abs(track.Distance(p) - 1.15f);
            color = Color.Lerp(color, s_track, (1 - Noise.Step(0.3f, 0.75f, wheels + Noise.At(p, 0.9f, 113) * 0.15f)) * 0.75f);
        }
        // Layers show where the rock was cut.
        var height = Height(p);
        var layer = 0.88f + Noise.Of((int)(height * 2.4f), 7, 114) * 0.22f;
        return Behind(p) > -0.2f ? Color.Lerp(color, s_stone, 0.6f).Times(layer) : color;
    }

    protected override float Grass(Vector2 p) => Noise.At(p, 5, 115) > 0.45f && Tracks.All(t => t.Distance(p) > 2) ? 0.22f : 0.01f;

    protected override float Pebbles(Vector2 p) => Behind(p) > -1.6f ? 0.4f : 0.09f;

    protected override Color Straw => Color.Parse("#B5A468");

    protected override Color Herb => Color.Parse("#7A7C4C");
}

/// <summary>The bottom of the quarry: a lane between spoil heaps that opens into the Foreman's ring.</summary>
internal sealed class QuarryPitGround() : StoneGround(new Vector2(-21, -27), new Vector2(21, 37))
{
    private static readonly Vector2 s_ring = new(0, 18);

    protected override Way[] Tracks { get; } =
    [
        new(3, new(0, -80), new(1, -24), new(-2, -14), new(3, -4), new(0, 6), new(-7, 14), new(-4, 25), new(5, 26), new(8, 15), new(0, 6)),
        new(3, new(3, -4), new(9, -12), new(12, -20)),
    ];

    /// <summary>He has walked his round for years, and not everyone who came got out of his way.</summary>
    protected override Color Paint(Vector2 p)
    {
        var around = Vector2.Distance(p, s_ring);
        var round = 1 - Noise.Step(0.7f, 1.8f, MathF.Abs(around - 6.6f) + Noise.At(p, 1.8f, 117) * 0.6f);
        var color = Color.Lerp(base.Paint(p), Color.Parse("#665A4A"), round * 0.6f);
        var stain = Noise.Step(0.42f, 0.6f, Noise.Rough(p, 2.6f, 118)) * (1 - Noise.Step(10, 15, around));
        return Color.Lerp(color, Color.Parse("#5A2E26"), stain * 0.7f);
    }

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
