/*
 * Assembles a wrecked car from boxes, frustums and cylinders, with the paint and an open or closed
 * bonnet chosen by the caller. Wreck registers the materials, draws the body and calls Windows,
 * Rust and Wheel for the rest. Windows doesn't select a material itself: it has to run between the
 * switch to glass and the switch back to 0. The helpers hold positions worked out from the body
 * and cabin in Wreck, so those have to change together.
 */
using System.Numerics;
using Quarry.Builder.Modelling;
using Quarry.Engine.Drawing;

namespace Quarry.Builder.Props;

internal static class Vehicles
{
    /// <summary>A saloon that will not drive again, 4.4 long, front at +z.</summary>
    public static Model Wreck(Color paint, bool hoodOpen)
    {
        var model = new Model();
        var glass = model.AddMaterial(new ModelMaterial("Glass", Gloss: 0.9f));
        var lacquer = model.AddMaterial(new ModelMaterial("Lacquer", Gloss: 0.35f));
        model.Add("Car", s =>
        {
            s.Grounding = (0.45f, 0.8f);
            s.Material = lacquer;
            // Sill, body, then bonnet and boot a little narrower.
            s.Box(new Vector3(0, 0.38f, 0), new Vector3(1.74f, 0.26f, 4.2f), paint.Times(0.6f));
            s.Box(new Vector3(0, 0.66f, 0), new Vector3(1.84f, 0.4f, 4.4f), paint, 0.12f, taper: 0.97f);
            // The cabin: its roof ends up at y 0.84 + 0.56 = 1.4, centred on z -0.25 - 0.08 =
            // -0.33.
            s.Frustum(new Vector3(0, 0.84f, -0.25f), new Vector2(0.84f, 1.25f), new Vector2(0.66f, 0.72f), 0.56f, paint.Times(0.95f), new Vector2(0, -0.08f));
            s.Box(new Vector3(0, 0.86f, -1.75f), new Vector3(1.66f, 0.08f, 0.8f), paint.Times(0.9f));
            if (hoodOpen)
            {
                s.Box(new Vector3(0, 0.78f, 1.55f), new Vector3(1.3f, 0.12f, 0.95f), Palette.Rubber);
                s.Box(new Vector3(0.2f, 0.9f, 1.5f), new Vector3(0.6f, 0.2f, 0.5f), Palette.DarkSteel, 0.05f);
                // The origin is the hinge at the rear edge, and the panel is drawn forward from
                // it. Tilted by 52 degrees, its front edge rises to about y 1.77, z 1.73.
                s.At(new Vector3(0, 0.9f, 1.05f), () => s.Box(new Vector3(0, 0, 0.55f), new Vector3(1.62f, 0.05f, 1.1f), paint), new Vector3(-52, 0, 0));
            }
            else
            {
                s.Box(new Vector3(0, 0.87f, 1.5f), new Vector3(1.62f, 0.07f, 1.15f), paint.Times(1.04f), 0.03f);
            }
            s.Material = glass;
            Windows(s);
            s.Material = 0;
            s.Box(new Vector3(0, 0.5f, 2.24f), new Vector3(1.8f, 0.2f, 0.14f), Palette.Steel, 0.04f);
            s.At(new Vector3(0.05f, 0.46f, -2.26f), () => s.Box(Vector3.Zero, new Vector3(1.8f, 0.2f, 0.14f), Palette.Steel, 0.04f), new Vector3(0, 0, 5));
            foreach (var x in (float[])[-0.64f, 0.64f])
            {
                s.Box(new Vector3(x, 0.72f, 2.2f), new Vector3(0.34f, 0.16f, 0.06f), Palette.Trim);
                s.Box(new Vector3(x, 0.72f, -2.2f), new Vector3(0.3f, 0.14f, 0.06f), Color.Parse("#7A2E28"));
            }
            Rust(s, paint);
            Wheel(s, new Vector3(-0.86f, 0.3f, 1.35f), 0);
            Wheel(s, new Vector3(0.86f, 0.3f, 1.35f), 14);
            Wheel(s, new Vector3(-0.86f, 0.3f, -1.35f), 0);
            // The fourth is gone; a brick holds that corner.
            s.Box(new Vector3(0.7f, 0.14f, -1.3f), new Vector3(0.3f, 0.28f, 0.24f), Palette.Brick);
        });
        return model;
    }

    private static void Windows(Shape s)
    {
        foreach (var side in (float[])[-1, 1])
        {
            foreach (var z in (float[])[-0.72f, 0.2f])
            {
                // The cabin side leans in by 0.18 over 0.56, close to 18 degrees. Panes of 0.78
                // set 0.92 apart leave a post of 0.14.
                s.At(new Vector3(side * 0.775f, 1.12f, z - 0.04f), () => s.Box(Vector3.Zero, new Vector3(0.05f, 0.34f, 0.78f), Palette.Glass, 0, 0.8f), new Vector3(0, 0, side * 18));
            }
        }
        s.At(new Vector3(0, 1.13f, 0.69f), () =>
        {
            s.Box(Vector3.Zero, new Vector3(1.28f, 0.5f, 0.05f), Palette.Glass);
            Wear.Shine(s, new Vector3(0, 0, 0.03f), new Vector2(1.28f, 0.5f));
        }, new Vector3(-49, 0, 0));
        s.At(new Vector3(0, 1.13f, -1.25f), () =>
        {
            s.Box(Vector3.Zero, new Vector3(1.28f, 0.46f, 0.05f), Palette.Glass);
            // This pane faces backwards, so the shine lies on its -z side and takes -1 as its
            // direction.
            Wear.Shine(s, new Vector3(0, 0, -0.03f), new Vector2(1.28f, 0.46f), -1);
        }, new Vector3(45, 0, 0));
    }

    private static void Rust(Shape s, Color paint)
    {
        s.Box(new Vector3(0.925f, 0.58f, 0.5f), new Vector3(0.02f, 0.24f, 0.7f), Palette.Rust);
        s.Box(new Vector3(-0.925f, 0.55f, -0.9f), new Vector3(0.02f, 0.2f, 0.5f), Palette.Rust);
        // Lies 0.005 above the cabin roof, with half sizes 0.01 smaller than the roof's so it
        // doesn't hang over the edge.
        Wear.Roof(s, new Vector3(0, 1.405f, -0.33f), new Vector2(0.65f, 0.71f), paint, 1);
    }

    /// <summary>
    /// The inner turn lays the cylinders along x and the shift of -0.11 centres the 0.22 wide tyre;
    /// the outer one then steers about the upright axis through the wheel's middle. In one single
    /// turn the two angles would mix.
    /// </summary>
    private static void Wheel(Shape s, Vector3 at, float steer) => s.At(at, () =>
    {
        s.At(new Vector3(-0.11f, 0, 0), () =>
        {
            s.Cylinder(Vector3.Zero, 0.31f, 0.22f, 10, Palette.Rubber);
            s.Cylinder(new Vector3(0, -0.015f, 0), 0.17f, 0.25f, 8, Palette.Steel.Times(0.8f));
        }, new Vector3(0, 0, -90));
    }, new Vector3(0, steer, 0));
}
