using System.Diagnostics;
using System.Globalization;
using System.Text.RegularExpressions;

namespace Quarry.App.Bench;

/// <summary>The whole game as players start it: a process of its own, with its servers, a window and the first place.</summary>
internal static partial class StartBench
{
    private const int Starts = 3;

    /// <summary>Seconds until the player stands in a place: the best of several starts, since other programs only ever delay one.</summary>
    public static double Place()
    {
        var data = Directory.CreateTempSubdirectory().FullName;
        try
        {
            return Enumerable.Range(0, Starts).Min(_ => StartOnce(data));
        }
        finally
        {
            Directory.Delete(data, recursive: true);
        }
    }

    private static double StartOnce(string data)
    {
        var start = new ProcessStartInfo(Environment.ProcessPath!,
            [Environment.GetCommandLineArgs()[0], "--data", data])
        { RedirectStandardOutput = true };
        start.Environment["QUARRY_LOG"] = "all";
        using var game = Process.Start(start)!;
        try
        {
            while (game.StandardOutput.ReadLine() is { } line)
            {
                Console.Error.WriteLine(line);
                if (Arrival().Match(line) is { Success: true } found) return double.Parse(found.Groups[1].Value, CultureInfo.InvariantCulture);
            }
            throw new InvalidOperationException("The game ended before the player stood in a place.");
        }
        finally
        {
            game.Kill();
            game.WaitForExit();
        }
    }

    [GeneratedRegex(@"Standing in a place ([\d.]+) s after the start")]
    private static partial Regex Arrival();
}
