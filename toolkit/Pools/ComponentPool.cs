/*
 * Keeps released components in a first-in, first-out queue behind an interface; the pool creates
 * none itself, so instances must be released into it before GetObject can return one.
 */
using AV.Q4.Logs;
using Quarry.Engine;

namespace AV.Q4.Client;

public interface IComponentPool<T> where T : Component
{
    bool hasAnyObjectsInPool { get; }

    T? GetObject();

    void ReleaseObject(T instance);

    void ReleaseObjects(IEnumerable<T> instances);

    void ClearPool();
}

/// <summary>Keeps instances for reuse and hands out the oldest first. Its user makes, shows and hides them.</summary>
public sealed class ComponentPool<T> : IComponentPool<T> where T : Component
{
    private static readonly ILog m_log = new Log<ComponentPool<T>>();

    private readonly Queue<T> m_availableObjects = [];

    public bool hasAnyObjectsInPool => m_availableObjects.Count > 0;

    /// <summary>
    /// An empty pool logs an error and gives null, so check hasAnyObjectsInPool first.
    /// </summary>
    public T? GetObject()
    {
        if (m_availableObjects.TryDequeue(out var instance)) return instance;
        m_log.Error($"There is no any objects {typeof(T).FullName} in pool!");
        return null;
    }

    /// <summary>
    /// Release an instance once per use; a second entry in the queue would hand it to two users.
    /// </summary>
    public void ReleaseObject(T instance) => m_availableObjects.Enqueue(instance);

    public void ReleaseObjects(IEnumerable<T> instances)
    {
        foreach (var instance in instances) ReleaseObject(instance);
    }

    /// <summary>
    /// Destroys the scene objects of the waiting instances; those handed out are untouched.
    /// </summary>
    public void ClearPool()
    {
        while (m_availableObjects.TryDequeue(out var instance)) instance.Object.Destroy();
    }
}
