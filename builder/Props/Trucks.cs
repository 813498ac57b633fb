/*
 * Models a bus, two trucks, a digger and shipping containers from simple solids, and hands them
 * out as name and model pairs. All is the only way in; being an iterator, it builds a model when
 * the caller reaches it, and builds it anew on a second pass. The vehicles with glass register
 * their materials on the Model first and then switch s.Material while drawing, so the order of the
 * parts decides what they are made of. Wheel serves the bus and the trucks, Leaf the open
 * container. Many parts stand a centimetre or so proud of what they decorate, so that faces don't
 * coincide.
 */
using System.Numerics;
using Quarry.Builder.Modelling;
using Quarry.Engine.Drawing;

namespace Quarry.Builder.Props;

/// <summary>Everything on wheels that is larger than a car, and what it carried. Fronts look to +z.</summary>
internal static class Trucks
{
    public static IEnumerable<(string, Model)> All()
    {
        yield return ("Bus", Bus());
        yield return ("Truck", Truck(Color.Parse("#5E7684"), loaded: true));
        yield return ("TruckFlat", Truck(Color.Parse("#8A6A3C"), loaded: false));
        yield return ("Digger", Digger());
        yield return ("Container1", Container(Color.Parse("#7E4A3E"), open: false));
        yield return ("Container2", Container(Color.Parse("#4F6E7C"), open: false));
        // Painted by whoever places it.
        yield return ("ContainerPale", Container(Color.Parse("#D2CEC4"), open: false));
        yield return ("ContainerOpen", Container(Color.Parse("#68734F"), open: true));
    }

    /// <summary>9.6 long. It stopped here for good.</summary>
    private static Model Bus()
    {
        // Made by hand instead of through Model.Of, because the materials must exist before the
        // callback can select them.
        var model = new Model();
        var glass = model.AddMaterial(new ModelMaterial("Glass", Gloss: 0.9f));
        var lacquer = model.AddMaterial(new ModelMaterial("Lacquer", Gloss: 0.25f));
        model.Add("Bus", s =>
        {
            var (paint, band) = (Color.Parse("#A3874A"), Palette.Rubber.Times(1.3f));
            s.Grounding = (0.4f, 1.3f);
            s.Material = lacquer;
            s.Box(new Vector3(0, 0.95f, 0), new Vector3(2.4f, 0.95f, 9.6f), paint, 0.08f);
            s.Box(new Vector3(0, 2.1f, -0.1f), new Vector3(2.36f, 1.4f, 9.2f), paint.Times(1.03f), 0.2f, taper: 0.97f);
            // Wider than the body by 0.02 on either side and longer by 0.01 at either end, so the
            // stripe shows all round.
            s.Box(new Vector3(0, 1, 0), new Vector3(2.44f, 0.12f, 9.62f), band);
            s.Material = glass;
            foreach (var side in (float[])[-1, 1])
            {
                // Panes of 0.94 at a pitch of 1.14 leave posts of 0.2. The last pane ends at z
                // 3.41, where the door begins at 3.4, so an eighth would run into it.
                for (var i = 0; i < 7; i++) s.Box(new Vector3(side * 1.165f, 2.05f, -3.9f + i * 1.14f), new Vector3(0.06f, 0.72f, 0.94f), Palette.Glass);
            }
            s.Box(new Vector3(0, 1.98f, 4.48f), new Vector3(2.05f, 0.95f, 0.06f), Palette.Glass);
            // The pane's front face is at 4.48 + 0.03 = 4.51, so the shine floats 0.005 before it.
            Wear.Shine(s, new Vector3(0, 1.98f, 4.515f), new Vector2(2.05f, 0.95f));
            s.Box(new Vector3(0, 2.1f, -4.68f), new Vector3(1.7f, 0.6f, 0.06f), Palette.Glass);
            // The material stays selected until it is changed; without this the door, bumper and
            // lamps would be glass too.
            s.Material = 0;
            // The door folds to the pavement side.
            s.Box(new Vector3(1.19f, 1.45f, 3.85f), new Vector3(0.06f, 2, 0.9f), Palette.Rubber);
            s.At(new Vector3(1.32f, 1.45f, 4.22f), () => s.Box(Vector3.Zero, new Vector3(0.05f, 1.95f, 0.4f), paint.Times(0.8f)), new Vector3(0, 60, 0));
            s.Box(new Vector3(0, 0.6f, 4.84f), new Vector3(2.3f, 0.22f, 0.14f), Palette.Steel);
            foreach (var x in (float[])[-0.9f, 0.9f]) s.Box(new Vector3(x, 1.2f, 4.82f), new Vector3(0.3f, 0.24f, 0.05f), Palette.Trim);
            s.Box(new Vector3(0, 2.62f, 4.42f), new Vector3(1.4f, 0.2f, 0.1f), Palette.Trim);
            // Half sizes of the flat part of the roof: 1.18 * 0.97 - 0.2 is about 0.94, and 4.6 *
            // 0.97 - 0.2 about 4.26. The roof top is at 2.8, so the wear lies 0.006 above it.
            // Change the upper body and these must follow.
            Wear.Roof(s, new Vector3(0, 2.806f, -0.1f), new Vector2(0.94f, 4.26f), paint, 2);
            // Reaches out to 1.225, past the band's 1.22, because the patch crosses the band's
            // lower part.
            s.Box(new Vector3(-1.215f, 0.85f, -2.2f), new Vector3(0.02f, 0.4f, 1.3f), Palette.Rust);
            foreach (var x in (float[])[-1.05f, 1.05f])
            {
                // Height equals radius, which puts the tyre on the ground at y 0.
                Wheel(s, new Vector3(x, 0.46f, 2.9f), 0.46f);
                Wheel(s, new Vector3(x, 0.46f, -2.7f), 0.46f);
            }
        });
        return model;
    }

    /// <summary>7 long, with a box or an empty bed.</summary>
    private static Model Truck(Color paint, bool loaded)
    {
        var model = new Model();
        var glass = model.AddMaterial(new ModelMaterial("Glass", Gloss: 0.9f));
        model.Add("Truck", s =>
        {
            s.Grounding = (0.4f, 1.2f);
            s.Box(new Vector3(0, 0.72f, -0.3f), new Vector3(1, 0.24f, 7), Palette.DarkSteel);
            s.Box(new Vector3(0, 1.05f, 2.65f), new Vector3(2.25f, 0.8f, 1.9f), paint, 0.06f);
            // The cab narrows from these half sizes to the second pair over 0.95 of height, with
            // its top moved back by 0.08. The tilts of the panes below are derived from this
            // slope.
            s.Frustum(new Vector3(0, 1.44f, 2.5f), new Vector2(1.1f, 0.8f), new Vector2(1, 0.62f), 0.95f, paint.Times(1.04f), new Vector2(0, -0.08f));
            s.Box(new Vector3(0, 0.68f, 3.66f), new Vector3(2.3f, 0.3f, 0.16f), Palette.Steel);
            for (var i = 0; i < 4; i++) s.Box(new Vector3(0, 0.96f + i * 0.1f, 3.61f), new Vector3(1.2f, 0.05f, 0.03f), Palette.Rubber);
            foreach (var x in (float[])[-0.86f, 0.86f]) s.Box(new Vector3(x, 1.05f, 3.61f), new Vector3(0.28f, 0.22f, 0.04f), Palette.Trim);
            s.Material = glass;
            // The cab front runs from z 3.3 at the foot to 3.04 at the top, 0.26 back over 0.95
            // up, which is about 15 degrees. Drawn inside At, pane and shine tilt together.
            s.At(new Vector3(0, 1.92f, 3.2f), () =>
            {
                s.Box(Vector3.Zero, new Vector3(1.85f, 0.72f, 0.05f), Palette.Glass);
                Wear.Shine(s, new Vector3(0, 0, 0.03f), new Vector2(1.85f, 0.72f));
            }, new Vector3(-15, 0, 0));
            // The sides lean in by 0.1 over 0.95, about 6 degrees; side flips the tilt so both
            // panes lean towards the middle.
            foreach (var side in (float[])[-1, 1]) s.At(new Vector3(side * 1.065f, 1.9f, 2.5f), () => s.Box(Vector3.Zero, new Vector3(0.04f, 0.6f, 0.9f), Palette.Glass), new Vector3(0, 0, side * 6));
            s.Material = 0;
            if (loaded)
            {
                s.Box(new Vector3(0, 2, -1.25f), new Vector3(2.4f, 2.2f, 4.9f), Palette.Trim.Times(0.88f), 0.05f);
                // Larger than the cargo box by 0.03 in width and length, so the stripe shows 0.015
                // outside it on all four sides.
                s.Box(new Vector3(0, 1.5f, -1.25f), new Vector3(2.43f, 0.3f, 4.93f), paint);
                // A thin strip down the middle of the back wall, which lies at z -3.7, to read as
                // the gap between two doors.
                s.Box(new Vector3(0, 2, -3.72f), new Vector3(0.05f, 2, 0.04f), Palette.DarkSteel);
            }
            else
            {
                s.Box(new Vector3(0, 0.95f, -1.25f), new Vector3(2.4f, 0.14f, 4.9f), Palette.Wood.Times(0.85f));
                foreach (var x in (float[])[-1.18f, 1.18f])
                {
                    foreach (var y in (float[])[1.15f, 1.42f]) s.Box(new Vector3(x, y, -1.25f), new Vector3(0.05f, 0.2f, 4.9f), Palette.Wood);
                    for (var i = 0; i < 4; i++) s.Box(new Vector3(x, 1.28f, -3.4f + i * 1.5f), new Vector3(0.08f, 0.6f, 0.1f), Palette.DarkSteel);
                }
                s.Box(new Vector3(0, 1.55f, 1.15f), new Vector3(2.4f, 1.1f, 0.08f), Palette.DarkSteel);
            }
            foreach (var x in (float[])[-0.98f, 0.98f])
            {
                // One axle under the cab and two under the load; at 1.1 apart the rear tyres, 0.92
                // across, clear each other by 0.18.
                foreach (var z in (float[])[2.55f, -1.6f, -2.7f]) Wheel(s, new Vector3(x, 0.46f, z), 0.46f);
            }
        });
        return model;
    }

    /// <summary>For the quarry: tracks, a house that looks to +z, an arm with a bucket on the ground.</summary>
    private static Model Digger()
    {
        var model = new Model();
        var glass = model.AddMaterial(new ModelMaterial("Glass", Gloss: 0.9f));
        model.Add("Digger", s =>
        {
            var yellow = Color.Parse("#B38A35");
            s.Grounding = (0.4f, 1.2f);
            foreach (var x in (float[])[-1.1f, 1.1f])
            {
                s.Box(new Vector3(x, 0.45f, 0), new Vector3(0.55f, 0.9f, 3.6f), Palette.Rubber.Times(1.2f), 0.3f);
                // Cleats sit half sunk in the top of the track, 12 of them from z -1.5 to 1.47.
                for (var i = 0; i < 12; i++) s.Box(new Vector3(x, 0.9f, -1.5f + i * 0.27f), new Vector3(0.58f, 0.05f, 0.1f), Palette.DarkSteel);
                for (var i = 0; i < 4; i++)
                {
                    // The sign of x pushes the rollers to the outer face of either track: they
                    // reach 1.39 where the track ends at 1.375. A cylinder stands along y, so the
                    // 90 degree turn lays its axis along x.
                    s.At(
                        new Vector3(x + MathF.Sign(x) * 0.26f, 0.4f, -1.1f + i * 0.74f),
                        () => s.Cylinder(new Vector3(0, -0.03f, 0), 0.24f, 0.06f, 8, Palette.DarkSteel),
                        new Vector3(0, 0, 90));
                }
            }
            s.Cylinder(new Vector3(0, 0.8f, 0), 0.8f, 0.3f, 10, Palette.DarkSteel);
            s.Box(new Vector3(0, 1.65f, -0.5f), new Vector3(2.5f, 1.1f, 3), yellow, 0.1f);
            s.Box(new Vector3(0, 1.6f, -2.05f), new Vector3(2.4f, 0.9f, 0.4f), Palette.DarkSteel, 0.08f);
            s.Box(new Vector3(-0.72f, 2.25f, 0.75f), new Vector3(1, 1.9f, 1.5f), yellow.Times(1.05f), 0.08f);
            s.Material = glass;
            s.Box(new Vector3(-0.72f, 2.45f, 1.49f), new Vector3(0.84f, 1.2f, 0.05f), Palette.Glass);
            // Centred almost on the cab's side faces at -1.22 and -0.22, so the panes stick out by
            // 0.02.
            foreach (var x in (float[])[-1.215f, -0.225f]) s.Box(new Vector3(x, 2.45f, 0.8f), new Vector3(0.05f, 1, 1.1f), Palette.Glass);
            s.Material = 0;
            // The joints share x 0.5, which keeps the arm in one plane beside the cab. The bars,
            // the steel rams and the bucket are all placed from these three points, so moving a
            // joint takes its neighbours along.
            Vector3 hip = new(0.5f, 1.7f, 0.9f), elbow = new(0.5f, 4.1f, 3.4f), wrist = new(0.5f, 1.5f, 5.3f);
            s.Bar(hip, elbow, 0.26f, 4, yellow, 0.2f);
            s.Bar(elbow, wrist, 0.2f, 4, yellow, 0.13f);
            s.Bar(hip + new Vector3(0, 0.2f, 0.6f), Vector3.Lerp(hip, elbow, 0.62f) + new Vector3(0, -0.1f, 0.2f), 0.07f, 6, Palette.Steel);
            s.Bar(Vector3.Lerp(hip, elbow, 0.75f) + new Vector3(0, 0.45f, 0), elbow + new Vector3(0, 0.12f, -0.05f), 0.06f, 6, Palette.Steel);
            // The tilt brings the teeth to the ground: their lowest front edge, 0.61 below and
            // 0.55 before this point, lands at about y -0.03.
            s.At(wrist + new Vector3(0, -0.75f, -0.15f), () =>
            {
                s.Frustum(new Vector3(0, -0.5f, 0), new Vector2(0.55f, 0.35f), new Vector2(0.6f, 0.55f), 1, Palette.DarkSteel);
                for (var i = 0; i < 4; i++) s.Box(new Vector3(-0.42f + i * 0.28f, -0.55f, 0.4f), new Vector3(0.1f, 0.12f, 0.3f), Palette.Steel);
            }, new Vector3(24, 0, 0));
        });
        return model;
    }

    /// <summary>6 long; the open one has its doors at +z folded back.</summary>
    private static Model Container(Color paint, bool open) => Model.Of("Container", s =>
    {
        // Walls, posts and roof follow these sizes, but the rib spacing and the measures in Leaf
        // are plain numbers and have to be changed by hand.
        const float Width = 2.4f;
        const float Height = 2.55f;
        const float Long = 6;
        s.Grounding = (0.35f, 1.4f);
        s.Box(new Vector3(0, 0.08f, 0), new Vector3(Width, 0.16f, Long), paint.Times(0.7f));
        s.Box(new Vector3(0, Height, 0), new Vector3(Width, 0.08f, Long), paint.Times(1.05f));
        if (!open) s.Box(new Vector3(0, Height / 2, Long / 2 - 0.1f), new Vector3(Width - 0.1f, Height, 0.08f), paint);
        s.Box(new Vector3(0, Height / 2, -Long / 2 + 0.06f), new Vector3(Width - 0.1f, Height, 0.06f), paint.Times(0.95f));
        foreach (var side in (float[])[-1, 1])
        {
            s.Box(new Vector3(side * (Width / 2 - 0.06f), Height / 2, 0), new Vector3(0.05f, Height, Long), paint.Times(0.92f));
            // Fourteen ribs at 0.408 span 5.304, which leaves about 0.35 free at both ends of the
            // 6 long wall.
            for (var i = 0; i < 14; i++) s.Box(new Vector3(side * (Width / 2 - 0.02f), Height / 2, -Long / 2 + 0.35f + i * 0.408f), new Vector3(0.06f, Height - 0.2f, 0.2f), paint.Times(1.03f));
            foreach (var z in (float[])[-1, 1]) s.Box(new Vector3(side * (Width / 2 - 0.06f), Height / 2, z * (Long / 2 - 0.06f)), new Vector3(0.14f, Height + 0.08f, 0.14f), paint.Times(0.85f));
            if (open)
            {
                // The origin is the hinge at the corner, so Leaf turns about its edge and not its
                // middle. With side 1 the free edge swings out to about x 0.96, z 4.12; side -1
                // mirrors it.
                s.At(new Vector3(side * Width / 2, Height / 2, Long / 2), () => Leaf(s, paint, side), new Vector3(0, side * 78, 0));
            }
            else
            {
                foreach (var x in (float[])[0.3f, 0.8f]) s.Bar(new Vector3(side * x, 0.2f, Long / 2), new Vector3(side * x, Height - 0.1f, Long / 2), 0.025f, 5, Palette.Steel);
            }
        }
        // The roof plate is 0.08 thick and centred on Height, so its top is at Height + 0.04 and
        // the wear lies 0.006 above.
        Wear.Roof(s, new Vector3(0, Height + 0.046f, 0), new Vector2(Width / 2, Long / 2), paint, 3);
    });

    /// <summary>
    /// Drawn as if closed, with the hinge at x 0 and the door reaching inwards, hence the minus
    /// before side, which must be -1 or 1. The rods sit at +z, which the caller's turn makes the
    /// outer face.
    /// </summary>
    private static void Leaf(Shape s, Color paint, float side)
    {
        s.Box(new Vector3(-side * 0.58f, 0, 0), new Vector3(1.14f, 2.4f, 0.06f), paint);
        foreach (var x in (float[])[0.35f, 0.85f]) s.Bar(new Vector3(-side * x, -1.15f, 0.05f), new Vector3(-side * x, 1.15f, 0.05f), 0.025f, 5, Palette.Steel);
    }

    /// <summary>
    /// Both cylinders are centred on the origin along their own axis and then laid along x. The hub
    /// is 0.03 wider than the tyre and shows 0.015 on either side, so one wheel fits left and
    /// right.
    /// </summary>
    private static void Wheel(Shape s, Vector3 at, float radius) => s.At(at, () =>
    {
        s.Cylinder(new Vector3(0, -0.14f, 0), radius, 0.28f, 11, Palette.Rubber);
        s.Cylinder(new Vector3(0, -0.155f, 0), radius * 0.55f, 0.31f, 8, Palette.Steel.Times(0.8f));
    }, new Vector3(0, 0, 90));
}
