/*
 * Implements the ways in which a container gets an object, all behind IObjectProvider. GetObject
 * does the work needed or throws, while WeakGetObject answers null where an object would have to
 * be created. Singleton, instance and scene providers hold an object and add themselves to the
 * lifetime manager; factory and component providers hold none and add each disposable object
 * instead; the alias only forwards. SceneProvider keeps the cache for its two subclasses, which
 * supply the search, and SceneBuildUp injects what was found in a scene.
 */
using Quarry.Engine;

namespace KeelDI.Providers;

/// <summary>One registration: knows how to get its object.</summary>
public interface IObjectProvider : IDisposable
{
    LifeTime LifeTime { get; }

    /// <summary>The object, if getting it needs no work at all.</summary>
    object? Ready => null;

    /// <summary>Creates or finds the object, or fails.</summary>
    object? GetObject(object? owner, KeelContainer container, object?[] parameters);

    /// <summary>The object only if that takes no creation.</summary>
    object? WeakGetObject(KeelContainer container, object?[] parameters);
}

/// <summary>One object, made when it is first asked for, and again after it was disposed.</summary>
public sealed class SingletonProvider<T>(ILifeTimeManager manager, LifeTime lifeTime, Func<T> factory) : IObjectProvider
{
    private T? m_instance;
    /// <summary>
    /// Kept apart from m_instance, because a default value can't show whether the factory ran: with
    /// T = int, 0 may be a real result.
    /// </summary>
    private bool m_exists;

    public LifeTime LifeTime { get; } = lifeTime;

    public object? Ready => m_exists ? m_instance : null;

    public object? GetObject(object? owner, KeelContainer container, object?[] parameters)
    {
        if (m_exists) return m_instance;
        // Known before it is built up: whoever needs it in a circle gets this very object.
        m_instance = factory();
        m_exists = true;
        container.BuildUp<object>(m_instance!, parameters);
        // Dependencies that were made during BuildUp have been added by now, so this provider
        // comes after them. After a Dispose, the next request makes a new object and adds the
        // provider again.
        manager.Add(this, LifeTime);
        return m_instance;
    }

    public object? WeakGetObject(KeelContainer container, object?[] parameters) => Ready;

    public void Dispose()
    {
        if (!m_exists) return;
        // State is reset before the object's own Dispose runs, so a nested call returns early and
        // a request from there doesn't get the object being disposed.
        var instance = m_instance;
        (m_instance, m_exists) = (default, false);
        // An External object is let go without being disposed.
        if (LifeTime != LifeTime.External) (instance as IDisposable)?.Dispose();
    }
}

/// <summary>A new object each time.</summary>
public sealed class FactoryMethodProvider<T>(ILifeTimeManager manager, LifeTime lifeTime, Func<T> factory) : IObjectProvider
{
    public LifeTime LifeTime { get; } = lifeTime;

    public object? GetObject(object? owner, KeelContainer container, object?[] parameters)
    {
        object made = factory()!;
        container.BuildUp(made, parameters);
        // The object itself is added, not the provider, which keeps no reference and could not
        // dispose it later.
        if (made is IDisposable disposable) manager.Add(disposable, LifeTime);
        return made;
    }

    public object? WeakGetObject(KeelContainer container, object?[] parameters) => null;

    public void Dispose() { }
}

/// <summary>An object that came ready made; it is not injected.</summary>
public sealed class InstanceProvider<T> : IObjectProvider
{
    private T? m_instance;
    private bool m_disposed;

    public InstanceProvider(ILifeTimeManager manager, LifeTime lifeTime, T instance)
    {
        (LifeTime, m_instance) = (lifeTime, instance);
        // Unlike a singleton, the object exists already, so it is tracked before anyone asks for
        // it.
        manager.Add(this, lifeTime);
    }

    public LifeTime LifeTime { get; }

    public object? Ready => m_instance;

    /// <summary>
    /// Fails after disposal, whereas Ready and WeakGetObject then answer default(T), null for a
    /// reference type.
    /// </summary>
    public object? GetObject(object? owner, KeelContainer container, object?[] parameters) =>
        m_disposed ? throw new ContainerException($"Instance of type {typeof(T).FullName} already disposed") : m_instance;

    public object? WeakGetObject(KeelContainer container, object?[] parameters) => m_instance;

    public void Dispose()
    {
        if (m_disposed) return;
        var instance = m_instance;
        (m_instance, m_disposed) = (default, true);
        (instance as IDisposable)?.Dispose();
    }
}

/// <summary>A second key for another registration.</summary>
public sealed class AliasProvider<T>(string? name) : IObjectProvider
{
    public LifeTime LifeTime => LifeTime.External;

    public object? GetObject(object? owner, KeelContainer container, object?[] parameters) => container.ResolveByName<T>(name, parameters);

    public object? WeakGetObject(KeelContainer container, object?[] parameters) => container.TryResolveByName<T>(name, parameters);

    public void Dispose() { }
}

/// <summary>Something found in the loaded scenes, searched anew once it is gone.</summary>
public abstract class SceneProvider<T>(ILifeTimeManager manager, LifeTime lifeTime) : IObjectProvider where T : class
{
    private T? m_cached;

    public LifeTime LifeTime { get; } = lifeTime;

    public object? Ready => m_cached.OrNull();

    /// <summary>Whether objects that the engine already destroyed are disposed as well.</summary>
    protected abstract bool DisposesTheDead { get; }

    public object? GetObject(object? owner, KeelContainer container, object?[] parameters)
    {
        // The engine may have destroyed the object while the reference remains, so a null check
        // would not do. If it is gone, search, build-up and registration run again.
        if (m_cached.IsAlive()) return m_cached;
        m_cached = Find(strict: true)!;
        // The cache is filled before this call, so that a request coming back in a circle finds
        // the object and doesn't search again.
        SceneBuildUp.Ensure(m_cached, withBuilder: true);
        manager.Add(this, LifeTime);
        return m_cached;
    }

    public object? WeakGetObject(KeelContainer container, object?[] parameters)
    {
        if (m_cached.IsAlive()) return m_cached;
        // A miss returns before anything is changed: the cache stays as it was and nothing is
        // added to the manager.
        if (Find(strict: false) is not { } found) return null;
        m_cached = found;
        // Unlike GetObject, a weak request builds up a KeelBehaviour only, and leaves a
        // KeelBuilder beside a plain component alone.
        SceneBuildUp.Ensure(found, withBuilder: false);
        manager.Add(this, LifeTime);
        return found;
    }

    public void Dispose()
    {
        var cached = m_cached;
        m_cached = null;
        // For an object already destroyed by the engine, ScenePathProvider still calls Dispose,
        // and FindObjectOfTypeProvider doesn't.
        if (LifeTime != LifeTime.External && (DisposesTheDead || cached.IsAlive())) (cached as IDisposable)?.Dispose();
    }

    /// <summary>Fails, when strict, where nothing is found; else answers null.</summary>
    protected abstract T? Find(bool strict);
}

public sealed class FindObjectOfTypeProvider<T>(ILifeTimeManager manager, LifeTime lifeTime) : SceneProvider<T>(manager, lifeTime) where T : class
{
    protected override bool DisposesTheDead => false;

    protected override T? Find(bool strict)
    {
        var found = typeof(T) == typeof(SceneObject) ? Scenes.ActiveRoots().FirstOrDefault() as T : Scenes.Find<T>();
        return found ?? (strict ? throw new ContainerException($"Can't find object of type \"{typeof(T).FullName}\"") : null);
    }
}

public sealed class ScenePathProvider<T>(ILifeTimeManager manager, LifeTime lifeTime, string path) : SceneProvider<T>(manager, lifeTime) where T : class
{
    protected override bool DisposesTheDead => true;

    protected override T? Find(bool strict)
    {
        // TryFind gives null for a missing object but still throws on a malformed path, so a weak
        // request can fail as well.
        var target = strict ? new MaskFinder().Find(path) : new MaskFinder().TryFind(path);
        if (target == null) return null;
        // With T = SceneObject the target is the answer itself; otherwise the component is looked
        // up on that one object, not below it.
        var found = target as T ?? target.GetComponent<T>();
        return found ?? (strict ? throw new ContainerException($"Can't find component \"{typeof(T).FullName}\" of game object \"{path}\"") : null);
    }
}

/// <summary>A component of the object that is being injected.</summary>
public sealed class GetComponentProvider<T>(ILifeTimeManager manager, LifeTime lifeTime, FindComponentHint hint) : IObjectProvider where T : class
{
    public LifeTime LifeTime { get; } = lifeTime;

    public object? GetObject(object? owner, KeelContainer container, object?[] parameters)
    {
        var target = owner as SceneObject ?? (owner as Component)?.Object
            ?? throw new ContainerException($"Can't find object of type \"{typeof(T).FullName}\" because owner is not SceneObject or Component");
        // A hint other than these two searches the target alone.
        var found = hint switch
        {
            FindComponentHint.InChildren => target.GetComponentInChildren<T>(),
            FindComponentHint.InParent => target.GetComponentInParent<T>(),
            _ => target.GetComponent<T>(),
        } ?? throw new ContainerException($"Can't find object of type \"{typeof(T).FullName}\" at \"{target.Path}\"");
        SceneBuildUp.Ensure(found, withBuilder: true);
        // One provider serves many owners, so the component found is tracked and not the provider.
        if (found is IDisposable disposable) manager.Add(disposable, LifeTime);
        return found;
    }

    public object? WeakGetObject(KeelContainer container, object?[] parameters) => null;

    public void Dispose() { }
}

/// <summary>Found scene objects may not have woken yet; then they are injected now.</summary>
internal static class SceneBuildUp
{
    /// <summary>
    /// A KeelBehaviour is built up directly, a plain component through the KeelBuilder on its
    /// object, if there is one. Anything else is left as it is.
    /// </summary>
    public static void Ensure(object found, bool withBuilder)
    {
        if (found is KeelBehaviour behaviour) behaviour.BuildUp();
        else if (withBuilder && found is Component component) component.GetComponent<KeelBuilder>()?.BuildUp();
    }
}
