using System.Globalization;
using System.Numerics;
using System.Text;
using Quarry.Builder.Modelling;
using Quarry.Builder.Packing;
using Quarry.Engine;

namespace Quarry.Builder.Props;

/// <summary>
/// For each prop "Models/X" a template "Props/X" of the same looks, with walls where someone would run into it: where its body is
/// between knee and chest. Posts get a wall each, so that one can walk under what they carry.
/// </summary>
public sealed class SolidGenerator : IGenerator
{
    private const float Cell = 0.2f;

    // These have templates written by hand.
    private static readonly HashSet<string> s_authored = ["LampPost", "Floodlight", "CampFire", "Tarp"];

    // Things that the player uses. Their walls reach down almost to the floor, where the game looks for walls between him and them.
    private static readonly HashSet<string> s_usable =
    [
        "ChestWood", "ChestMetal", "Locker", "Fridge", "Wardrobe", "Hive", "PicnicTable", "Motorbike",
        "Workbench0", "Workbench1", "Workbench2", "Workbench3", "Stove0", "Stove1", "Stove2",
    ];

    // These get a ball instead of a box, whose corners would stop shots that pass beside them.
    private static readonly HashSet<string> s_round = ["Rock1", "Rock2"];

    private static readonly float[] s_heights = [0.47f, 0.93f, 1.37f];

    // What the heights above miss lies between these two: porches, piles of planks, the arm of a boom. Only what is long is in anybody's way.
    private const float Lowest = 0.28f;
    private const float Highest = 1.37f;
    private const float LeastLength = 0.5f;

    // Stops feet, but no shots.
    private const float LowWall = 0.5f;

    /// <summary>Things that nobody runs into: they hang, fly off, give way, or are stepped over.</summary>
    public static IReadOnlySet<string> Loose { get; } = new HashSet<string>
    {
        "Halo", "Crow", "Rat", "HutRoof", "LockedChain", "HiveHusk", "Gangway", "Ladder", "YardGate",
        "Sack", "Cone", "LogSeat", "JerryCan", "ToolBox", "OilLamp", "CampFireOut", "Bush", "GrassTuft",
    };

    public IEnumerable<ContentFile> Make()
    {
        foreach (var (name, model) in PropGenerator.All())
        {
            if (s_authored.Contains(name)) continue;
            var walls = Loose.Contains(name) ? [] : Walls(model);
            yield return new ContentFile("Props/" + name, AssetFormats.TemplateFile, Encoding.UTF8.GetBytes(Write(name, walls)));
        }
    }

    private static string Write(string name, List<Bounds> walls)
    {
        var text = new StringBuilder($"""<template><use template="Models/{name}" name="{name}">""");
        foreach (var whole in walls)
        {
            var wall = s_usable.Contains(name) ? whole with { Min = whole.Min.WithY(0.2f) } : whole;
            var shape = s_round.Contains(name)
                ? string.Create(CultureInfo.InvariantCulture, $"""<SphereCollider center="{Numbers(wall.Center)}" radius="{MathF.Max(wall.Extents.X, wall.Extents.Z):0.##}"/>""")
                : $"""<BoxCollider center="{Numbers(wall.Center)}" size="{Numbers(wall.Extents * 2)}"/>""";
            text.Append($"""<object name="Wall" layer="Wall">{shape}</object>""");
        }
        return text.Append("</use></template>").ToString();
    }

    private static string Numbers(Vector3 v) => string.Create(CultureInfo.InvariantCulture, $"{v.X:0.##} {v.Y:0.##} {v.Z:0.##}");

    private static List<Bounds> Walls(Model model)
    {
        var walls = new List<Bounds>();
        var cells = Cut(model, MarkCuts);
        while (cells.Count > 0) walls.Add(TakeOne(cells));
        var large = walls.FindAll(IsLarge);
        var rest = Cut(model, MarkEdges);
        foreach (var cell in rest.Keys.Where(c => large.Exists(w => Covers(w, c))).ToList()) rest.Remove(cell);
        while (rest.Count > 0)
        {
            var wall = TakeOne(rest);
            if (IsLarge(wall)) walls.Add(wall);
        }
        return walls;
    }

    private static bool IsLarge(Bounds wall) => MathF.Max(wall.Extents.X, wall.Extents.Z) * 2 >= LeastLength;

    private static bool Covers(Bounds wall, (int X, int Z) cell) =>
        wall.Grown(Cell).Contains(new Vector3((cell.X + 0.5f) * Cell, wall.Center.Y, (cell.Z + 0.5f) * Cell));

    private static Dictionary<(int X, int Z), float> Cut(Model model, Action<Dictionary<(int X, int Z), float>, Vector3[]> mark)
    {
        var cells = new Dictionary<(int X, int Z), float>();
        foreach (var node in model.Nodes)
        {
            if (node.Shape == null) continue;
            foreach (var face in node.Shape.Faces) mark(cells, [.. face.Corners.Select(c => Vector3.Transform(c, node.World))]);
        }
        return cells;
    }

    /// <summary>Notes all cells through which a face passes at one of the heights, and how high it reaches.</summary>
    private static void MarkCuts(Dictionary<(int X, int Z), float> cells, Vector3[] corners)
    {
        var top = MathF.Min(corners.Max(c => c.Y), 3);
        foreach (var height in s_heights)
        {
            var cuts = new List<Vector3>();
            for (var i = 0; i < corners.Length; i++)
            {
                var (a, b) = (corners[i], corners[(i + 1) % corners.Length]);
                if (a.Y < height != b.Y < height) cuts.Add(Vector3.Lerp(a, b, (height - a.Y) / (b.Y - a.Y)));
            }
            if (cuts.Count >= 2) MarkLine(cells, cuts[0], cuts[1], top);
        }
    }

    private static void MarkEdges(Dictionary<(int X, int Z), float> cells, Vector3[] corners)
    {
        for (var i = 0; i < corners.Length; i++)
        {
            var (a, b) = (corners[i], corners[(i + 1) % corners.Length]);
            if (a.Y > b.Y) (a, b) = (b, a);
            if (b.Y < Lowest || a.Y > Highest) continue;
            var (low, high) = ((Lowest - a.Y) / (b.Y - a.Y), (Highest - a.Y) / (b.Y - a.Y));
            MarkLine(cells, a.Y < Lowest ? Vector3.Lerp(a, b, low) : a, b.Y > Highest ? Vector3.Lerp(a, b, high) : b, LowWall);
        }
    }

    private static void MarkLine(Dictionary<(int X, int Z), float> cells, Vector3 from, Vector3 to, float top)
    {
        var steps = (int)(Vector3.Distance(from, to) / Cell * 2) + 1;
        for (var i = 0; i <= steps; i++)
        {
            var at = Vector3.Lerp(from, to, (float)i / steps);
            var cell = ((int)MathF.Floor(at.X / Cell), (int)MathF.Floor(at.Z / Cell));
            cells[cell] = MathF.Max(cells.GetValueOrDefault(cell), top);
        }
    }

    private static Bounds TakeOne(Dictionary<(int X, int Z), float> cells)
    {
        var open = new Stack<(int X, int Z)>([cells.Keys.First()]);
        var (low, high, top) = ((X: int.MaxValue, Z: int.MaxValue), (X: int.MinValue, Z: int.MinValue), 0f);
        while (open.TryPop(out var cell))
        {
            if (!cells.Remove(cell, out var reach)) continue;
            (low, high) = ((Math.Min(low.X, cell.X), Math.Min(low.Z, cell.Z)), (Math.Max(high.X, cell.X), Math.Max(high.Z, cell.Z)));
            top = MathF.Max(top, reach);
            for (var i = 0; i < 9; i++) open.Push((cell.X + i % 3 - 1, cell.Z + i / 3 - 1));
        }
        // Half a cell less all around comes closest to the true outline.
        var size = new Vector3((high.X - low.X + 0.5f) * Cell, top, (high.Z - low.Z + 0.5f) * Cell);
        return Bounds.Around(new Vector3((low.X + high.X + 1) * Cell / 2, top / 2, (low.Z + high.Z + 1) * Cell / 2), size / 2);
    }
}
