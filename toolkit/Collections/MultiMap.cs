/*
 * Keeps names and values in two parallel lists, where the same index in both makes a pair. Add,
 * RemoveAt and Clear change both lists together, and any new method that alters one must do the
 * same to the other.
 */
namespace AV.Q4.Client;

/// <summary>Pairs in the order in which they were added. Names may repeat.</summary>
public sealed class MultiMap<TName, TValue>(int capacity = 0)
{
    private readonly List<TName> m_names = new(capacity);
    private readonly List<TValue> m_values = new(capacity);

    public int count => m_names.Count;

    public KeyValuePair<TName, TValue> this[int index] => index < count
        ? new KeyValuePair<TName, TValue>(m_names[index], m_values[index])
        : throw new KeyNotFoundException($"The given index {index} is out of range.");

    /// <summary>
    /// Hands out the list itself, not a copy, so later additions and removals show up in it.
    /// </summary>
    public IReadOnlyList<TName> GetNames() => m_names;

    public IReadOnlyList<TValue> GetValues() => m_values;

    public TName GetName(int index) => m_names[index];

    public TValue GetValue(int index) => m_values[index];

    public void Add(TName name, TValue value)
    {
        m_names.Add(name);
        m_values.Add(value);
    }

    public void RemoveAt(int index)
    {
        // Later pairs move down by one index, so a loop that removes while counting up would skip
        // the next pair.
        m_names.RemoveAt(index);
        m_values.RemoveAt(index);
    }

    public void Clear()
    {
        m_names.Clear();
        m_values.Clear();
    }
}
