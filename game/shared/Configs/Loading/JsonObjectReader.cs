/*
 * Turns the text of a config file into an object, a list or a dictionary. The public methods share
 * one path: Guarded runs the work and wraps failures, GetText asks the provider for the text, and
 * JsonObjectDeserializer maps it with whatever converters are set at that moment, so these have to
 * be added before the call.
 */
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

    /// <summary>
    /// Takes the JSON itself instead of a file name, so that text also stands where the file name
    /// would in a ConfigLoadingException.
    /// </summary>
    public List<T> LoadListFromJsonLine<T>(string json) =>
        Guarded(json, () => string.IsNullOrEmpty(json) ? throw new FileNotFoundException("Text is null") : ReadList<T>(json));

    /// <summary>Reads an object whose keys are the ids of the records in it.</summary>
    public Dictionary<TKey, TValue> LoadDictionaryFromJsonFile<TKey, TValue>(string jsonFileName)
        where TKey : notnull where TValue : class =>
        Guarded(jsonFileName, () =>
        {
            var records = JsonObjectDeserializer.DeserializeFromJsonText<Dictionary<TKey, TValue>>(GetText(jsonFileName))
                ?? throw new JsonException("There is no object.");
            // GetType gives the actual class of the record, which may derive from TValue.
            foreach (var (key, record) in records) TryToSetId(record.GetType(), record, key);
            return records;
        });

    private static List<T> ReadList<T>(string json)
    {
        var list = JsonObjectDeserializer.DeserializeFromJsonText<List<T>>(json) ?? throw new JsonException("There is no list.");
        m_log.Info($"Loaded {list.Count} objects");
        return list;
    }

    private string GetText(string fileName) => configProvider.GetText(fileName) ?? throw new FileNotFoundException("File not found", fileName);

    /// <summary>Fills the id that the first of the record's ancestors declares.</summary>
    private static bool TryToSetId(Type type, object record, object key)
    {
        // Ancestors are tried first because reflection sees a private setter only through the
        // class that declares it. The type of the key must match too: a string key doesn't fill an
        // int id.
        if (type.BaseType is { } parent && TryToSetId(parent, record, key)) return true;
        if (type.GetProperty("id", key.GetType()) is not { } id) return false;
        if (id.CanWrite) id.SetValue(record, key);
        return true;
    }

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
