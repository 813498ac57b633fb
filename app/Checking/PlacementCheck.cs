using System.Text.RegularExpressions;
using Quarry.Engine;

namespace Quarry.App.Checking;

/// <summary>Finds classes made for content that the game can't meet: no scene, no template, no data and no code names them.</summary>
public static partial class PlacementCheck
{
    private static readonly string[] s_code = ["engine", "toolkit", "game", "meta", "sdk", "app", "builder"];

    public static List<string> Run(string source)
    {
        var code = s_code.Select(f => Path.Combine(source, "..", f)).Where(Directory.Exists).ToList();
        var unnamed = ClassRegistry.Names.ToHashSet();
        var names = unnamed.GetAlternateLookup<ReadOnlySpan<char>>();
        foreach (var file in Files(source, "*.xml").Concat(code.SelectMany(f => Files(f, "*.cs"))))
        {
            var text = File.ReadAllText(file);
            // A class that speaks of itself isn't used yet.
            if (file.EndsWith(".cs", StringComparison.Ordinal)) text = OwnWords().Replace(text, "");
            foreach (var word in Word().EnumerateMatches(text)) names.Remove(text.AsSpan(word.Index, word.Length));
        }
        return [.. unnamed.Order(StringComparer.Ordinal)];

        static IEnumerable<string> Files(string folder, string pattern) => Directory.EnumerateFiles(folder, pattern, SearchOption.AllDirectories);
    }

    [GeneratedRegex(@"//.*|class \w+|Log<\w+>")]
    private static partial Regex OwnWords();

    [GeneratedRegex(@"\w+")]
    private static partial Regex Word();
}
