using System.IO.Enumeration;
using System.Text.RegularExpressions;
using System.Xml;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Quarry.Engine;

namespace Quarry.App.Checking;

/// <summary>
/// Finds slips of the pen in names, whatever they name. A name stands in two places at least: where a thing is made, and
/// where it is used. So a word that nothing else in the data and no code knows leads nowhere.
/// </summary>
public sealed partial class SpellingCheck
{
    /// <summary>What records call themselves. Whoever asks for one by a wrong name is found there.</summary>
    private const string OwnNames = "(own)";

    /// <summary>Fields whose words may stand alone: texts for people, and names that nobody has to ask for.</summary>
    private static readonly string[] s_free =
    [
        "*title", "*description", "*text", "Texts/*", "Hub/Configs/locales*", "Hub/Economy/mails*", "Hub/Economy/site*",
        "* object@name", "* object@id", "* use@name", "* use@id", "* set@name", "* set@id", "*@reuseId", "*DevKey", "*Token", "Scenes/Probe/*",
        OwnNames, "Hub/Economy/veteran.json name", "Hub/Configs/gameEventsUI.json key", "Hub/Configs/gameSettings.json event_*",
    ];

    /// <summary>How many names have each word.</summary>
    private readonly Dictionary<string, int> m_data;
    private readonly HashSet<string> m_code;

    public SpellingCheck(string source)
    {
        var files = Directory.EnumerateFiles(source, "*", SearchOption.AllDirectories);
        var all = files.SelectMany(f => Read(f, Path.GetRelativePath(source, f).Replace('\\', '/'))).ToList();
        Names = all.FindAll(n => !Array.Exists(s_free, f => FileSystemName.MatchesSimpleExpression(f, n.Field)));
        m_data = all.SelectMany(n => WordsIn(n.Text).Distinct()).CountBy(w => w).ToDictionary();
        // Data names a field "m_speed" as "speed".
        m_code = PlacementCheck.Code(source).SelectMany(f => WordsIn($"{Path.GetFileName(f)}\n{Comment().Replace(File.ReadAllText(f), "")}"))
            .SelectMany(w => (string[])[w, AuthoredMember.FileName(w)]).ToHashSet();
    }

    /// <param name="Field">The file and the field in it, such as "Configs/Shop.json icon" or "Ui/Energy.xml Label@key".</param>
    public sealed record Name(string File, int Line, string Field, string Text);

    public IReadOnlyList<Name> Names { get; }

    public IEnumerable<ContentException> Run() =>
        from name in Names
        let word = FindLonely(name.Text, 1)
        where word != null
        select new ContentException(name.File, name.Line, $"Nothing else knows the name \"{word}\".");

    /// <summary>The first word that no code knows, and that stands in the data no more than so many times.</summary>
    public string? FindLonely(string text, int times) =>
        text.Split(';', StringSplitOptions.TrimEntries).Where(t => !Assets.Exists(t)).SelectMany(WordsIn)
            .FirstOrDefault(w => m_data.GetValueOrDefault(w) <= times && !m_code.Contains(w));

    /// <summary>All texts of a data file, and the keys of its records.</summary>
    private static IEnumerable<Name> Read(string file, string name) => Path.GetExtension(file) switch
    {
        ".json" => from token in NameCheck.ReadJson(file)
                   where token is JProperty or JValue { Type: JTokenType.String }
                   let key = token.AncestorsAndSelf().OfType<JProperty>().FirstOrDefault()?.Name
                   let field = OwnName().IsMatch(token.Path) ? OwnNames : $"{name} {key}"
                   select new Name(file, ((IJsonLineInfo)token).LineNumber, field, token is JProperty ? key : $"{token}"),
        ".xml" => from attribute in NameCheck.ReadXml(file)
                  select new Name(file, ((IXmlLineInfo)attribute).LineNumber, $"{name} {attribute.Parent!.Name}@{attribute.Name}", attribute.Value),
        _ => [],
    };

    private static IEnumerable<string> WordsIn(string text) =>
        Word().Matches(text).Select(m => m.Value.Trim('_')).Where(w => w.Any(char.IsLetter) && w[0] != '#');

    /// <summary>Two underscores part words. What begins with "#" is a colour, or an object of the same file.</summary>
    [GeneratedRegex(@"#[^\s;]*|((?!__)\w)+")]
    private static partial Regex Word();

    [GeneratedRegex(@"^\w*\[\d+\]\.(name|id|key)$")]
    private static partial Regex OwnName();

    /// <summary>The slashes of a web address begin none.</summary>
    [GeneratedRegex(@"(?<!:)//.*")]
    private static partial Regex Comment();
}
