/*
 * Builds the props for defending a place: a mounted gun on its platform, an exploding barrel and a
 * siren, given out by All as pairs of name and model. Siren and barrel are single shapes made in a
 * callback, while the gun is a chain of four nodes, each placed relative to the one before, so
 * that aiming can move its parts separately. Platform and Gun fill the shapes of two of those
 * nodes and rely on the offsets set in MountedGun. The colours at the top are shared so that the
 * metal and paint match across the props.
 */
using System.Numerics;
using Quarry.Builder.Modelling;
using Quarry.Engine.Drawing;

namespace Quarry.Builder.Props;

/// <summary>What one man needs against hundreds.</summary>
internal static class HordeDefence
{
    private static readonly Color s_steel = Color.Parse("#4A5257");
    private static readonly Color s_dark = Color.Parse("#2A2E31");
    private static readonly Color s_paint = Color.Parse("#6A6B48");
    private static readonly Color s_brass = Color.Parse("#C79A45");

    /// <summary>
    /// Built lazily, one model for each step of the caller's loop.
    /// </summary>
    public static IEnumerable<(string, Model)> All()
    {
        yield return ("MountedGun", MountedGun());
        yield return ("BlastBarrel", BlastBarrel());
        yield return ("Siren", Siren());
    }

    /// <summary>Two horns on a mast, wired to a barrel so that it can't be carried off.</summary>
    private static Model Siren() => Model.Of("Siren", s =>
    {
        s.Cylinder(Vector3.Zero, 0.3f, 0.7f, 9, Palette.Rust, 0.29f);
        // The mast starts at 0.6, inside the barrel that ends at 0.7, so no gap shows at its foot.
        s.Bar(new Vector3(0, 0.6f, 0), new Vector3(0, 2.7f, 0), 0.06f, 6, s_steel);
        s.Box(new Vector3(0, 2.75f, 0), new Vector3(0.24f, 0.26f, 0.24f), s_dark);
        foreach (var side in (float[])[-1, 1])
        {
            var red = Color.Parse("#C2452F");
            // Each horn is two cones, one to either side in z. The first widens from 0.07 to 0.12,
            // and the second takes over at the same point and width and flares to 0.3.
            s.Bar(new Vector3(0, 2.78f, 0), new Vector3(0, 2.82f, side * 0.34f), 0.07f, 9, red, 0.12f);
            s.Bar(new Vector3(0, 2.82f, side * 0.34f), new Vector3(0, 2.86f, side * 0.62f), 0.12f, 9, red, 0.3f);
        }
        foreach (var (x, z) in ((float, float)[])[(0.9f, 0.5f), (-0.9f, 0.5f), (0, -1)]) s.Bar(new Vector3(0, 2.2f, 0), new Vector3(x, 0, z), 0.012f, 3, s_dark);
    });

    /// <summary>On a platform behind the wall. "Turn" turns the mount, "Barrel" within it goes up and down, "Muzzle" is its end.</summary>
    private static Model MountedGun()
    {
        // Offsets add up along the chain: Turn sits at y 2.1, Barrel at 2.22, and Muzzle at y 2.25
        // and z 1.75 while nothing is turned.
        var model = new Model();
        var stand = model.Add("Stand", Platform);
        var turn = model.Add("Turn", s =>
        {
            s.Grounding = (0, 1);
            // Reaches from 1.94 to 2.06 in the stand's space and so overlaps the post, which ends
            // at 2.0. Turn shares the post's x and z, which keeps the two in line as the mount
            // goes round.
            s.Cylinder(new Vector3(0, -0.16f, 0), 0.1f, 0.12f, 8, s_dark);
            foreach (var side in (float[])[-1, 1]) s.Box(new Vector3(side * 0.13f, 0.06f, 0), new Vector3(0.03f, 0.26f, 0.14f), s_steel);
            s.Box(new Vector3(0, -0.05f, 0), new Vector3(0.29f, 0.04f, 0.16f), s_steel);
            // Two plates, low enough to look over.
            foreach (var side in (float[])[-1, 1])
            {
                // The plates end about 0.13 from the middle, leaving the barrel room between them,
                // and lean back and to the sides. Their tops are near 0.16, below the sights,
                // which reach about 0.29 and more in the same space.
                s.At(new Vector3(side * 0.3f, -0.04f, 0.34f), () => s.Box(Vector3.Zero, new Vector3(0.34f, 0.4f, 0.02f), s_paint), new Vector3(-12, side * 16, 0));
                s.Bar(new Vector3(side * 0.13f, -0.04f, 0.04f), new Vector3(side * 0.26f, -0.06f, 0.33f), 0.014f, 4, s_dark);
            }
        }, new Vector3(0, 2.1f, 0.45f), stand);
        var barrel = model.Add("Barrel", Gun, new Vector3(0, 0.12f, 0), turn);
        // Has no shape, only a place. It matches the end of the last bar in Gun, y 0.03 and z 1.3,
        // so a longer barrel needs a new offset here.
        model.Add("Muzzle", null, new Vector3(0, 0.03f, 1.3f), barrel);
        return model;
    }

    private static void Platform(Shape s)
    {
        var random = new Random(31);
        var wood = Palette.Wood;
        foreach (var (x, z) in ((float, float)[])[(-0.9f, -0.7f), (0.9f, -0.7f), (-0.9f, 0.7f), (0.9f, 0.7f)]) s.Box(new Vector3(x, 0.5f, z), new Vector3(0.14f, 1, 0.14f), Palette.DarkWood);
        // Six planks of 0.34 at a spacing of 0.36. Their shades are drawn before those of the
        // sandbags, so another plank would recolour the bags as well.
        for (var i = 0; i < 6; i++) s.Box(new Vector3(-0.9f + i * 0.36f, 1.04f, 0), new Vector3(0.34f, 0.07f, 1.7f), wood.Times(0.8f + random.NextSingle() * 0.3f));
        s.Bar(new Vector3(-0.9f, 0.05f, -0.75f), new Vector3(0.9f, 0.95f, -0.75f), 0.05f, 5, Palette.DarkWood);
        // Up on the left, sandbags along the front.
        for (var i = 0; i < 4; i++) s.Box(new Vector3(-0.55f, 0.2f + i * 0.25f, -0.86f - (3 - i) * 0.07f), new Vector3(0.5f, 0.05f, 0.07f), wood);
        // The lower bags rest at 1.08 on planks whose top is at 1.075. The second row is 0.2
        // higher, the height of a bag, and shifted by 0.06.
        for (var row = 0; row < 2; row++)
        {
            for (var i = 0; i < 3; i++)
            {
                s.Box(
                    new Vector3(-0.62f + i * 0.62f + row * 0.06f, 1.18f + row * 0.2f, 0.66f), new Vector3(0.6f, 0.2f, 0.34f),
                    Color.Parse("#8E8468").Times(0.88f + random.NextSingle() * 0.2f), 0.06f);
            }
        }
        s.Cylinder(new Vector3(0, 1.07f, 0.45f), 0.2f, 0.06f, 8, s_steel);
        s.Cylinder(new Vector3(0, 1.1f, 0.45f), 0.075f, 0.9f, 8, s_steel, 0.06f);
    }

    private static void Gun(Shape s)
    {
        s.Grounding = (0, 1);
        s.Box(new Vector3(0, 0.02f, -0.1f), new Vector3(0.13f, 0.17f, 0.62f), s_steel, 0.015f);
        s.Box(new Vector3(0, 0.12f, -0.12f), new Vector3(0.1f, 0.04f, 0.4f), s_dark);
        s.Bar(new Vector3(0, 0.03f, 0.2f), new Vector3(0, 0.03f, 0.86f), 0.048f, 8, s_dark);
        // Six rings, each 0.04 long and 0.1 apart, only slightly thicker than the jacket they sit
        // on: 0.056 against 0.048.
        for (var i = 0; i < 6; i++) s.Bar(new Vector3(0, 0.03f, 0.28f + i * 0.1f), new Vector3(0, 0.03f, 0.32f + i * 0.1f), 0.056f, 8, s_steel);
        s.Bar(new Vector3(0, 0.03f, 0.86f), new Vector3(0, 0.03f, 1.2f), 0.026f, 8, s_steel);
        s.Bar(new Vector3(0, 0.03f, 1.18f), new Vector3(0, 0.03f, 1.3f), 0.042f, 8, s_dark, 0.05f);
        // Sights, grips, and the belt from its box.
        s.Box(new Vector3(0, 0.12f, 0.78f), new Vector3(0.012f, 0.1f, 0.012f), s_dark);
        foreach (var side in (float[])[-1, 1])
        {
            s.Box(new Vector3(side * 0.05f, 0.17f, -0.2f), new Vector3(0.012f, 0.07f, 0.012f), s_dark);
            s.Bar(new Vector3(side * 0.09f, -0.07f, -0.5f), new Vector3(side * 0.09f, 0.1f, -0.5f), 0.02f, 6, Palette.DarkWood);
            s.Bar(new Vector3(side * 0.03f, 0.01f, -0.4f), new Vector3(side * 0.09f, 0.01f, -0.5f), 0.013f, 4, s_dark);
        }
        s.Box(new Vector3(-0.27f, -0.08f, -0.05f), new Vector3(0.2f, 0.24f, 0.32f), s_paint, 0.01f);
        for (var i = 0; i < 6; i++)
        {
            // The sine lifts the belt into a low arch, from 0.06 up to about 0.09 and back. It
            // starts over the box, whose edge is at x -0.17, and its last round ends at -0.065,
            // the side of the gun's body.
            var at = new Vector3(-0.19f + i * 0.025f, 0.06f + MathF.Sin(i * 0.6f) * 0.03f, 0);
            s.Bar(at - new Vector3(0, 0, 0.06f), at + new Vector3(0, 0, 0.06f), 0.012f, 5, s_brass, 0.006f);
        }
    }

    /// <summary>Red, because it is meant to be shot.</summary>
    private static Model BlastBarrel() => Model.Of("BlastBarrel", s =>
    {
        var paint = Color.Parse("#C8321F");
        // The two bulges to 0.335 are the ribs. The last point turns inwards and down by 0.02,
        // which leaves a raised rim at the top.
        s.Lathe(Vector3.Zero, 10, paint, new Vector2(0.31f, 0), new Vector2(0.31f, 0.28f), new Vector2(0.335f, 0.3f), new Vector2(0.31f, 0.32f),
            new Vector2(0.31f, 0.6f), new Vector2(0.335f, 0.62f), new Vector2(0.31f, 0.64f), new Vector2(0.31f, 0.95f), new Vector2(0.27f, 0.93f));
        // The band stands 0.006 off the paint, on the straight stretch between the ribs. It needs
        // the same 10 sides as the barrel, or its flats would sink below the barrel's corners.
        s.Lathe(new Vector3(0, 0.4f, 0), 10, Color.Parse("#F0C24A"), new Vector2(0.316f, 0), new Vector2(0.316f, 0.12f));
    });
}
