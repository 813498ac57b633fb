/*
 * Moves the player straight to an authored position and angle when used, with no path in between.
 * Completion is notified before the move, so listeners still find him at the ladder.
 */
using System.Numerics;
using Quarry.Engine;

namespace AV.Q4.Client.Core.InteractiveObjects.Obstacles;

/// <summary>Simply puts the player somewhere else.</summary>
public sealed class Ladder : BaseInteractiveObject
{
    /// <summary>
    /// Independent of this object's own transform: moving the ladder doesn't move the destination.
    /// </summary>
    [Authored(Meaning = "Where the player goes, in the world")] private Vector3 m_teleportPos;
    [Authored(Meaning = "Where he looks then")] private float m_teleportAngleY;

    public Vector3 teleportPos => m_teleportPos;

    public float teleportAngleY => m_teleportAngleY;

    public override InteractionType interactionType => InteractionType.USE_LADDER;

    [Dependency] private PlayerMovementController playerMovementController { get; set; } = null!;

    public override IInteraction StartInteraction() => interactionFactory.CreateFastInteraction(this, OnInteractionCompleted);

    private void OnInteractionCompleted()
    {
        NotifyInteractionCompleted();
        playerMovementController.TeleportTo(m_teleportPos, m_teleportAngleY);
    }
}
