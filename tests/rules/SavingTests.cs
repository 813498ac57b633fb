using System.Reflection;
using AV.Q4.Shared;
using Newtonsoft.Json.Linq;
using Quarry.Engine;
using Quarry.Rules.Tests.Player;

namespace Quarry.Rules.Tests;

public class SavingTests
{
    /// <summary>
    /// Parts of the save that must be written with every change. Health, the magazine and effects may wait for the next save.
    /// </summary>
    private static readonly string[] s_owned = ["profile", "locationsPassing", "homeLocationState", "rewards", "quests", "items", "equipment"];

    /// <summary>The same seed must give the same game, so that a failure can be repeated.</summary>
    [Fact]
    public void One_seed_is_one_game_to_the_letter()
    {
        Assert.Equal(Play(), Play());

        static string Play()
        {
            using var game = new RulesGame(5);
            var player = new HonestPlayer(game);
            player.PlayTutorial();
            player.PlayEvening();
            return string.Join('\n', player.Diary) + game.Serializer.Serialize(game.State);
        }
    }

    /// <summary>His clock ran a year ahead while he played, and was put right before the next start or in the middle of the game.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Nothing_waits_for_a_time_that_a_wrong_clock_has_named(bool isPlaying)
    {
        var (year, minute) = (TimeSpan.FromDays(365), TimeSpan.FromMinutes(1));
        using var game = new RulesGame(2);
        var player = new HonestPlayer(game);
        player.PlayTutorial();
        game.Pass(year);
        player.PlayEvening();
        game.Api.SetLastVisitedLocation(2, 2);
        var energy = game.State.playerProfile.energy;
        var before = Times();
        Assert.True(before.Count > 5);
        GameLoop.RunFrame(0.02f);

        game.Pass(-year);
        if (isPlaying) GameLoop.RunFrame(0.02f);
        else game.Restart();

        var moved = isPlaying ? TimeSpan.Zero : year;
        foreach (var (path, time) in Times()) Assert.True(!before.TryGetValue(path, out var old) || (old - moved - time).Duration() < minute, $"{path}: {old} became {time}");
        game.Pass(TimeSpan.FromHours(1));
        game.Api.UpdateEnergy();
        Assert.True(game.State.playerProfile.energy > energy);

        Dictionary<string, DateTime> Times() => JObject.Parse(game.Save.Text).Descendants().OfType<JValue>()
            .Where(v => v.Value is DateTime time && time != default).ToDictionary(v => v.Path, v => (DateTime)v.Value!);
    }

    [Fact]
    public void Whoever_quits_between_opening_a_chest_and_taking_what_is_in_it_finds_it_closed_again()
    {
        using var game = new RulesGame(2);
        game.Api.SetLastVisitedLocation(1, 1);
        var chest = game.State.homeLocationState!.EnumerateChests().First();
        game.Run(() => game.Api.OpenContainer(chest));
        game.Api.UpdateEnergy();
        game.Api.SetTutorialStep(TutorialStepType.COMPLETE);
        game.Restart();
        game.Api.SetLastVisitedLocation(1, 1);
        Assert.Equal(0, Count());

        var writes = game.Save.Writes;
        game.Run(() => game.Api.OpenContainer(chest));
        Assert.Equal(writes, game.Save.Writes);
        game.Api.HoldContainerReward(chest);
        var taken = Count();
        Assert.Equal((true, writes + 1), (taken > 0, game.Save.Writes));
        game.Restart();
        game.Api.SetLastVisitedLocation(1, 1);
        game.Run(() => game.Api.OpenContainer(chest));
        game.Api.HoldContainerReward(chest);
        Assert.Equal(taken, Count());

        int Count() => game.State.inventory.items.Sum(i => i?.count ?? 0);
    }

    /// <summary>The quest asked for two plates then, and asks for four now.</summary>
    [Theory]
    [InlineData(1, true)]
    [InlineData(0, false)]
    public void Whoever_had_made_his_plates_has_made_them(int helmets, bool isDone)
    {
        using var game = new RulesGame(2);
        game.Api.SetLastVisitedLocation(1, 1);
        var save = JObject.Parse(game.Save.Text);
        save["version"] = 1;
        var steps = new[] { 1, helmets }.Select(made => new { value = made });
        ((JArray)save["quests"]!["states"]!).Add(JObject.FromObject(new { questId = "Plates", questType = "MAIN", steps }));
        game.Save.Text = save.ToString();
        game.Restart();
        Assert.True(game.State.quests.TryFindState("Plates", out AV.Q4.Server.QuestState? plates));
        Assert.Equal(isDone, plates!.isCompleted);
    }

    [Fact]
    public void Every_call_saves_what_it_changes()
    {
        using var game = new RulesGame(2);
        var forgotten = new SortedSet<string>();
        game.Api = SaveWatcher.Around(game, forgotten);
        var player = new HonestPlayer(game);
        player.PlayTutorial();
        for (var evening = 0; evening < 6 && !player.Has("LastShift"); evening++) player.PlayEvening();
        Assert.Empty(forgotten);
    }

    /// <summary>Stands between the player and the rules, and compares the state with the save at every call.</summary>
    public class SaveWatcher : DispatchProxy
    {
        private RulesGame m_game = null!;
        private IServerApi m_api = null!;
        private SortedSet<string> m_forgotten = null!;

        internal static IServerApi Around(RulesGame game, SortedSet<string> forgotten)
        {
            var proxy = Create<IServerApi, SaveWatcher>();
            var watcher = (SaveWatcher)(object)proxy;
            (watcher.m_game, watcher.m_api, watcher.m_forgotten) = (game, game.Api, forgotten);
            return proxy;
        }

        protected override object? Invoke(MethodInfo? method, object?[]? arguments)
        {
            // Properties and questions change nothing but the counters of the day.
            if (method!.IsSpecialName || method.Name.StartsWith("Is", StringComparison.Ordinal)) return method.Invoke(m_api, arguments);
            var before = m_game.Serializer.Serialize(m_game.State);
            var answer = method.Invoke(m_api, arguments);
            var after = m_game.Serializer.Serialize(m_game.State);
            if (before == after || after == m_game.Save.Text) return answer;
            var (old, current, saved) = (JObject.Parse(before), JObject.Parse(after), JObject.Parse(m_game.Save.Text));
            foreach (var state in (JObject[])[old, current, saved]) (state["homeLocationState"] as JObject)?.Remove("enemies");
            foreach (var part in s_owned)
            {
                if (!JToken.DeepEquals(old[part], current[part]) && !JToken.DeepEquals(current[part], saved[part])) m_forgotten.Add($"{method.Name}: {part}");
            }
            return answer;
        }
    }
}
