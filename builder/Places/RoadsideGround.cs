/*
 * Builds a forest road cut in two by a gully, with a raised ledge and a trail to the west, and a
 * camp and a forecourt further north. The overrides answer for single points by combining
 * distances to four fixed ways with two masks, Bank for the ledge and Apron for the forecourt.
 * AddMore then adds road, puddles and water, taking the water level from Height. Positions along y
 * recur as plain numbers in several methods, so moving the gully, camp or forecourt touches more
 * than one of them.
 */
using System.Numerics;
using Quarry.Builder.Modelling;
using Quarry.Engine.Drawing;

namespace Quarry.Builder.Places;

/// <summary>A forest road in the morning mist. Water has taken the bridge; behind it lie a camp and a petrol station.</summary>
internal sealed class RoadsideGround() : Ground(new Vector2(-15, -10), new Vector2(15, 64))
{
    private const float Ledge = 1.2f;

    private static readonly Color s_moss = Color.Parse("#4F6142");
    private static readonly Color s_needles = Color.Parse("#6E5A42");
    private static readonly Color s_grass = Color.Parse("#66764C");
    private static readonly Color s_gravel = Color.Parse("#7C786C");
    private static readonly Color s_mud = Color.Parse("#54473A");
    private static readonly Color s_concrete = Color.Parse("#7E7F7B");

    private static readonly Color s_asphalt = Color.Parse("#4C4F54");

    private static readonly Way s_road = new(6.6f, new(6, -70), new(0, -25), new(0, 0), new(0.6f, 12), new(0, 24), new(0, 30), new(-0.6f, 44), new(0, 58), new(5, 76), new(16, 120));
    private static readonly Way s_gully = new(2.4f, new(-80, 40), new(-30, 31), new(-11, 26.5f), new(11, 26.5f), new(30, 20), new(80, 8));
    /// <summary>
    /// The trail follows the ledge made by Bank: up the ramp from y 3.8 to 8, along the top, and
    /// down from 16 to 20.2.
    /// </summary>
    private static readonly Way s_trail = new(1.2f, new(-4, 2), new(-9.8f, 3.5f), new(-9.9f, 8), new(-11, 12), new(-9.9f, 16), new(-9.6f, 20.6f), new(-4, 22));
    private static readonly Way s_toCamp = new(2, new(0, 34), new(-5, 36), new(-8, 39), new(-4, 44), new(0, 46));

    protected override float Height(Vector2 p)
    {
        var height = Bank(p);
        var left = -15 - p.X;
        var right = p.X - (p.Y > 43 ? 15 : 9);
        height += Noise.Step(0, 26, MathF.Max(left, right)) * (9 + Noise.At(p, 12, 60) * 3);
        // Both factors must be above 0, so these hills need more than 9 from the road as well as y
        // above 62. That leaves a gap where the road goes out.
        height += Noise.Step(2, 30, MathF.Abs(s_road.Distance(p)) - 7) * Noise.Step(62, 80, p.Y) * 6;
        // Taken off last, so the gully cuts its full 3.1 through ledge and hills as well.
        return height - 3.1f * (1 - Noise.Step(0.9f, 1.95f, s_gully.Distance(p)));
    }

    protected override float Roughness(Vector2 p) => 1 - MathF.Max(s_road.Covers(p, 0.8f), Apron(p));

    protected override Color Paint(Vector2 p)
    {
        var color = Color.Lerp(s_moss, s_needles, Noise.Step(-0.3f, 0.4f, Noise.Rough(p, 6, 61)));
        var open = 1 - Noise.Step(4, 8, s_road.Distance(p) + Noise.Rough(p, 5, 62) * 2.5f);
        color = Color.Lerp(color, s_grass, open * 0.85f);
        color = Color.Lerp(color, s_needles.Times(0.92f), MathF.Max(s_trail.Covers(p, 0.8f), s_toCamp.Covers(p, 1.4f)) * 0.9f);
        color = Color.Lerp(color, s_mud, (1 - Noise.Step(2, 4.5f, Vector2.Distance(p, new Vector2(-7.6f, 39.4f)) + Noise.At(p, 1.6f, 63))) * 0.7f);
        color = Color.Lerp(color, s_gravel, (1 - Noise.Step(3.4f, 4.3f, s_road.Distance(p) + Noise.At(p, 1.2f, 64) * 0.5f)) * 0.85f);
        color = Color.Lerp(color, s_concrete.Times(1 + Noise.At(p, 2.5f, 65) * 0.1f), Apron(p));
        // Raw earth where the ground breaks off.
        var gully = 1 - Noise.Step(1.2f, 2.3f, s_gully.Distance(p) + Noise.At(p, 1.1f, 66) * 0.2f);
        var bank = Bank(p);
        // Bank runs from 0 to 1.2, so these limits pick out its slopes, ramps included, and leave
        // both levels unmarked.
        return Color.Lerp(color, s_mud, MathF.Max(gully, bank is > 0.1f and < Ledge - 0.1f ? 0.5f : 0));
    }

    protected override float Grass(Vector2 p)
    {
        var way = MathF.Max(s_trail.Covers(p, 0.8f), s_toCamp.Covers(p, 1.4f));
        if (s_road.Distance(p) < 3.2f || Apron(p) > 0.5f || s_gully.Distance(p) < 1.9f) return 0;
        return Math.Clamp(0.75f + Noise.At(p, 3, 67) * 0.4f - way, 0, 1);
    }

    protected override float Pebbles(Vector2 p)
    {
        var road = s_road.Distance(p);
        return s_gully.Distance(p) < 2 ? 0.4f : road is > 3 and < 4.6f ? 0.16f : road < 3 ? 0.012f : 0.02f;
    }

    protected override float FallenLeaves(Vector2 p) => Noise.At(p, 6, 68) > 0.2f ? 0.07f : 0.015f;

    protected override float Flowers(Vector2 p) => Noise.At(p, 5, 69) > 0.35f ? 0.4f : 0;

    protected override Color Flower => Color.Parse("#9E8FC0");

    protected override Color Herb => Color.Parse("#44643F");

    protected override Color Straw => Color.Parse("#9A9A68");

    protected override float Trees(Vector2 p)
    {
        // None where they would stand between the eye and the road.
        if (p.Y < -4 && MathF.Abs(p.X) < 12 || s_gully.Distance(p) < 3.5f || s_road.Distance(p) < 7) return 0;
        // The tree line steps back beside the trail and the camp. At (-12, 55) the limit is -9.5
        // and trees may stand; at (-12, 10) it is -15 and none do.
        var left = p.Y is > 30 and < 48 ? -14.5f : p.Y is > 2 and < 22 ? -15 : -9.5f;
        var right = p.Y > 43 ? 15 : 9.5f;
        return p.X < left || p.X > right || p.Y > 66 ? 0.8f : 0;
    }

    protected override void AddMore(Model model)
    {
        // The gully cuts the ground here from about y 24.55 to 28.45. The missing stretch is a
        // little longer, so no road hangs over the edge.
        Road(model, s_road, s_asphalt, isGone: p => p.Y is > 24.2f and < 28.7f);
        var water = model.AddMaterial(new ModelMaterial("Water", Gloss: 1, Opacity: 0.85f) { CastsShadows = false });
        Puddles(model, [(-1.6f, 5.6f, 0.9f), (1.8f, 17.4f, 1.2f), (-0.8f, 20.6f, 0.6f), (1.4f, 33, 1.1f), (-2, 42.2f, 0.8f), (3.9f, 55, 1.3f), (-5.4f, 37, 0.7f), (6.8f, 48, 0.9f)], Color.Parse("#45545E"), 0.05f);
        model.Add("Gully", s =>
        {
            s.Grounding = (0, 1);
            s.Material = water;
            var steps = s_gully.Steps(1.2f).ToArray();
            for (var i = 1; i < steps.Length; i++)
            {
                var ((a, ahead), (b, next)) = (steps[i - 1], steps[i]);
                s.Polygon(Color.Parse("#465A60").Times(0.95f + i % 3 * 0.05f), Wet(a, ahead, -1), Wet(b, next, -1), Wet(b, next, 1), Wet(a, ahead, 1));
            }
            Streaks(s, steps, 1, Level);
        });

        Vector3 Wet(Vector2 p, Vector2 ahead, int side)
        {
            // At 1.5 from the middle the ground is about 1.2 below the rim and the water 2.4, so
            // the sheet ends inside the bank.
            var at = p + new Vector2(ahead.Y, -ahead.X) * (side * 1.5f);
            return new Vector3(at.X, Level(p), at.Y);
        }

        float Level(Vector2 middle) => Height(middle) + 0.7f;
    }

    /// <summary>The step beside the road with its two ramps; further north it makes room for the camp.</summary>
    private static float Bank(Vector2 p)
    {
        // The foot of the ledge lies at x = -8.4, moves 5 west between y 30 and 32.4, and comes
        // back between 45.6 and 48.
        if (p.Y > 29) return Ledge * Noise.Step(0, 1, -p.X - 8.4f - 5 * Noise.Step(30, 32.4f, p.Y) * (1 - Noise.Step(45.6f, 48, p.Y)));
        var edge = Noise.Step(0, 0.25f, -p.X - 8.5f);
        if (p.Y is > 0 and < 24)
        {
            var ramp = Math.Clamp(MathF.Min((p.Y - 3.8f) / 4.2f, (20.2f - p.Y) / 4.2f), 0, 1);
            // Past x = -11.6 the ledge keeps its full height, so the ramps are a strip along its
            // front. At (-10, 5.9) ramp is 0.5 and the second term 0, which gives a height of 0.6.
            edge *= MathF.Max(ramp, Noise.Step(0, 0.5f, -p.X - 11.1f));
        }
        // Fades the ledge out before the gully begins.
        return Ledge * edge * (1 - Noise.Step(20.6f, 22.5f, p.Y));
    }

    /// <summary>The station's forecourt.</summary>
    private static float Apron(Vector2 p)
    {
        // Negative inside x 3 to 13 and y 45.5 to 57.5; the noise moves the edge by up to 0.5.
        var outside = MathF.Max(MathF.Abs(p.X - 8) - 5, MathF.Abs(p.Y - 51.5f) - 6);
        return 1 - Noise.Step(-0.3f, 0.5f, outside + Noise.At(p, 1.5f, 70) * 0.5f);
    }
}
