using System.Numerics;
using Quarry.Engine;

namespace AV.Q4.Client.Core.InteractiveObjects.Obstacles;

/// <summary>Something that the player crosses in one scripted move. It is used from the points at its sides.</summary>
public abstract class BaseInteractiveObstacle : KeelBehaviour
{
    public abstract InteractionType interactionType { get; }

    public virtual InteractionType interactionTypeOnReverse => InteractionType.NO_INTERACTION;

    /// <summary>As the obstacle sees them, whatever its scale.</summary>
    protected abstract Vector3[] basePoints { get; }

    protected virtual Vector3[] reversePoints => [.. basePoints.Reverse()];

    [Dependency] protected IInteractionFactory interactionFactory { get; private set; } = null!;

    public InteractionType GetDoubleSidedInteractionType(bool isReverse) => isReverse ? interactionTypeOnReverse : interactionType;

    public abstract IInteraction StartInteraction(InteractiveObstaclePoint point, Action callback);

    protected MovingInteractionContext CreateContext(InteractiveObstaclePoint point, float oneLoopStep)
    {
        var points = (point.isReverse ? reversePoints : basePoints).Select(p => Transform.Position + Vector3.Transform(p, Transform.Rotation));
        return new MovingInteractionContext([.. points], Transform.Rotation.ToEuler().Y, oneLoopStep, point.isReverse);
    }
}
