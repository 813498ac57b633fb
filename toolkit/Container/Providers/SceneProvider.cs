using Quarry.Engine;

namespace KeelDI.Providers;

/// <summary>Something found in the loaded scenes, searched anew once it is gone.</summary>
public abstract class SceneProvider<T>(ILifeTimeManager manager, LifeTime lifeTime) : IObjectProvider where T : class
{
    private T? m_cached;

    public LifeTime LifeTime { get; } = lifeTime;

    public object? Ready => m_cached.OrNull();

    /// <summary>Whether Dispose is also called on an object that the engine has already destroyed.</summary>
    protected abstract bool DisposesTheDead { get; }

    public object? GetObject(object? owner, KeelContainer container, object?[] parameters)
    {
        if (m_cached.IsAlive()) return m_cached;
        m_cached = Find(strict: true)!;
        SceneBuildUp.Ensure(m_cached, withBuilder: true);
        manager.Add(this, LifeTime);
        return m_cached;
    }

    public object? WeakGetObject(KeelContainer container, object?[] parameters)
    {
        if (m_cached.IsAlive()) return m_cached;
        if (Find(strict: false) is not { } found) return null;
        m_cached = found;
        SceneBuildUp.Ensure(found, withBuilder: false);
        manager.Add(this, LifeTime);
        return found;
    }

    public void Dispose()
    {
        var cached = m_cached;
        m_cached = null;
        if (LifeTime != LifeTime.External && (DisposesTheDead || cached.IsAlive())) (cached as IDisposable)?.Dispose();
    }

    /// <summary>Fails, when strict, where nothing is found; else answers null.</summary>
    protected abstract T? Find(bool strict);
}

/// <summary>Found scene objects may not have woken yet; then they are injected now.</summary>
internal static class SceneBuildUp
{
    public static void Ensure(object found, bool withBuilder)
    {
        if (found is KeelBehaviour behaviour) behaviour.BuildUp();
        else if (withBuilder && found is Component component) component.GetComponent<KeelBuilder>()?.BuildUp();
    }
}
