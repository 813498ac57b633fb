namespace Quarry.Services.Hub;

/// <summary>
/// How many wrong codes or passwords are taken in a while. They count by account and caller, so that a stranger who guesses doesn't keep
/// the owner out, and also by each alone, so that it helps nobody to guess at many accounts or from many places.
/// </summary>
/// <param name="most">From one caller for one account.</param>
/// <param name="mostByCaller">From one caller for all accounts. Many honest players may share his address.</param>
internal sealed class Tries(int most, int mostByCaller, int seconds)
{
    private readonly Counter m_counter = new(seconds);

    /// <param name="failures">When wrong ones came for this account. Kept with it, since the other counts end with the server.</param>
    public bool AreLeft(string account, List<long> failures, string visitor, long now)
    {
        // Those of the future were made while the machine's clock ran ahead.
        failures.RemoveAll(f => f <= now - seconds || f > now);
        return failures.Count < most * 4 && m_counter.Get(visitor, now) < mostByCaller && m_counter.Get(visitor + account, now) < most;
    }

    public void Count(string account, List<long> failures, string visitor, long now)
    {
        failures.Add(now);
        m_counter.Add(visitor, now);
        m_counter.Add(visitor + account, now);
    }
}
