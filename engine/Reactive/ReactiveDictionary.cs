using System.Collections;
using System.Diagnostics.CodeAnalysis;
using R3;

namespace Quarry.Engine.Reactive;

public readonly record struct DictionaryAddEvent<TKey, TValue>(TKey Key, TValue Value);

public readonly record struct DictionaryRemoveEvent<TKey, TValue>(TKey Key, TValue Value);

public readonly record struct DictionaryReplaceEvent<TKey, TValue>(TKey Key, TValue OldValue, TValue NewValue);

/// <param name="Items">The whole batch as it was handed over, also what removed keys.</param>
public readonly record struct DictionaryAddRangeEvent<TKey, TValue>(IEnumerable<KeyValuePair<TKey, TValue>> Items);

public interface IReadOnlyReactiveDictionary<TKey, TValue> : IReadOnlyDictionary<TKey, TValue>
{
    Observable<DictionaryAddEvent<TKey, TValue>> ObserveAdd();

    Observable<DictionaryRemoveEvent<TKey, TValue>> ObserveRemove();

    /// <summary>A known key was set, perhaps to the same value as before.</summary>
    Observable<DictionaryReplaceEvent<TKey, TValue>> ObserveReplace();

    /// <summary>Everything was removed at once.</summary>
    Observable<Unit> ObserveReset();

    /// <summary>One event for each batch, after those of its pairs.</summary>
    Observable<DictionaryAddRangeEvent<TKey, TValue>> ObserveAddRange();

    /// <param name="notifyCurrentCount">Begins with the count of the moment.</param>
    Observable<int> ObserveCountChanged(bool notifyCurrentCount = false);
}

public interface IReactiveDictionary<TKey, TValue> : IDictionary<TKey, TValue>, IReadOnlyReactiveDictionary<TKey, TValue>
{
    new int Count { get; }

    new TValue this[TKey key] { get; set; }

    new ICollection<TKey> Keys { get; }

    new ICollection<TValue> Values { get; }

    new bool ContainsKey(TKey key);

    new bool TryGetValue(TKey key, [MaybeNullWhen(false)] out TValue value);

    /// <summary>Sets a batch, and tells of it once more as a whole.</summary>
    /// <param name="_isNulMeansRemove">A pair without a value removes its key.</param>
    void AddRange(IEnumerable<KeyValuePair<TKey, TValue>> _range, bool _isNulMeansRemove = true);
}

/// <summary>
/// A map that tells of its changes and keeps the order in which keys came, whatever is replaced and removed between.
/// Subscribers run inside the call that changes it, in the order in which they came.
/// </summary>
public sealed class ReactiveDictionary<TKey, TValue> : IReactiveDictionary<TKey, TValue>, IDisposable where TKey : notnull
{
    private readonly Streams m_streams = new();
    private readonly IDictionary<TKey, TValue> m_storage;

    public ReactiveDictionary() : this(new OrderedDictionary<TKey, TValue>()) { }

    /// <summary>Works on that map itself, without a copy. Only an ordered one keeps its order when keys are removed.</summary>
    public ReactiveDictionary(IDictionary<TKey, TValue> storage) => m_storage = storage;

    public int Count => m_storage.Count;

    public bool IsReadOnly => false;

    public ICollection<TKey> Keys => m_storage.Keys;

    public ICollection<TValue> Values => m_storage.Values;

    IEnumerable<TKey> IReadOnlyDictionary<TKey, TValue>.Keys => m_storage.Keys;

    IEnumerable<TValue> IReadOnlyDictionary<TKey, TValue>.Values => m_storage.Values;

    public TValue this[TKey key]
    {
        get => m_storage[key];
        set
        {
            if (!m_storage.TryGetValue(key, out var old))
            {
                Add(key, value);
                return;
            }
            m_storage[key] = value;
            m_streams.Tell(new DictionaryReplaceEvent<TKey, TValue>(key, old, value));
        }
    }

    public void Add(TKey key, TValue value)
    {
        m_storage.Add(key, value);
        m_streams.Tell(new DictionaryAddEvent<TKey, TValue>(key, value));
        m_streams.Tell(Count);
    }

    public bool Remove(TKey key)
    {
        if (!m_storage.TryGetValue(key, out var old)) return false;
        m_storage.Remove(key);
        m_streams.Tell(new DictionaryRemoveEvent<TKey, TValue>(key, old));
        m_streams.Tell(Count);
        return true;
    }

    public void Clear()
    {
        var wasEmpty = Count == 0;
        m_storage.Clear();
        m_streams.Tell(Unit.Default);
        if (!wasEmpty) m_streams.Tell(Count);
    }

    public void AddRange(IEnumerable<KeyValuePair<TKey, TValue>> _range, bool _isNulMeansRemove = true)
    {
        var (batch, pairs) = Batch.Of(_range);
        foreach (var (key, value) in pairs)
        {
            if (_isNulMeansRemove && value is null) Remove(key);
            else this[key] = value;
        }
        m_streams.Tell(new DictionaryAddRangeEvent<TKey, TValue>(batch));
        m_streams.Tell(Count);
    }

    public bool ContainsKey(TKey key) => m_storage.ContainsKey(key);

    public bool TryGetValue(TKey key, [MaybeNullWhen(false)] out TValue value) => m_storage.TryGetValue(key, out value);

    public IEnumerator<KeyValuePair<TKey, TValue>> GetEnumerator() => m_storage.GetEnumerator();

    public Observable<DictionaryAddEvent<TKey, TValue>> ObserveAdd() => m_streams.Get<DictionaryAddEvent<TKey, TValue>>();

    public Observable<DictionaryRemoveEvent<TKey, TValue>> ObserveRemove() => m_streams.Get<DictionaryRemoveEvent<TKey, TValue>>();

    public Observable<DictionaryReplaceEvent<TKey, TValue>> ObserveReplace() => m_streams.Get<DictionaryReplaceEvent<TKey, TValue>>();

    public Observable<Unit> ObserveReset() => m_streams.Get<Unit>();

    public Observable<DictionaryAddRangeEvent<TKey, TValue>> ObserveAddRange() => m_streams.Get<DictionaryAddRangeEvent<TKey, TValue>>();

    public Observable<int> ObserveCountChanged(bool notifyCurrentCount = false) => m_streams.GetCount(notifyCurrentCount, () => Count);

    /// <summary>Ends all streams; the pairs stay.</summary>
    public void Dispose() => m_streams.Dispose();

    IEnumerator IEnumerable.GetEnumerator() => m_storage.GetEnumerator();

    void ICollection<KeyValuePair<TKey, TValue>>.Add(KeyValuePair<TKey, TValue> pair) => Add(pair.Key, pair.Value);

    bool ICollection<KeyValuePair<TKey, TValue>>.Contains(KeyValuePair<TKey, TValue> pair) => m_storage.Contains(pair);

    void ICollection<KeyValuePair<TKey, TValue>>.CopyTo(KeyValuePair<TKey, TValue>[] array, int index) => m_storage.CopyTo(array, index);

    bool ICollection<KeyValuePair<TKey, TValue>>.Remove(KeyValuePair<TKey, TValue> pair) => m_storage.Contains(pair) && Remove(pair.Key);
}
