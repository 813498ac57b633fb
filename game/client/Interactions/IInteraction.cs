using System.Numerics;

namespace AV.Q4.Client.Core.InteractiveObjects;

/// <summary>One use of an object while it goes on.</summary>
public interface IInteraction
{
    bool isFinished { get; }

    /// <summary>0 to 1.</summary>
    float progress { get; }

    void Update();

    /// <summary>False for what can't be broken off.</summary>
    bool TryInterrupt();

    /// <summary>Ends at once, whatever it is, and lets go of the player. Nothing is called back.</summary>
    void Abort();
}

/// <summary>Makes interactions with the durations of their kind. The callback runs once, when the time is up.</summary>
public interface IInteractionFactory
{
    /// <summary>With animation; can be interrupted.</summary>
    IInteraction CreateSlowInteraction(IInteractiveObject target, Action? finishCallback);

    IInteraction CreateFastAnimatedInteraction(IInteractiveObject target, Action? finishCallback);

    IInteraction CreateFastInteraction(IInteractiveObject target, Action? finishCallback);

    /// <summary>Carries the player along a way with one animation.</summary>
    IInteraction CreateSingleMovingInteraction(IInteractiveObject target, IMovingInteractionContext context, Action? finishCallback);

    /// <summary>Carries the player along a way with an animation that repeats, as on a ladder.</summary>
    IInteraction CreateSequenceMovingInteraction(IInteractiveObject target, IMovingInteractionContext context, Action? finishCallback);
}

/// <summary>The way that an interaction takes the player.</summary>
public interface IMovingInteractionContext
{
    IEnumerable<Vector3> points { get; }

    Quaternion targetRotation { get; }

    /// <summary>How far one round of the repeated animation carries.</summary>
    float oneLoopStep { get; }
}
