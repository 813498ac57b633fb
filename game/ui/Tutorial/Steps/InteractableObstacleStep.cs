/*
 * Teaches the player to use an obstacle in his way, and ends when the interaction with it is
 * completed. Entering the zone frames the obstacle itself; the hint and the frame on the button
 * come and go as it becomes the nearest interactive object or ceases to be.
 */
using System.Numerics;
using AV.Q4.Client.Core.InteractiveObjects;
using Quarry.Engine;

namespace AV.Q4.Client.Core.Tutorial;

public sealed class InteractableObstacleStep : TriggerStep
{
    [Authored] private SceneObject? m_interactiveObject;
    [Authored] private Vector3 m_highlight3DOffset;

    public override TutorialStepType type => TutorialStepType.INTERACTABLE_OBSTACLE;

    private IInteractiveObject? obstacle => m_interactiveObject?.GetComponentInChildren<IInteractiveObject>();

    // The lesson ends with the crossing itself, since the player may release the button only beyond the obstacle, outside the lesson's
    // zone.
    public override void Enter()
    {
        base.Enter();
        obstacle?.InteractionCompleted += CompleteStep;
    }

    public override void Exit()
    {
        base.Exit();
        obstacle?.InteractionCompleted -= CompleteStep;
    }

    protected override void OnTriggerEntered()
    {
        if (obstacle is { } found) visuals.highlight3D.Show(m_highlightSettings, found.highlightParent, m_highlight3DOffset);
    }

    /// <summary>
    /// Leaving the zone must not unsubscribe from the obstacle, or a crossing that ends beyond it
    /// would not count; Exit does that.
    /// </summary>
    protected override void OnTriggerLeft() { }

    protected override void OnNearestChanged()
    {
        // The pattern also rules out a missing obstacle, which would otherwise equal a missing
        // nearest object.
        if (obstacle is { } wanted && nearestInteractiveObjectProvider.interactiveObject == wanted)
        {
            ShowInteractionHighlight();
            ShowHint();
            return;
        }
        visuals.highlight.Hide();
        HideHint();
    }
}
