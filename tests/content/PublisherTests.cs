using Quarry.App.Checking;
using Quarry.App.Publishing;
using Quarry.Engine;

namespace Quarry.Content.Tests;

public sealed class PublisherTests
{
    private static readonly string s_content = Path.Combine(Application.ContentPath, "../../content");

    public PublisherTests() => GameCheck.Prepare();

    [Theory]
    [InlineData("Abilities", "\"cooldown\": 4,", "\"cooldown\": 5,", null)]
    [InlineData("Abilities", "\"cooldown\": 4,", "\"cooldown\": -4,", "Cooldown must be positive for ability Roll")]
    [InlineData("Quests", "[", "{", "Invalid property identifier")]
    // The changed file is right by itself, but others name the item that it no longer has.
    [InlineData("InventoryItems", "\"Wood\"", "\"Logs\"", "there is no item \"Wood\"")]
    [InlineData("Passwords", "", "", "the game reads no such file")]
    public void Only_files_with_which_games_still_start_are_published(string name, string old, string changed, string? mistake)
    {
        var file = Path.Combine(s_content, "Configs", name + ".json");
        var text = File.Exists(file) ? File.ReadAllText(file) : "[]";
        var at = text.IndexOf(old, StringComparison.Ordinal);
        var mistakes = Publisher.FindMistakes(s_content, new Dictionary<string, string> { [name] = text[..at] + changed + text[(at + old.Length)..] });
        if (mistake == null) Assert.Empty(mistakes);
        else Assert.Contains(mistakes, m => m.Contains(mistake));
    }
}
