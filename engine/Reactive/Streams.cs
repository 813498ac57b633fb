using R3;

namespace Quarry.Engine.Reactive;

/// <summary>The streams of one container, one for each kind of event, made when somebody asks for it.</summary>
internal sealed class Streams : IDisposable
{
    private Dictionary<Type, IDisposable>? m_subjects = [];

    public Observable<T> Get<T>()
    {
        if (m_subjects == null) return Observable.Empty<T>();
        if (m_subjects.TryGetValue(typeof(T), out var known)) return (Subject<T>)known;
        var made = new Subject<T>();
        m_subjects[typeof(T)] = made;
        return made;
    }

    public Observable<int> GetCount(bool withCurrent, Func<int> count) => withCurrent && m_subjects != null ? Get<int>().Prepend(count) : Get<int>();

    public void Tell<T>(T change)
    {
        if (m_subjects != null && m_subjects.TryGetValue(typeof(T), out var subject)) ((Subject<T>)subject).OnNext(change);
    }

    public void Dispose()
    {
        var subjects = m_subjects;
        m_subjects = null;
        foreach (var subject in subjects?.Values ?? Enumerable.Empty<IDisposable>()) subject.Dispose();
    }
}

internal static class Batch
{
    /// <summary>
    /// Returns the range as subscribers shall see it, and its items. A lazy sequence is read only once, since subscribers
    /// may change what it is made from.
    /// </summary>
    public static (IEnumerable<T> Told, T[] Items) Of<T>(IEnumerable<T> range)
    {
        T[] items = [.. range];
        return (range is ICollection<T> or IReadOnlyCollection<T> ? range : items, items);
    }
}
