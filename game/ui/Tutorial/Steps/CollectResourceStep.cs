/*
 * Leads the player through a list of things to pick up or open, one after another, while he is in
 * the zone. Update waits until he is inside and not hunted, then gives the hint and selects the
 * first target. From there the targets drive the lesson: each InteractionCompleted runs TryFinish,
 * which selects the next one or, when none is left, completes the step and raises the authored
 * event.
 */
using System.Numerics;
using AV.Q4.Client.Core.Chests;
using AV.Q4.Client.Core.Quest;
using AV.Q4.Client.Core.InteractiveObjects;
using Quarry.Engine;

namespace AV.Q4.Client.Core.Tutorial;

public sealed class CollectResourceStep : TriggerStep
{
    [Authored(Meaning = "Taken from the last to the first")] private List<SceneObject> m_resourceObjects = [];
    [Authored] private AuthoredEvents m_completeEvent = new();

    private readonly List<IInteractiveObject> m_required = [];
    private IInteractiveObject? m_current;
    private bool m_isSaid;

    public override TutorialStepType type => TutorialStepType.COLLECT_RESOURCE;

    [Dependency] private IStateMachinesMediator stateMachinesMediator { get; set; } = null!;

    public override void Enter()
    {
        // Enter may run more than once, so the list is rebuilt from the authored objects; those
        // destroyed or without an interactive component are left out.
        m_required.Clear();
        m_required.AddRange(m_resourceObjects.Where(o => o.IsAlive())
            .Select(o => o.GetComponentInChildren<IInteractiveObject>()!).Where(o => o != null));
        PrepareInteractionHighlight();
        base.Enter();
    }

    /// <summary>Gives the hint once, when the player is in the zone and no enemy is after him.</summary>
    public override void Update()
    {
        if (m_isSaid || !isInside || stateMachinesMediator.isPlayerHunted) return;
        m_isSaid = true;
        if (TrySelectNext())
        {
            ShowHint();
            OnNearestChanged();
        }
        // Everything was taken on the way.
        else CompleteStep();
    }

    /// <summary>
    /// Since this is also called for lessons learnt earlier when their place is loaded, the
    /// listeners of the event have to cope with being invoked again.
    /// </summary>
    public override void CompleteStep()
    {
        base.CompleteStep();
        m_completeEvent.Invoke();
    }

    /// <summary>
    /// Coming back into the zone lets Update give the hint again and select a target again, which
    /// OnTriggerLeft has dropped.
    /// </summary>
    protected override void OnTriggerEntered() => m_isSaid = false;

    protected override void OnTriggerLeft()
    {
        // Outside the zone, finishing the target must not advance the lesson. What was taken there
        // is sorted out by IsDone when the next target is selected.
        if (m_current.IsAlive()) m_current.InteractionCompleted -= TryFinish;
        m_current = null;
        visuals.direction.Hide();
    }

    protected override void OnNearestChanged()
    {
        // Without the null check, no target and no nearest object would count as equal, and the
        // button would be framed for nothing.
        if (m_current != null && nearestInteractiveObjectProvider.interactiveObject == m_current) ShowInteractionHighlight();
        else visuals.highlight.Hide();
    }

    private static bool IsDone(IInteractiveObject found) => !found.IsAlive()
        || found is LocationItemView { locationItemModel.isTaken: true }
        || found is LocationChestView { readOnlyContainer.containerState: ContainerState.OPENED };

    private bool TrySelectNext()
    {
        // The old target is released before a new one is chosen, so TryFinish is never attached
        // twice to the same object. With A, B, C in the list, C comes first; once it is done, B is
        // the last and comes next.
        if (m_current.IsAlive()) m_current.InteractionCompleted -= TryFinish;
        m_required.RemoveAll(IsDone);
        m_current = m_required.LastOrDefault();
        if (m_current == null) return false;
        visuals.highlight3D.Show(m_highlightSettings, m_current.highlightParent, Vector3.Zero);
        visuals.direction.Show();
        visuals.direction.SetTarget(m_current.highlightParent);
        m_current.InteractionCompleted += TryFinish;
        return true;
    }

    private void TryFinish()
    {
        // Removed by hand, so that progress doesn't depend on the object already reporting itself
        // as taken or opened when it raises the event.
        if (m_current != null) m_required.Remove(m_current);
        if (!TrySelectNext()) CompleteStep();
    }
}
