using AV.Q4.Logs;
using Newtonsoft.Json;
using Quarry.Engine.Files;

namespace AV.Q4.Client;

/// <summary>Keeps whole objects among the preferences. Their content is never logged: it may be the player's.</summary>
public interface IPrefSerializer
{
    void SaveToPref<T>(T value, string key);

    /// <summary>The default value where nothing readable is kept.</summary>
    T? LoadFromPref<T>(string key);

    void DeleteKey(string key);
}

public sealed class PrefSerializer : IPrefSerializer
{
    private static readonly ILog m_log = new Log<PrefSerializer>();

    public void SaveToPref<T>(T value, string key)
    {
        Preferences.Set(key, JsonConvert.SerializeObject(value));
        Preferences.Save();
    }

    public T? LoadFromPref<T>(string key)
    {
        var text = Preferences.GetString(key);
        if (text.Length == 0)
        {
            m_log.Warning($"Can't find object with key {key} in the preferences");
            return default;
        }
        try
        {
            return JsonConvert.DeserializeObject<T>(text);
        }
        catch (JsonException e)
        {
            m_log.Error(e.Message);
            return default;
        }
    }

    public void DeleteKey(string key) => Preferences.Delete(key);
}
