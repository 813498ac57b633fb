/*
 * Shows the way out of the location and ends when the player has used it. The exit is searched for
 * when he enters the zone, and the subscription to it lasts until he leaves; the button is framed
 * while that exit is the nearest object.
 */
using System.Numerics;
using AV.Q4.Client.Core.InteractiveObjects;
using Quarry.Engine;

namespace AV.Q4.Client.Core.Tutorial;

public sealed class LeaveLocationStep : TriggerStep
{
    [Authored] private Vector3 m_highlight3DOffset;

    private IInteractiveObject? m_wayOut;

    public override TutorialStepType type => TutorialStepType.LEAVE_LOCATION;

    [Dependency] private IInteractionManager interactionManager { get; set; } = null!;
    [Dependency] private IInteractionIconProvider iconProvider { get; set; } = null!;

    protected override void OnTriggerEntered()
    {
        // Nearest at the moment of entering, and kept in the field so that the same object is
        // unsubscribed later. If none is found, just the hint appears.
        m_wayOut = interactionManager.GetNearestByType(InteractionType.TELEPORT_TO_LOCATION);
        if (m_wayOut != null)
        {
            m_wayOut.InteractionCompleted += CompleteStep;
            visuals.highlight3D.Show(m_highlightSettings, m_wayOut.highlightParent, m_highlight3DOffset);
            visuals.icon.Show(iconProvider.GetInteractionSprite(InteractionType.TELEPORT_TO_LOCATION), m_wayOut);
        }
        ShowHint();
    }

    protected override void OnTriggerLeft() => m_wayOut?.InteractionCompleted -= CompleteStep;

    protected override void OnNearestChanged()
    {
        if (m_wayOut != null && nearestInteractiveObjectProvider.interactiveObject == m_wayOut) ShowInteractionHighlight();
        else visuals.highlight.Hide();
    }
}
