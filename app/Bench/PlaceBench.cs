using System.Diagnostics;
using System.Globalization;
using System.Text.RegularExpressions;

namespace Quarry.App.Bench;

/// <summary>What players wait for: frames of the first places as they are drawn, and what the game needs there.</summary>
internal static partial class PlaceBench
{
    // Passing a place unlocks the next one on the map, so the script visits them in order.
    private const string Way = """
        until log "initialized. Teleported to MAIN" 30
        travel Home
        wait 3
        measure
        tutorial COMPLETE
        travel MillStreet
        wait 0.5
        measure
        pass
        travel TruckDepot
        wait 0.5
        measure
        pass
        travel QuarryGate
        pass
        travel QuarryPit
        wait 0.5
        measure
        """;

    private static readonly Lazy<List<(double Frame, double Memory)>> s_measured = new(Play);

    /// <summary>Milliseconds of processor time a frame, the mean of the places.</summary>
    public static double Frame() => s_measured.Value.Average(m => m.Frame);

    /// <summary>Megabytes at Home, right after the start.</summary>
    public static double Memory() => s_measured.Value[0].Memory;

    private static List<(double Frame, double Memory)> Play()
    {
        var data = Directory.CreateTempSubdirectory().FullName;
        try
        {
            var script = Path.Combine(data, "places.txt");
            File.WriteAllText(script, Way);
            var start = new ProcessStartInfo(Environment.ProcessPath!, [Environment.GetCommandLineArgs()[0], "--drive", script, "--data", data])
            {
                RedirectStandardOutput = true,
            };
            using var game = Process.Start(start)!;
            var found = Cost().Matches(game.StandardOutput.ReadToEnd());
            game.WaitForExit();
            if (found.Count < 4) throw new InvalidOperationException("The game ended before it had been everywhere.");
            return [.. found.Select(f => (Number(f.Groups[1]), Number(f.Groups[2])))];
        }
        finally
        {
            Directory.Delete(data, recursive: true);
        }
    }

    private static double Number(Group text) => double.Parse(text.Value, CultureInfo.InvariantCulture);

    [GeneratedRegex(@"A frame takes ([\d.]+) ms, the game ([\d.]+) MB")]
    private static partial Regex Cost();
}
