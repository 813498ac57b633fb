using System.Text.RegularExpressions;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Quarry.Engine.Files;

namespace AV.Q4.Server.MetaServerNet;

/// <summary>Where config files lie and how they are written.</summary>
public static partial class ConfigStorageUtils
{
    private const string JSON_EXT = ".json.txt";
    private const string LOCATIONS_FOLDER = "Locations";
    private const string LOCATIONS_PREFIX = "Locations_";

    /// <exception cref="ArgumentException">The name, which comes from a server, would lead somewhere else.</exception>
    public static string GetFilePath(string folder, string name)
    {
        if (!PlainName().IsMatch(name) || name.Contains("..")) throw new ArgumentException($"\"{name}\" is no name of a config");
        var path = name.StartsWith(LOCATIONS_PREFIX, StringComparison.Ordinal)
            ? Path.Combine(folder, LOCATIONS_FOLDER, name[LOCATIONS_PREFIX.Length..] + JSON_EXT)
            : Path.Combine(folder, name + JSON_EXT);
        var root = Path.GetFullPath(folder) + Path.DirectorySeparatorChar;
        return Path.GetFullPath(path).StartsWith(root, StringComparison.Ordinal)
            ? path
            : throw new ArgumentException($"\"{name}\" leads out of the folder");
    }

    public static void WriteBeautifiedJsonToFile(string json, string path) => AtomicFile.Write(path, Beautify(json));

    /// <exception cref="JsonException">The text is no JSON.</exception>
    internal static string Beautify(string json)
    {
        // Texts that look like dates must stay as they were written.
        using var reader = new JsonTextReader(new StringReader(json))
        {
            DateParseHandling = DateParseHandling.None,
            FloatParseHandling = FloatParseHandling.Decimal
        };
        return JToken.ReadFrom(reader).ToString(Formatting.Indented);
    }

    [GeneratedRegex(@"^[A-Za-z0-9_.\-]+\z")]
    private static partial Regex PlainName();
}
