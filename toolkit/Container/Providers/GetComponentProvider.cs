/*
 * Looks up a component from the owner's place in the scene, anew for each request, because the
 * answer depends on who is asking. The component is built up before it is returned, and handed to
 * the lifetime manager if it is disposable.
 */
using Quarry.Engine;

namespace KeelDI.Providers;

/// <summary>A component of the object that is being injected.</summary>
public sealed class GetComponentProvider<T>(ILifeTimeManager manager, LifeTime lifeTime, FindComponentHint hint) : IObjectProvider where T : class
{
    public LifeTime LifeTime { get; } = lifeTime;

    public object? GetObject(object? owner, KeelContainer container, object?[] parameters)
    {
        // An owner that is neither, null included, gives no place to search from.
        var target = owner as SceneObject ?? (owner as Component)?.Object
            ?? throw new ContainerException($"Can't find object of type \"{typeof(T).FullName}\" because owner is not SceneObject or Component");
        var found = hint switch
        {
            FindComponentHint.InChildren => target.GetComponentInChildren<T>(),
            FindComponentHint.InParent => target.GetComponentInParent<T>(),
            _ => target.GetComponent<T>(),
        } ?? throw new ContainerException($"Can't find object of type \"{typeof(T).FullName}\" at \"{target.Path}\"");
        SceneBuildUp.Ensure(found, withBuilder: true);
        if (found is IDisposable disposable) manager.Add(disposable, LifeTime);
        return found;
    }

    /// <summary>
    /// No owner is passed here, so there is nowhere to look.
    /// </summary>
    public object? WeakGetObject(KeelContainer container, object?[] parameters) => null;

    public void Dispose() { }
}
