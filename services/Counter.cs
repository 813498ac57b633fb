namespace Quarry.Services;

/// <summary>Counts by name. All names begin anew with each period, such as each day.</summary>
internal sealed class Counter(int seconds)
{
    private readonly Dictionary<string, int> m_counts = [];
    private long m_period;

    /// <param name="now">Unix seconds.</param>
    public int Get(string name, long now)
    {
        // The clock of the machine may have been set back, too.
        if (now / seconds != m_period) m_counts.Clear();
        m_period = now / seconds;
        return m_counts.GetValueOrDefault(name);
    }

    public void Add(string name, long now) => m_counts[name] = Get(name, now) + 1;
}
