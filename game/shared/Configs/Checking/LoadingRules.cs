using Newtonsoft.Json;
using Quarry.Engine;

namespace AV.Q4.Shared.Configs.Checking;

/// <summary>What the game's own loaders refuse, and fields that none of its records has.</summary>
internal sealed class LoadingRules(ConfigFiles files) : IConfigSource
{
    private string m_file = "";

    public static void Check(ConfigFiles files) => new LoadingRules(files).Load();

    public string? GetText(string name)
    {
        m_file = "Configs/" + name;
        return files.GetText(m_file);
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
        }
        catch (Exception e)
        {
            // Records are tested when files that belong to them are read as well, so only the reason tells which it is.
            files.Refuse(e is ConfigLoadingException ? m_file : "Configs", 1, $"the game wouldn't start: {(e.InnerException ?? e).Message}");
        }
        finally
        {
            JsonObjectDeserializer.OnMistake = null;
            EngineLog.Sink = sink;
        }
    }

    private void Refuse(Exception mistake)
    {
        var line = mistake is JsonSerializationException known ? known.LineNumber : (mistake as JsonReaderException)?.LineNumber ?? 1;
        files.Refuse(m_file, line, mistake.Message);
    }
}
