using Ambervale.Net.Auth.Command;
using AV.Q4.Server.ConfigServer;
using AV.Q4.Server.MetaServerNet;
using AV.Q4.Shared.Configs;
using AV.Q4.Shared.Configs.Abilities;
using AV.Q4.Shared.Configs.Character;
using AV.Q4.Shared.Configs.Checking;
using AV.Q4.Shared.Configs.Craft;
using AV.Q4.Shared.Configs.Fatalities;
using AV.Q4.Shared.Configs.Items;
using AV.Q4.Shared.Configs.Quest;
using AV.Q4.Logs;
using AV.Q4.Logs.LogWriters;
using KeelDI;
using Quarry.App.Checking;
using Quarry.Engine;

namespace Quarry.App.Publishing;

/// <summary>
/// Gives players changed config files under a version: `--publish VERSION FILE...`. Their games take them at the next start,
/// so nothing is sent that any game would stumble over.
/// </summary>
public static class Publisher
{
    private const string Server = "https://game.quarry.test";

    /// <summary>How each file is read by itself. Mistakes between files are found later, by the check of all files together.</summary>
    private static readonly Dictionary<string, Action<KeelContainer, string>> s_families = new()
    {
        ["InventoryItems"] = (container, text) => ItemConfigInitializer.LoadItemConfigsFromJson(container, text),
        ["Fatalities"] = (container, text) => FatalityConfigInitializer.LoadConfigsFromJson(container, text),
        ["Abilities"] = (container, text) => AbilityConfigInitializer.LoadConfigsFromJson(container, text),
        ["Enemies"] = (container, text) => CharacterConfigInitializer.LoadCharacterConfigsFromJson(container, text),
        ["Quests"] = QuestsConfigInitializer.LoadAndValidateFromJson,
        ["CraftRecipes"] = (container, text) => CraftConfigInitializer.LoadRecipesConfig(container, text),
    };

    public static int Run(string version, IReadOnlyList<string> files)
    {
        GameCheck.Prepare();
        // The readers' own log lines are switched off: this program prints each mistake with its file and line.
        LogMain.InitNoLogs();
        LocalServers.FindElsewhere();
        var texts = files.ToDictionary(f => Path.GetFileNameWithoutExtension(f), File.ReadAllText);
        var mistakes = FindMistakes("content", texts);
        foreach (var mistake in mistakes) Console.WriteLine(mistake);
        if (mistakes.Count > 0)
        {
            Console.WriteLine("Nothing was published.");
            return 1;
        }
        LogMain.Initialize(new ConsoleLogWriter("{%message}"), (typeof(NetworkService), VerbosityLevel.ERROR));
        var sending = Send(version, texts);
        while (!sending.IsCompleted) GameLoop.RunFrame(0.01f);
        Console.WriteLine(sending.Exception?.GetBaseException().Message ?? sending.Result ?? $"Players get version {version} at their next start.");
        return sending.IsCompletedSuccessfully && sending.Result == null ? 0 : 1;
    }

    /// <param name="content">The folder with all other files.</param>
    /// <param name="texts">By file name without its ending.</param>
    public static List<string> FindMistakes(string content, IReadOnlyDictionary<string, string> texts)
    {
        string? Read(string file) =>
            texts.GetValueOrDefault(Path.GetFileNameWithoutExtension(file)) is { } changed && file == $"Configs/{Path.GetFileName(file)}" ? changed
            : Path.Combine(content, file) is var path && File.Exists(path) ? File.ReadAllText(path)
            : null;

        var mistakes = texts.Keys.Where(name => !File.Exists(Path.Combine(content, "Configs", name + ".json")))
            .Select(name => $"{name}: the game reads no such file").ToList();
        foreach (var (name, text) in texts)
        {
            if (s_families.TryGetValue(name, out var load) && TryLoad(load, text, Read) is { } reason) mistakes.Add($"{name}: {reason}");
        }
        return mistakes.Count > 0 ? mistakes : [.. ConfigCheck.Run(Read).Select(m => m.ToString())];
    }

    private static string? TryLoad(Action<KeelContainer, string> load, string text, Func<string, string?> read)
    {
        var container = new KeelContainer();
        container.RegisterInstance<IConfigProvider>(new ConfigProvider(new TextSource(read)));
        container.RegisterSingleton<JsonObjectReader>(LifeTime.Global);
        container.RegisterSingleton<ConfigLoader>(LifeTime.Global);
        try
        {
            // Recipes refer to items, so the items must be loaded first.
            container.RegisterInstance(ItemConfigInitializer.LoadItemConfigs(container));
            load(container, text);
            return null;
        }
        catch (Exception e) when (e is ConfigException or ArgumentException)
        {
            return (e.InnerException ?? e).Message;
        }
    }

    /// <returns>Why it didn't work; null when it did.</returns>
    private static async Task<string?> Send(string version, Dictionary<string, string> texts)
    {
        var token = Environment.GetEnvironmentVariable("QUARRY_API_TOKEN");
        if (string.IsNullOrEmpty(token)) return "Whoever publishes needs the servers' token in QUARRY_API_TOKEN.";
        var network = new NetworkService(new NetworkSettings(Server), token);
        foreach (BaseCommand command in (BaseCommand[])[.. texts.Select(t => new SetConfigCommand(t.Key, t.Value, version)), new SetConfigsToCdnCommand(version)])
        {
            try
            {
                await network.ExecuteCommand(command);
            }
            catch (AuthorizationException)
            {
                return "The servers refuse this token.";
            }
            if (!command.Success) return command.ErrorMessage;
        }
        return null;
    }

    private sealed class TextSource(Func<string, string?> read) : IConfigSource
    {
        public string? GetText(string name) => read("Configs/" + name);
    }
}
