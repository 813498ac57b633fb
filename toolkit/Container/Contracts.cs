using Quarry.Engine;

namespace KeelDI;

/// <summary>When the container disposes what it made or was given.</summary>
public enum LifeTime
{
    /// <summary>Never.</summary>
    External,

    /// <summary>With the container.</summary>
    Global,

    /// <summary>When the scene that was active at the hand-over unloads.</summary>
    Scene,
}

/// <summary>What the container does about a wiring mistake that it noticed.</summary>
public enum Reaction
{
    LogWarning,
    LogError,
    ThrowException,
    Ignore,
}

/// <summary>Called once everything that was injected together has its dependencies.</summary>
public interface IInitializable
{
    void Initialize();
}

/// <summary>Called after the <see cref="IInitializable.Initialize"/> of everything that was injected together.</summary>
public interface ILateInitializable
{
    void LateInitialize();
}

/// <summary>Marks a property that the container fills with the registration of its type and this name.</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class DependencyAttribute(string? name = null) : Attribute
{
    public string? Name { get; } = name;
}

/// <summary>Marks a property that takes its value from the parameters of the build-up.</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class ParamAttribute(string? name = null) : Attribute
{
    public string? Name { get; } = name;
}

/// <summary>A value handed to a build-up, for the property of that name or, unnamed, for any of its type.</summary>
public sealed class Param
{
    public Param() { }

    public Param(object? value) => Value = value;

    public Param(string? name, object? value) => (Name, Value) = (name, value);

    public string? Name { get; }

    public object? Value { get; }
}

public class ContainerException : Exception
{
    public ContainerException() { }

    public ContainerException(string message) : base(message) { }

    public ContainerException(string message, Exception inner) : base(message, inner) { }
}

public class CircularDependencyException : ContainerException
{
    public CircularDependencyException() { }

    public CircularDependencyException(string message) : base(message) { }

    public CircularDependencyException(string message, Exception inner) : base(message, inner) { }
}

public class WrongLifetimeException : ContainerException
{
    public WrongLifetimeException() { }

    public WrongLifetimeException(string message) : base(message) { }

    public WrongLifetimeException(string message, Exception inner) : base(message, inner) { }
}

/// <summary>Writes the container's own messages to the engine's log, since the game's loggers are made by the container.</summary>
public static class DILog
{
    public static void Log(string message) => EngineLog.Info(message);

    public static void LogWarning(string message) => EngineLog.Warning(message);

    public static void LogError(string message) => EngineLog.Error(message);

    internal static void React(Reaction reaction, string message, Func<Exception> exception)
    {
        switch (reaction)
        {
            case Reaction.LogWarning:
                LogWarning(message);
                break;
            case Reaction.LogError:
                LogError(message);
                break;
            case Reaction.ThrowException:
                throw exception();
        }
    }
}
