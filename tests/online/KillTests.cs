/*
 * Kills the game at random moments and checks that no change reported as safe is lost.
 * `PlayAndKill` runs `KilledGame` as a process of its own, collects what it prints and kills it;
 * the test then compares the numbers from round to round. The rounds share one data folder, so
 * each start loads what the killed one left.
 */
using System.Diagnostics;

namespace Quarry.Online.Tests;

public sealed class KillTests : IDisposable
{
    private readonly string m_folder = Directory.CreateTempSubdirectory("quarry").FullName;

    public void Dispose() => Directory.Delete(m_folder, recursive: true);

    [Fact]
    public void Killed_at_any_moment_the_game_goes_on_with_the_last_change()
    {
        var random = new Random(1);
        var safe = 0;
        for (var round = 0; round < 8; round++)
        {
            // Every second round kills the game while it starts, which takes about a second.
            var isPlaying = round % 2 == 0;
            var lines = PlayAndKill(isPlaying, TimeSpan.FromMilliseconds(random.Next(isPlaying ? 300 : 1200)));
            foreach (var words in lines.Select(l => l.Split(' ')).Where(w => w.Length == 2))
            {
                if (!int.TryParse(words[1], out var energy)) continue;
                // More than `safe` is fine: a change may be saved and the process killed before
                // its line is out. After "safe 105", a start with 106 passes and one with 104
                // fails.
                if (words[0] == "start") Assert.True(energy >= safe, $"{safe} was safe, but the next start had {energy}");
                if (words[0] is "start" or "safe") safe = energy;
            }
        }
        Assert.True(safe > 0);
    }

    private List<string> PlayAndKill(bool isPlaying, TimeSpan after)
    {
        var program = typeof(KilledGame).Assembly.Location;
        using var game = Process.Start(new ProcessStartInfo("dotnet", ["exec", program, m_folder]) { RedirectStandardOutput = true })!;
        var lines = new List<string>();
        using var started = new ManualResetEventSlim();
        var reading = Task.Run(() =>
        {
            while (game.StandardOutput.ReadLine() is { } line)
            {
                lines.Add(line);
                if (line.StartsWith("start ", StringComparison.Ordinal)) started.Set();
            }
        });
        if (isPlaying) Assert.True(started.Wait(TimeSpan.FromSeconds(60)), "the game didn't start");
        Thread.Sleep(after);
        game.Kill();
        game.WaitForExit();
        // The list has no lock, so it may be read here only after the reading task has ended.
        reading.Wait();
        // The last line may be incomplete, since the game was killed while it wrote.
        return lines.SkipLast(1).ToList();
    }
}
