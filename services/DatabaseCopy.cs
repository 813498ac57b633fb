namespace Quarry.Services;

/// <summary>Renews the copy beside the database in the background, so that nobody waits for it.</summary>
public sealed class DatabaseCopy(Database database, string path, TimeProvider clock)
{
    /// <summary>If a crash of the machine damages the database, this much play is lost, and not the whole evening.</summary>
    private static readonly TimeSpan s_oldest = TimeSpan.FromMinutes(5);

    private readonly Lock m_lock = new();
    private Task m_work = Task.CompletedTask;
    private bool m_isWaiting;
    private DateTimeOffset m_latest;

    /// <summary>What was removed since the last copy began.</summary>
    private List<(string Sql, object?[] Values)> m_removals = [];

    /// <summary>At the start of the servers.</summary>
    public void Begin()
    {
        m_work = Task.Run(() => DatabaseFile.KeepRoom(database));
        _ = Renew();
    }

    /// <summary>The task ends when the copy holds everything that the database holds now.</summary>
    public Task Renew()
    {
        lock (m_lock)
        {
            // A copy that hasn't begun yet will hold this change, too.
            if (m_isWaiting) return m_work;
            m_isWaiting = true;
            m_latest = clock.GetUtcNow();
            return m_work = m_work.ContinueWith(_ => Keep(), TaskScheduler.Default);
        }
    }

    public void RenewIfOld()
    {
        lock (m_lock)
        {
            // The machine's clock may have been set back.
            if ((clock.GetUtcNow() - m_latest).Duration() < s_oldest) return;
        }
        _ = Renew();
    }

    /// <summary>
    /// Runs a statement that takes a player or a password from the database. Neither a copy nor a damaged file may bring them back.
    /// </summary>
    public void Remove(string sql, params object?[] values)
    {
        database.Execute(sql, values);
        DatabaseFile.ForgetDamaged(path);
        lock (m_lock) m_removals.Add((sql, values));
        _ = Renew();
    }

    private void Keep()
    {
        List<(string Sql, object?[] Values)> removals;
        lock (m_lock)
        {
            m_isWaiting = false;
            (removals, m_removals) = (m_removals, []);
        }
        // A database that was damaged meanwhile can't be copied, and the next start will go on from the old copy.
        if (!DatabaseFile.TryKeepCopy(database, path)) DatabaseFile.ChangeCopy(path, removals);
        if (removals.Count > 0) DatabaseFile.KeepRoom(database);
    }
}
