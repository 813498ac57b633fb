/*
 * Builds a yard with a raised garden and a stream. The base class Ground asks the overrides about
 * single points, and they answer from the point, the fixed ways and seeded noise alone, so the
 * result repeats. OnTerrace feeds height and colour, Bare feeds colour and growth, and AddMore
 * then lays stones, bank and water to the same numbers. A change to a way, the terrace or the
 * stream bed must be followed through all of them.
 */
using System.Numerics;
using Quarry.Builder.Modelling;
using Quarry.Engine.Drawing;

namespace Quarry.Builder.Places;

/// <summary>A yard on a shelf above the valley: the garden lies a little higher, a stream runs past, a lane leads north.</summary>
internal sealed class HomeGround() : Ground(new Vector2(-24, -12), new Vector2(18, 27))
{
    private const float Garden = 0.9f;
    private const float Water = -0.75f;

    private static readonly Color s_grass = Color.Parse("#66744A");
    private static readonly Color s_lush = Color.Parse("#56693F");
    private static readonly Color s_dry = Color.Parse("#8C8655");
    private static readonly Color s_earth = Color.Parse("#7A6248");
    private static readonly Color s_mud = Color.Parse("#5C4B3A");

    private static readonly Way s_lane = new(3.4f, new(-1, 3.5f), new(2, 4.5f), new(7.6f, 7.5f), new(7.6f, 13), new(6, 20), new(6, 30), new(14, 44), new(12, 80));
    /// <summary>
    /// This way climbs near y = -0.5 between x = -9.4 and -12.6. The ramp in OnTerrace and the gap
    /// in the bank's stones are placed to match, so the three move together.
    /// </summary>
    private static readonly Way s_toGarden = new(1.7f, new(-1, 3.2f), new(-5, 0.5f), new(-11, -0.5f), new(-16, 0.5f), new(-19.5f, 5));
    private static readonly Way s_toJetty = new(1.2f, new(0, 2.5f), new(6, 0.5f), new(10, -3), new(14, -3.2f));
    private static readonly Way s_stream = new(3.2f, new(26, -70), new(19, -25), new(16.8f, -6), new(17.4f, 6), new(18.5f, 16), new(24, 30), new(22, 80));

    protected override float Height(Vector2 p)
    {
        var height = Garden * OnTerrace(p);
        // The valley falls away to the south; the stream has cut its bed into the meadow.
        height -= Noise.Step(-9.4f, -26, p.Y) * 7;
        var bank = s_stream.Distance(p);
        var bed = 1 - Noise.Step(1.2f, 3.3f, bank);
        // Level in AddMore adds this 1.35 back, so both numbers must change together.
        height -= bed * 1.35f;
        // Hills all around, steeper in the west.
        var away = MathF.Max(MathF.Max(-21.8f - p.X, (p.X - 21) * 0.55f), (p.Y - 25) * 0.75f);
        // Away is at most 0 for x from -21.8 to 21 and y up to 25, so no hill starts there. The
        // last factor keeps the hills out of the stream bed, which would otherwise climb with
        // them.
        height += Noise.Step(0, 30, away) * (7 + Noise.At(p, 14, 40) * 2.5f) * (1 - bed);
        return height;
    }

    protected override float Roughness(Vector2 p) => p.X > 14 ? 2 : 1;

    protected override Color Paint(Vector2 p)
    {
        var color = Color.Lerp(s_grass, s_dry, Noise.Step(-0.15f, 0.55f, Noise.Rough(p, 7, 41)));
        color = Color.Lerp(color, s_lush, Noise.Step(0, 0.6f, Noise.Rough(p, 9, 45)));
        color = Color.Lerp(color, s_earth, Bare(p) * (0.8f + Noise.At(p, 0.9f, 46) * 0.2f));
        var bank = s_stream.Distance(p);
        color = Color.Lerp(color, s_mud, 1 - Noise.Step(1.6f, 3.1f, bank + Noise.At(p, 1.5f, 47) * 0.5f));
        // The level garden gives 1 and the meadow 0, so these limits pick out the slopes between
        // them, ramp included.
        return Color.Lerp(color, s_dry, OnTerrace(p) is > 0.06f and < 0.94f ? 0.7f : 0);
    }

    /// <summary>
    /// With Bare at 1 the sum is at most 0.62 + 0.5 - 1.2 = -0.08, so fully worn ground has no
    /// grass whatever the noise gives.
    /// </summary>
    protected override float Grass(Vector2 p) =>
        s_stream.Distance(p) < 1.9f ? 0 : Math.Clamp(0.62f + Noise.At(p, 3, 42) * 0.5f - Bare(p) * 1.2f, 0, 1);

    protected override float Pebbles(Vector2 p) => s_stream.Distance(p) < 3 ? 0.35f : Bare(p) * 0.09f + 0.015f;

    protected override float Flowers(Vector2 p) => Noise.Step(0.1f, 0.5f, Noise.At(p, 5, 49)) * 0.6f;

    protected override float FallenLeaves(Vector2 p) => Vector2.Distance(p, new Vector2(-17.5f, 6.5f)) < 4.5f ? 0.3f : 0.02f;

    protected override void AddMore(Model model)
    {
        Ruts(model, s_lane, 0.8f, 0.3f);
        model.Add("Stones", s =>
        {
            s.Grounding = (0, 1);
            // Laid where one walks most, so that the yard can be crossed with dry feet.
            foreach (var way in (Way[])[s_toGarden, s_toJetty])
            {
                foreach (var (place, ahead) in way.Steps(0.95f).Where(step => step.Place.X is > -9 and < 9))
                {
                    var seed = (int)(place.X * 10);
                    Spot(
                        s, place + new Vector2(ahead.Y, -ahead.X) * (Noise.Of(seed, 1, 50) - 0.5f) * 0.3f,
                        new Vector2(0.34f + Noise.Of(seed, 2, 50) * 0.1f, 0.3f), Color.Parse("#757268"), 0.04f, seed);
                }
            }
            Stain(s, new Vector2(-5.7f, 3.1f), new Vector2(1.5f), Color.Parse("#2E2A27"), 0.05f, 1);
        });
        // Field stones hold the bank below the garden.
        model.Add("Bank", s =>
        {
            for (var z = -6.4f; z < 9.6f; z += 0.5f)
            {
                // Leaves the ramp open, 0.4 wider on either side than OnTerrace makes it.
                if (z is > -2.7f and < 1.7f) continue;
                for (var layer = 0; layer < 2; layer++)
                {
                    // Z * 10 stays between -64 and 100, so adding 500 gives the upper layer noise
                    // values of its own. That layer also sits half a step further along, which
                    // staggers the joints.
                    var row = (int)(z * 10) + layer * 500;
                    var size = new Vector3(0.62f, 0.44f + Noise.Of(row, 0, 51) * 0.14f, 0.4f + Noise.Of(row, 3, 51) * 0.12f);
                    s.At(new Vector3(-12.4f - layer * 0.34f + (Noise.Of(row, 1, 51) - 0.5f) * 0.12f, 0.2f + layer * 0.42f, z + layer * 0.25f),
                        () => s.Box(Vector3.Zero, size, Color.Parse("#8B877A").Times(0.86f + Noise.Of(row, 2, 51) * 0.26f), 0.09f), new Vector3(0, (Noise.Of(row, 4, 51) - 0.5f) * 26, 0));
                }
            }
        });
        var water = model.AddMaterial(new ModelMaterial("Water", Gloss: 1, Opacity: 0.82f) { CastsShadows = false });
        model.Add("Water", s =>
        {
            s.Grain = 0.06f;
            s.Grounding = (0, 1);
            s.Material = water;
            var steps = s_stream.Steps(1.1f).ToArray();
            for (var i = 1; i < steps.Length; i++)
            {
                // Four strips reach 2.6 to either side. There the level meadow lies at -0.35 and
                // the water near -0.75, so the edge of the sheet is hidden in the bank.
                for (var lane = -2; lane < 2; lane++) s.Polygon(Color.Parse("#3E5A60"), At(i - 1, lane), At(i, lane), At(i, lane + 1), At(i - 1, lane + 1));
            }

            Streaks(s, steps, 2.1f, Level);

            Vector3 At(int i, int lane)
            {
                var (place, ahead) = steps[i];
                var p = place + new Vector2(ahead.Y, -ahead.X) * (lane * 1.3f);
                return new Vector3(p.X, Level(place) + Noise.Of(i, lane, 48) * 0.05f, p.Y);
            }

            // In the middle of the stream Height is 1.35 below the undug ground. On the level the
            // water therefore stands at -0.75; at y = -26, where the valley has dropped by 7, it
            // stands at -7.75.
            float Level(Vector2 place) => Water + MathF.Min(0, Height(place) + 1.35f);
        });
    }

    /// <summary>The garden behind its bank, and the ramp that leads up to it.</summary>
    private static float OnTerrace(Vector2 p)
    {
        var onRamp = p.Y is > -2.3f and < 1.3f;
        // The ramp climbs evenly: x = -11 gives 0.5, a height of 0.45. Beside it the bank rises
        // within about one unit.
        var rise = onRamp ? Math.Clamp((-9.4f - p.X) / 3.2f, 0, 1) : Noise.Step(-12, -13, p.X + Noise.At(p, 2, 43) * 0.1f);
        // Bounds given high to low turn Step round: 0 at -6.3, 1 at -8 and below. So the terrace
        // fades out at both ends.
        return rise * (1 - Noise.Step(-6.3f, -8, p.Y)) * (1 - Noise.Step(9.4f, 11.5f, p.Y));
    }

    private static float Bare(Vector2 p)
    {
        var yard = 1 - Noise.Step(2.2f, 5.2f, Vector2.Distance(p * new Vector2(0.75f, 1), new Vector2(-2.2f, 2)) + Noise.Rough(p, 3, 44) * 2);
        // Nothing grows in the way down to the cellar.
        var hatch = 1 - Noise.Step(1.2f, 1.9f, Vector2.Distance(p, new Vector2(-10.8f, 9.6f)));
        return MathF.Max(MathF.Max(MathF.Max(yard * 0.9f, hatch), s_lane.Covers(p, 1.1f) * 0.75f), MathF.Max(s_toGarden.Covers(p, 0.9f), s_toJetty.Covers(p, 0.8f)));
    }
}
