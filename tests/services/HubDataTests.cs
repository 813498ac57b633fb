using System.Text.Json.Nodes;
using Quarry.Meta.Tests;

namespace Quarry.Services.Tests;

/// <summary>Whatever a file of the hub names exists in another one.</summary>
public sealed class HubDataTests
{
    private static readonly string[] s_languages = ["En", "Ru", "Es", "Pt"];

    private readonly Dictionary<string, JsonNode> m_files = Directory.GetFiles(HubFiles.Folder, "*.json", SearchOption.AllDirectories)
        .ToDictionary(f => Path.GetFileNameWithoutExtension(f), f => JsonNode.Parse(File.ReadAllText(f))!);

    [Fact]
    public void Every_named_text_exists_in_every_language()
    {
        var tables = s_languages.Select(l => m_files["locales" + l]["locales"]!.AsObject()).ToList();
        var keys = tables.SelectMany(t => t).Select(t => t.Key).Distinct().ToList();
        var named = All().Where(v => v.Name.Contains("locale", StringComparison.OrdinalIgnoreCase) || (v.File is "quests__daily" or "quests__single" or "previewUI" or "collectionsUI" && v.Name is "title" or "description" or "name")).Where(v => !v.File.StartsWith("locales"))
            .Select(v => v.Value).Concat(Ids("avatarAppearance__items").Concat(Ids("expPot__items")).Select(i => i + "_name"));
        NoneOf(from key in keys.Concat(named).Distinct() from language in s_languages where string.IsNullOrWhiteSpace((string?)m_files["locales" + language]["locales"]![key]) select $"{key} in {language}");
    }

    [Fact]
    public void Every_reward_exists_and_holds_what_there_is()
    {
        var rewards = m_files.Where(f => f.Key.EndsWith("__rewards")).ToDictionary(f => f.Key, f => f.Value.AsArray());
        var named = All().Where(v => v.Name == "rewardId" || v.Value.StartsWith("common_") || v.Value.StartsWith("quest_") && v.Name == "rewardId").Select(v => v.Value).Where(v => v.Length > 0).Distinct();
        NoneOf(named.Where(id => rewards.GetValueOrDefault(id.Split('_')[0] + "__rewards")?.Any(r => (string?)r!["id"] == id) != true));

        var currencies = m_files["newPlayer"]["currencies"]!.AsObject().Select(c => c.Key).ToList();
        var items = new[] { "card__items", "expPot__items", "avatarAppearance__items", "cert__items" }.SelectMany(Ids).ToHashSet();
        NoneOf(from table in rewards.Values
               from reward in table
               from position in reward!["positions"]!.AsArray().SelectMany(g => g!.AsArray())
               let id = (string?)position!["params"]!["id"]
               where (string?)position["type"] switch { "currency" => !currencies.Contains(id!), "item" or "expPot" => !items.Contains(id!), "fiatCurrency" => id != "AVMT", "experience" or "dqExp" => false, _ => true }
               select $"{reward["id"]}: {id}");
        NoneOf(m_files["newPlayer"]["items"]!.AsArray().Concat(m_files["veteran"]["items"]!.AsArray()).Select(i => (string)i!).Where(i => !items.Contains(i)));
    }

    [Fact]
    public void Every_card_has_its_album_its_looks_and_a_way_up()
    {
        var cards = Ids("card__items").ToList();
        Assert.Equal(cards.Order(), m_files["collections"].AsArray().SelectMany(c => c!["itemIds"]!.AsArray()).Select(i => (string)i!).Order());
        Assert.Equal(cards, Ids("cardsUI"));
        Assert.Equal(Ids("collections"), Ids("collectionsUI"));
        var rarities = Ids("rarity").ToList();
        foreach (var rarity in rarities)
        {
            var ways = m_files["collectionSettings"]["upgradeItemStrategy"]![rarity]!.AsObject();
            Assert.Equal(["2", "3", "4", "5"], ways.Select(w => w.Key));
            Assert.All(ways, w => Assert.Equal(2, w.Value!.AsArray().Count));
        }
        NoneOf(All().Where(v => v.Name == "rarity" && v.Value.Length > 0).Select(v => v.Value).Except([.. rarities, "same", "samePlus"]));
    }

    [Fact]
    public void Every_chest_can_be_paid_for_and_opened()
    {
        Assert.Equal(Ids("gachies"), Ids("gachiesUi"));
        Assert.Equal(Ids("gachies").Order(), m_files["gameSettings"]["gachas"]!.AsObject().Select(g => (string)g.Value!).Order());
        Assert.All(m_files["gachiesUi"].AsArray(), c => Assert.Equal(100, c!["rarityParams"]!.AsObject().Sum(r => (double)r.Value!["dropChance"]!), 6));
        Assert.All(m_files["gachies"].AsArray(), c => Assert.NotNull(m_files["newPlayer"]["currencies"]![(string)c!["opening"]!["currencyId"]!]));
    }

    [Fact]
    public void Every_step_of_a_tutorial_leads_on_and_is_described()
    {
        foreach (var tutorial in m_files["tutorials"].AsArray())
        {
            var steps = tutorial!["steps"]!.AsArray().Select(s => (string)s!["id"]!).ToList();
            NoneOf(tutorial["steps"]!.AsArray().SelectMany(s => s!["actions"]!.AsObject()).Select(a => (string)a.Value!["nextStep"]!).Except(steps));
            var shown = m_files["tutorialsUI"].AsArray().Single(t => (string?)t!["id"] == (string?)tutorial["id"])!["steps"]!.AsArray().Select(s => (string)s!["id"]!);
            Assert.Equal(steps, shown);
        }
    }

    [Fact]
    public void Every_kind_of_clothes_can_be_improved_to_the_end()
    {
        var settings = m_files["avatarAppearanceItemsSettings"];
        var buffs = Ids("property__buffs").ToHashSet();
        for (var level = 1; level <= (int)settings["maxLevel"]!; level++)
        {
            foreach (var rarity in Ids("rarity"))
            {
                Assert.True((int)settings["merge"]![rarity]![$"{level}"]!["requiredExp"]! > 0);
                Assert.All(m_files["avatarAppearanceBuffsMaps"].AsArray(), m => Assert.Subset(buffs, m!["rarities"]![rarity]![$"{level}"]!.AsArray().Select(b => (string)b!).ToHashSet()));
            }
        }
        Assert.Equal(Ids("avatarAppearance__items"), m_files["avatarItemsConfiguration"].AsArray().Select(i => (string)i!["key"]!));
    }

    /// <summary>Names all mistakes at once.</summary>
    private static void NoneOf(IEnumerable<object> wrong) => Assert.Equal("", string.Join("\n", wrong));

    private IEnumerable<string> Ids(string file) => m_files[file].AsArray().Select(e => (string)e!["id"]!);

    /// <summary>Every text value with the name of its field.</summary>
    private IEnumerable<(string File, string Name, string Value)> All() => m_files.SelectMany(f => Walk(f.Value, "").Select(v => (f.Key, v.Name, v.Value)));

    private static IEnumerable<(string Name, string Value)> Walk(JsonNode? node, string name) => node switch
    {
        JsonObject o => o.SelectMany(p => Walk(p.Value, p.Key)),
        JsonArray a => a.SelectMany(e => Walk(e, name)),
        JsonValue v when v.TryGetValue(out string? text) => [(name, text)],
        _ => [],
    };
}
