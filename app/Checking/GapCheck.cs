using System.Text.RegularExpressions;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Quarry.Engine;

namespace Quarry.App.Checking;

/// <summary>
/// Finds records that lack a field which all others of their kind have, and numbers below 0. Readers take what is left out
/// for 0 or nothing, and the game starts all the same.
/// </summary>
internal static partial class GapCheck
{
    /// <summary>Of fewer records, one may well be different.</summary>
    private const int Many = 5;

    /// <summary>Fields that may be left out, even if only one record does so.</summary>
    private static readonly string[] s_free = ["ability", "uncommon"];

    /// <summary>Places, and numbers whose -1 stands for none.</summary>
    private static readonly string[] s_belowZero = ["x", "y", "z", "maxStrength", "itemGatheringType"];

    private static readonly string[] s_amounts =
    [
        "size", "radius", "range", "volume", "intensity", "duration", "speed", "width", "height", "startSize", "startSpeed",
        "startLifetime",
    ];

    private static readonly JsonLoadSettings s_strict = new() { DuplicatePropertyNameHandling = DuplicatePropertyNameHandling.Error };

    public static IEnumerable<ContentException> Run(string source) =>
        Directory.EnumerateFiles(source, "*.json", SearchOption.AllDirectories).SelectMany(Check)
            .Concat(
                from file in Directory.EnumerateFiles(source, "*.xml", SearchOption.AllDirectories)
                from amount in NameCheck.ReadXml(file)
                where s_amounts.Contains(amount.Name.LocalName) && amount.Value.Split(' ', ';').Any(n => n.StartsWith('-'))
                select ContentException.At(file, amount, $"The {amount.Name} is {amount.Value}, which is less than nothing."));

    /// <summary>Files in which a comma is missing, or a name stands twice in one object.</summary>
    public static IEnumerable<ContentException> FindUnreadable(string source)
    {
        foreach (var file in Directory.EnumerateFiles(source, "*.json", SearchOption.AllDirectories))
        {
            ContentException? mistake = null;
            try
            {
                JToken.Parse(File.ReadAllText(file), s_strict);
            }
            catch (JsonReaderException e)
            {
                mistake = new ContentException(file, e.LineNumber, e.Message);
            }
            if (mistake != null) yield return mistake;
        }
    }

    private static List<ContentException> Check(string file)
    {
        var all = ((JContainer)JToken.Parse(File.ReadAllText(file))).DescendantsAndSelf().ToList();
        var records = all.OfType<JObject>().GroupBy(KindOf);
        return
        [
            .. from kind in records
               where kind.Count() >= Many
               from field in kind.SelectMany(r => r.Properties()).CountBy(p => p.Name)
               where field.Value == kind.Count() - 1 && !s_free.Contains(field.Key)
               select At(kind.First(r => r[field.Key] == null), $"It has no \"{field.Key}\", though all others of its kind do."),
            .. from number in all.OfType<JValue>()
               where number.Type is JTokenType.Integer or JTokenType.Float && (double)number < 0
               where !s_belowZero.Contains((number.Parent as JProperty)?.Name)
               select At(number, $"{number.Path} is {number}, which is less than nothing."),
        ];

        ContentException At(JToken where, string reason) => new(file, ((IJsonLineInfo)where).LineNumber, reason);
    }

    /// <summary>The place in the file without its numbers, and the type of the nearest record that has one.</summary>
    private static string KindOf(JToken token)
    {
        var type = token.AncestorsAndSelf().OfType<JObject>().Select(r => r["type"]).FirstOrDefault(t => t != null);
        return $"{Number().Replace(token.Path, "*")} {type}";
    }

    [GeneratedRegex(@"\d+")]
    private static partial Regex Number();
}
