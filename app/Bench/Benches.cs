/*
 * Maps the name of each figure to a unit and a method that measures it, and prints those asked
 * for. Run filters the table by name, then calls Find on one figure after another in the same
 * process. Nothing is measured until then, since the table holds only delegates.
 */
namespace Quarry.App.Bench;

/// <summary>One figure: what it is called, its unit, and how it is found.</summary>
public sealed record Figure(string Name, string Unit, Func<double> Find);

/// <summary>Every figure that ./bench can print. A part of the game adds its own here.</summary>
public static class Benches
{
    private static readonly Figure[] s_all =
    [
        new("agents.100", "ms", YardBench.Agents),
        new("clone.rate", "/s", SceneBench.CloneRate),
        new("container.inject", "us", ContainerBench.Microseconds),
        new("container.ratio", "x", ContainerBench.Ratio),
        new("figures.100", "ms", FigureBench.Frame),
        new("figures.allocated", "bytes", FigureBench.Allocated),
        new("frame.allocated", "bytes", SceneBench.Allocated),
        new("frame.engine", "ms", SceneBench.Frame),
        new("frame.place", "ms", PlaceBench.Frame),
        new("hordes.1000", "ms", HordeBench.Frame),
        new("memory.home", "MB", PlaceBench.Memory),
        new("rays.1000", "ms", YardBench.Rays),
        new("rules.operation", "ms", RulesBench.Operation),
        new("save.read", "ms", RulesBench.Read),
        new("save.write", "ms", RulesBench.Write),
        new("scene.load", "ms", SceneBench.Load),
        new("sound.allocated", "bytes", SoundBench.Allocated),
        new("sound.frame", "us", SoundBench.Frame),
        new("sound.mix", "ms", SoundBench.Mix),
        new("start.place", "s", StartBench.Place),
        new("ui.idle", "us", UiBench.Idle),
        new("ui.moving", "ms", UiBench.Moving),
        new("ui.list.allocated", "bytes", UiBench.ListAllocated),
    ];

    public static int Run(string? name)
    {
        // A name picks the figure itself or a whole group up to a dot: "ui" finds "ui.idle",
        // "ui.moving" and "ui.list.allocated", but "sound.m" finds nothing. Null picks the whole
        // table.
        var chosen = s_all.Where(f => name == null || f.Name == name || f.Name.StartsWith(name + ".", StringComparison.Ordinal)).ToList();
        // Prints each figure as soon as it is found, so an exception in a later one leaves the
        // earlier lines standing.
        foreach (var figure in chosen) Console.WriteLine($"{figure.Name} {figure.Find():0.###} {figure.Unit}");
        if (chosen.Count > 0) return 0;
        Console.Error.WriteLine($"No such figure. There are: {string.Join(", ", s_all.Select(f => f.Name))}");
        // A code other than 0 lets a calling script notice the mistyped name.
        return 2;
    }
}
