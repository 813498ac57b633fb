/*
 * Reads lines from standard input, carries each out on one `RulesGame` and prints which values of
 * the serialized state differ afterwards. `Run` handles the few words of the console itself and
 * hands the rest to `Call`, which finds the method of `IServerApi` by name and number of words and
 * has `ArgumentReader` convert them. `Main` keeps the state before the line as a flat table and
 * compares it with the one after. An exception ends only its line, and what had changed until then
 * is still printed.
 */
using System.Globalization;
using System.Reflection;
using AV.Q4.Shared;
using Newtonsoft.Json.Linq;

namespace Quarry.Rules.Tests.Console;

/// <summary>
/// Plays the rules from the keyboard or a script: `dotnet run --project tests/rules [&lt; FILE]`. Each line is an operation
/// with its arguments, such as "TryReceiveItem Wood 5 DEFAULT_ITEM" or "TransferItem bag:0 primary"; what changed in the save
/// is printed below. Also: "wait 2h", "restart", "state", "help".
/// </summary>
public static class RulesConsole
{
    /// <summary>
    /// Special names are the accessors of properties, which nobody types.
    /// </summary>
    private static readonly List<MethodInfo> s_operations = [.. typeof(IServerApi).GetMethods().Where(m => !m.IsSpecialName)];

    public static void Main()
    {
        using var game = new RulesGame(seed: Environment.TickCount);
        var before = Read(game);
        while (System.Console.ReadLine() is { } line)
        {
            var words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            if (words.Length == 0 || words[0].StartsWith('#')) continue;
            System.Console.WriteLine("> " + line);
            try
            {
                Run(game, words);
            }
            catch (Exception e)
            {
                // `Invoke` wraps what an operation throws in an exception of its own, whose
                // message doesn't tell the cause; the inner one does.
                System.Console.WriteLine((e.InnerException ?? e).Message);
            }
            var after = Read(game);
            PrintChanges(before, after);
            before = after;
        }
    }

    private static void Run(RulesGame game, string[] words)
    {
        // These words must be typed in lower case, unlike the names of operations: "Wait 2h" would
        // be looked up as an operation and refused.
        switch (words[0])
        {
            case "help":
                foreach (var operation in s_operations) System.Console.WriteLine(Describe(operation));
                break;
            case "state":
                System.Console.WriteLine(JToken.Parse(game.Serializer.Serialize(game.State)));
                break;
            case "restart":
                game.Restart();
                break;
            case "wait":
                game.Pass(ReadTime(words[1]));
                break;
            default:
                Call(game, words);
                break;
        }
    }

    private static void Call(RulesGame game, string[] words)
    {
        var named = s_operations.FindAll(m => m.Name.Equals(words[0], StringComparison.OrdinalIgnoreCase));
        if (named.Count == 0) throw new ArgumentException($"There is no operation {words[0]}; see \"help\".");
        var reader = new ArgumentReader(game, words.AsSpan(1));
        // The first overload with the right number of typed parameters is taken. "TryReceiveItem
        // Wood 5 DEFAULT_ITEM" has four words, so three parameters are wanted. If none fits, the
        // error shows how the first one is called.
        var operation = named.Find(m => ArgumentReader.Count(m) == words.Length - 1) ?? throw new ArgumentException(Describe(named[0]));
        var arguments = reader.Read(operation);
        var result = operation.Invoke(game.Api, arguments);
        if (result is Task task) game.Run(() => task);
        else if (result != null) System.Console.WriteLine(result);
        // `Invoke` puts the out values into the same array, so they are there only after the call.
        foreach (var parameter in operation.GetParameters().Where(p => p.IsOut)) System.Console.WriteLine($"{parameter.Name}: {arguments[parameter.Position]}");
    }

    private static string Describe(MethodInfo operation) =>
        $"{operation.Name} {string.Join(' ', ArgumentReader.Asked(operation).Select(p => $"{p.Name}:{p.ParameterType.Name}"))}";

    private static TimeSpan ReadTime(string text)
    {
        // The last character is the unit and the rest the amount: "1.5d" gives 36 hours.
        var amount = double.Parse(text[..^1], CultureInfo.InvariantCulture);
        return text[^1] switch
        {
            's' => TimeSpan.FromSeconds(amount),
            'm' => TimeSpan.FromMinutes(amount),
            'h' => TimeSpan.FromHours(amount),
            'd' => TimeSpan.FromDays(amount),
            _ => throw new FormatException("A time ends with s, m, h or d."),
        };
    }

    /// <summary>
    /// Only single values are kept, each under its full path. An empty object or list has none and
    /// so doesn't show up.
    /// </summary>
    private static Dictionary<string, string> Read(RulesGame game) =>
        JObject.Parse(game.Serializer.Serialize(game.State)).Descendants().OfType<JValue>().ToDictionary(v => v.Path, v => v.ToString(CultureInfo.InvariantCulture));

    private static void PrintChanges(Dictionary<string, string> before, Dictionary<string, string> after)
    {
        const int Most = 20;
        // A path missing on one side gives null, which differs from any text, even the empty one
        // of a JSON null. Things added or removed are therefore changes too, printed with "-" for
        // the missing side.
        var changed = before.Keys.Union(after.Keys).Where(p => before.GetValueOrDefault(p) != after.GetValueOrDefault(p)).ToList();
        foreach (var path in changed.Take(Most)) System.Console.WriteLine($"  {path}: {before.GetValueOrDefault(path, "-")} -> {after.GetValueOrDefault(path, "-")}");
        if (changed.Count > Most) System.Console.WriteLine($"  and {changed.Count - Most} more");
    }
}
