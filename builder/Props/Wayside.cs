/*
 * Builds roadside props, from a broken bridge and a fallen tree to a hunter's seat and a parked
 * motorbike, and yields them from All as name and model pairs. All is lazy: a model is built when
 * the caller asks for the next pair. The bridge parts and the tree use a Random with a constant
 * seed, so their random choices repeat from run to run as long as the order of the draws is kept.
 * The other props are laid out by fixed numbers alone.
 */
using System.Numerics;
using Quarry.Builder.Modelling;
using Quarry.Engine.Drawing;

namespace Quarry.Builder.Props;

/// <summary>What one meets along a road through the woods.</summary>
internal static class Wayside
{
    /// <summary>
    /// Shared by both bridge models so that the broken pieces match; single strips vary it through
    /// Times.
    /// </summary>
    private static readonly Color s_concrete = Color.Parse("#8C8B84");

    public static IEnumerable<(string, Model)> All()
    {
        yield return ("BridgeEnd", BridgeEnd());
        yield return ("BridgeSlab", BridgeSlab());
        yield return ("FallenTree", FallenTree());
        yield return ("DeerStand", DeerStand());
        yield return ("Motorbike", Motorbike());
        yield return ("GuardRail", GuardRail());
        yield return ("Milestone", Milestone());
    }

    /// <summary>What is left of a road bridge, 7.4 wide; it breaks off towards +z, half a step behind its place.</summary>
    private static Model BridgeEnd() => Model.Of("BridgeEnd", s =>
    {
        var random = new Random(41);
        s.Grounding = (0, 1);
        s.Box(new Vector3(0, -1.9f, -0.5f), new Vector3(7.6f, 3.4f, 0.7f), s_concrete.Times(0.7f));
        for (var i = 0; i < 9; i++)
        {
            // Nine strips, 0.82 wide at a pitch of 0.825, make up the 7.4 of width. The random
            // reach, from 0.1 to 0.85, is how far a strip sticks out past z 0.
            var (x, reach) = (-3.3f + i * 0.825f, 0.1f + random.NextSingle() * 0.75f);
            // Moving the middle by half the reach while adding the whole reach to the length keeps
            // the back edge at z -1.7 and lets only the broken edge vary. The tilt grows with
            // reach, up to about 2.5 degrees, so longer strips sag more.
            s.At(
                new Vector3(x, -0.14f, -0.85f + reach / 2),
                () => s.Box(Vector3.Zero, new Vector3(0.82f, 0.36f, 1.7f + reach), s_concrete.Times(0.82f + random.NextSingle() * 0.14f)),
                new Vector3(reach * 3, 0, 0));
            for (var j = 0; j < 2; j++)
            {
                // Rods start 0.1 inside the broken edge, so they seem to come out of the concrete,
                // and bend down as they leave it.
                var from = new Vector3(x + j * 0.35f - 0.2f, -0.15f, reach - 0.1f);
                s.Bar(from, from + new Vector3((random.NextSingle() - 0.5f) * 0.25f, -0.1f - random.NextSingle() * 0.25f, 0.3f + random.NextSingle() * 0.35f), 0.018f, 3, Palette.Rust);
            }
        }
        foreach (var side in (float[])[-1, 1])
        {
            s.Box(new Vector3(side * 3.62f, 0.2f, -0.9f), new Vector3(0.3f, 0.4f, 2), s_concrete);
            for (var i = 0; i < 3; i++)
            {
                // Posts lean further out and stand lower towards the break: the third tops out at
                // 0.93 instead of 1.05.
                s.Bar(
                    new Vector3(side * 3.62f, 0.3f, -1.8f + i * 0.85f), new Vector3(side * (3.62f + i * 0.05f), 1.05f - i * 0.06f, -1.8f + i * 0.9f),
                    0.05f, 4, Color.Parse("#A0502F"));
            }
            foreach (var y in (float[])[0.7f, 1])
            {
                s.Bar(new Vector3(side * 3.62f, y, -2), new Vector3(side * 3.7f, y - 0.05f, 0), 0.035f, 4, Color.Parse("#A0502F"));
                // Starts exactly where the rail before it ends, so the two read as one rail that
                // drops by 0.6 beyond the break.
                s.Bar(new Vector3(side * 3.7f, y - 0.05f, 0), new Vector3(side * 3.9f, y - 0.65f, 0.75f), 0.035f, 4, Color.Parse("#A0502F"));
            }
        }
    });

    /// <summary>The middle of that bridge, 6 wide and 3 long, for the bottom of the gully.</summary>
    private static Model BridgeSlab() => Model.Of("BridgeSlab", s =>
    {
        var random = new Random(42);
        s.Grounding = (0.3f, 1);
        for (var i = 0; i < 7; i++)
        {
            var length = 2.4f + random.NextSingle();
            // Strips are shifted by up to 0.2 along z, to make the edges ragged.
            s.Box(new Vector3(-2.55f + i * 0.85f, 0, (random.NextSingle() - 0.5f) * 0.4f), new Vector3(0.85f, 0.36f, length), s_concrete.Times(0.8f + random.NextSingle() * 0.12f));
            // The asphalt isn't shifted with its strip, yet never hangs over: at the shortest
            // length, 2.4, it ends at 0.96 while the strip reaches at least 1.0.
            s.Box(new Vector3(-2.55f + i * 0.85f, 0.19f, 0), new Vector3(0.85f, 0.04f, length * 0.8f), Palette.Asphalt);
        }
        s.Box(new Vector3(0.1f, 0.22f, 0), new Vector3(0.14f, 0.02f, 1.6f), Palette.Marking);
    });

    /// <summary>7 long along x, its roots at -x, still green at +x.</summary>
    private static Model FallenTree() => Model.Of("FallenTree", s =>
    {
        var random = new Random(43);
        var bark = Palette.DarkWood.Times(1.1f);
        s.Bar(new Vector3(-3.2f, 0.5f, 0), new Vector3(0.5f, 0.42f, 0.1f), 0.4f, 7, bark, 0.33f);
        // Begins 0.1 before the first bar ends and with the same radius, 0.33, so the trunk shows
        // no step.
        s.Bar(new Vector3(0.4f, 0.42f, 0.1f), new Vector3(3.8f, 0.5f, -0.2f), 0.33f, 7, bark, 0.16f);
        for (var i = 0; i < 9; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 9);
            // Roots fan out in the upright plane, 40 degrees apart. Height and depth take separate
            // random lengths, which makes the ring uneven; the lower tips go below y 0, into the
            // ground.
            var tip = new Vector3(-3.5f - random.NextSingle() * 0.4f, 0.6f + sin * (1 + random.NextSingle() * 0.4f), cos * (1 + random.NextSingle() * 0.4f));
            s.Bar(new Vector3(-3.1f, 0.5f + sin * 0.2f, cos * 0.2f), tip, 0.12f, 4, bark.Times(0.8f), 0.03f);
        }
        s.Rock(new Vector3(-3.45f, 0.55f, 0), new Vector3(0.28f, 0.75f, 0.75f), Color.Parse("#5C4936"), 3);
        for (var i = 0; i < 8; i++)
        {
            var from = new Vector3(0.2f + i * 0.45f, 0.5f, 0);
            // i % 2 * 2 - 1 gives -1 for even and 1 for odd i, so branches alternate between the
            // two sides of the trunk.
            var way = new Vector3(0.5f, 0.35f + random.NextSingle() * 0.7f, i % 2 * 2 - 1 + random.NextSingle() * 0.3f);
            s.Bar(from, from + way, 0.07f, 4, bark, 0.02f);
            // The two branches nearest the roots stay bare. They also skip the colour draw, so
            // changing this limit alters the branches that follow.
            if (i > 1) s.Rock(from + way, new Vector3(0.55f, 0.32f, 0.5f), Color.Lerp(Palette.Leaves, Palette.DryGrass, random.NextSingle() * 0.6f), i);
        }
    });

    /// <summary>A hunter's seat on four legs, its ladder to +z.</summary>
    private static Model DeerStand() => Model.Of("DeerStand", s =>
    {
        foreach (var x in (float[])[-0.75f, 0.75f])
        {
            // The feet stand 1.25 times as far out as the tops, 0.94 against 0.75, which gives the
            // legs their spread.
            foreach (var z in (float[])[-0.75f, 0.75f]) s.Bar(new Vector3(x * 1.25f, 0, z * 1.25f), new Vector3(x, 2.7f, z), 0.06f, 5, Palette.DarkWood);
            s.Bar(new Vector3(x, 0.3f, -0.9f), new Vector3(x, 2.3f, 0.85f), 0.04f, 4, Palette.DarkWood);
        }
        for (var i = 0; i < 6; i++) s.Box(new Vector3(-0.75f + i * 0.3f, 2.74f, 0), new Vector3(0.28f, 0.06f, 1.7f), Palette.Wood.Times(0.85f + i % 3 * 0.1f));
        // Middle and size of three walls; +z has none, since the ladder arrives there.
        foreach (var (x, z, w, d) in ((float, float, float, float)[])[(0, -0.82f, 1.7f, 0.05f), (-0.82f, 0, 0.05f, 1.7f), (0.82f, 0, 0.05f, 1.7f)])
        {
            for (var i = 0; i < 2; i++) s.Box(new Vector3(x, 3 + i * 0.32f, z), new Vector3(w, 0.28f, d), Palette.Wood.Times(0.9f + i * 0.1f));
        }
        foreach (var x in (float[])[-0.28f, 0.28f]) s.Bar(new Vector3(x, 0, 1.7f), new Vector3(x, 2.75f, 0.85f), 0.04f, 4, Palette.Wood);
        // The ladder's rails come in by 0.85 over a height of 2.75, so a rung 0.34 higher must lie
        // 0.34 * 0.85 / 2.75 = 0.105 further back. Counting from 1 leaves out a rung on the
        // ground.
        for (var i = 1; i < 8; i++) s.Bar(new Vector3(-0.3f, i * 0.34f, 1.7f - i * 0.105f), new Vector3(0.3f, i * 0.34f, 1.7f - i * 0.105f), 0.025f, 4, Palette.Wood.Times(1.1f));
    });

    /// <summary>2 long, front to +z, on its stand. It looks as if it would start.</summary>
    private static Model Motorbike() => Model.Of("Motorbike", s =>
    {
        var paint = Color.Parse("#B8452E");
        // The whole bike is drawn upright and then leaned by 9 degrees towards -x as one piece.
        s.At(Vector3.Zero, () =>
        {
            foreach (var z in (float[])[-0.72f, 0.78f])
            {
                s.At(new Vector3(-0.07f, 0.33f, z), () =>
                {
                    // The profile runs from radius 0.25 out to 0.33 and back, without closing the
                    // middle, which makes a ring 0.14 wide. The -0.07 outside centres it once it
                    // is laid along x.
                    s.Lathe(Vector3.Zero, 12, Palette.Rubber, new Vector2(0.25f, 0), new Vector2(0.33f, 0.02f), new Vector2(0.33f, 0.12f), new Vector2(0.25f, 0.14f));
                    s.Lathe(new Vector3(0, 0.03f, 0), 8, Palette.Steel, new Vector2(0.2f, 0), new Vector2(0.2f, 0.08f));
                }, new Vector3(0, 0, -90));
            }
            s.Box(new Vector3(0, 0.43f, 0), new Vector3(0.26f, 0.32f, 0.42f), Palette.DarkSteel, 0.04f);
            s.Box(new Vector3(0, 0.78f, 0.18f), new Vector3(0.27f, 0.24f, 0.52f), paint, 0.08f, 0.85f);
            s.Box(new Vector3(0, 0.79f, -0.36f), new Vector3(0.25f, 0.11f, 0.62f), Palette.Rubber.Times(1.5f), 0.04f);
            s.Box(new Vector3(0, 0.7f, -0.76f), new Vector3(0.17f, 0.05f, 0.4f), paint);
            foreach (var x in (float[])[-0.1f, 0.1f]) s.Bar(new Vector3(x, 0.33f, 0.78f), new Vector3(x, 1.02f, 0.46f), 0.028f, 5, Palette.Steel);
            s.Bar(new Vector3(-0.38f, 1.07f, 0.36f), new Vector3(0.38f, 1.07f, 0.36f), 0.022f, 5, Palette.DarkSteel);
            s.Lathe(new Vector3(0, 0.86f, 0.6f), 7, Palette.Lamp.Times(0.9f), new Vector2(0.09f, 0), new Vector2(0.1f, 0.12f));
            s.Bar(new Vector3(0.15f, 0.3f, 0.2f), new Vector3(0.18f, 0.38f, -0.95f), 0.045f, 6, Palette.Steel.Times(1.2f));
            foreach (var x in (float[])[-0.26f, 0.26f]) s.Box(new Vector3(x, 0.6f, -0.6f), new Vector3(0.16f, 0.32f, 0.42f), Color.Parse("#6E5338"), 0.04f);
        }, new Vector3(0, 0, 9));
        // Drawn outside the leaning group, so its foot stays at y 0, on the side the bike leans
        // to.
        s.Bar(new Vector3(-0.05f, 0.3f, -0.1f), new Vector3(-0.3f, 0, -0.15f), 0.02f, 4, Palette.DarkSteel);
    });

    /// <summary>4 of crash barrier along x, facing +z.</summary>
    private static Model GuardRail() => Model.Of("GuardRail", s =>
    {
        foreach (var x in (float[])[-1.6f, 0, 1.6f]) s.Box(new Vector3(x, 0.36f, -0.06f), new Vector3(0.1f, 0.72f, 0.08f), Palette.DarkSteel);
        // The middle strip stands 0.06 forward to give the rail its profile, and z > 0 picks it
        // out for the darker shade.
        foreach (var (y, z) in ((float, float)[])[(0.72f, 0), (0.58f, 0.06f), (0.46f, 0)]) s.Box(new Vector3(0, y, z), new Vector3(4, 0.12f, 0.04f), Palette.Steel.Times(z > 0 ? 0.95f : 1.12f));
        // Starts at z 0.08, exactly on the front of the middle strip.
        s.Box(new Vector3(1.1f, 0.59f, 0.085f), new Vector3(0.5f, 0.2f, 0.01f), Palette.Rust);
    });

    private static Model Milestone() => Model.Of("Milestone", s =>
    {
        s.Box(new Vector3(0, 0.32f, 0), new Vector3(0.34f, 0.64f, 0.22f), Color.Parse("#B8B3A2"), 0.07f);
        // Centred on the stone's front face at 0.11, so half of its 0.02 thickness shows.
        s.Box(new Vector3(0, 0.46f, 0.11f), new Vector3(0.22f, 0.08f, 0.02f), Color.Parse("#A0442F"));
    });
}
