using System.Diagnostics.CodeAnalysis;

namespace Ambervale.Lodestar.Services.Content;

/// <summary>A map that forgets what nobody asked for the longest when it is full.</summary>
public sealed class LruCache<TKey, TValue>(int capacity) where TKey : notnull
{
    private readonly Dictionary<TKey, LinkedListNode<KeyValuePair<TKey, TValue>>> m_cacheMap = [];
    private readonly LinkedList<KeyValuePair<TKey, TValue>> m_lruList = [];

    /// <param name="stored">As it was serialised, the latest first. What is beyond the capacity is left out.</param>
    public LruCache(int capacity, IReadOnlyList<KeyValuePair<TKey, TValue>> stored) : this(capacity)
    {
        for (var i = stored.Count - 1; i >= 0; i--) Add(stored[i].Key, stored[i].Value);
    }

    /// <summary>Something came, was used or had to go. Removing by hand isn't told.</summary>
    public event Action? onCacheChanged;

    public int Count => m_cacheMap.Count;

    /// <summary>The latest first.</summary>
    public IReadOnlyCollection<KeyValuePair<TKey, TValue>> values => m_lruList;

    public void Add(TKey key, TValue value)
    {
        Remove(key);
        if (m_cacheMap.Count >= capacity) RemoveLast();
        m_cacheMap[key] = m_lruList.AddFirst(KeyValuePair.Create(key, value));
        onCacheChanged?.Invoke();
    }

    public bool TryGet(TKey key, [MaybeNullWhen(false)] out TValue value)
    {
        value = default;
        if (!m_cacheMap.TryGetValue(key, out var node)) return false;
        m_lruList.Remove(node);
        m_lruList.AddFirst(node);
        value = node.Value.Value;
        onCacheChanged?.Invoke();
        return true;
    }

    public void Remove(TKey key)
    {
        if (m_cacheMap.Remove(key, out var node)) m_lruList.Remove(node);
    }

    public bool Contain(TKey key) => m_cacheMap.ContainsKey(key);

    public void RemoveLast()
    {
        if (m_lruList.Last is not { } last) return;
        Remove(last.Value.Key);
        onCacheChanged?.Invoke();
    }

    /// <summary>A JSON list of {"Key", "Value"}, the latest first.</summary>
    public string GetSerializedData() => JsonStaticProxy.SerializeObject(m_lruList) ?? "[]";
}
