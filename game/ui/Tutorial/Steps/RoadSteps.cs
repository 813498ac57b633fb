using System.Numerics;
using AV.Q4.Client.Core.Chests;
using AV.Q4.Client.Core.Quest;
using AV.Q4.Client.Core.InteractiveObjects;
using AV.Q4.Client.Core.Triggers;
using AV.Q4.Shared.Tutorial;
using Quarry.Engine;

namespace AV.Q4.Client.Core.Tutorial;

public sealed class MovementStep : HighlightedStep
{
    public override TutorialStepType type => TutorialStepType.MOVEMENT;

    [Dependency("JoystickPlayer")] private IJoystickController joystickController { get; set; } = null!;

    public override void Enter()
    {
        base.Enter();
        visuals.highlight.Show(((BaseJoystickController)joystickController).stick, Vector3.Zero);
        ShowHint();
    }

    public override void Update()
    {
        if (joystickController.dirMagnitude > 0) CompleteStep();
    }

    public override void Exit()
    {
        visuals.highlight.Hide();
        HideHint();
    }
}

/// <summary>Something that is learnt within a zone.</summary>
public abstract class TriggerStep : HighlightedStep
{
    [Authored] private BaseTrigger? m_trigger;

    protected bool isInside { get; private set; }

    [Dependency] protected INearestInteractiveObjectProvider nearestInteractiveObjectProvider { get; private set; } = null!;

    public override void Enter()
    {
        base.Enter();
        if (m_trigger == null) return;
        m_trigger.TriggerEnter += Come;
        m_trigger.TriggerExit += Leave;
        // Who stands there already would have to go away first.
        if (m_trigger.isPlayerInside) Come();
    }

    public override void Exit()
    {
        if (m_trigger.IsAlive())
        {
            m_trigger.TriggerEnter -= Come;
            m_trigger.TriggerExit -= Leave;
        }
        Leave();
    }

    protected abstract void OnTriggerEntered();

    protected abstract void OnTriggerLeft();

    protected virtual void OnNearestChanged() { }

    private void Come()
    {
        if (isInside) return;
        isInside = true;
        nearestInteractiveObjectProvider.InteractiveObjectChanged += OnNearestChanged;
        OnTriggerEntered();
        OnNearestChanged();
    }

    private void Leave()
    {
        if (!isInside) return;
        isInside = false;
        nearestInteractiveObjectProvider.InteractiveObjectChanged -= OnNearestChanged;
        OnTriggerLeft();
        visuals.highlight.Hide();
        visuals.highlight3D.Hide();
        visuals.icon.Hide();
        HideHint();
    }
}

/// <summary>Time slows down while the player learns to strike.</summary>
public sealed class CombatStep : TriggerStep
{
    [Authored(Meaning = "How fast time goes meanwhile")] private float m_timeScale = 1;
    [Authored(Meaning = "Shows the gesture on the stick")] private SceneObject? m_thumbAnimation;
    [Authored] private AuthoredEvents m_completeEvent = new();

    private SceneObject? m_thumb;

    public override TutorialStepType type => TutorialStepType.COMBAT;

    [Dependency("JoystickCombat")] private IJoystickController combatJoystickController { get; set; } = null!;
    [Dependency] private IGameTimeScaleProvider timeScaleProvider { get; set; } = null!;

    public override void Update()
    {
        // A tap strikes as well as a drag.
        if (isInside && (combatJoystickController.dirMagnitude > 0 || ((CombatJoystick)combatJoystickController).isPressed)) CompleteStep();
    }

    public override void CompleteStep()
    {
        base.CompleteStep();
        m_completeEvent.Invoke();
    }

    protected override void OnTriggerEntered()
    {
        visuals.highlight.Show(((BaseJoystickController)combatJoystickController).stick, Vector3.Zero);
        ShowHint();
        // A mouse strikes where it points.
        if (Input.UsesTouch) m_thumb = m_thumbAnimation?.Clone(((BaseJoystickController)combatJoystickController).stick);
        timeScaleProvider.ScaleIn(m_timeScale, 0).Forget(this);
    }

    protected override void OnTriggerLeft()
    {
        m_thumb?.Destroy();
        m_thumb = null;
        timeScaleProvider.ScaleOut(0, 0).Forget(this);
    }
}

public sealed class InteractableObstacleStep : TriggerStep
{
    [Authored] private SceneObject? m_interactiveObject;
    [Authored] private Vector3 m_highlight3DOffset;

    public override TutorialStepType type => TutorialStepType.INTERACTABLE_OBSTACLE;

    private IInteractiveObject? obstacle => m_interactiveObject?.GetComponentInChildren<IInteractiveObject>();

    // Who holds the button lets go of it beyond the obstacle, out of the zone.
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
        if (obstacle is { } found) visuals.highlight3D.Show(found.highlightParent, m_highlight3DOffset);
    }

    protected override void OnTriggerLeft() { }

    protected override void OnNearestChanged()
    {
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

public sealed class CollectResourceStep : TriggerStep
{
    [Authored(Meaning = "Taken from the last to the first")] private List<SceneObject> m_resourceObjects = [];
    [Authored] private AuthoredEvents m_completeEvent = new();

    private readonly List<IInteractiveObject> m_required = [];
    private IInteractiveObject? m_current;

    public override TutorialStepType type => TutorialStepType.COLLECT_RESOURCE;

    public override void Enter()
    {
        m_required.Clear();
        m_required.AddRange(m_resourceObjects.Where(o => o.IsAlive()).Select(o => o.GetComponentInChildren<IInteractiveObject>()!).Where(o => o != null));
        PrepareInteractionHighlight();
        base.Enter();
    }

    public override void CompleteStep()
    {
        base.CompleteStep();
        m_completeEvent.Invoke();
    }

    protected override void OnTriggerEntered()
    {
        ShowHint();
        // Everything was taken on the way.
        if (!TrySelectNext()) CompleteStep();
    }

    protected override void OnTriggerLeft()
    {
        if (m_current.IsAlive()) m_current.InteractionCompleted -= TryFinish;
        m_current = null;
    }

    protected override void OnNearestChanged()
    {
        if (m_current != null && nearestInteractiveObjectProvider.interactiveObject == m_current) ShowInteractionHighlight();
        else visuals.highlight.Hide();
    }

    private static bool IsDone(IInteractiveObject found) => !found.IsAlive()
        || found is LocationItemView { locationItemModel.isTaken: true }
        || found is LocationChestView { readOnlyContainer.containerState: ContainerState.OPENED };

    private bool TrySelectNext()
    {
        if (m_current.IsAlive()) m_current.InteractionCompleted -= TryFinish;
        m_required.RemoveAll(IsDone);
        m_current = m_required.LastOrDefault();
        if (m_current == null) return false;
        visuals.highlight3D.Show(m_current.highlightParent, Vector3.Zero);
        m_current.InteractionCompleted += TryFinish;
        return true;
    }

    private void TryFinish()
    {
        if (m_current != null) m_required.Remove(m_current);
        if (!TrySelectNext()) CompleteStep();
    }
}

public sealed class LeaveLocationStep : TriggerStep
{
    [Authored] private Vector3 m_highlight3DOffset;

    private IInteractiveObject? m_wayOut;

    public override TutorialStepType type => TutorialStepType.LEAVE_LOCATION;

    [Dependency] private IInteractionManager interactionManager { get; set; } = null!;
    [Dependency] private IInteractionIconProvider iconProvider { get; set; } = null!;

    protected override void OnTriggerEntered()
    {
        m_wayOut = interactionManager.GetNearestByType(InteractionType.TELEPORT_TO_LOCATION);
        if (m_wayOut != null)
        {
            m_wayOut.InteractionCompleted += CompleteStep;
            visuals.highlight3D.Show(m_wayOut.highlightParent, m_highlight3DOffset);
            visuals.icon.Show(iconProvider.GetInteractionSprite(InteractionType.TELEPORT_TO_LOCATION), m_wayOut.highlightParent);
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
