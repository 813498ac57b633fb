using Quarry.App.Drive;

namespace Quarry.Content.Tests;

public sealed class ScriptTests
{
    /// <summary>Whoever plays live may have written them before the game has restarted.</summary>
    [Fact]
    public void Lines_behind_a_restart_are_left_for_the_next_game()
    {
        using var input = new MemoryStream("restart\nwait 1\nшаг 2"u8.ToArray());
        Assert.Equal("restart", Script.ReadLive(input).First().Text);
        Assert.Equal(["wait 1", "шаг 2"], Script.ReadLive(input).Select(l => l.Text));
    }
}
