using System.Reflection;
using AV.Q4.Shared;
using Newtonsoft.Json.Linq;
using Quarry.Rules.Tests.Player;

namespace Quarry.Rules.Tests;

public class SavingTests
{
    /// <summary>Health, the magazine and effects may wait for the next save; nobody loses anything he owns by that.</summary>
    private static readonly string[] s_owned = ["profile", "locationsPassing", "homeLocationState", "rewards", "quests", "items", "equipment"];

    [Fact]
    public void Every_call_saves_what_it_changes()
    {
        using var game = new RulesGame(2);
        var forgotten = new SortedSet<string>();
        game.Api = SaveWatcher.Around(game, forgotten);
        var player = new HonestPlayer(game);
        player.PlayTutorial();
        for (var evening = 0; evening < 6; evening++) player.PlayEvening();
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
            // Questions bring no more than the day's counters up to date.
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
