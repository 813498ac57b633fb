namespace AV.Q4.Shared.Configs;

/// <summary>What every config record is found by. In files "name" is the string and "id" the number.</summary>
public interface IConfig
{
    string id { get; }

    int serverId { get; }
}

internal static class ConfigIndex
{
    /// <exception cref="ArgumentException">Two records have the same key.</exception>
    public static Dictionary<TKey, T> IndexBy<TKey, T>(this IEnumerable<T> records, Func<T, TKey> key)
        where TKey : notnull where T : class, IConfig
    {
        var index = new Dictionary<TKey, T>();
        foreach (var record in records)
        {
            if (index.TryAdd(key(record), record)) continue;
            throw new ArgumentException($"\"{index[key(record)].id}\" and \"{record.id}\" have the same key, {key(record)}");
        }
        return index;
    }
}

/// <summary>All records of one family. A miss is logged as an error, so never ask just to find out whether something exists.</summary>
public interface IConfigStorage<out T> where T : class, IConfig
{
    T? GetConfig(string id);

    T? GetConfig(int serverId);

    IEnumerable<T> GetConfigs();
}

public sealed class ConfigStorage<T> : IConfigStorage<T> where T : class, IConfig
{
    private static readonly ILog m_log = new Log<ConfigStorage<T>>();

    private readonly Dictionary<string, T> m_configs;
    private readonly Dictionary<int, T> m_configsByServerId;

    public ConfigStorage(Dictionary<string, T> configs)
    {
        m_configs = configs;
        m_configsByServerId = configs.Values.IndexBy(c => c.serverId);
    }

    public T? GetConfig(string id)
    {
        if (id != null && m_configs.TryGetValue(id, out var config)) return config;
        m_log.Error("Can't find config " + id);
        return null;
    }

    public T? GetConfig(int serverId)
    {
        if (m_configsByServerId.TryGetValue(serverId, out var config)) return config;
        m_log.Error($"Can't find config with server ID {serverId}");
        return null;
    }

    public IEnumerable<T> GetConfigs() => m_configs.Values;
}
