using Quarry.Engine;

namespace AV.Q4.Client.Core.InteractiveObjects.Obstacles;

/// <summary>One side of an obstacle.</summary>
public sealed class InteractiveObstaclePoint : BaseInteractiveObject
{
    [Authored(Meaning = "On the far side")] private bool m_isReverse;

    public bool isReverse => m_isReverse;

    public BaseInteractiveObstacle? obstacle { get; private set; }

    public override InteractionType interactionType => obstacle?.GetDoubleSidedInteractionType(m_isReverse) ?? InteractionType.NO_INTERACTION;

    public override bool isReadyForInteract => obstacle.IsAlive();

    public override IInteraction StartInteraction() => obstacle!.StartInteraction(this, NotifyInteractionCompleted);

    protected override void OnCreated()
    {
        // Found first, since the obstacle decides the kind of interaction, on which the base class depends.
        obstacle = GetComponentInParent<BaseInteractiveObstacle>();
        this.CheckNotNull(obstacle);
        base.OnCreated();
    }
}
