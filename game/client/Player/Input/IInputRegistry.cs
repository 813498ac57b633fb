using Quarry.Engine;

namespace AV.Q4.Client.Core;

/// <summary>The fingers that are down in this frame.</summary>
public interface ITouchProvider
{
    /// <summary>Always the same list. Whoever uses a touch up removes it.</summary>
    List<Touch> touches { get; }

    void Update();
}

/// <summary>Wants the touches that the sticks left over.</summary>
public interface IInputProcess
{
    void ProcessTouches(List<Touch> touches);
}

/// <summary>Hands the touches of each frame to whoever registered, in that order.</summary>
public interface IInputRegistry
{
    void RegisterProcess(IInputProcess process);

    void UnregisterProcess(IInputProcess process);
}
