using Newtonsoft.Json;

namespace AV.Q4.Shared.Configs;

/// <summary>Fetches config files and reads them; every failure names its file.</summary>
public sealed class JsonObjectReader
{
    private static readonly ILog m_log = new Log<JsonObjectReader>();

    [Dependency] private IConfigProvider configProvider { get; set; } = null!;

    public T? LoadObjectFromJsonFile<T>(string jsonFileName) =>
        Guarded(jsonFileName, () => JsonObjectDeserializer.DeserializeFromJsonText<T>(GetText(jsonFileName)));

    public List<T> LoadListFromJsonFile<T>(string jsonFileName) => Guarded(jsonFileName, () => ReadList<T>(GetText(jsonFileName)));

    public List<T> LoadListFromJsonLine<T>(string json) =>
        Guarded(json, () => string.IsNullOrEmpty(json) ? throw new FileNotFoundException("Text is null") : ReadList<T>(json));

    private static List<T> ReadList<T>(string json)
    {
        var list = JsonObjectDeserializer.DeserializeFromJsonText<List<T>>(json) ?? throw new JsonException("There is no list.");
        m_log.Info($"Loaded {list.Count} objects");
        return list;
    }

    private string GetText(string fileName) => configProvider.GetText(fileName) ?? throw new FileNotFoundException("File not found", fileName);

    private static T Guarded<T>(string fileName, Func<T> read)
    {
        try
        {
            return read();
        }
        catch (Exception e)
        {
            throw new ConfigLoadingException(fileName, e);
        }
    }
}
