/*
 * Answers, for a place p on a yard, how high, rough, coloured and overgrown the ground is, and
 * lays flat details over it in AddMore. In these methods p.Y is the model's z. Yard decides where
 * the concrete ends, and because Paint, Grass, Pebbles and Roughness ask it, their borders agree.
 * Slab sets the grid for the painted slabs, for Joint and for the drawn seams, so weeds and seams
 * meet on the same lines.
 */
using System.Numerics;
using Quarry.Builder.Modelling;
using Quarry.Engine.Drawing;

namespace Quarry.Builder.Places;

/// <summary>A haulier's yard after rain, at the blue hour: concrete slabs, oil, and weeds in every joint.</summary>
internal sealed class TruckDepotGround() : Ground(new Vector2(-23, -26), new Vector2(23, 31))
{
    private const float Slab = 4.2f;

    private static readonly Color s_concrete = Color.Parse("#74787A");
    private static readonly Color s_gravel = Color.Parse("#6A6A62");
    private static readonly Color s_grass = Color.Parse("#5C6A4C");
    private static readonly Color s_earth = Color.Parse("#5F564A");
    private static readonly Color s_oil = Color.Parse("#36383A");

    private static readonly Color s_rust = Color.Parse("#7C6A58");

    /// <summary>Where lorries turned into their bays for thirty years.</summary>
    private static readonly Way[] s_tracks =
    [
        new(3, new(0.4f, -19), new(0.8f, -9), new(-2, -1), new(-5, 5), new(-5.2f, 12)),
        new(3, new(0.2f, -19), new(2, -8), new(6.4f, -1), new(7.4f, 6), new(7.4f, 12)),
    ];
    /// <summary>
    /// Ends at z -17, inside the concrete that begins near -18.4, so road and yard overlap.
    /// </summary>
    private static readonly Way s_access = new(7, new(-40, -95), new(-12, -50), new(0, -28), new(0, -17));

    protected override float Height(Vector2 p)
    {
        var away = MathF.Max(MathF.Abs(p.X) - 22, p.Y - 34);
        // The land climbs over 30 units at the sides and back, and sinks by up to 1.5 in front,
        // beyond z -28. The softness of 6 leaves the road on a bank with wide slopes. Within the
        // yard both terms are 0, which the flat details in AddMore need.
        return Noise.Step(0, 30, away) * (7 + Noise.At(p, 12, 90) * 3) - Noise.Step(-28, -50, p.Y) * 1.5f * (1 - s_access.Covers(p, 6));
    }

    protected override float Roughness(Vector2 p) => 1 - MathF.Max(Yard(p), s_access.Covers(p, 1));

    protected override Color Paint(Vector2 p)
    {
        var color = Color.Lerp(s_grass, s_earth, Noise.Step(-0.2f, 0.5f, Noise.Rough(p, 6, 91)));
        color = Color.Lerp(color, s_gravel, 1 - Noise.Step(19.5f, 22, MathF.Max(MathF.Abs(p.X), MathF.Abs(p.Y - 3) * 0.78f) + Noise.At(p, 2, 92)));
        // Each slab was poured on another day.
        var (x, z) = ((int)MathF.Floor(p.X / Slab), (int)MathF.Floor(p.Y / Slab));
        // The cell's indices drive the noise, so one slab keeps one tone; only the last, weak term
        // varies within it.
        var slab = Color.Lerp(s_concrete, s_rust, Noise.Of(x, z, 99) * 0.6f).Times(0.78f + Noise.Of(x, z, 93) * 0.4f + Noise.At(p, 1.4f, 94) * 0.06f);
        slab = Color.Lerp(slab, s_earth, (1 - Noise.Step(0.05f, 0.35f, Joint(p))) * 0.55f);
        slab = Color.Lerp(slab, s_oil, Noise.Step(0.2f, 0.5f, Noise.Rough(p, 3.4f, 95)) * 0.8f);
        return Color.Lerp(color, slab, Yard(p));
    }

    protected override float Grass(Vector2 p) =>
        s_access.Distance(p) < 3.4f ? 0 : Yard(p) > 0.5f ? (Joint(p) < 0.22f ? 0.3f : 0) : Math.Clamp(0.55f + Noise.At(p, 3, 96) * 0.5f, 0, 1);

    protected override float Pebbles(Vector2 p) => Yard(p) > 0.5f ? 0.012f : 0.1f;

    protected override Color Herb => Color.Parse("#4E6A44");

    protected override Color Straw => Color.Parse("#90926A");

    /// <summary>
    /// As &amp;&amp; binds before ||, the strip in front stays bare only where both its tests hold.
    /// </summary>
    protected override float Trees(Vector2 p) =>
        s_access.Distance(p) < 7 || p.Y < -18 && MathF.Abs(p.X) < 24 ? 0 : MathF.Abs(p.X) > 24 || p.Y > 38 ? 0.6f : 0;

    protected override void AddMore(Model model)
    {
        Road(model, s_access, Color.Parse("#484B50"), markings: 0.6f);
        foreach (var track in s_tracks) Ruts(model, track, 1.05f, 0.3f, 0.84f);
        Puddles(model, [(-3, -9.5f, 1.5f), (4.4f, -13, 0.9f), (9.6f, -4.4f, 1.3f), (-8, 2.4f, 1.6f), (3.6f, 6.4f, 1), (-4.6f, 13.6f, 1.8f), (8.4f, 13, 1.2f), (1.6f, 20.6f, 1.5f), (-12.6f, 17.6f, 1)], Color.Parse("#3C4E62"), 0.03f);
        model.Add("Bays", s =>
        {
            s.Grounding = (0, 1);
            for (var x = -4; x <= 4; x++)
            {
                for (var z = -4; z < 6; z++)
                {
                    Seam(s, new Vector2(x, z) * Slab, new Vector2(0.07f, Slab));
                    // The line at x 4 is the right edge of the last slab, so no cross seam starts
                    // there.
                    if (x < 4) Seam(s, new Vector2(x, z) * Slab, new Vector2(Slab, 0.07f));
                }
            }
            // Where the lorries stood.
            for (var i = 0; i < 6; i++)
            {
                var x = -15.5f + i * 4.2f;
                for (var z = 8.2f; z < 14; z += 0.9f)
                {
                    if (Noise.Of(i, (int)(z * 10), 97) < 0.25f) continue;
                    // Height 0.015 lies above the seams at 0.008, and both above the floor at 0,
                    // so no two layers share a plane. The corners run so that the normal points
                    // up.
                    s.Polygon(Color.Parse("#A98F46"), new(x, 0.015f, z), new(x, 0.015f, z + 0.86f), new(x + 0.13f, 0.015f, z + 0.86f), new(x + 0.13f, 0.015f, z));
                }
            }
        });
    }

    private static void Seam(Shape s, Vector2 from, Vector2 size)
    {
        var to = from + size;
        s.Polygon(Color.Parse("#4B4740"), new(from.X, 0.008f, from.Y), new(from.X, 0.008f, to.Y), new(to.X, 0.008f, to.Y), new(to.X, 0.008f, from.Y));
    }

    private static float Joint(Vector2 p) => MathF.Min(Gap(p.X), Gap(p.Y));

    /// <summary>
    /// Distance to the nearest multiple of Slab, from 0 to 2.1. Floor keeps the fraction positive
    /// left of zero: for -1 it is 0.76, the nearer side is 0.24, and the result is 1.
    /// </summary>
    private static float Gap(float at)
    {
        var inside = at / Slab - MathF.Floor(at / Slab);
        return MathF.Min(inside, 1 - inside) * Slab;
    }

    /// <summary>
    /// 1 on the concrete and 0 off it, for a rectangle of half sizes 17.6 and 22.4 around (0, 4).
    /// The noise moves the edge in and out, so it looks broken.
    /// </summary>
    private static float Yard(Vector2 p)
    {
        var outside = MathF.Max(MathF.Abs(p.X) - 17.6f, MathF.Abs(p.Y - 4) - 22.4f);
        return 1 - Noise.Step(-0.4f, 0.5f, outside + Noise.At(p, 1.6f, 98) * 0.8f);
    }
}
