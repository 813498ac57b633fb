using Quarry.App.Checking;
using Quarry.Engine;

namespace Quarry.Content.Tests;

public sealed class SpellingCheckTests
{
    /// <summary>Puts a letter too many into each name of the game's data.</summary>
    [Fact]
    public void Every_slip_in_a_name_is_noticed()
    {
        GameCheck.Prepare();
        var check = new SpellingCheck(Path.GetFullPath(Path.Combine(Application.ContentPath, "../../content")));
        // What begins with "#" is checked where the file is read.
        var slips = check.Names.Where(n => n.Text.Count(char.IsLetter) > 2 && !n.Text.Contains('#')).Select(n => (n.Field, Text: Slip(n.Text))).ToList();

        Assert.True(slips.Count > 10_000);
        Assert.Equal([], slips.Where(s => check.FindLonely(s.Text, 0) == null).Select(s => $"{s.Field}: {s.Text}"));
    }

    private static string Slip(string text) => text.Insert(text.IndexOf(text.First(char.IsLetter)) + 1, "q");
}
