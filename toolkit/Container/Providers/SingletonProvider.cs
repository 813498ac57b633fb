namespace KeelDI.Providers;

/// <summary>One object, made when it is first asked for, and again after it was disposed.</summary>
public sealed class SingletonProvider<T>(ILifeTimeManager manager, LifeTime lifeTime, Func<T> factory) : IObjectProvider
{
    private T? m_instance;
    private bool m_exists;

    public LifeTime LifeTime { get; } = lifeTime;

    public object? Ready => m_exists ? m_instance : null;

    public object? GetObject(object? owner, KeelContainer container, object?[] parameters)
    {
        if (m_exists) return m_instance;
        // Stored before it is injected, so that a dependency that needs this object in turn gets it, and not a second one.
        m_instance = factory();
        m_exists = true;
        container.BuildUp<object>(m_instance!, parameters);
        manager.Add(this, LifeTime);
        return m_instance;
    }

    public object? WeakGetObject(KeelContainer container, object?[] parameters) => Ready;

    public void Dispose()
    {
        if (!m_exists) return;
        var instance = m_instance;
        (m_instance, m_exists) = (default, false);
        if (LifeTime != LifeTime.External) (instance as IDisposable)?.Dispose();
    }
}
