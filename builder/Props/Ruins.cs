/*
 * Builds wall pieces, a chimney and a heap of rubble from old brick. For a wall, Piece hands
 * Masonry.Wall a test that takes x from the middle of the piece and y from the ground and says
 * where masonry still stands; holes and broken tops are thus differences in that test. WithLintel
 * and WithFrame then add woodwork to the shape already made, so their fixed measures must match
 * the hole left by the test.
 */
using System.Numerics;
using Quarry.Builder.Modelling;

namespace Quarry.Builder.Props;

/// <summary>Walls of houses that are gone, in pieces 4 long that fit end to end; their outer side looks to +z.</summary>
internal static class Ruins
{
    private const float Width = 4;
    private const float Depth = 0.3f;

    public static IEnumerable<(string, Model)> All()
    {
        yield return ("RuinWall", Piece(0.55f, 1, (_, y) => y < 3));
        yield return ("RuinWallBroken", Piece(0.45f, 2, Masonry.Broken(Width, 3.1f, 1.1f, 5), debris: 1.2f));
        yield return ("RuinWallLow", Piece(0.2f, 3, Masonry.Broken(Width, 0.5f, 1.2f, 8), debris: -0.8f));
        // The hole spans 1.5 across and 0.9 to 2.2 up. WithFrame puts its sill at 0.93 and the
        // lintel at 2.13, over these edges.
        yield return ("RuinWindow", WithFrame(Piece(0.6f, 4, (x, y) => y < 3 && !(MathF.Abs(x) < 0.75f && y is > 0.9f and < 2.2f))));
        yield return ("RuinDoorway", WithLintel(Piece(0.5f, 6, (x, y) => y < 3 && !(MathF.Abs(x) < 0.6f && y < 2.1f)), 2.13f));
        // The top falls from 3.3 at x = -2 to about 2.03 at x = 0 and reaches the ground near
        // 1.63. Below x = -2 the power would be NaN and the test false.
        yield return ("RuinEnd", Piece(0.4f, 7, (x, y) => y < 3.3f - MathF.Pow(x + 2, 1.6f) * 0.42f, debris: 1));
        yield return ("RuinChimney", Chimney());
        yield return ("Rubble", Model.Of("Rubble", s =>
        {
            s.Grounding = (0.2f, 0.6f);
            s.Rock(new Vector3(0, 0.1f, 0), new Vector3(1.2f, 0.45f, 0.9f), Palette.Stone.Times(0.8f), 9);
            Masonry.Debris(s, new Vector3(0, 0.1f, 0), 1.7f, 26, Palette.OldBrick, 4);
            Masonry.Debris(s, new Vector3(0, 0.4f, 0), 0.7f, 7, Palette.Stone, 6);
            s.At(new Vector3(0.3f, 0.5f, 0.1f), () => s.Box(Vector3.Zero, new Vector3(0.14f, 0.14f, 2.6f), Palette.DarkWood), new Vector3(14, 40, 0));
        }));
    }

    private static Model Piece(float plaster, int seed, Func<float, float, bool> stands, float? debris = null) => Model.Of("Wall", s =>
    {
        s.Grounding = (0.35f, 1.6f);
        Masonry.Wall(s, Width, 3.6f, Depth, Palette.OldBrick, Palette.Plaster, plaster, seed, stands);
        // Null means no debris, while 0 is a valid place.
        if (debris is { } x) Masonry.Debris(s, new Vector3(x, 0, 0.5f), 0.9f, 9, Palette.OldBrick, seed);
    });

    private static Model WithFrame(Model model)
    {
        // WithLintel returns the model it was given, so this shape belongs to the model returned
        // below.
        var s = WithLintel(model, 2.13f).Nodes[0].Shape!;
        s.Box(new Vector3(0, 0.93f, 0.03f), new Vector3(1.6f, 0.08f, 0.46f), Palette.Trim.Times(0.85f));
        s.Box(new Vector3(-0.71f, 1.55f, 0), new Vector3(0.08f, 1.2f, 0.12f), Palette.Trim.Times(0.8f));
        s.At(new Vector3(0.1f, 1.5f, 0), () => s.Box(Vector3.Zero, new Vector3(0.06f, 1.2f, 0.06f), Palette.Trim.Times(0.75f)), new Vector3(0, 0, 17));
        return model;
    }

    private static Model WithLintel(Model model, float height)
    {
        model.Nodes[0].Shape!.Box(new Vector3(0, height, 0), new Vector3(2.2f, 0.16f, 0.37f), Palette.DarkWood);
        return model;
    }

    private static Model Chimney() => Model.Of("Chimney", s =>
    {
        s.Grounding = (0.35f, 1.6f);
        s.At(Vector3.Zero, () => Masonry.Wall(s, 1.5f, 2.4f, 0.9f, Palette.OldBrick, Palette.Plaster, 0, 3, (x, y) => MathF.Abs(x) > 0.4f || y > 0.9f));
        s.At(new Vector3(0, 2.4f, 0), () => Masonry.Wall(s, 1, 2.4f, 0.7f, Palette.OldBrick, Palette.Plaster, 0, 4, Masonry.Broken(1, 2.2f, 1.6f, 2)));
        s.Box(new Vector3(0, 0.45f, -0.1f), new Vector3(1, 0.9f, 0.5f), Palette.Rubber);
        Masonry.Debris(s, new Vector3(0.6f, 0, 0.6f), 0.8f, 10, Palette.OldBrick, 12);
    });
}
