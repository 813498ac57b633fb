/*
 * Ties signs on the display to the objects known to the interaction manager. The generic base
 * takes a sign from the pool on Registered and returns it on Unregistered, while its two
 * subclasses say which object and sign belong together. The one for ordinary objects also follows
 * the current selection and feeds the progress of the interaction to that object's sign. Both
 * share m_indicators of their base, which must be filled before a selection can find its sign.
 */
using System.Numerics;
using AV.Q4.Client.Core.InteractiveObjects.Obstacles;
using Quarry.Engine;

namespace AV.Q4.Client.Core.InteractiveObjects;

/// <summary>Gives every usable object of certain kinds a sign. Belongs to the interface, which is there before any place.</summary>
public abstract class IndicatorsController<TObject, TIndicator> : KeelBehaviour where TObject : class, IInteractiveObject where TIndicator : Component
{
    [Authored(Meaning = "Where the signs are placed")] private Transform m_canvasObjects = null!;
    [Authored] private List<InteractionType> m_availableInteractionTypes = [];

    protected readonly Dictionary<TObject, TIndicator> m_indicators = [];

    [Dependency] protected IInteractionManager interactionManager { get; set; } = null!;
    [Dependency] private IUniversalPool<TIndicator> pool { get; set; } = null!;

    protected override void OnCreated()
    {
        this.CheckNotNull(m_canvasObjects);
        interactionManager.Registered += OnRegistered;
        interactionManager.Unregistered += OnUnregistered;
    }

    protected override void OnDestroy()
    {
        if (interactionManager == null) return;
        interactionManager.Registered -= OnRegistered;
        interactionManager.Unregistered -= OnUnregistered;
    }

    protected abstract void SetTarget(TIndicator indicator, TObject target);

    private void OnRegistered(IInteractiveObject interactiveObject)
    {
        // The pool is asked last, so an object of the wrong class or kind takes no sign out of it.
        if (interactiveObject is not TObject target || !m_availableInteractionTypes.Contains(target.interactionType) || pool.GetObject() is not { } indicator) return;
        // The sign needs its target before ShowBelow activates it.
        SetTarget(indicator, target);
        indicator.ShowBelow(m_canvasObjects);
        m_indicators[target] = indicator;
    }

    private void OnUnregistered(IInteractiveObject interactiveObject)
    {
        if (interactiveObject is TObject target && m_indicators.Remove(target, out var indicator)) pool.Release(indicator);
    }
}

public sealed class InteractiveIndicatorsController : IndicatorsController<IInteractiveObject, InteractiveIndicator>
{
    private InteractiveIndicator? m_currentIndicator;

    [Dependency] private INearestInteractiveObjectProvider nearestInteractiveObjectProvider { get; set; } = null!;

    protected override void OnCreated()
    {
        base.OnCreated();
        nearestInteractiveObjectProvider.InteractiveObjectChanged += OnInteractiveObjectChanged;
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        // Checked on its own, since the base only looks at the manager.
        if (nearestInteractiveObjectProvider != null) nearestInteractiveObjectProvider.InteractiveObjectChanged -= OnInteractiveObjectChanged;
    }

    protected override void OnUpdate()
    {
        if (m_currentIndicator == null) return;
        var isRunning = interactionManager.state == InteractionState.INTERACTION_IN_PROGRESS;
        // While the clips still load, the state is already in progress but interaction is null, so
        // the bar stays at 0.
        m_currentIndicator.UpdateInteractionProgress(isRunning ? interactionManager.interaction?.progress ?? 0 : 0);
    }

    protected override void SetTarget(InteractiveIndicator indicator, IInteractiveObject target) => indicator.SetTarget(target);

    private void OnInteractiveObjectChanged()
    {
        // OnUpdate writes only to the current sign, so the old one must be emptied before it is
        // let go.
        m_currentIndicator?.UpdateInteractionProgress(0);
        // A selected object whose kind isn't listed has no sign; the result is then null and
        // OnUpdate does nothing.
        m_currentIndicator = nearestInteractiveObjectProvider.interactiveObject is { } selected ? m_indicators.GetValueOrDefault(selected) : null;
    }
}

public sealed class ObstacleIndicatorsController : IndicatorsController<InteractiveObstaclePoint, ObstacleIndicator>
{
    protected override void SetTarget(ObstacleIndicator indicator, InteractiveObstaclePoint target) => indicator.SetTarget(target);
}

public static class PooledIndicatorExtensions
{
    public static void ShowBelow(this Component indicator, Transform parent)
    {
        indicator.Transform.SetParent(parent, keepWorld: false);
        // Set after the change of parent, so a reused sign doesn't keep an earlier scale.
        indicator.Transform.LocalScale = Vector3.One;
        indicator.Object.SetActive(true);
    }
}
