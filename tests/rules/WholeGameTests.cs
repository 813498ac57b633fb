using Quarry.Rules.Tests.Player;
using Xunit.Abstractions;

namespace Quarry.Rules.Tests;

public class WholeGameTests(ITestOutputHelper output)
{
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(5)]
    public void An_honest_player_beats_the_boss_in_a_sensible_number_of_trips(int seed)
    {
        using var game = new RulesGame(seed);
        var player = new HonestPlayer(game);
        player.PlayTutorial();
        for (var evening = 0; evening < 60 && !player.Has("LastShift"); evening++) player.PlayEvening();

        output.WriteLine(player.Report);
        Assert.True(player.Has("LastShift"), string.Join('\n', player.Diary));
        Assert.True(player.Trips is >= 8 and <= 80, $"{player.Trips} trips, {player.Deaths} deaths\n" + string.Join('\n', player.Diary));
        // When a player who likes the first ten minutes wants something new.
        foreach (var (reached, minute) in new[] { ("House 2", 15), ("TruckDepot, EASY", 30), ("QuarryGate, EASY", 60), ("QuarryPit, EASY", 120) })
        {
            Assert.True(player.Reached.GetValueOrDefault(reached, int.MaxValue) <= minute, $"{reached} comes late\n{player.Report}");
        }
    }
}
