/*
 * Builds models of fence pieces, gates and doors out of boxes, bars and thin sheets, and hands
 * them out by name as the caller of All steps through them. A builder for something that opens
 * adds a fixed node first and then hangs the moving nodes from it, placed at their hinges so that
 * their own coordinates start there. Wire and WireGate share Netting, which draws in the plane z =
 * 0 of the caller's shape and needs the number of a see-through material from the same model.
 */
using System.Numerics;
using Quarry.Builder.Modelling;
using Quarry.Engine.Drawing;

namespace Quarry.Builder.Props;

/// <summary>
/// Fences in pieces 3 long that fit end to end, and doors. What turns is a node at its hinge: "Door", or "Left" and
/// "Right"; a yaw of -100 opens the first two, 100 the last.
/// </summary>
internal static class Fences
{
    public static IEnumerable<(string, Model)> All()
    {
        yield return ("WireFence", Wire(torn: false));
        yield return ("WireFenceTorn", Wire(torn: true));
        yield return ("WireGate", WireGate());
        yield return ("FenceGaps", Boards(0.45f, 3));
        yield return ("FenceBoards", Boards(0, 5));
        yield return ("YardGate", YardGate());
        yield return ("DoorWood", Door(Color.Parse("#7C4A38"), Palette.Trim, metal: false));
        yield return ("DoorMetal", Door(Color.Parse("#4F6E7C"), Palette.DarkSteel, metal: true));
    }

    private static Model Wire(bool torn)
    {
        var model = new Model();
        var mesh = model.AddMaterial(new ModelMaterial("Mesh", Opacity: 0.22f, DoubleSided: true));
        model.Add("Fence", s =>
        {
            foreach (var x in (float[])[-1.5f, 1.5f])
            {
                s.Cylinder(new Vector3(x, 0, 0), 0.035f, 2.1f, 6, Palette.Steel);
                s.Bar(new Vector3(x, 2.1f, 0), new Vector3(x, 2.4f, 0.22f), 0.025f, 4, Palette.Steel);
            }
            for (var i = 0; i < 3; i++) s.Bar(new Vector3(-1.5f, 2.16f + i * 0.1f, 0.05f + i * 0.07f), new Vector3(1.5f, 2.16f + i * 0.1f, 0.05f + i * 0.07f), 0.008f, 3, Palette.Rust);
            Netting(s, mesh, new Vector2(-1.5f, 0.05f), new Vector2(1.5f, 2.05f), torn);
        });
        return model;
    }

    private static Model WireGate()
    {
        var model = new Model();
        var mesh = model.AddMaterial(new ModelMaterial("Mesh", Opacity: 0.22f, DoubleSided: true));
        var posts = model.Add("Gate", s =>
        {
            foreach (var x in (float[])[-2.1f, 2.1f]) s.Box(new Vector3(x, 1.2f, 0), new Vector3(0.14f, 2.4f, 0.14f), Palette.DarkSteel);
        });
        foreach (var side in (float[])[-1, 1])
        {
            model.Add(side < 0 ? "Left" : "Right", s =>
            {
                // Leaf coordinates start at the hinge and run towards the middle, so their sign is
                // opposite to side. The left leaf hangs at -2.03 and ends at x = -0.05, which
                // leaves 0.1 between the closed leaves.
                var (near, far) = (-side * 0.04f, -side * 1.98f);
                foreach (var x in (float[])[near, far]) s.Bar(new Vector3(x, 0.12f, 0), new Vector3(x, 2.1f, 0), 0.03f, 6, Palette.Steel);
                foreach (var y in (float[])[0.12f, 1.1f, 2.1f]) s.Bar(new Vector3(near, y, 0), new Vector3(far, y, 0), 0.025f, 6, Palette.Steel);
                s.Bar(new Vector3(near, 0.12f, 0), new Vector3(far, 2.1f, 0), 0.018f, 5, Palette.Steel);
                // On the right leaf near is -0.04 and far is -1.98, so they are put in order
                // first: Netting takes its width as high minus low.
                Netting(s, mesh, new Vector2(MathF.Min(near, far), 0.12f), new Vector2(MathF.Max(near, far), 2.1f), torn: false);
                if (side > 0) s.Box(new Vector3(far + 0.2f, 1.5f, 0.03f), new Vector3(0.5f, 0.34f, 0.02f), Color.Parse("#C9952E"));
            }, new Vector3(side * 2.03f, 0, 0), posts);
        }
        return model;
    }

    /// <summary>Two wings of boards for an opening 3 wide.</summary>
    private static Model YardGate()
    {
        var model = new Model();
        var posts = model.Add("Gate", s =>
        {
            foreach (var x in (float[])[-1.5f, 1.5f])
            {
                s.Box(new Vector3(x, 1.05f, 0), new Vector3(0.18f, 2.1f, 0.18f), Palette.DarkWood);
                s.Frustum(new Vector3(x, 2.1f, 0), new Vector2(0.12f), new Vector2(0.03f), 0.12f, Palette.Wood);
            }
        });
        foreach (var side in (int[])[-1, 1])
        {
            model.Add(side < 0 ? "Left" : "Right", s =>
            {
                for (var i = 0; i < 6; i++)
                {
                    // Higher towards the posts.
                    var height = 1.62f - i * 0.05f;
                    // The remainder picks one of four shades, and side shifts it by two so that
                    // the wings differ: the board at the hinge gets 0.9 on the left and 1.06 on
                    // the right.
                    var board = Palette.Wood.Times(0.9f + (i * 3 + side + 1) % 4 * 0.08f);
                    s.Box(new Vector3(-side * (0.12f + i * 0.233f), 0.12f + height / 2, 0), new Vector3(0.215f, height, 0.04f), board);
                }
                foreach (var y in (float[])[0.4f, 1.25f]) s.Box(new Vector3(-side * 0.68f, y, -0.045f), new Vector3(1.36f, 0.12f, 0.05f), Palette.Wood.Times(0.75f));
                s.Bar(new Vector3(-side * 0.08f, 0.42f, -0.06f), new Vector3(-side * 1.28f, 1.23f, -0.06f), 0.05f, 4, Palette.Wood.Times(0.7f));
            }, new Vector3(side * 1.4f, 0, 0), posts);
        }
        return model;
    }

    /// <summary>Crossed wires, close enough to read as netting without a cost for each mesh.</summary>
    private static void Netting(Shape s, int mesh, Vector2 low, Vector2 high, bool torn)
    {
        var size = high - low;
        var step = 0.25f;
        // start is where a wire at 45 degrees would cross the lower edge. It begins at minus the
        // height, because wires that enter through the side have that crossing outside the panel.
        for (var start = -size.Y; start < size.X; start += step)
        {
            foreach (var mirror in (bool[])[false, true])
            {
                // Cuts the wire to the panel. In one 3 wide and 2 high, start = -0.5 gives 0 to
                // 1.5 and start = 2 gives 2 to 3; slivers at the corners are dropped below.
                var (from, to) = (MathF.Max(start, 0), MathF.Min(start + size.Y, size.X));
                if (to - from < 0.05f) continue;
                Vector3 At(float x) => new(mirror ? high.X - x : low.X + x, low.Y + x - start, 0);
                // A hole to crawl through.
                if (torn && MathF.Abs((mirror ? size.X - (from + to) / 2 : (from + to) / 2) - size.X * 0.55f) < 0.5f) to = MathF.Max(from, to - 0.9f);
                // A torn wire has by now lost up to 0.9 from its upper end, if its middle lay
                // within 0.5 of a point 0.55 across the panel.
                s.Bar(At(from), At(to), 0.006f, 3, Palette.Steel);
            }
        }
        // The see-through sheet would close the hole, so a torn fence has wires alone.
        if (torn) return;
        s.Material = mesh;
        s.Facing(Palette.Steel, Vector3.UnitZ, new(low, 0), new(high.X, low.Y, 0), new(high, 0), new(low.X, high.Y, 0));
        // Back to the default material, or what the caller adds next, such as the sign on the
        // right gate leaf, would be see-through too.
        s.Material = 0;
    }

    private static Model Boards(float missing, int seed) => Model.Of("Fence", s =>
    {
        // The fixed seed gives the same boards on each build. Draws are taken in order, so one
        // more or one less changes the boards after it.
        var random = new Random(seed);
        foreach (var x in (float[])[-1.46f, 0, 1.46f]) s.Box(new Vector3(x, 0.95f, -0.09f), new Vector3(0.13f, 1.9f, 0.13f), Palette.DarkWood);
        foreach (var y in (float[])[0.45f, 1.45f]) s.Box(new Vector3(0, y, -0.03f), new Vector3(3, 0.11f, 0.06f), Palette.Wood.Times(0.8f));
        for (var i = 0; i < 14; i++)
        {
            // With missing at 0 this is never true, as NextSingle starts at 0, but the draw is
            // still used up. At 0.45 about 8 of the 14 boards stay.
            if (random.NextSingle() < missing) continue;
            // Only a fence with gaps has broken boards: about one in four loses 0.7, which leaves
            // 1.05 to 1.21.
            var height = 1.75f + random.NextSingle() * 0.16f - (missing > 0 && random.Next(4) == 0 ? 0.7f : 0);
            var tilt = (random.NextSingle() - 0.5f) * (missing > 0 ? 10 : 2);
            s.At(new Vector3(-1.395f + i * 0.2146f, 0, 0.025f), () =>
            {
                s.Box(new Vector3(0, height / 2, 0), new Vector3(0.19f, height, 0.04f), Palette.Wood.Times(0.9f + random.NextSingle() * 0.25f));
                s.Frustum(new Vector3(0, height, 0), new Vector2(0.095f, 0.02f), new Vector2(0.015f, 0.02f), 0.1f, Palette.Wood);
            }, new Vector3(0, 0, tilt));
        }
    });

    /// <summary>A frame for an opening 1 wide and 2.1 high.</summary>
    private static Model Door(Color paint, Color frame, bool metal)
    {
        var model = new Model();
        var around = model.Add("Frame", s =>
        {
            foreach (var x in (float[])[-0.54f, 0.54f]) s.Box(new Vector3(x, 1.07f, 0), new Vector3(0.09f, 2.14f, 0.2f), frame);
            s.Box(new Vector3(0, 2.14f, 0), new Vector3(1.17f, 0.09f, 0.2f), frame);
        });
        // The leaf covers 0.005 to 0.975 from its hinge, so it clears the posts, whose inner faces
        // are at -0.495 and 0.495, by 0.01 on either side.
        model.Add("Door", s =>
        {
            s.Box(new Vector3(0.49f, 1.04f, 0), new Vector3(0.97f, 2.06f, 0.05f), paint);
            foreach (var z in (float[])[-0.03f, 0.03f])
            {
                if (metal)
                {
                    s.Box(new Vector3(0.49f, 0.3f, z), new Vector3(0.9f, 0.3f, 0.012f), Palette.Steel);
                    s.Box(new Vector3(0.49f, 1.55f, z), new Vector3(0.24f, 0.4f, 0.012f), Palette.Glass);
                }
                else
                {
                    foreach (var x in (float[])[0.28f, 0.7f])
                    {
                        s.Box(new Vector3(x, 0.55f, z), new Vector3(0.32f, 0.7f, 0.012f), paint.Times(0.86f));
                        s.Box(new Vector3(x, 1.5f, z), new Vector3(0.32f, 0.8f, 0.012f), paint.Times(0.86f));
                    }
                }
                s.Box(new Vector3(0.88f, 1.02f, z * 2), new Vector3(0.12f, 0.035f, 0.05f), Color.Parse("#D09A3C"));
            }
        }, new Vector3(-0.49f, 0, 0), around);
        return model;
    }
}
