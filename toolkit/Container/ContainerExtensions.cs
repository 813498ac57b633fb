/*
 * Turns registration calls into providers and stores them in the container. The short overloads
 * fill in what the caller left out and pass the call on, until it reaches a form that builds a
 * provider and hands it to RegisterProvider, which files it under the asked-for type and the name.
 * Factory methods are only passed along here, not called. No state is kept in this class: the
 * container's dictionary holds the result, so a second call with the same type and name replaces
 * the first.
 */
using KeelDI.Providers;

namespace KeelDI;

/// <summary>Where a component of the injected object is looked for.</summary>
public enum FindComponentHint
{
    /// <summary>
    /// What RegisterComponent uses when the caller gives no hint.
    /// </summary>
    ThisSceneObject,
    InChildren,
    InParent,
}

/// <summary>
/// How things are registered. With two types, the second is what is made and the first what is asked for. Every call
/// returns the container.
/// </summary>
public static class ContainerExtensions
{
    extension(KeelContainer container)
    {
        // A call without arguments lands here, since the overload that takes only a lifetime has
        // no default for it; with one, such a call would fit both and not compile.
        public KeelContainer RegisterType<T>(string? name = null, LifeTime lifeTime = LifeTime.Global) where T : new() =>
            container.RegisterType<T, T>(name, lifeTime);

        // Lets a caller give a lifetime without naming the argument. The cast on null is needed: a
        // bare null would fit both the name and the factory method of the two-type overloads, and
        // the call would be ambiguous.
        public KeelContainer RegisterType<T>(LifeTime lifeTime) where T : new() => container.RegisterType<T, T>((string?)null, lifeTime);

        // The new() constraint allows the factory to be supplied here; a type without a public
        // parameterless constructor has to come with its own factory method.
        public KeelContainer RegisterType<TBase, TDerived>(string? name = null, LifeTime lifeTime = LifeTime.Global) where TDerived : TBase, new() =>
            container.RegisterType<TBase, TDerived>(static () => new TDerived(), name, lifeTime);

        public KeelContainer RegisterType<TBase, TDerived>(LifeTime lifeTime) where TDerived : TBase, new() =>
            container.RegisterType<TBase, TDerived>((string?)null, lifeTime);

        // T can be inferred from the factory, and then the key is the factory's declared return
        // type. To register under an interface, name the types explicitly.
        public KeelContainer RegisterType<T>(Func<T> factoryMethod, string? name = null, LifeTime lifeTime = LifeTime.Global) =>
            container.RegisterType<T, T>(factoryMethod, name, lifeTime);

        public KeelContainer RegisterType<T>(Func<T> factoryMethod, LifeTime lifeTime) => container.RegisterType<T, T>(factoryMethod, null, lifeTime);

        // Only TBase goes into the key: after RegisterType<IShape, Circle>(...), asking for Circle
        // finds nothing unless it is registered too, while asking for IShape finds the provider.
        // RegisterProvider accepts any provider, so the constraint TDerived : TBase is what makes
        // the compiler check that the two types fit.
        public KeelContainer RegisterType<TBase, TDerived>(Func<TDerived> factoryMethod, string? name = null, LifeTime lifeTime = LifeTime.Global)
            where TDerived : TBase =>
            container.RegisterProvider<TBase>(new FactoryMethodProvider<TDerived>(container.LifeTimeManager, lifeTime, factoryMethod), name);

        public KeelContainer RegisterType<TBase, TDerived>(Func<TDerived> factoryMethod, LifeTime lifeTime) where TDerived : TBase =>
            container.RegisterType<TBase, TDerived>(factoryMethod, null, lifeTime);

        public KeelContainer RegisterSingleton<T>(string? name = null, LifeTime lifeTime = LifeTime.Global) where T : new() =>
            container.RegisterSingleton<T, T>(name, lifeTime);

        public KeelContainer RegisterSingleton<T>(LifeTime lifeTime) where T : new() => container.RegisterSingleton<T, T>((string?)null, lifeTime);

        // For example, RegisterSingleton<IShape, Circle>("big") adds a factory, goes on to the
        // overload with a factory method and ends as a provider under IShape and "big".
        // Resolve<IShape>() looks for the null name and throws a ContainerException if only "big"
        // is registered.
        public KeelContainer RegisterSingleton<TBase, TDerived>(string? name = null,
            LifeTime lifeTime = LifeTime.Global) where TDerived : TBase, new() =>
            container.RegisterSingleton<TBase, TDerived>(static () => new TDerived(), name, lifeTime);

        public KeelContainer RegisterSingleton<TBase, TDerived>(LifeTime lifeTime) where TDerived : TBase, new() =>
            container.RegisterSingleton<TBase, TDerived>((string?)null, lifeTime);

        public KeelContainer RegisterSingleton<T>(Func<T> factoryMethod, string? name = null, LifeTime lifeTime = LifeTime.Global) =>
            container.RegisterSingleton<T, T>(factoryMethod, name, lifeTime);

        public KeelContainer RegisterSingleton<T>(Func<T> factoryMethod, LifeTime lifeTime) =>
            container.RegisterSingleton<T, T>(factoryMethod, null, lifeTime);

        // Takes the same route as RegisterType and differs only in the provider class. The
        // lifetime goes into the provider, from which the container reads it at each resolve to
        // compare it with the lifetimes of objects being resolved around it.
        public KeelContainer RegisterSingleton<TBase, TDerived>(Func<TDerived> factoryMethod, string? name = null,
            LifeTime lifeTime = LifeTime.Global)
            where TDerived : TBase =>
            container.RegisterProvider<TBase>(new SingletonProvider<TDerived>(container.LifeTimeManager, lifeTime, factoryMethod), name);

        public KeelContainer RegisterSingleton<TBase, TDerived>(Func<TDerived> factoryMethod, LifeTime lifeTime) where TDerived : TBase =>
            container.RegisterSingleton<TBase, TDerived>(factoryMethod, null, lifeTime);

        // If T is inferred, it is the compile-time type of the argument: a Circle held in an
        // IShape variable is registered under IShape.
        public KeelContainer RegisterInstance<T>(T obj, string? name = null, LifeTime lifeTime = LifeTime.Global) =>
            container.RegisterInstance<T, T>(obj, name, lifeTime);

        public KeelContainer RegisterInstance<T>(T obj, LifeTime lifeTime) => container.RegisterInstance<T, T>(obj, null, lifeTime);

        /// <summary>A scene's instance belongs to the scene that is active now.</summary>
        public KeelContainer RegisterInstance<TBase, TDerived>(TDerived obj, string? name = null, LifeTime lifeTime = LifeTime.Global)
            where TDerived : TBase =>
            container.RegisterProvider<TBase>(new InstanceProvider<TDerived>(container.LifeTimeManager, lifeTime, obj), name);

        public KeelContainer RegisterInstance<TBase, TDerived>(TDerived obj, LifeTime lifeTime) where TDerived : TBase =>
            container.RegisterInstance<TBase, TDerived>(obj, null, lifeTime);

        /// <summary>Asking for the first key gives what is registered under the second.</summary>
        public KeelContainer RegisterAlias<TBase, TDerived>(string? name = null, string? derivedName = null) where TDerived : TBase =>
            container.RegisterProvider<TBase>(new AliasProvider<TDerived>(derivedName), name);

        public KeelContainer RegisterSceneObject<T>(string path, string? name = null, LifeTime lifeTime = LifeTime.Global) where T : class =>
            container.RegisterSceneObject<T, T>(path, name, lifeTime);

        public KeelContainer RegisterSceneObject<T>(string path, LifeTime lifeTime) where T : class =>
            container.RegisterSceneObject<T, T>(path, null, lifeTime);

        public KeelContainer RegisterSceneObject<T>(LifeTime lifeTime) where T : class => container.RegisterSceneObject<T, T>(lifeTime);

        // Takes no name, so there is one such registration for each TBase, under the null name;
        // another unnamed registration of TBase replaces it.
        public KeelContainer RegisterSceneObject<TBase, TDerived>(LifeTime lifeTime) where TDerived : class, TBase =>
            container.RegisterProvider<TBase>(new FindObjectOfTypeProvider<TDerived>(container.LifeTimeManager, lifeTime));

        // Without a lifetime this form uses Scene, whereas the one-type form passes on its own
        // default, Global.
        public KeelContainer RegisterSceneObject<TBase, TDerived>(string path, string? name = null, LifeTime lifeTime = LifeTime.Scene)
            where TDerived : class, TBase =>
            container.RegisterProvider<TBase>(new ScenePathProvider<TDerived>(container.LifeTimeManager, lifeTime, path), name);

        // The asked-for type is also the one searched for. The container passes the provider an
        // owner when it fills a marked property; a direct Resolve passes null instead.
        public KeelContainer RegisterComponent<T>(
            FindComponentHint hint = FindComponentHint.ThisSceneObject, string? name = null, LifeTime lifeTime = LifeTime.Global) where T : class =>
            container.RegisterProvider<T>(new GetComponentProvider<T>(container.LifeTimeManager, lifeTime, hint), name);

        public KeelContainer RegisterComponent<T>(FindComponentHint hint, LifeTime lifeTime) where T : class =>
            container.RegisterComponent<T>(hint, null, lifeTime);

        public KeelContainer RegisterComponent<T>(string? name, LifeTime lifeTime = LifeTime.Global) where T : class =>
            container.RegisterComponent<T>(FindComponentHint.ThisSceneObject, name, lifeTime);

        public KeelContainer RegisterComponent<T>(LifeTime lifeTime) where T : class =>
            container.RegisterComponent<T>(FindComponentHint.ThisSceneObject, null, lifeTime);
    }
}
