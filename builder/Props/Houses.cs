/*
 * Builds two models from boxes, frustums and polygons: a boarded house and a plank shed. Suburban
 * lays a stone base, then has Boards, Roof and Porch draw into the same Shape, and sets the
 * windows one by one. The body stands centred on the origin with the ground at y = 0, and walls,
 * roof and porch take their size from the measures at the top. The windows share one Random and
 * two material indices made beforehand, so the order of the Window calls decides which of them get
 * planks.
 */
using System.Numerics;
using Quarry.Builder.Modelling;
using Quarry.Engine.Drawing;

namespace Quarry.Builder.Props;

internal static class Houses
{
    /// <summary>
    /// Walls, gables, eaves and porch follow these four, but the chimney and the places of the
    /// windows are plain numbers. Whoever changes the size must move those by hand.
    /// </summary>
    private const float Width = 8;
    private const float Depth = 6.6f;
    private const float Eaves = 5.2f;
    private const float Ridge = 7.6f;

    /// <summary>Two storeys of boards under a gable roof, front at +z. Left in a hurry.</summary>
    public static Model Suburban(Color walls, Color roof, int seed, bool lit)
    {
        var model = new Model();
        var glass = model.AddMaterial(new ModelMaterial("Glass", Gloss: 0.9f));
        var glow = model.AddMaterial(new ModelMaterial("LitWindow", Glow: 0.9f) { GlowColor = Palette.Lamp });
        model.Add("House", s =>
        {
            s.Grounding = (0.3f, 2.2f);
            s.Box(new Vector3(0, 0.2f, 0), new Vector3(Width + 0.5f, 0.4f, Depth + 0.5f), Palette.Stone.Times(0.8f));
            Boards(s, walls);
            Roof(s, roof, walls);
            // Starts at 5.7, well below the slope, which is still about 6.6 high at the chimney's
            // outer face, so no gap shows where it comes through.
            s.Box(new Vector3(-2.6f, 7, -1), new Vector3(0.8f, 2.6f, 0.8f), Palette.Brick, 0.06f);
            s.Box(new Vector3(-2.6f, 8.35f, -1), new Vector3(1, 0.2f, 1), Palette.Brick.Times(0.7f));
            Porch(s, roof);

            // One generator runs through the windows in this order. An unlit window draws once,
            // and three times more if it gets planks; a lit one draws nothing. So adding, moving
            // or lighting a window can change the planks of those after it, even with the same
            // seed.
            var random = new Random(seed);
            // The middle stays free on this floor for the door. With lit on, two windows glow: the
            // one here at x = 2.5 and the one in the -x wall at z = 1.6.
            foreach (var x in (float[])[-2.7f, 2.5f]) Window(s, new Vector3(x, 1.9f, Depth / 2), 0, glass, glow, random, lit: lit && x > 0);
            foreach (var x in (float[])[-2.7f, 0, 2.5f]) Window(s, new Vector3(x, 4.1f, Depth / 2), 0, glass, glow, random, lit: false);
            foreach (var z in (float[])[-1.6f, 1.6f])
            {
                Window(s, new Vector3(Width / 2, 1.9f, z), 90, glass, glow, random, lit: false);
                Window(s, new Vector3(-Width / 2, 1.9f, z), -90, glass, glow, random, lit: lit && z > 0);
                Window(s, new Vector3(Width / 2, 4.1f, z), 90, glass, glow, random, lit: false);
                Window(s, new Vector3(-Width / 2, 4.1f, z), -90, glass, glow, random, lit: false);
            }
        });
        return model;
    }

    public static Model Shed() => Model.Of("Shed", s =>
    {
        for (var i = 0; i < 9; i++)
        {
            // Boards of 0.38 every 0.4 leave gaps of 0.02 and run from x = -1.6 to 1.6.
            var x = -1.6f + i * 0.4f;
            var tone = Palette.Wood.Times(0.9f + i % 3 * 0.07f);
            s.Box(new Vector3(x, 1.2f, 1.3f), new Vector3(0.38f, 2.4f, 0.08f), tone);
            s.Box(new Vector3(x, 1.05f, -1.3f), new Vector3(0.38f, 2.1f, 0.08f), tone);
        }
        foreach (var side in (float[])[-1, 1])
        {
            for (var i = 0; i < 6; i++) s.Box(new Vector3(side * 1.75f, 1.1f, -1.1f + i * 0.44f), new Vector3(0.08f, 2.2f, 0.42f), Palette.Wood.Times(0.86f + i % 2 * 0.1f));
        }
        // Tilted so that the front edge rises, to match the front boards of 2.4 and the back
        // boards of 2.1.
        s.At(new Vector3(0, 2.42f, 0), () => s.Box(Vector3.Zero, new Vector3(4.1f, 0.1f, 3.3f), Palette.Rust, 0.03f), new Vector3(-6, 0, 0));
        s.Box(new Vector3(0.4f, 1, 1.38f), new Vector3(1, 2, 0.06f), Palette.DarkWood);
        s.Box(new Vector3(0.75f, 1, 1.44f), new Vector3(0.06f, 0.16f, 0.08f), Palette.Steel);
    });

    private static void Boards(Shape s, Color walls)
    {
        const int Rows = 13;
        // The boards fill what is left between the top of the base at 0.4 and the eaves: 4.8 over
        // 13 rows, about 0.37 each.
        var height = (Eaves - 0.4f) / Rows;
        for (var row = 0; row < Rows; row++)
        {
            // Each board leans out a little over the one below.
            var y = 0.4f + row * height;
            s.Frustum(new Vector3(0, y, 0), new Vector2(Width / 2 + 0.04f, Depth / 2 + 0.04f), new Vector2(Width / 2, Depth / 2), height, walls);
        }
        foreach (var x in (float[])[-1, 1])
        {
            foreach (var z in (float[])[-1, 1])
            {
                s.Box(new Vector3(x * Width / 2, Eaves / 2 + 0.2f, z * Depth / 2), new Vector3(0.24f, Eaves - 0.4f, 0.24f), Palette.Trim);
            }
        }
    }

    private static void Roof(Shape s, Color roof, Color walls)
    {
        const float Out = 0.5f;
        var (half, front) = (Width / 2, Depth / 2);
        // The gables look to the sides.
        foreach (var side in (float[])[-1, 1])
        {
            Vector3 a = new(side * half, Eaves, front), b = new(side * half, Ridge, 0), c = new(side * half, Eaves, -front);
            if (side > 0) s.Polygon(walls, a, b, c);
            else s.Polygon(walls, c, b, a);
        }
        const int Rows = 6;
        foreach (var side in (float[])[-1, 1])
        {
            var slope = new Vector3(0, Ridge - Eaves, -side * front);
            // Carries the slope past the wall by Out, measured along z: the foot lands at z = 3.8
            // and y = 4.84 instead of 3.3 and 5.2. This needs the slope at its first length, so it
            // must come before the next line, which stretches it to reach the ridge at 7.6 again.
            var foot = new Vector3(0, Eaves, side * front) - slope * (Out / front);
            slope *= 1 + Out / front;
            for (var row = 0; row < Rows; row++)
            {
                var (low, high) = (foot + slope * row / Rows, foot + slope * (row + 1) / Rows + Vector3.UnitY * 0.03f);
                // The lower edge of a row lies 0.16 above the slope and the upper edge 0.13, so
                // each row steps 0.03 over the one below. The darker strip hanging 0.09 from the
                // lower edge closes that step.
                low.Y += 0.16f;
                high.Y += 0.1f;
                var (x0, x1) = (-half - Out, half + Out);
                for (var part = 0; part < 5; part++)
                {
                    var (left, right) = (x0 + (x1 - x0) * part / 5, x0 + (x1 - x0) * (part + 1) / 5);
                    Vector3[] tile = [low with { X = left }, high with { X = left }, high with { X = right }, low with { X = right }];
                    // The slopes mirror each other, so the same order of corners would wind the
                    // other way round on the +z side. Tile and edge strip both need the turn.
                    if (side > 0) Array.Reverse(tile);
                    s.Polygon(roof, tile);
                    Vector3[] edge = [low with { X = left }, low with { X = right }, low with { X = right, Y = low.Y - 0.09f }, low with { X = left, Y = low.Y - 0.09f }];
                    if (side > 0) Array.Reverse(edge);
                    s.Polygon(roof.Times(0.7f), edge);
                }
            }
            // Boards along the edges hide how thin the roof is.
            foreach (var x in (float[])[-half - Out, half + Out])
            {
                s.Bar(foot with { X = x } + Vector3.UnitY * 0.05f, foot with { X = x } + slope + Vector3.UnitY * 0.05f, 0.09f, 4, Palette.Trim.Times(0.9f));
            }
            s.Box(new Vector3(0, Eaves - 0.12f, side * (front + Out - 0.06f)), new Vector3(Width + Out * 2, 0.14f, 0.12f), Palette.Trim.Times(0.85f));
        }
    }

    private static void Porch(Shape s, Color roof)
    {
        var z = Depth / 2;
        s.Box(new Vector3(0, 0.25f, z + 0.9f), new Vector3(3.4f, 0.3f, 1.9f), Palette.Wood, 0.03f);
        s.Box(new Vector3(0, 0.08f, z + 2.05f), new Vector3(1.8f, 0.16f, 0.5f), Palette.Wood.Times(0.9f));
        foreach (var x in (float[])[-1.5f, 1.5f])
        {
            // Reaches from 0.35, just inside the deck, to 2.85, which ends within the tilted roof
            // slab above it. Changing the tilt or height of the slab means checking this again.
            s.Box(new Vector3(x, 1.6f, z + 1.7f), new Vector3(0.16f, 2.5f, 0.16f), Palette.Trim);
            s.Box(new Vector3(x, 0.85f, z + 0.85f), new Vector3(0.08f, 0.08f, 1.7f), Palette.Trim);
        }
        s.At(new Vector3(0, 2.95f, z + 0.95f), () => s.Box(Vector3.Zero, new Vector3(3.7f, 0.14f, 2.1f), roof, 0.04f), new Vector3(9, 0, 0));
        s.Box(new Vector3(0, 1.45f, z + 0.02f), new Vector3(1.25f, 2.2f, 0.1f), Palette.Trim);
        s.Box(new Vector3(0, 1.4f, z + 0.06f), new Vector3(1, 2, 0.1f), Color.Parse("#6A3F35"), 0.02f);
        s.Box(new Vector3(0.36f, 1.35f, z + 0.14f), new Vector3(0.08f, 0.08f, 0.08f), Palette.Steel);
    }

    private static void Window(Shape s, Vector3 at, float yaw, int glass, int glow, Random random, bool lit)
    {
        s.At(at, () =>
        {
            s.Box(new Vector3(0, 0, 0.03f), new Vector3(1.3f, 1.5f, 0.12f), Palette.Trim);
            // Stays set for whatever is drawn next, so it has to go back to 0 after the pane, or
            // the bars, sill and planks would take on glass or glow too.
            s.Material = lit ? glow : glass;
            s.Box(new Vector3(0, 0, 0.07f), new Vector3(1.04f, 1.24f, 0.08f), lit ? Palette.Lamp : Palette.Glass);
            s.Material = 0;
            s.Box(new Vector3(0, 0, 0.12f), new Vector3(0.06f, 1.24f, 0.04f), Palette.Trim);
            s.Box(new Vector3(0, 0.1f, 0.12f), new Vector3(1.04f, 0.06f, 0.04f), Palette.Trim);
            s.Box(new Vector3(0, -0.8f, 0.1f), new Vector3(1.5f, 0.1f, 0.26f), Palette.Trim.Times(0.9f));
            // About 45 in 100 unlit windows get planks. The test for lit comes first and skips the
            // draw.
            if (lit || random.NextSingle() > 0.45f) return;
            for (var i = 0; i < 3; i++)
            {
                // Between -12 and 12 degrees, drawn anew for each plank.
                var tilt = (random.NextSingle() - 0.5f) * 24;
                s.At(new Vector3(0, -0.42f + i * 0.42f, 0.18f), () => s.Box(Vector3.Zero, new Vector3(1.5f, 0.22f, 0.05f), Palette.Wood), new Vector3(0, 0, tilt));
            }
        }, new Vector3(0, yaw, 0));
    }
}
