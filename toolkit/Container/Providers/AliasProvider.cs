/*
 * Forwards each request to the container under T and the given name; it holds no object itself and
 * so has nothing to dispose.
 */
namespace KeelDI.Providers;

/// <summary>A second key for another registration.</summary>
public sealed class AliasProvider<T>(string? name) : IObjectProvider
{
    public LifeTime LifeTime => LifeTime.External;

    public object? GetObject(object? owner, KeelContainer container, object?[] parameters) => container.ResolveByName<T>(name, parameters);

    public object? WeakGetObject(KeelContainer container, object?[] parameters) => container.TryResolveByName<T>(name, parameters);

    public void Dispose() { }
}
