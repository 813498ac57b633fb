using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Quarry.Engine;

namespace Quarry.Content.Tests;

/// <summary>Mistakes in texts that people overlooked more than once.</summary>
public sealed class TextRulesTests
{
    private static readonly string s_content = Path.GetFullPath(Path.Combine(Application.ContentPath, "../../content"));

    public static TheoryData<string> Files() =>
        [.. ((string[])["Texts", "Hub/Configs", "Hub/Economy"]).SelectMany(f => Directory.GetFiles(Path.Combine(s_content, f), "*.json")).Select(f => Path.GetRelativePath(s_content, f)).Order()];

    /// <summary>Of two entries with the same key only the last is used, so changes to the first would have no effect.</summary>
    [Theory]
    [MemberData(nameof(Files))]
    public void No_key_stands_twice(string file) => Read(file);

    [Fact]
    public void Every_letter_speaks_all_languages_of_the_hub()
    {
        var languages = ((JObject)Read("Hub/Economy/letters.json"))["welcome"]!.Children<JProperty>().Select(p => p.Name).ToHashSet();
        Assert.Equal(4, languages.Count);
        Assert.All(((JObject)Read("Hub/Economy/letters.json")).Properties(), letter => Assert.Equal(languages, letter.Value.Children<JProperty>().Select(p => p.Name).ToHashSet()));
    }

    [Theory]
    [InlineData("En")]
    [InlineData("Ru")]
    [InlineData("Es")]
    [InlineData("Pt")]
    public void No_two_quests_of_the_hub_have_one_title(string language) =>
        Assert.Equal([], Repeated(((JObject)Read($"Hub/Configs/locales{language}.json")["locales"]!).Properties()
            .Where(p => p.Name.StartsWith("quest_", StringComparison.Ordinal) && p.Name.EndsWith("_title", StringComparison.Ordinal)).Select(p => (string)p.Value!)));

    [Theory]
    [InlineData("en")]
    [InlineData("ru")]
    public void No_two_quests_of_the_game_have_one_title(string language)
    {
        var titles = (JObject)Read("Texts/Quests.json");
        Assert.Equal([], Repeated(Read("Configs/Quests.json").Select(q => (string)titles[(string)q["titleLocKey"]!]![language]!)));
    }

    private static IEnumerable<string> Repeated(IEnumerable<string> titles) => titles.GroupBy(t => t).Where(g => g.Count() > 1).Select(g => g.Key);

    private static JToken Read(string file)
    {
        using var reader = new JsonTextReader(File.OpenText(Path.Combine(s_content, file)));
        return JToken.ReadFrom(reader, new JsonLoadSettings { DuplicatePropertyNameHandling = DuplicatePropertyNameHandling.Error });
    }
}
