/*
 * Reads JSON through JsonObjectReader and wraps lists of records in a storage keyed by id.
 * Converters are not set here, so callers must prepare them before they load an interface or
 * abstract type.
 */
namespace AV.Q4.Shared.Configs;

/// <summary>Makes storages of config files.</summary>
public sealed class ConfigLoader
{
    private static readonly ILog m_log = new Log<ConfigLoader>();

    /// <summary>
    /// Filled by the container, so obtain the loader with Resolve; one made with new has no reader.
    /// </summary>
    [Dependency] private JsonObjectReader jsonObjectReader { get; set; } = null!;

    public IConfigStorage<T> LoadArray<T>(string fileName) where T : class, IConfig =>
        Load(fileName, name => jsonObjectReader.LoadListFromJsonFile<T>(name).IndexBy(r => r.id));

    /// <summary>From a file that is one object, with the records' ids as its keys.</summary>
    public IConfigStorage<T> LoadDictionary<T>(string fileName) where T : class, IConfig =>
        Load(fileName, jsonObjectReader.LoadDictionaryFromJsonFile<string, T>);

    public IConfigStorage<T> LoadArrayFromJsonLine<T>(string json) where T : class, IConfig =>
        new ConfigStorage<T>(jsonObjectReader.LoadListFromJsonLine<T>(json).IndexBy(r => r.id));

    /// <summary>
    /// Returns a bare object without a storage; the result can be null, and the caller has to deal
    /// with that.
    /// </summary>
    public T? Read<T>(string fileName)
    {
        m_log.Info("Reading from " + fileName);
        return jsonObjectReader.LoadObjectFromJsonFile<T>(fileName);
    }

    private static ConfigStorage<T> Load<T>(string fileName, Func<string, Dictionary<string, T>> read) where T : class, IConfig
    {
        m_log.Info("Loading configs from " + fileName);
        var records = read(fileName);
        m_log.Info($"Loaded {records.Count} configs from {fileName}");
        return new ConfigStorage<T>(records);
    }
}
