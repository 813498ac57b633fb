/*
 * Leads the player to one chest and ends once it has been searched. Enter finishes at once if
 * there is nothing left to search; otherwise it subscribes to the chest and to changes of the
 * nearest interactive object, then puts up the direction, the frame and the hint. Update meanwhile
 * asks for the named window to be closed, and Exit takes down what Enter and the handlers have
 * shown.
 */
using System.Numerics;
using AV.Q4.Client.Core.Chests;
using AV.Q4.Client.Core.InteractiveObjects;
using Quarry.Engine;

namespace AV.Q4.Client.Core.Tutorial;

/// <summary>Find a chest and search it.</summary>
public sealed class CollectChestStep : HighlightedStep
{
    [Authored] private TutorialStepType m_stepType;
    [Authored] private SceneObject? m_chest;
    [Authored] private Vector3 m_highlight3DOffset;
    [Authored(Meaning = "Name of a window that is open, and has to be closed first")] private string m_window = "";

    public override TutorialStepType type => m_stepType;

    [Dependency] private INearestInteractiveObjectProvider nearestInteractiveObjectProvider { get; set; } = null!;
    [Dependency] private IWindowManager windowManager { get; set; } = null!;

    private LocationChestView? chest => m_chest?.GetComponentInChildren<LocationChestView>(includeInactive: true);

    public override void Enter()
    {
        // Must come first: it resets isFinished, and would undo the CompleteStep of the early
        // return below.
        base.Enter();
        // The player may have opened the chest before this lesson.
        if (chest is not { readOnlyContainer.containerState: not ContainerState.OPENED } found)
        {
            CompleteStep();
            return;
        }
        found.InteractionCompleted += CompleteStep;
        nearestInteractiveObjectProvider.InteractiveObjectChanged += OnNearestChanged;
        visuals.direction.Show();
        visuals.direction.SetTarget(found.Transform);
        visuals.highlight3D.Show(m_highlightSettings, found.highlightParent, m_highlight3DOffset);
        ShowHint();
    }

    public override void Update() => AskToClose(windowManager.FindWindowByName(m_window));

    public override void Exit()
    {
        // The chest is looked up anew here and may have been destroyed since Enter, hence the
        // check before unsubscribing. After the early return in Enter nothing was subscribed, and
        // removing a handler that was never added does nothing.
        if (chest.IsAlive()) chest!.InteractionCompleted -= CompleteStep;
        nearestInteractiveObjectProvider.InteractiveObjectChanged -= OnNearestChanged;
        visuals.direction.Hide();
        visuals.highlight3D.Hide();
        visuals.highlight.Hide();
        HideHint();
    }

    private void OnNearestChanged()
    {
        if (nearestInteractiveObjectProvider.interactiveObject is not LocationChestView nearest) return;
        if (nearest == chest) ShowInteractionHighlight();
        else visuals.highlight.Hide();
    }
}
