using System.Text.RegularExpressions;
using Quarry.Engine;

namespace Quarry.App.Checking;

/// <summary>Finds classes made for content that the game can't meet: no scene, no template, no data and no code names them.</summary>
public static partial class PlacementCheck
{
    private static readonly string[] s_code = ["engine", "toolkit", "game", "meta", "sdk", "services", "app", "builder"];

    public static List<string> Run(string source)
    {
        var unnamed = ClassRegistry.Names.ToHashSet();
        var names = unnamed.GetAlternateLookup<ReadOnlySpan<char>>();
        foreach (var file in Directory.EnumerateFiles(source, "*.xml", SearchOption.AllDirectories).Concat(Code(source)))
        {
            var text = File.ReadAllText(file);
            // A class that speaks of itself isn't used yet.
            if (file.EndsWith(".cs", StringComparison.Ordinal)) text = OwnWords().Replace(text, "");
            foreach (var word in Word().EnumerateMatches(text)) names.Remove(text.AsSpan(word.Index, word.Length));
        }
        return [.. unnamed.Order(StringComparer.Ordinal)];
    }

    /// <summary>The files of code and shaders that belong to the content.</summary>
    internal static IEnumerable<string> Code(string source) =>
        s_code.Select(f => Path.Combine(source, "..", f)).Where(Directory.Exists)
            .SelectMany(f => Directory.EnumerateFiles(f, "*", SearchOption.AllDirectories))
            .Where(f => Path.GetExtension(f) is ".cs" or ".glsl");

    [GeneratedRegex(@"//.*|class \w+|Log<\w+>")]
    private static partial Regex OwnWords();

    [GeneratedRegex(@"\w+")]
    private static partial Regex Word();
}
