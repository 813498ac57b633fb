namespace AV.Q4.Client;

/// <summary>Walks through a sequence forwards and backwards; after the last element comes the first.</summary>
public interface ITwoWayEnumerator<out T>
{
    /// <summary>Throws before the first move and if the sequence is empty.</summary>
    T current { get; }

    void MoveNext();

    void MovePrevious();

    void Reset();
}

/// <summary>Walks over a copy: later changes of the sequence aren't seen.</summary>
public sealed class TwoWayEnumerator<T>(IEnumerable<T> source) : ITwoWayEnumerator<T>
{
    private readonly List<T> m_buffer = [.. source];
    private int m_index = -1;

    public T current => m_index >= 0 && m_index < m_buffer.Count
        ? m_buffer[m_index]
        : throw new NullReferenceException("There is no current element.");

    public void MoveNext() => m_index = m_index + 1 < m_buffer.Count ? m_index + 1 : 0;

    public void MovePrevious() => m_index = m_index < 1 ? m_buffer.Count - 1 : m_index - 1;

    public void Reset() => m_index = -1;
}

public static class TwoWayEnumeratorExtensions
{
    public static ITwoWayEnumerator<T> GetTwoWayEnumerator<T>(this IEnumerable<T> source) => new TwoWayEnumerator<T>(source);
}
