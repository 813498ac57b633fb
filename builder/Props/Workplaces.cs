using System.Numerics;
using Quarry.Builder.Modelling;
using Quarry.Engine.Drawing;

namespace Quarry.Builder.Props;

/// <summary>Bench, stove and generator of the home, one model a level. Who works there stands at +z.</summary>
internal static class Workplaces
{
    private static readonly Color s_amber = Color.Parse("#D09A3C");
    private static readonly Color s_red = Color.Parse("#B0402E");

    public static IEnumerable<(string, Model)> All()
    {
        for (var level = 0; level < 4; level++) yield return ("Workbench" + level, Workbench(level));
        for (var level = 0; level < 3; level++) yield return ("Stove" + level, Stove(level));
        yield return ("Generator", Generator());
    }

    private static Model Workbench(int level) => Model.Of("Workbench", s =>
    {
        s.Grounding = (0.25f, 0.9f);
        if (level == 0)
        {
            s.At(new Vector3(0, 0.42f, 0), () => s.Box(Vector3.Zero, new Vector3(1.9f, 0.08f, 0.8f), Palette.Wood.Times(0.85f)), new Vector3(0, 4, -24));
            foreach (var z in (float[])[-0.3f, 0.3f]) s.Bar(new Vector3(-0.78f, 0, z), new Vector3(-0.72f, 0.74f, z), 0.05f, 4, Palette.DarkWood);
            s.At(new Vector3(0.5f, 0.06f, 0.65f), () => s.Box(Vector3.Zero, new Vector3(0.1f, 0.1f, 0.8f), Palette.DarkWood), new Vector3(0, 70, 0));
            Masonry.Debris(s, new Vector3(0.2f, 0, 0.4f), 0.8f, 7, Palette.Stone, 3);
            return;
        }
        var frame = level == 3 ? Palette.DarkSteel : Palette.DarkWood;
        foreach (var x in (float[])[-0.88f, 0.88f])
        {
            foreach (var z in (float[])[-0.32f, 0.32f]) s.Box(new Vector3(x, 0.42f, z), new Vector3(0.1f, 0.84f, 0.1f), frame);
        }
        for (var i = 0; i < 4; i++) s.Box(new Vector3(0, 0.87f, -0.3f + i * 0.2f), new Vector3(2, 0.07f, 0.19f), Palette.Wood.Times(0.98f + i % 2 * 0.1f));
        s.Box(new Vector3(0, 0.22f, 0), new Vector3(1.8f, 0.05f, 0.66f), Palette.Wood.Times(0.8f));
        s.At(new Vector3(-0.3f, 0.93f, 0.12f), () => Hammer(s), new Vector3(0, 60, 0));
        s.Box(new Vector3(0.45f, 0.34f, 0.05f), new Vector3(0.4f, 0.2f, 0.3f), s_red, 0.02f);
        if (level == 1)
        {
            s.At(new Vector3(0.4f, 0.93f, -0.05f), () => s.Box(Vector3.Zero, new Vector3(0.9f, 0.04f, 0.16f), Palette.Trim.Times(0.9f)), new Vector3(0, 14, 0));
            return;
        }
        Vice(s, new Vector3(0.72f, 0.9f, 0.28f));
        s.Box(new Vector3(0, 1.42f, -0.38f), new Vector3(2, 0.95f, 0.05f), Palette.Wood.Times(0.78f));
        var tools = level == 3 ? 7 : 4;
        for (var i = 0; i < tools; i++)
        {
            var (x, long0) = (-0.8f + i * (1.6f / (tools - 1)), 0.28f + i * 3 % 4 * 0.07f);
            s.Box(new Vector3(x, 1.62f - long0 / 2, -0.33f), new Vector3(0.045f, long0, 0.035f), i % 2 == 0 ? s_amber : s_red);
            s.Box(new Vector3(x, 1.65f, -0.33f), new Vector3(0.12f, 0.08f, 0.04f), Palette.Steel);
        }
        if (level == 2) return;
        foreach (var x in (float[])[-0.95f, 0.95f]) s.Box(new Vector3(x, 1.2f, -0.38f), new Vector3(0.08f, 2.4f, 0.08f), Palette.DarkSteel);
        s.At(new Vector3(0, 2.38f, 0.05f), () => s.Box(Vector3.Zero, new Vector3(2.3f, 0.06f, 1.15f), Color.Parse("#5E6E74")), new Vector3(10, 0, 0));
        s.Box(new Vector3(0, 2.16f, -0.05f), new Vector3(0.9f, 0.07f, 0.16f), Palette.Trim);
        s.Cylinder(new Vector3(-0.72f, 0.91f, -0.1f), 0.08f, 0.2f, 7, Color.Parse("#3F6C86"));
        s.At(new Vector3(-0.72f, 1.15f, -0.1f), () => s.Cylinder(new Vector3(0, -0.2f, 0), 0.12f, 0.05f, 9, Palette.Stone), new Vector3(0, 0, 90));
        for (var i = 0; i < 3; i++) s.Box(new Vector3(-0.5f, 0.36f + i * 0.16f, 0.3f), new Vector3(0.6f, 0.14f, 0.1f), s_red.Times(0.9f + i * 0.06f));
    });

    private static Model Stove(int level)
    {
        var model = new Model();
        var glow = model.AddMaterial(new ModelMaterial("Embers", Glow: 1) { GlowColor = Color.Parse("#FF8A3A") });
        model.Add("Stove", s =>
        {
            s.Grounding = (0.25f, 0.9f);
            if (level == 0)
            {
                s.At(new Vector3(0, 0, -0.2f), () => Masonry.Wall(s, 1.5f, 1.2f, 0.3f, Palette.OldBrick, Palette.Stone, 0.2f, 5, Masonry.Broken(1.5f, 1.1f, 0.7f, 4)));
                foreach (var x in (float[])[-0.6f, 0.6f])
                {
                    s.At(
                        new Vector3(x, 0, 0.15f),
                        () => Masonry.Wall(s, 0.5f, 0.6f, 0.3f, Palette.OldBrick, Palette.Stone, 0, 6, (_, y) => y < 0.55f),
                        new Vector3(0, 90, 0));
                }
                s.Rock(new Vector3(0, 0.04f, 0.2f), new Vector3(0.42f, 0.14f, 0.34f), Palette.Autumn.Times(0.8f), 3);
                Masonry.Debris(s, new Vector3(0.4f, 0, 0.6f), 0.6f, 6, Palette.OldBrick, 5);
                return;
            }
            s.Box(new Vector3(0, 0.05f, 0), new Vector3(level == 2 ? 2.5f : 1.3f, 0.1f, 1), Palette.Stone);
            foreach (var x in (float[])[-0.36f, 0.36f])
            {
                foreach (var z in (float[])[-0.22f, 0.22f]) s.Box(new Vector3(x, 0.18f, z), new Vector3(0.07f, 0.18f, 0.07f), Palette.Rubber);
            }
            s.Box(new Vector3(0, 0.54f, 0), new Vector3(0.86f, 0.56f, 0.6f), Palette.DarkSteel, 0.03f);
            s.Box(new Vector3(0, 0.84f, 0), new Vector3(0.96f, 0.05f, 0.7f), Palette.DarkSteel.Times(0.8f));
            s.Box(new Vector3(0, 0.52f, 0.305f), new Vector3(0.46f, 0.34f, 0.03f), Palette.DarkSteel.Times(1.3f));
            s.Box(new Vector3(0.18f, 0.52f, 0.33f), new Vector3(0.04f, 0.12f, 0.03f), s_amber);
            s.Material = glow;
            for (var i = 0; i < 3; i++) s.Box(new Vector3(-0.08f, 0.45f + i * 0.07f, 0.322f), new Vector3(0.22f, 0.03f, 0.01f), Color.Parse("#FF9A3C"));
            s.Material = 0;
            s.Cylinder(new Vector3(0.24f, 0.86f, -0.16f), 0.07f, 1.5f, 7, Palette.DarkSteel.Times(0.9f));
            s.Lathe(new Vector3(0.24f, 2.36f, -0.16f), 7, Palette.DarkSteel, new Vector2(0.14f, 0), new Vector2(0.02f, 0.12f));
            Pot(s, new Vector3(-0.2f, 0.865f, 0.05f), 0.15f, s_red);
            if (level == 1) return;
            Pot(s, new Vector3(0.16f, 0.865f, 0.16f), 0.1f, Palette.Steel);
            foreach (var side in (float[])[-1, 1])
            {
                s.Box(new Vector3(side * 0.86f, 0.47f, 0), new Vector3(0.66f, 0.74f, 0.58f), Palette.Wood.Times(0.9f));
                s.Box(new Vector3(side * 0.86f, 0.86f, 0), new Vector3(0.72f, 0.05f, 0.66f), Palette.Trim);
                s.Box(new Vector3(side * 0.86f, 0.62f, 0.3f), new Vector3(0.5f, 0.22f, 0.03f), Palette.Wood.Times(1.1f));
                s.Box(new Vector3(side * 0.86f, 0.62f, 0.33f), new Vector3(0.12f, 0.03f, 0.03f), s_amber);
            }
            s.Bar(new Vector3(-1.15f, 1.6f, -0.3f), new Vector3(0.1f, 1.6f, -0.3f), 0.02f, 4, Palette.Steel);
            foreach (var x in (float[])[-1.1f, 0.05f]) s.Bar(new Vector3(x, 0.88f, -0.3f), new Vector3(x, 1.6f, -0.3f), 0.02f, 4, Palette.Steel);
            for (var i = 0; i < 3; i++) s.Box(new Vector3(-0.9f + i * 0.32f, 1.38f, -0.28f), new Vector3(0.2f, 0.24f, 0.04f), ((Color[])[Palette.DarkSteel, s_amber, Palette.Steel])[i]);
            s.Cylinder(new Vector3(0.8f, 0.885f, 0), 0.07f, 0.17f, 7, Palette.Trim);
            s.Cylinder(new Vector3(1, 0.885f, 0.1f), 0.05f, 0.12f, 7, Color.Parse("#3F6C86"));
            s.Box(new Vector3(-0.9f, 0.9f, 0.08f), new Vector3(0.34f, 0.03f, 0.24f), Palette.Wood.Times(1.2f));
        });
        return model;
    }

    private static Model Generator() => Model.Of("Generator", s =>
    {
        var yellow = Color.Parse("#C9952E");
        foreach (var z in (float[])[-0.3f, 0.3f])
        {
            s.Bar(new Vector3(-0.5f, 0.08f, z), new Vector3(0.5f, 0.08f, z), 0.025f, 5, Palette.Rubber);
            foreach (var x in (float[])[-0.5f, 0.5f]) s.Bar(new Vector3(x, 0.08f, z), new Vector3(x, 0.76f, z), 0.025f, 5, Palette.Rubber);
            s.Bar(new Vector3(-0.5f, 0.76f, z), new Vector3(0.5f, 0.76f, z), 0.025f, 5, Palette.Rubber);
        }
        s.Box(new Vector3(-0.16f, 0.34f, 0), new Vector3(0.52f, 0.42f, 0.46f), Palette.DarkSteel, 0.04f);
        s.At(new Vector3(0.12f, 0.34f, 0), () => s.Cylinder(Vector3.Zero, 0.2f, 0.32f, 9, Palette.Steel), new Vector3(0, 0, -90));
        s.Box(new Vector3(0, 0.66f, 0), new Vector3(0.8f, 0.2f, 0.5f), yellow, 0.06f);
        s.Cylinder(new Vector3(0.2f, 0.75f, 0), 0.05f, 0.05f, 7, Palette.Rubber);
        s.Box(new Vector3(-0.2f, 0.36f, 0.25f), new Vector3(0.3f, 0.2f, 0.04f), yellow.Times(0.9f));
        foreach (var x in (float[])[-0.28f, -0.14f]) s.Box(new Vector3(x, 0.36f, 0.275f), new Vector3(0.07f, 0.08f, 0.02f), Palette.Rubber);
        s.Bar(new Vector3(-0.45f, 0.4f, -0.2f), new Vector3(-0.62f, 0.46f, -0.24f), 0.04f, 6, Palette.Rust);
    });

    private static void Hammer(Shape s)
    {
        s.Bar(new Vector3(0, 0, -0.16f), new Vector3(0, 0, 0.14f), 0.016f, 5, s_amber);
        s.Box(new Vector3(0, 0, 0.16f), new Vector3(0.14f, 0.045f, 0.045f), Palette.Steel);
    }

    private static void Vice(Shape s, Vector3 at)
    {
        var blue = Color.Parse("#3F6C86");
        s.Box(at + new Vector3(0, 0.05f, 0), new Vector3(0.16f, 0.1f, 0.2f), blue, 0.02f);
        s.Box(at + new Vector3(0, 0.13f, -0.05f), new Vector3(0.2f, 0.1f, 0.05f), blue);
        s.Box(at + new Vector3(0, 0.13f, 0.07f), new Vector3(0.2f, 0.1f, 0.05f), blue.Times(1.1f));
        s.Bar(at + new Vector3(0, 0.08f, 0.08f), at + new Vector3(0, 0.08f, 0.24f), 0.014f, 5, Palette.Steel);
        s.Bar(at + new Vector3(-0.09f, 0.08f, 0.24f), at + new Vector3(0.09f, 0.08f, 0.24f), 0.01f, 4, Palette.Steel);
    }

    private static void Pot(Shape s, Vector3 at, float radius, Color color)
    {
        s.Lathe(at, 9, color, new Vector2(radius, 0), new Vector2(radius, radius * 1.1f), new Vector2(radius * 1.06f, radius * 1.15f), new Vector2(radius * 0.2f, radius * 1.35f));
        s.Box(at + new Vector3(0, radius * 1.45f, 0), new Vector3(radius * 0.3f, radius * 0.2f, radius * 0.3f), Palette.Rubber);
    }
}
