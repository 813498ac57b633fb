using System.Text.RegularExpressions;
using Quarry.Engine;

namespace Quarry.Content.Tests;

public sealed partial class TextsInCodeTests : IDisposable
{
    private static readonly string s_root = Path.GetFullPath(Path.Combine(Application.ContentPath, "../.."));

    /// <summary>The content check covers the keys that content uses. This covers those that only code uses.</summary>
    [Fact]
    public void Every_text_that_code_asks_for_exists()
    {
        EngineParts.Start();
        Assets.AddFolder(Application.ContentPath);
        var used = (
            from folder in (string[])["game", "toolkit", "meta"]
            where Directory.Exists(Path.Combine(s_root, folder))
            from file in Directory.EnumerateFiles(Path.Combine(s_root, folder), "*.cs", SearchOption.AllDirectories)
            from Match match in TextKey().Matches(File.ReadAllText(file))
            select (File: Path.GetRelativePath(s_root, file), Table: match.Groups["table"] is { Success: true } table ? table.Value : "UI", Key: match.Groups["key"].Value)).ToList();
        Assert.NotEmpty(used);
        Assert.Equal([], used.Where(u => !Localization.Has(u.Table, u.Key)));
    }

    public void Dispose() => GameLoop.Reset();

    [GeneratedRegex("""(?:(?:Localization\.Get|new LocalizedString)\("(?<table>\w+)", |SetStatus\()"(?<key>\w+)"\s*[,)]""")]
    private static partial Regex TextKey();
}
