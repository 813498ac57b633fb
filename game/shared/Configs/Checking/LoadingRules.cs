using System.Text.RegularExpressions;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Quarry.Engine;

namespace AV.Q4.Shared.Configs.Checking;

/// <summary>What the game's own loaders refuse, and fields that none of its records has.</summary>
internal sealed class LoadingRules(ConfigFiles files) : IConfigSource
{
    private readonly List<string> m_read = [];

    private string file => m_read.LastOrDefault() ?? "Configs";

    public static void Check(ConfigFiles files) => new LoadingRules(files).Load();

    public string? GetText(string name)
    {
        m_read.Add("Configs/" + name);
        return files.GetText(file);
    }

    private void Load()
    {
        var container = new KeelContainer();
        container.RegisterInstance<IConfigProvider>(new ConfigProvider(this));
        container.RegisterSingleton<JsonObjectReader>(LifeTime.Global);
        var sink = EngineLog.Sink;
        try
        {
            // Links that lead nowhere are logged as well, but named by other rules with their lines.
            EngineLog.Sink = _ => { };
            JsonObjectDeserializer.OnMistake = Refuse;
            ConfigInitializer.LoadConfigs(container);
            CheckAbilities(container.Resolve<IConfigStorage<IAbilityConfig>>());
        }
        catch (Exception e)
        {
            var reason = $"the game wouldn't start: {(e.InnerException ?? e).Message}";
            if (e is not ConfigLoadingException && FindRecord(e.Message) is { } record) files.Refuse(true, record, reason);
            else files.Refuse(file, 1, reason);
        }
        finally
        {
            JsonObjectDeserializer.OnMistake = null;
            EngineLog.Sink = sink;
        }
    }

    /// <summary>What an ability's own settings lack counts as 0: a grenade without a radius hurts nobody.</summary>
    private void CheckAbilities(IConfigStorage<IAbilityConfig> abilities)
    {
        foreach (var record in files[ConfigFiles.Abilities])
        {
            var kind = abilities.GetConfig($"{record["name"]}")!.GetType().GetGenericArguments()[0];
            foreach (var number in SettingsRules.FieldsOf(kind).Where(f => f.PropertyType!.IsValueType))
                files.Refuse(record["meta"]?[number.PropertyName!] == null, record, $"its \"meta\" has no \"{number.PropertyName}\"");
        }
    }

    /// <summary>
    /// The record that a reason speaks of. It may stand in an earlier file, since some records are tested only when others
    /// that belong to them are there.
    /// </summary>
    private JToken? FindRecord(string reason)
    {
        var records = Enumerable.Reverse(m_read).Select(f => files[f]).OfType<JArray>().SelectMany(f => f).OfType<JObject>();
        return records.FirstOrDefault(r => reason.StartsWith($"{r["id"]}:", StringComparison.Ordinal)
            || r["name"] is { } name && Regex.IsMatch(reason, $@"\b{Regex.Escape($"{name}")}\b"));
    }

    private void Refuse(Exception mistake)
    {
        var line = mistake is JsonSerializationException known ? known.LineNumber : (mistake as JsonReaderException)?.LineNumber ?? 1;
        files.Refuse(file, line, mistake.Message);
    }
}
