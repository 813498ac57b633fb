namespace Quarry.Services;

/// <summary>Renews the copy beside the database in the background, so that nobody waits for it.</summary>
public sealed class DatabaseCopy(Database database, string path, TimeProvider clock)
{
    /// <summary>If a crash of the machine damages the database, this much play is lost, and not the whole evening.</summary>
    private static readonly TimeSpan s_oldest = TimeSpan.FromMinutes(5);

    private readonly Lock m_lock = new();

    /// <summary>Held while the copy is made or changed.</summary>
    private readonly Lock m_turn = new();

    private Task m_work = Task.CompletedTask;
    private bool m_isWaiting;
    private DateTimeOffset m_latest;

    /// <summary>At the start of the servers, and when something was removed that the latest changes of the database still show.</summary>
    public void Begin()
    {
        lock (m_lock) m_work = m_work.ContinueWith(_ => DatabaseFile.KeepRoom(database), TaskScheduler.Default);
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
        lock (m_turn)
        {
            // The copy comes first: if the program ended in between, a copy with more players than the database could take its place.
            DatabaseFile.ChangeCopy(path, sql, values);
            database.Execute(sql, values);
            DatabaseFile.ForgetDamaged(path);
        }
        Begin();
    }

    private void Keep()
    {
        lock (m_lock) m_isWaiting = false;
        lock (m_turn) DatabaseFile.KeepCopy(database, path);
    }
}
