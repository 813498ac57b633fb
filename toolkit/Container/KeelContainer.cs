using KeelDI.Providers;

namespace KeelDI;

/// <summary>
/// Holds what the game is made of: registrations by type and name, each with a way to produce its object. Objects that
/// it makes, and scene components, receive their marked properties from it. Main thread only.
/// </summary>
public class KeelContainer : IDisposable
{
    private readonly Dictionary<ContainerKey, IObjectProvider> m_providers = [];
    private readonly BuildUpStack m_buildUpStack = new();
    private readonly LifeTimeStack m_lifetimeStack = new();
    private readonly LifeTimeManager m_lifeTimeManager = new();

    public Reaction LifetimeErrorReaction
    {
        get => m_lifetimeStack.LifetimeErrorReaction;
        set => m_lifetimeStack.LifetimeErrorReaction = value;
    }

    public Reaction CircularDependencyReaction
    {
        get => m_buildUpStack.CircularDependencyReaction;
        set => m_buildUpStack.CircularDependencyReaction = value;
    }

    public ILifeTimeManager LifeTimeManager => m_lifeTimeManager;

    /// <summary>Changes with every registration, so that found providers can be remembered.</summary>
    internal int Version { get; private set; }

    /// <summary>Replaces an earlier registration of the same key, without disposing its object.</summary>
    public KeelContainer RegisterProvider<T>(IObjectProvider provider, string? name = null)
    {
        m_providers[new ContainerKey(typeof(T), name)] = provider;
        Version++;
        return this;
    }

    public virtual bool IsRegistered<T>(string? name = null) => m_providers.ContainsKey(new ContainerKey(typeof(T), name));

    public T Resolve<T>(params object?[] parameters) => (T)ResolveByName(typeof(T), null, parameters)!;

    public object? Resolve(Type type, params object?[] parameters) => ResolveByName(type, null, parameters);

    public T ResolveByName<T>(string? name, params object?[] parameters) => (T)ResolveByName(typeof(T), name, parameters)!;

    public virtual object? ResolveByName(Type type, string? name, params object?[] parameters) =>
        Resolve(new ContainerKey(type, name), null, parameters);

    /// <summary>The object if it exists already; creates nothing.</summary>
    public virtual T? TryResolve<T>(params object?[] parameters) => TryResolveByName<T>(null, parameters);

    public virtual object? TryResolve(Type type, params object?[] parameters) => TryResolveByName(type, null, parameters);

    public virtual T? TryResolveByName<T>(string? name, params object?[] parameters) => (T?)TryResolveByName(typeof(T), name, parameters);

    public virtual object? TryResolveByName(Type type, string? name, params object?[] parameters)
    {
        var key = new ContainerKey(type, name);
        if (!m_providers.TryGetValue(key, out var provider)) return null;
        m_lifetimeStack.Push(key, provider.LifeTime);
        try
        {
            var found = provider.WeakGetObject(this, parameters);
            if (found != null) m_buildUpStack.Check(found);
            return found;
        }
        finally
        {
            m_lifetimeStack.Pop();
        }
    }

    /// <summary>Fills the marked properties of an object that somebody else made.</summary>
    public T BuildUp<T>(T target, params object?[] parameters) where T : notnull
    {
        var description = InjectionPlan.Of(target.GetType());
        m_buildUpStack.Push(target, description);
        try
        {
            m_buildUpStack.Check(target, belowTop: true);
            description.Inject(target, this, m_buildUpStack, parameters);
            PostBuildUp(target);
        }
        finally
        {
            m_buildUpStack.Pop();
        }
        return target;
    }

    public virtual void Dispose()
    {
        m_providers.Clear();
        Version++;
        m_lifeTimeManager.DisposeAll();
        GC.SuppressFinalize(this);
    }

    protected virtual void PostBuildUp(object target) { }

    /// <param name="owner">The object whose property is being filled, if it is for one.</param>
    internal object? Resolve(ContainerKey key, object? owner, object?[] parameters)
    {
        if (!m_providers.TryGetValue(key, out var provider))
        {
            var named = key.Name == null ? "" : $" registered with name \"{key.Name}\"";
            throw new ContainerException($"Can't resolve type {key.Type.FullName}{named}");
        }
        m_lifetimeStack.Push(key, provider.LifeTime);
        try
        {
            var found = provider.GetObject(owner, this, parameters);
            if (found != null) m_buildUpStack.Check(found);
            return found;
        }
        finally
        {
            m_lifetimeStack.Pop();
        }
    }

    /// <summary>
    /// The provider, if no other object is being resolved; otherwise null, since the lifetimes of both must then be
    /// compared.
    /// </summary>
    internal IObjectProvider? FindPlain(ContainerKey key) => m_lifetimeStack.IsEmpty ? m_providers.GetValueOrDefault(key) : null;

    internal bool IsResolving => !m_lifetimeStack.IsEmpty;
}
