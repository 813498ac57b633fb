using System.Diagnostics;
using Xunit;

namespace Quarry.Online.Tests;

public sealed class KillTests : IDisposable
{
    private readonly string m_folder = Directory.CreateTempSubdirectory("quarry").FullName;

    public void Dispose() => Directory.Delete(m_folder, recursive: true);

    [Fact]
    public void Killed_at_any_moment_the_game_goes_on_with_the_last_change()
    {
        var random = new Random(1);
        var (safe, starts) = (0, 0);
        for (var round = 0; round < 8; round++)
        {
            var lines = PlayAndKill(TimeSpan.FromMilliseconds(random.Next(2000)));
            foreach (var words in lines.Select(l => l.Split(' ')).Where(w => w.Length == 2))
            {
                if (!int.TryParse(words[1], out var energy)) continue;
                if (words[0] == "start")
                {
                    starts++;
                    Assert.True(energy >= safe, $"{safe} was safe, but the next start had {energy}");
                }
                if (words[0] is "start" or "safe") safe = energy;
            }
        }
        Assert.True(starts > 2, $"only {starts} starts came so far as to play");
    }

    private List<string> PlayAndKill(TimeSpan after)
    {
        var program = typeof(KilledGame).Assembly.Location;
        using var game = Process.Start(new ProcessStartInfo("dotnet", ["exec", program, m_folder]) { RedirectStandardOutput = true })!;
        var lines = new List<string>();
        var reading = Task.Run(() =>
        {
            while (game.StandardOutput.ReadLine() is { } line) lock (lines) lines.Add(line);
        });
        Thread.Sleep(after);
        game.Kill();
        game.WaitForExit();
        reading.Wait();
        // The last line may be cut.
        return lines.SkipLast(1).ToList();
    }
}
