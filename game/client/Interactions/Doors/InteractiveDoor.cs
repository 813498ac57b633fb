using System.Numerics;
using Quarry.Engine;

namespace AV.Q4.Client.Core.InteractiveObjects.Doors;

public sealed class InteractiveDoor : BaseInteractiveDoor
{
    [Authored(Meaning = "Only from where its front looks to")] private bool m_isOneSideOpen;

    public override InteractionType interactionType => InteractionType.OPEN_DOOR;

    public override bool isReadyForInteract => IsCanInteract();

    public bool IsCanInteract() => !m_isOneSideOpen || Vector3.Dot(Transform.Forward, playerView.pos - doorTransform.Position) > 0;
}
