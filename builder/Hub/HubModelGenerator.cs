/*
 * Yields the hub's models as .glb files: the chest, its stand, the walls behind them, and the card
 * plate with its frames. Make is an iterator, so a model is built only when the caller asks for
 * the next file. The backdrop and the side walls share Wall, which lays out a grid of uneven
 * triangles and asks a callback for the colour of each.
 */
using System.Numerics;
using Quarry.Builder.Modelling;
using Quarry.Builder.Packing;
using Quarry.Engine.Drawing;

namespace Quarry.Builder.Hub;

/// <summary>What stands in the hub's 3D scene, under "Hub/Models/".</summary>
public sealed class HubModelGenerator : IGenerator
{
    public IEnumerable<ContentFile> Make()
    {
        yield return Write("Chest", CrystalChest.Make());
        yield return Write("Stand", Model.Of("Stand", ClickerStand.Make));
        yield return Write("Backdrop", Model.Of("Backdrop", Backdrop));
        yield return Write("BackdropSides", Model.Of("BackdropSides", s =>
        {
            // Walls are 10 wide and centred, so a shift of 10 sets them edge to edge with the
            // backdrop. The callback sees places before the shift, so each side is brightest at
            // its own middle.
            s.At(new Vector3(-10, 0, 0), () => Wall(s, 4, Side));
            s.At(new Vector3(10, 0, 0), () => Wall(s, 5, Side));
        }));
        yield return Write("CardPlate", Model.Of("CardPlate", CardFrames.Plate));
        for (var level = 1; level <= 5; level++) yield return Write("CardFrame" + level, CardFrames.Make(level));
    }

    private static ContentFile Write(string name, Model model) => new("Hub/Models/" + name, ".glb", GltfWriter.Write(model));

    /// <summary>A wall of stone in lamplight, 10 units high and wide: brightest where things are shown, facing back to the camera.</summary>
    private static void Backdrop(Shape s) => Wall(s, 3, at =>
        Color.Lerp(Color.Parse("#4B6A70"), Color.Parse("#121A20"), MathF.Pow(Math.Clamp((at - new Vector3(0, -0.4f, 0)).Length() / 5, 0, 1), 0.75f)));

    /// <summary>The colour of those parts of the wall that only wide windows show. The lamp's light hardly reaches them.</summary>
    private static Color Side(Vector3 at) => Color.Lerp(Color.Parse("#1E2D33"), Color.Parse("#121A20"), Math.Clamp(at.Length() / 5, 0, 1));

    private static void Wall(Shape s, int seed, Func<Vector3, Color> paint)
    {
        const int Cells = 14;
        const float Size = 10;
        s.Grain = 0.09f;
        s.Grounding = (0, 1);
        // The fixed seed gives the same wall on each build, and a different seed keeps the three
        // walls from looking alike.
        var random = new Random(seed);
        var corners = new Vector3[Cells + 1, Cells + 1];
        for (var y = 0; y <= Cells; y++)
        {
            for (var x = 0; x <= Cells; x++)
            {
                // Corners on the rim stay put, so that neighbouring walls meet without gaps. The
                // others move by up to 0.34 of a cell; from 0.5 on, neighbours could pass each
                // other and fold the triangles.
                var push = x is 0 or Cells || y is 0 or Cells ? 0 : 0.34f;
                corners[x, y] = new Vector3(
                    (x + (random.NextSingle() * 2 - 1) * push) * Size / Cells - Size / 2, (y + (random.NextSingle() * 2 - 1) * push) * Size / Cells - Size / 2, 0);
            }
        }
        for (var y = 0; y < Cells; y++)
        {
            for (var x = 0; x < Cells; x++)
            {
                Triangle(corners[x, y], corners[x, y + 1], corners[x + 1, y + 1]);
                Triangle(corners[x, y], corners[x + 1, y + 1], corners[x + 1, y]);
            }
        }

        void Triangle(Vector3 a, Vector3 b, Vector3 c)
        {
            // The colour is taken once, at the triangle's middle, which gives each its own flat
            // tone.
            s.Facing(paint((a + b + c) / 3), -Vector3.UnitZ, a, b, c);
        }
    }
}
