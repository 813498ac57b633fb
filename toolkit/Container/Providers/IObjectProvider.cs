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
