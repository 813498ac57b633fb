/*
 * Calls the factory for each request, injects the result and, keeping no reference, leaves
 * disposable objects to the lifetime manager.
 */
namespace KeelDI.Providers;

/// <summary>A new object each time.</summary>
public sealed class FactoryMethodProvider<T>(ILifeTimeManager manager, LifeTime lifeTime, Func<T> factory) : IObjectProvider
{
    public LifeTime LifeTime { get; } = lifeTime;

    public object? GetObject(object? owner, KeelContainer container, object?[] parameters)
    {
        object made = factory()!;
        container.BuildUp(made, parameters);
        if (made is IDisposable disposable) manager.Add(disposable, LifeTime);
        return made;
    }

    /// <summary>
    /// An answer would take a creation, which a weak request must not cause.
    /// </summary>
    public object? WeakGetObject(KeelContainer container, object?[] parameters) => null;

    public void Dispose() { }
}
