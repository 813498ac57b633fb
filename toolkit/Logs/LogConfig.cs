/*
 * Turns a JSON list of name beginnings and levels into one level for each class that keeps a
 * logger. Read parses the list, collects the classes by reflection and matches them, longest
 * beginning first. Its result is what LogMain.Initialize takes as entries.
 */
using System.Reflection;
using Newtonsoft.Json;
using Newtonsoft.Json.Converters;

namespace AV.Q4.Logs;

/// <summary>A level for all classes whose qualified name begins like this.</summary>
public sealed class LogConfig
{
    [JsonProperty("nameSpace")] public string nameSpace { get; set; } = "";

    /// <summary>
    /// Written by name, such as "WARN"; if left out, it is DEBUG, the enum's zero.
    /// </summary>
    [JsonProperty("verbosityLevel"), JsonConverter(typeof(StringEnumConverter))]
    public VerbosityLevel verbosityLevel { get; set; }

    /// <summary>The level of each class that has a logger: the longest matching beginning decides.</summary>
    /// <exception cref="LogConfigException">The text is no list of levels.</exception>
    internal static List<(string ClassName, VerbosityLevel Level)> Read(string json)
    {
        var configs = Parse(json);
        var classes = ClassesWithLogger().ToList();
        var levels = new List<(string ClassName, VerbosityLevel Level)>();
        foreach (var config in configs.OrderByDescending(c => c.nameSpace.Length))
        {
            foreach (var name in classes.Where(c => c.StartsWith(config.nameSpace, StringComparison.Ordinal)))
            {
                // The first match stays. With "AV.Q4" at ERROR and "AV.Q4.Client" at DEBUG, a
                // class in AV.Q4.Client gets DEBUG, as the longer one came first. Classes that
                // nothing matches are left out of the result.
                if (!levels.Exists(l => l.ClassName == name)) levels.Add((name, config.verbosityLevel));
            }
        }
        return levels;
    }

    private static List<LogConfig> Parse(string json)
    {
        try
        {
            // The JSON text "null" gives no list, and this exception passes the catch below, as it
            // is no JsonException.
            return JsonConvert.DeserializeObject<List<LogConfig>>(json) ?? throw new LogConfigException("There is no list.");
        }
        catch (JsonException e)
        {
            throw new LogConfigException(e.Message, e);
        }
    }

    private static IEnumerable<string> ClassesWithLogger()
    {
        const BindingFlags Any = BindingFlags.Static | BindingFlags.Instance | BindingFlags.Public
            | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
        // Only fields declared as exactly ILog count, in assemblies whose name begins with
        // "Quarry.". DeclaredOnly keeps a class from counting for a field of its base.
        return from assembly in AppDomain.CurrentDomain.GetAssemblies()
               where assembly.GetName().Name?.StartsWith("Quarry.", StringComparison.Ordinal) == true
               from type in assembly.GetTypes()
               where type.GetFields(Any).Any(f => f.FieldType == typeof(ILog))
               select type.FullName;
    }
}

/// <summary>The file of log levels is wrong.</summary>
public sealed class LogConfigException(string message, Exception? inner = null) : Exception(message, inner);
