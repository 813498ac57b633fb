using Ambervale.Lodestar.Patterns;
using Quarry.Engine;

namespace Ambervale.Lodestar.Services;

/// <summary>
/// Where the hub's services and view models find each other: the start-up fills it, views and services ask for what
/// they need by the type under which it was registered.
/// </summary>
public sealed class ServiceLocator : Singleton<ServiceLocator>
{
    /// <summary>Views that go with a locator say goodbye to its services.</summary>
    private static ServiceLocator? s_previous;

    private readonly Dictionary<Type, Func<object?>> m_services = [];

    /// <param name="ready">Called when the new locator can be used. Dropped when one is alive already.</param>
    public static void InstantiateServiceLocator(Action ready)
    {
        if (instance.IsAlive()) return;
        m_onInstanceReady = ready;
        new SceneObject(nameof(ServiceLocator)).AddComponent<ServiceLocator>();
    }

    /// <summary>How views ask. There is nothing to keep: what they get may change with a new start-up.</summary>
    public static T Get<T>() where T : class => (instance ?? s_previous)!.Resolve<T>();

    /// <summary>The service, or null if it isn't registered, for example before the hub has started.</summary>
    public static T? Find<T>() where T : class =>
        instance.IsAlive() && instance.m_services.TryGetValue(typeof(T), out var factory) ? (T?)factory() : null;

    public static void Reset()
    {
        if (!instance.IsAlive()) return;
        instance.Object.Destroy();
        s_previous = instance;
        m_onInstanceReady = null;
        instance = null;
    }

    public ServiceLocator Register<T>(T service) where T : class => Register(() => service);

    /// <param name="factory">Run anew for everyone who asks.</param>
    public ServiceLocator Register<T>(Func<T> factory) where T : class
    {
        m_services[typeof(T)] = factory;
        return this;
    }

    public T Resolve<T>() where T : class =>
        m_services.TryGetValue(typeof(T), out var factory)
            ? (T)factory()!
            : throw new InvalidOperationException("Can`t find service with type " + typeof(T).FullName);
}
