namespace KeelDI;

/// <summary>Lets its owner ask the container for an object whenever it needs one.</summary>
public interface IResolver<out T>
{
    T Resolve(params object?[] parameters);

    T ResolveByName(string? name, params object?[] parameters);

    bool CanResolve();

    bool CanResolveByName(string? name);
}

/// <summary>Lets its owner ask for an object that may exist already, without creating it.</summary>
public interface IWeakResolver<out T>
{
    T? Resolve(params object?[] parameters);

    T? ResolveByName(string? name, params object?[] parameters);
}

/// <summary>Injects objects that somebody else makes.</summary>
public interface IBuilder<T>
{
    T BuildUp(T target, params object?[] parameters);
}

internal sealed class Resolver<T>(KeelContainer container, string? name) : IResolver<T>
{
    public T Resolve(params object?[] parameters) => container.ResolveByName<T>(name, parameters);

    public T ResolveByName(string? otherName, params object?[] parameters) => container.ResolveByName<T>(otherName, parameters);

    public bool CanResolve() => container.IsRegistered<T>();

    public bool CanResolveByName(string? otherName) => container.IsRegistered<T>(otherName);
}

internal sealed class WeakResolver<T>(KeelContainer container, string? name) : IWeakResolver<T>
{
    public T? Resolve(params object?[] parameters) => container.TryResolveByName<T>(name, parameters);

    public T? ResolveByName(string? otherName, params object?[] parameters) => container.TryResolveByName<T>(otherName, parameters);
}

internal sealed class Builder<T>(KeelContainer container) : IBuilder<T> where T : notnull
{
    public T BuildUp(T target, params object?[] parameters) => container.BuildUp(target, parameters);
}

/// <summary>Properties of these types receive a handle to the container instead of an object from it.</summary>
internal static class Handles
{
    public static Func<KeelContainer, object>? For(Type type, string? name)
    {
        if (type == typeof(IPrefabInstantiator)) return container => new PrefabInstantiator(container);
        if (!type.IsGenericType) return null;
        var kind = type.GetGenericTypeDefinition();
        var made = kind == typeof(IResolver<>) ? typeof(Resolver<>)
            : kind == typeof(IWeakResolver<>) ? typeof(WeakResolver<>)
            : kind == typeof(IBuilder<>) ? typeof(Builder<>)
            : null;
        if (made == null) return null;
        made = made.MakeGenericType(type.GetGenericArguments());
        return container => Activator.CreateInstance(made, kind == typeof(IBuilder<>) ? [container] : [container, name])!;
    }
}
