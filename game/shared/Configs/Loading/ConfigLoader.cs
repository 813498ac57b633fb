namespace AV.Q4.Shared.Configs;

/// <summary>Makes storages of config files.</summary>
public sealed class ConfigLoader
{
    private static readonly ILog m_log = new Log<ConfigLoader>();

    [Dependency] private JsonObjectReader jsonObjectReader { get; set; } = null!;

    public IConfigStorage<T> LoadArray<T>(string fileName) where T : class, IConfig
    {
        m_log.Info("Loading configs from " + fileName);
        var records = jsonObjectReader.LoadListFromJsonFile<T>(fileName);
        m_log.Info($"Loaded {records.Count} configs from {fileName}");
        return new ConfigStorage<T>(records.IndexBy(r => r.id));
    }

    public IConfigStorage<T> LoadArrayFromJsonLine<T>(string json) where T : class, IConfig =>
        new ConfigStorage<T>(jsonObjectReader.LoadListFromJsonLine<T>(json).IndexBy(r => r.id));

    public T? Read<T>(string fileName)
    {
        m_log.Info("Reading from " + fileName);
        return jsonObjectReader.LoadObjectFromJsonFile<T>(fileName);
    }
}
