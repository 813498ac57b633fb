using Quarry.Rules.Tests.Player;
using Xunit.Abstractions;

namespace Quarry.Rules.Tests;

public class WholeGameTests(ITestOutputHelper output)
{
    /// <summary>They have played when a test first asks for them.</summary>
    private static readonly Lazy<List<HonestPlayer>> s_players = new(() => [.. Enumerable.Range(1, 31).Select(Play)]);

    /// <summary>Luck makes some players slower than others, so this is about what half of them have reached.</summary>
    [Fact]
    public void Honest_players_beat_the_boss_in_a_sensible_number_of_trips()
    {
        var players = s_players.Value;
        foreach (var player in players) output.WriteLine(player.Report);
        // The minutes after which players should find something new.
        foreach (var (reached, minute) in new[] { ("House 2", 15), ("TruckDepot, EASY", 30), ("QuarryGate, EASY", 60), ("QuarryPit, EASY", 120) })
        {
            var minutes = players.Select(p => p.Reached.GetValueOrDefault(reached, int.MaxValue)).Order().ToList();
            output.WriteLine($"{reached}: {string.Join(", ", minutes)}");
            Assert.True(minutes[minutes.Count / 2] <= minute, $"{reached} comes late: {string.Join(", ", minutes)}\n{players[0].Report}");
        }
    }

    /// <summary>Nobody loses the first trip; the places after it are won at the second or third try, on average.</summary>
    [Fact]
    public void Places_are_worth_coming_back_to()
    {
        var players = s_players.Value;
        double Tries(string place) => players.Average(p => p.FirstTries[place].Tries);
        foreach (var place in players[0].FirstTries.Keys.Where(k => players.TrueForAll(p => p.FirstTries.ContainsKey(k))))
        {
            output.WriteLine($"{place}: {Tries(place):0.0} tries, {players.Average(p => p.FirstTries[place].Lost):0} health");
        }
        Assert.Equal(1, Tries("MillStreet, EASY"));
        foreach (var place in (string[])["TruckDepot, EASY", "QuarryGate, EASY", "QuarryPit, EASY"]) Assert.InRange(Tries(place), 1.1, 3.4);
    }

    /// <summary>Whoever has beaten the boss still has something to want in the second week, and is beaten now and then.</summary>
    [Fact]
    public void The_last_quest_ends_in_the_second_week()
    {
        var players = Enumerable.Range(1, 9).Select(PlayTwoWeeks).ToList();
        foreach (var (player, ended, unused) in players)
        {
            output.WriteLine($"last quest on evening {ended}, {player.Trips} trips, {player.Deaths} deaths, threw something away "
                + $"{player.TimesThrownAway} times, unused: {string.Join(", ", unused.Take(9).Select(u => $"{u.Count} {u.ItemId}"))}, still open: {player.OpenQuestNames}");
        }
        var evenings = players.Select(p => p.Ended).Order().ToList();
        Assert.InRange(evenings[evenings.Count / 2], 9, 14);
        // Many players fall 4.5 times on average, but nine of them may be lucky.
        Assert.InRange(players.Average(p => p.Player.Deaths), 2.5, 20);
        // What still lies in his bag at the end counts as well: a big bag would only hide that nobody needs it.
        var (itemId, count) = players.Select(p => p.Unused[0]).MaxBy(u => u.Count);
        Assert.True(count < 1000, $"nobody needed {count} {itemId} in two weeks");
        // What only builders need is wanted until the story ends.
        foreach (var material in (string[])["Steel", "Electronics", "GunParts"])
        {
            var left = players.Average(p => p.Unused.Find(u => u.ItemId == material).Count);
            Assert.True(left < 250, $"{left:0} {material} are left after two weeks");
        }
        Assert.InRange(players.Average(p => p.Player.TimesThrownAway / (double)p.Player.Trips), 0, 3);
    }

    private static (HonestPlayer Player, int Ended, List<(string ItemId, int Count)> Unused) PlayTwoWeeks(int seed)
    {
        using var game = new RulesGame(seed);
        var player = new HonestPlayer(game);
        player.PlayTutorial();
        var ended = int.MaxValue;
        for (var evening = 1; evening <= 14; evening++)
        {
            player.PlayEvening();
            if (player.IsStoryOver) ended = Math.Min(ended, evening);
        }
        return (player, ended, player.Unused);
    }

    private static HonestPlayer Play(int seed)
    {
        using var game = new RulesGame(seed);
        var player = new HonestPlayer(game);
        player.PlayTutorial();
        for (var evening = 0; evening < 60 && !player.Has("LastShift"); evening++) player.PlayEvening();
        Assert.True(player.Has("LastShift"), $"Still open: {player.OpenQuestNames}\n" + string.Join('\n', player.Diary));
        Assert.True(player.Trips is >= 8 and <= 80, $"{player.Trips} trips, {player.Deaths} deaths, still open: {player.OpenQuestNames}\n" + string.Join('\n', player.Diary));
        // There is something to do on the day after, too.
        player.PlayEvening();
        return player;
    }
}
