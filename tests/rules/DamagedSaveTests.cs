/*
 * Checks that saves which are damaged or come from older versions are either refused or lead to a
 * playable game. The tests take the present state as a JSON tree from `Save`, alter it and load it
 * again. Some only deserialize it, which leaves the running game as a measure; the others go
 * through `Restart`, which replaces the stored text and starts the game from it.
 */
using AV.Q4.Server;
using AV.Q4.Shared.Configs.Items;
using AV.Q4.Shared.Core.Containers;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Quarry.Rules.Tests.Player;

namespace Quarry.Rules.Tests;

public sealed class DamagedSaveTests : IDisposable
{
    private readonly RulesGame m_game = new(1);

    public void Dispose() => m_game.Dispose();

    /// <summary>Cell numbers in a damaged save may be of any size. The bag must not grow to them.</summary>
    [Fact]
    public void Things_in_impossible_cells_come_into_free_ones()
    {
        m_game.Api.TryReceiveItem(RulesGame.Item("Rope"), 7, ItemGatheringType.DEFAULT_ITEM);
        var saved = Save();
        var cells = (JObject)saved["items"]!;
        var last = cells.Properties().Last();
        // The property is taken out first and its value put back under the huge number. If loading
        // dropped it, the count of ropes below would fall short of the running game's.
        last.Remove();
        cells["2000000000"] = last.Value;

        var damaged = m_game.Serializer.DeserializeGameState(saved.ToString());

        Assert.InRange(damaged.inventory.items.Count, 1, 1000);
        Assert.Equal(m_game.State.inventory.GetItemCount("Rope"), damaged.inventory.GetItemCount("Rope"));
    }

    [Fact]
    public void What_updates_have_built_at_home_is_there_for_old_players_too()
    {
        // The edits below need a home with its machines in the save, so the visit comes first.
        m_game.Api.SetLastVisitedLocation(1, 1);
        var old = Save();
        // JSON values can't be removed from their property, so the property goes as a whole. The
        // other machine gets level 2 to show that adding the missing one doesn't reset those that
        // are there.
        old["homeLocationState"]!["craftMachines"]!["182"]!.Parent!.Remove();
        old["homeLocationState"]!["craftMachines"]!["181"]!["level"] = 2;

        Restart(old);

        var home = m_game.State.homeLocationState!;
        Assert.True(home.TryGetCraftMachine(182, out CraftMachine? _));
        Assert.True(home.TryGetCraftMachine(181, out CraftMachine? kept));
        Assert.Equal(2, kept!.level);
    }

    /// <summary>The satchel had a quest of its own in older versions.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void Whoever_has_sewn_the_satchel_need_not_sew_another(int sewn)
    {
        m_game.State.quests.TryAddQuest("Boards", out _);
        var old = Save();
        // Makes it an old save: no version, "Boards" without its last step, and the satchel as a
        // quest of its own with 0 or 1 sewn. Loading must bring the step back, completed only for
        // 1.
        old.Remove("version");
        var quests = (JArray)old["quests"]!["states"]!;
        var boards = quests.First(q => (string?)q["questId"] == "Boards");
        boards["steps"]!.Last!.Remove();
        quests.Add(JObject.FromObject(new { questId = "MoreRoom", questType = boards["questType"], steps = new[] { new { value = sewn } } }));

        Restart(old);

        m_game.State.quests.TryFindState("Boards", out QuestState? quest);
        Assert.Equal(sewn == 1, quest!.steps[^1].isCompleted);
    }

    /// <summary>Old saves lack what came later. What can't be done without is told at once, before anything is saved over it.</summary>
    [Fact]
    public void A_save_that_lacks_any_one_thing_is_refused_or_can_be_played()
    {
        var player = new HonestPlayer(m_game);
        player.PlayTutorial();
        player.PlayEvening();
        var whole = Save();
        // Numbers as names are ids or cells and are left out. Of the others, one is tried per name
        // and top-level branch: "items.3.count" and "items.7.count" both give ("count", "items"),
        // so the second is skipped. This keeps the number of restarts low.
        var properties = whole.Descendants().OfType<JProperty>().Where(p => !int.TryParse(p.Name, out _)).DistinctBy(p => (p.Name, p.Parent!.Parent?.Path.Split('.')[0]));
        foreach (var path in properties.Select(p => p.Path).ToList())
        {
            var damaged = (JObject)whole.DeepClone();
            damaged.SelectToken(path)!.Parent!.Remove();
            try
            {
                // Tried apart from the restart, so that only a refusal while reading is accepted.
                // Any other exception, or one from playing on, fails the test.
                m_game.Serializer.DeserializeGameState(damaged.ToString());
            }
            catch (JsonSerializationException)
            {
                continue;
            }
            Restart(damaged);
            m_game.Api.SetLastVisitedLocation(1, 1);
            Assert.True(m_game.State.playerState is { health: > 0, maxHealth: > 0 }, $"dead without {path}");
        }
    }

    private JObject Save() => JObject.Parse(m_game.Serializer.Serialize(m_game.State));

    private void Restart(JObject saved)
    {
        m_game.Save.Text = saved.ToString();
        m_game.Restart();
    }
}
