/*
 * Builds a village street that passes a paved court, with a mill race running north and a ballast
 * strip along y = -16.2. The overrides answer for one point at a time from the same few measures:
 * the distance to the street and to the race, and Court. AddMore then lays the road and the water,
 * whose level is read back from Height. The strip has no constant of its own: Paint, Grass and
 * Pebbles each hold its position.
 */
using System.Numerics;
using Quarry.Builder.Modelling;
using Quarry.Engine.Drawing;

namespace Quarry.Builder.Places;

/// <summary>A village street in the last light: gardens and a mill on one side, a railway siding on the other.</summary>
internal sealed class MillStreetGround() : Ground(new Vector2(-31, -17), new Vector2(40, 19))
{
    private static readonly Color s_grass = Color.Parse("#7A7A4C");
    private static readonly Color s_dry = Color.Parse("#8F8658");
    private static readonly Color s_earth = Color.Parse("#6C6253");
    private static readonly Color s_mud = Color.Parse("#54463A");
    private static readonly Color s_cobble = Color.Parse("#7F766C");
    private static readonly Color s_ballast = Color.Parse("#6F6A64");

    private static readonly Way s_street = new(6.4f, new(-90, 10), new(-40, 2), new(-22, 1), new(-8, 0), new(8, -1.2f), new(22, 0.6f), new(36, 0.4f), new(52, -3), new(100, -14));
    private static readonly Way s_race = new(1.8f, new(6, 4.6f), new(6, 12), new(6.2f, 20), new(10, 34), new(14, 80));
    private static readonly Way s_behind = new(1.6f, new(-19, 3), new(-16.5f, 8), new(-9.5f, 11), new(-4, 8.5f), new(3, 8.2f), new(10, 9), new(16, 9), new(22, 8), new(27, 4));
    private static readonly Way s_south = new(2.6f, new(-20, -2), new(-14, -8), new(-4, -9.5f), new(8, -9), new(20, -10), new(28, -7), new(32, -2));

    protected override float Height(Vector2 p)
    {
        // 1 within 5 of the street and 0 from 14 on. The hills and the southern fall are both
        // scaled by what remains, so the street leaves the place without climbing or dropping.
        var nearStreet = 1 - Noise.Step(5, 14, s_street.Distance(p));
        var away = MathF.Max((p.Y - 19.5f) * 0.9f, (MathF.Abs(p.X - 4.5f) - 36) * 0.7f);
        var height = Noise.Step(0, 32, away) * (8 + Noise.At(p, 13, 80) * 3) * (1 - nearStreet);
        height -= Noise.Step(-18.5f, -34, p.Y) * 2.5f * (1 - nearStreet);
        // Cut last, so the race lies 1.1 below whatever ground it crosses, hills included.
        return height - (1 - Noise.Step(0.7f, 1.25f, s_race.Distance(p))) * 1.1f;
    }

    protected override float Roughness(Vector2 p) => 1 - MathF.Max(s_street.Covers(p, 0.8f), Court(p));

    protected override Color Paint(Vector2 p)
    {
        var color = Color.Lerp(s_grass, s_dry, Noise.Step(-0.25f, 0.4f, Noise.Rough(p, 6, 81)));
        color = Color.Lerp(color, s_earth, Noise.Step(0.2f, 0.6f, Noise.Rough(p, 5, 82)) * 0.7f);
        color = Color.Lerp(color, s_earth, MathF.Max(s_behind.Covers(p, 1), s_south.Covers(p, 1.4f)) * 0.9f);
        // Stones in front of the mill, each with a tone of its own.
        color = Color.Lerp(color, s_cobble.Times(0.9f + Noise.At(p, 0.7f, 83) * 0.14f), Court(p));
        color = Color.Lerp(color, s_ballast.Times(1 + Noise.At(p, 0.8f, 84) * 0.1f), 1 - Noise.Step(1.7f, 2.6f, MathF.Abs(p.Y + 16.2f) + Noise.At(p, 1.3f, 85) * 0.4f));
        color = Color.Lerp(color, s_earth.Times(0.95f), (1 - Noise.Step(3.3f, 4.4f, s_street.Distance(p) + Noise.At(p, 1.4f, 86) * 0.6f)) * 0.9f);
        return Color.Lerp(color, s_mud, 1 - Noise.Step(0.8f, 1.4f, s_race.Distance(p)));
    }

    protected override float Grass(Vector2 p)
    {
        if (s_street.Distance(p) < 3.1f || s_race.Distance(p) < 1 || MathF.Abs(p.Y + 16.2f) < 1.3f) return 0;
        // The full court takes off only 0.9, so where noise is above about 0.44 a little grass
        // still shows, at most 0.25.
        return Math.Clamp(0.7f + Noise.At(p, 3, 87) * 0.45f - MathF.Max(MathF.Max(s_behind.Covers(p, 1), s_south.Covers(p, 1.4f)), Court(p) * 0.9f), 0, 1);
    }

    protected override float Pebbles(Vector2 p)
    {
        var road = s_street.Distance(p);
        return MathF.Abs(p.Y + 16.2f) < 2.2f ? 0.35f : road is > 3 and < 4.4f ? 0.1f : 0.025f;
    }

    /// <summary>Leaves lie in drifts along kerbs and walls. In the open they would hide items and marked attacks.</summary>
    protected override float FallenLeaves(Vector2 p)
    {
        var (road, court) = (s_street.Distance(p), Court(p));
        // Either test picks a strip along an edge: the rim of the road, or the band where Court
        // fades. There the amount runs from 0.15 to 0.95; on the roadway and the inner court it is
        // 0, elsewhere at most 0.2.
        var isSheltered = road is > 2.9f and < 4.2f || court is > 0.05f and < 0.8f;
        var drift = Noise.Step(0, 0.5f, Noise.At(p, 5, 88));
        return isSheltered ? 0.15f + drift * 0.8f : road < 2.9f || court >= 0.8f ? 0 : drift * 0.2f;
    }

    protected override Color Leaf => Color.Parse("#8E5A34");

    protected override Color Straw => Color.Parse("#B89F5E");

    protected override Color Herb => Color.Parse("#66713C");

    protected override float Trees(Vector2 p)
    {
        // The south stays open: there the eye hangs above the fields.
        if (s_street.Distance(p) < 8 || p.Y < -18 || s_race.Distance(p) < 3) return 0;
        // These limits lie 1 to 1.5 outside the corners passed to Ground, so no trees stand within
        // them.
        return p.Y > 20.5f || p.X is < -32 or > 41 ? 0.62f : 0;
    }

    protected override Color Needles => Color.Parse("#566640");

    protected override void AddMore(Model model)
    {
        Road(model, s_street, Color.Parse("#57555A"), markings: 0.5f);
        var water = model.AddMaterial(new ModelMaterial("Water", Gloss: 1, Opacity: 0.85f) { CastsShadows = false });
        model.Add("Race", s =>
        {
            s.Grounding = (0, 1);
            s.Material = water;
            var steps = s_race.Steps(1.1f).ToArray();
            for (var i = 1; i < steps.Length; i++)
            {
                s.Polygon(Color.Parse("#4C5E60").Times(0.95f + i % 3 * 0.06f), Wet(steps[i - 1], -1), Wet(steps[i], -1), Wet(steps[i], 1), Wet(steps[i - 1], 1));
            }
            Streaks(s, steps, 0.6f, Level);
        });

        Vector3 Wet((Vector2 Place, Vector2 Ahead) at, int side)
        {
            var p = at.Place + new Vector2(at.Ahead.Y, -at.Ahead.X) * side;
            // The level is taken at the middle, not at p, so both edges of the water are equally
            // high.
            return new Vector3(p.X, Level(at.Place), p.Y);
        }

        // Half of the 1.1 cut in Height, which leaves the water 0.55 below its banks. The two
        // numbers belong together.
        float Level(Vector2 middle) => Height(middle) + 0.55f;
    }

    /// <summary>The paved yard before the mill.</summary>
    private static float Court(Vector2 p)
    {
        // Negative inside x -5.8 to 4.6 and y 4 to 12, positive outside. On the line itself,
        // without noise, Court is 0.5; noise moves the edge by up to 0.7.
        var outside = MathF.Max(MathF.Abs(p.X + 0.6f) - 5.2f, MathF.Abs(p.Y - 8) - 4);
        return 1 - Noise.Step(-0.4f, 0.4f, outside + Noise.At(p, 1.2f, 89) * 0.7f);
    }
}
