/*
 * Builds what stands outdoors, and the ground under it, as models drawn in code. Each public
 * method makes a new model and depends on none of the others, so they can be called in any order.
 * The road and the field are laid from flat tiles by Slab, with Side giving the corners of the
 * upright kerb faces. What looks irregular comes from fixed seeds, from sines of the tile's place
 * or from the seed passed to Rock, so the same call draws the same thing.
 */
using System.Numerics;
using Quarry.Builder.Modelling;
using Quarry.Engine.Drawing;

namespace Quarry.Builder.Props;

internal static class Street
{
    public static Model LampPost()
    {
        var model = new Model();
        // The material has to be in the model before the shape is drawn, because the lambda uses
        // what AddMaterial returns.
        var glow = model.AddMaterial(new ModelMaterial("LampGlass", Glow: 1) { GlowColor = Palette.Lamp });
        model.Add("LampPost", s =>
        {
            s.Lathe(Vector3.Zero, 8, Palette.DarkSteel, new Vector2(0.2f, 0), new Vector2(0.2f, 0.3f), new Vector2(0.09f, 0.5f), new Vector2(0.065f, 4.6f));
            s.Bar(new Vector3(0, 4.5f, 0), new Vector3(0, 4.85f, 0.9f), 0.05f, 6, Palette.DarkSteel);
            s.Box(new Vector3(0, 4.86f, 1.15f), new Vector3(0.34f, 0.12f, 0.7f), Palette.DarkSteel, 0.04f);
            // Holds for whatever is drawn after it, so the glowing pane has to stay last. The pane
            // reaches down to 4.75, 0.05 below the housing.
            s.Material = glow;
            s.Box(new Vector3(0, 4.78f, 1.17f), new Vector3(0.24f, 0.06f, 0.52f), Palette.Lamp);
        });
        return model;
    }

    /// <summary>One field of a picket fence, 2 long along x.</summary>
    public static Model Fence() => Model.Of("Fence", s =>
    {
        var random = new Random(4);
        foreach (var y in (float[])[0.35f, 0.85f]) s.Box(new Vector3(0, y, -0.04f), new Vector3(2, 0.1f, 0.05f), Palette.Wood.Times(0.9f));
        for (var i = 0; i < 8; i++)
        {
            // Pickets start half a step from the end, so fields set 2 apart keep the spacing of
            // 0.25 across the joint.
            var x = -0.875f + i * 0.25f;
            // Leaves a gap at x = 0.375. It comes before the draws, so the missing picket uses up
            // no random numbers.
            if (i == 5) continue;
            var height = 1.05f + random.NextSingle() * 0.12f;
            s.At(new Vector3(x, 0, 0), () =>
            {
                s.Box(new Vector3(0, height / 2, 0), new Vector3(0.15f, height, 0.05f), Palette.Wood);
                s.Frustum(new Vector3(0, height, 0), new Vector2(0.075f, 0.025f), new Vector2(0.01f, 0.02f), 0.1f, Palette.Wood.Times(1.05f));
            }, new Vector3(0, 0, (random.NextSingle() - 0.5f) * 7));
        }
        // Only the left end has a post; the next field along x brings the one at +1.
        s.Box(new Vector3(-1, 0.6f, 0), new Vector3(0.14f, 1.2f, 0.14f), Palette.DarkWood);
    });

    public static Model Crate() => Model.Of("Crate", s =>
    {
        s.Box(new Vector3(0, 0.45f, 0), new Vector3(0.8f, 0.82f, 0.8f), Palette.Wood.Times(0.85f));
        foreach (var x in (float[])[-0.4f, 0.4f])
        {
            foreach (var z in (float[])[-0.4f, 0.4f]) s.Box(new Vector3(x, 0.45f, z), new Vector3(0.12f, 0.9f, 0.12f), Palette.Wood);
            foreach (var y in (float[])[0.06f, 0.84f])
            {
                s.Box(new Vector3(x, y, 0), new Vector3(0.1f, 0.12f, 0.8f), Palette.Wood.Times(1.08f));
                // Here x serves as the place along z, which gives the rails of the other two sides
                // without a further loop.
                s.Box(new Vector3(0, y, x), new Vector3(0.8f, 0.12f, 0.1f), Palette.Wood.Times(1.08f));
            }
        }
    });

    public static Model Barrel() => Model.Of("Barrel", s =>
    {
        var paint = Color.Parse("#5D6E66");
        // The radius swells by 0.02 at 0.3 and 0.6 for the hoops. The last point turns inwards and
        // down, from 0.9 to 0.88, which leaves a rim.
        s.Lathe(Vector3.Zero, 10, paint, new Vector2(0.29f, 0), new Vector2(0.29f, 0.28f), new Vector2(0.31f, 0.3f), new Vector2(0.29f, 0.32f),
            new Vector2(0.29f, 0.58f), new Vector2(0.31f, 0.6f), new Vector2(0.29f, 0.62f), new Vector2(0.29f, 0.9f), new Vector2(0.25f, 0.88f));
        s.Box(new Vector3(0, 0.45f, 0.285f), new Vector3(0.2f, 0.16f, 0.02f), Palette.Rust);
    });

    public static Model Rock(int seed) => Model.Of("Rock", s =>
    {
        s.Grain = 0.08f;
        s.Rock(new Vector3(0, 0.28f, 0), new Vector3(0.7f, 0.5f, 0.55f), Palette.Stone, seed);
        // Odd seeds get a second, smaller stone with the next seed. In C# a negative odd number
        // leaves -1 here, so it gets one stone.
        if (seed % 2 == 1) s.Rock(new Vector3(0.6f, 0.12f, 0.25f), new Vector3(0.3f, 0.24f, 0.28f), Palette.Stone.Times(0.9f), seed + 1);
    });

    public static Model Hydrant() => Model.Of("Hydrant", s =>
    {
        var red = Color.Parse("#8E3B30");
        s.Lathe(Vector3.Zero, 8, red, new Vector2(0.17f, 0), new Vector2(0.17f, 0.08f), new Vector2(0.12f, 0.1f), new Vector2(0.12f, 0.55f),
            new Vector2(0.16f, 0.57f), new Vector2(0.14f, 0.66f), new Vector2(0.05f, 0.76f));
        // Each outlet starts at the axis and is 0.2 long, so 0.08 shows outside the body's radius
        // of 0.12.
        foreach (var side in (float[])[-90, 90]) s.At(new Vector3(0, 0.42f, 0), () => s.Cylinder(Vector3.Zero, 0.06f, 0.2f, 6, red.Times(0.85f)), new Vector3(0, 0, side));
    });

    public static Model Sign() => Model.Of("Sign", s =>
    {
        s.Cylinder(Vector3.Zero, 0.035f, 2.6f, 6, Palette.Steel);
        // The roll of 45 stands the square plate on its corner, and the bar turns with it. The
        // plate's back lies at 0.035, just touching the pole.
        s.At(new Vector3(0, 2.3f, 0.05f), () =>
        {
            s.Box(Vector3.Zero, new Vector3(0.7f, 0.7f, 0.03f), Color.Parse("#B08A35"));
            s.Box(new Vector3(0, 0, 0.01f), new Vector3(0.08f, 0.44f, 0.03f), Palette.Rubber);
        }, new Vector3(0, 8, 45));
    });

    /// <summary>10 of road along z: two lanes, kerbs and pavements, cracked and patched.</summary>
    public static Model Road() => Model.Of("Road", s =>
    {
        s.Grain = 0.035f;
        s.Grounding = (0, 1);
        var random = new Random(8);
        for (var z = 0; z < 10; z++)
        {
            for (var x = 0; x < 6; x++)
            {
                // One draw for each of the 60 tiles, about 6 in 100 of them darker. The patches
                // below use the same sequence, so another number of tiles would move them.
                var tone = random.NextSingle() < 0.06f ? 0.82f : 1;
                Slab(s, Palette.Asphalt.Times(tone), x - 3, z - 5, 1, 1, 0);
            }
            foreach (var side in (float[])[-1, 1])
            {
                var edge = side * 3;
                Slab(s, Palette.Pavement.Times(0.85f), side > 0 ? 3 : -3.2f, z - 5, 0.2f, 1, 0.15f);
                s.Polygon(Palette.Pavement.Times(0.6f), Side(edge, z - 5, side));
                // A depth of 0.97 in a step of 1 leaves a joint of 0.03 between slabs, and 0.14
                // keeps them just below the kerb.
                Slab(s, Palette.Pavement, side > 0 ? 3.2f : -5, z - 5, 1.8f, 0.97f, 0.14f);
            }
        }
        // Three dashes, centred on z = -4, -1 and 2. They lie at 0.006, over the patches at 0.005
        // and the asphalt at 0, since faces in one plane would flicker.
        for (var z = -4; z < 5; z += 3) Slab(s, Palette.Marking.Times(0.85f), -0.07f, z - 0.8f, 0.14f, 1.6f, 0.006f);
        for (var i = 0; i < 4; i++)
        {
            // The ranges keep patches on the asphalt: x starts at 1.5 at most and width stays
            // within 1.5, which ends at the kerb at 3.
            Slab(
                s, Palette.Asphalt.Times(0.7f), random.NextSingle() * 4 - 2.5f, random.NextSingle() * 8 - 4.5f, 0.5f + random.NextSingle(),
                0.5f + random.NextSingle() * 0.5f, 0.005f);
        }
    });

    /// <summary>20 × 20 of rough grass with bare spots, never quite flat in colour.</summary>
    public static Model Field() => Model.Of("Field", s =>
    {
        s.Grain = 0.05f;
        s.Grounding = (0, 1);
        for (var z = 0; z < 16; z++)
        {
            for (var x = 0; x < 16; x++)
            {
                // Runs between -2 and 2. The sign picks dry grass or earth and the size how much
                // of it, up to 0.9. Tile (0, 0) gives 0 and stays plain grass; (1, 0) gives about
                // 1.22, so 0.55 dry grass.
                var patch = MathF.Sin(x * 0.9f) * MathF.Cos(z * 0.7f) + MathF.Sin((x + z) * 0.45f);
                var color = Color.Lerp(Palette.Grass, patch > 0 ? Palette.DryGrass : Palette.Earth, MathF.Abs(patch) * 0.45f);
                // Turning the diagonal on every other tile keeps the triangles from forming
                // stripes in one direction.
                Slab(s, color, x * 1.25f - 10, z * 1.25f - 10, 1.25f, 1.25f, 0, (x + z) % 2 == 0);
            }
        }
    });

    private static void Slab(Shape s, Color color, float x, float z, float width, float depth, float y, bool flip = false)
    {
        // Polygon is given no direction to face, so the order of corners matters: all four
        // triangles below run counter-clockwise seen from above. With flip the cut goes from a to
        // c, otherwise from b to d.
        Vector3 a = new(x, y, z), b = new(x, y, z + depth), c = new(x + width, y, z + depth), d = new(x + width, y, z);
        if (flip)
        {
            s.Polygon(color, a, b, c);
            s.Polygon(color, a, c, d);
        }
        else
        {
            s.Polygon(color, b, c, d);
            s.Polygon(color, b, d, a);
        }
    }

    private static Vector3[] Side(float x, float z, float side)
    {
        // The height of 0.15 and the length of 1 have to match the kerb slab and the tile step in
        // Road.
        Vector3[] corners = [new(x, 0, z), new(x, 0, z + 1), new(x, 0.15f, z + 1), new(x, 0.15f, z)];
        if (side > 0) Array.Reverse(corners);
        return corners;
    }
}
