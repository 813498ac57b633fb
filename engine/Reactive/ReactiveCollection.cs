/*
 * Provides a list that reports each kind of change on a stream of its own, and the interfaces for
 * reading and changing it. Collection<T> leads Add, Insert, Remove, the indexer and Clear into the
 * four protected overrides, which change the list first and then tell m_streams. Subscribers
 * therefore find the list already changed, and a change they make themselves is told within the
 * one still under way. Where a count is told, it comes after the event it belongs to.
 */
using System.Collections.ObjectModel;
using R3;

namespace Quarry.Engine.Reactive;

public readonly record struct CollectionAddEvent<T>(int Index, T Value);

/// <summary>
/// Index is where the item lay before it was removed.
/// </summary>
public readonly record struct CollectionRemoveEvent<T>(int Index, T Value);

public readonly record struct CollectionReplaceEvent<T>(int Index, T OldValue, T NewValue);

/// <summary>
/// NewIndex counts without the moved item: moving 0 to 2 in a, b, c gives b, c, a.
/// </summary>
public readonly record struct CollectionMoveEvent<T>(int OldIndex, int NewIndex, T Value);

/// <param name="Value">Everything that was added, as it was handed over.</param>
public readonly record struct CollectionAddRangeEvent<T>(int StartIndex, IEnumerable<T> Value);

public interface IReadOnlyReactiveCollection<T> : IReadOnlyList<T>
{
    Observable<CollectionAddEvent<T>> ObserveAdd();

    Observable<CollectionRemoveEvent<T>> ObserveRemove();

    Observable<CollectionReplaceEvent<T>> ObserveReplace();

    Observable<CollectionMoveEvent<T>> ObserveMove();

    /// <summary>Everything was removed at once.</summary>
    Observable<Unit> ObserveReset();

    /// <summary>One event for each batch, after those of its items.</summary>
    Observable<CollectionAddRangeEvent<T>> ObserveAddRange();

    /// <param name="notifyCurrentCount">Begins with the count of the moment.</param>
    Observable<int> ObserveCountChanged(bool notifyCurrentCount = false);
}

public interface IReactiveCollection<T> : IList<T>, IReadOnlyReactiveCollection<T>
{
    /// <summary>
    /// IList and IReadOnlyList each bring a Count and an indexer; without declaring them anew,
    /// calls through this interface would be ambiguous.
    /// </summary>
    new int Count { get; }

    new T this[int index] { get; set; }

    void Move(int oldIndex, int newIndex);

    /// <summary>Adds a batch, and tells of it once more as a whole.</summary>
    void AddRange(IEnumerable<T> range);
}

/// <summary>A list that tells of its changes. Subscribers run inside the call that changes it, in the order in which they came.</summary>
public sealed class ReactiveCollection<T> : Collection<T>, IReactiveCollection<T>, IDisposable
{
    private readonly Streams m_streams = new();

    public ReactiveCollection() { }

    /// <summary>Copies what is there.</summary>
    public ReactiveCollection(IEnumerable<T> items) : base([.. items]) { }

    public void Move(int oldIndex, int newIndex)
    {
        var item = this[oldIndex];
        // The base methods bypass the overrides, so a move tells neither of a removal nor of an
        // addition, and no count. The new index applies once the item is out, so it must lie
        // between 0 and Count - 1.
        base.RemoveItem(oldIndex);
        base.InsertItem(newIndex, item);
        m_streams.Tell(new CollectionMoveEvent<T>(oldIndex, newIndex, item));
    }

    public void AddRange(IEnumerable<T> range)
    {
        var start = Count;
        var (batch, items) = Batch.Of(range);
        // Insert runs through InsertItem, so each item tells its own event and count. Two items
        // added to three give the counts 4 and 5, then the batch from index 3, then 5 again. An
        // empty batch still tells the last two.
        for (var i = 0; i < items.Length; i++) Insert(start + i, items[i]);
        m_streams.Tell(new CollectionAddRangeEvent<T>(start, batch));
        m_streams.Tell(Count);
    }

    public Observable<CollectionAddEvent<T>> ObserveAdd() => m_streams.Get<CollectionAddEvent<T>>();

    public Observable<CollectionRemoveEvent<T>> ObserveRemove() => m_streams.Get<CollectionRemoveEvent<T>>();

    public Observable<CollectionReplaceEvent<T>> ObserveReplace() => m_streams.Get<CollectionReplaceEvent<T>>();

    public Observable<CollectionMoveEvent<T>> ObserveMove() => m_streams.Get<CollectionMoveEvent<T>>();

    public Observable<Unit> ObserveReset() => m_streams.Get<Unit>();

    public Observable<CollectionAddRangeEvent<T>> ObserveAddRange() => m_streams.Get<CollectionAddRangeEvent<T>>();

    public Observable<int> ObserveCountChanged(bool notifyCurrentCount = false) => m_streams.GetCount(notifyCurrentCount, () => Count);

    /// <summary>Ends all streams; the items stay.</summary>
    public void Dispose() => m_streams.Dispose();

    protected override void InsertItem(int index, T item)
    {
        // A bad index throws here, before anybody has been told.
        base.InsertItem(index, item);
        m_streams.Tell(new CollectionAddEvent<T>(index, item));
        m_streams.Tell(Count);
    }

    protected override void RemoveItem(int index)
    {
        // Read first, since the event needs the item after it is gone.
        var item = this[index];
        base.RemoveItem(index);
        m_streams.Tell(new CollectionRemoveEvent<T>(index, item));
        m_streams.Tell(Count);
    }

    protected override void SetItem(int index, T item)
    {
        var old = this[index];
        base.SetItem(index, item);
        // Told even if both values are equal; the count stays as it was, so it isn't told.
        m_streams.Tell(new CollectionReplaceEvent<T>(index, old, item));
    }

    protected override void ClearItems()
    {
        // A reset is told for an empty list too, but the count only if it changed.
        var wasEmpty = Count == 0;
        base.ClearItems();
        m_streams.Tell(Unit.Default);
        if (!wasEmpty) m_streams.Tell(Count);
    }
}
