using AV.Q4.Client.Core.InteractiveObjects;
using AV.Q4.Client.Core.Triggers;
using Quarry.Engine;

namespace AV.Q4.Client.Core.Tutorial;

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
        // The player may stand in the zone already, and then no event of entering comes.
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
