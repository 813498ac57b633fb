/*
 * Listens to the interaction manager and keeps a sign for each registered object that is a TObject
 * of a listed kind. The sign comes from the pool, is bound by the subclass through SetTarget, and
 * is remembered in m_indicators until Unregistered sends it back.
 */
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
        interactionManager.Registered += OnRegistered;
        interactionManager.Unregistered += OnUnregistered;
    }

    protected override void OnDestroy()
    {
        // Without the injected manager there is nothing to unsubscribe from.
        if (interactionManager == null) return;
        interactionManager.Registered -= OnRegistered;
        interactionManager.Unregistered -= OnUnregistered;
    }

    protected abstract void SetTarget(TIndicator indicator, TObject target);

    private void OnRegistered(IInteractiveObject interactiveObject)
    {
        if (interactiveObject is not TObject target || !m_availableInteractionTypes.Contains(target.interactionType)) return;
        if (pool.GetObject() is not { } indicator) return;
        // Bound before it is shown, so the sign has its target when it becomes active.
        SetTarget(indicator, target);
        indicator.ShowBelow(m_canvasObjects);
        m_indicators[target] = indicator;
    }

    private void OnUnregistered(IInteractiveObject interactiveObject)
    {
        // Remove fails for an object that never got a sign, so only signs that were handed out go
        // back to the pool.
        if (interactiveObject is TObject target && m_indicators.Remove(target, out var indicator)) pool.Release(indicator);
    }
}
