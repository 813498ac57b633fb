namespace Quarry.Services;

/// <summary>Renews the copy beside the database in the background, so that nobody waits for it.</summary>
public sealed class DatabaseCopy(Database database, string path)
{
    private readonly Lock m_lock = new();
    private Task m_work = Task.CompletedTask;
    private bool m_isWaiting;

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
            return m_work = m_work.ContinueWith(_ => Keep(), TaskScheduler.Default);
        }
    }

    /// <summary>After players or passwords were deleted: neither a copy nor a damaged file may bring them back.</summary>
    public void Forget()
    {
        DatabaseFile.ForgetDamaged(path);
        _ = Renew();
    }

    private void Keep()
    {
        lock (m_lock) m_isWaiting = false;
        DatabaseFile.KeepCopy(database, path);
    }
}
