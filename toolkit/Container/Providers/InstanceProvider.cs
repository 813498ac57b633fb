/*
 * Hands out an object given at registration, and joins the lifetime manager at once, so that the
 * object can be disposed even if it was never requested.
 */
namespace KeelDI.Providers;

/// <summary>An object that came ready made; it is not injected.</summary>
public sealed class InstanceProvider<T> : IObjectProvider
{
    private T? m_instance;
    private bool m_disposed;

    public InstanceProvider(ILifeTimeManager manager, LifeTime lifeTime, T instance)
    {
        (LifeTime, m_instance) = (lifeTime, instance);
        manager.Add(this, lifeTime);
    }

    public LifeTime LifeTime { get; }

    public object? Ready => m_instance;

    public object? GetObject(object? owner, KeelContainer container, object?[] parameters) =>
        m_disposed ? throw new ContainerException($"Instance of type {typeof(T).FullName} already disposed") : m_instance;

    public object? WeakGetObject(KeelContainer container, object?[] parameters) => m_instance;

    public void Dispose()
    {
        if (m_disposed) return;
        // The fields are cleared before the instance is disposed, so that a nested call of Dispose
        // returns early.
        var instance = m_instance;
        (m_instance, m_disposed) = (default, true);
        (instance as IDisposable)?.Dispose();
    }
}
