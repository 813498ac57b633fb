using System.Numerics;
using AV.Q4.Client.Core.InteractiveObjects.Obstacles;
using Quarry.Engine;

namespace AV.Q4.Client.Core.InteractiveObjects;

/// <summary>Gives every usable object of certain kinds a sign. Belongs to the interface, which is there before any place.</summary>
public sealed class InteractiveIndicatorsController : KeelBehaviour
{
    [Authored(Meaning = "Where the signs are placed")] private Transform m_canvasObjects = null!;
    [Authored] private List<InteractionType> m_availableInteractionTypes = [];

    private readonly Dictionary<IInteractiveObject, InteractiveIndicator> m_indicators = [];
    private InteractiveIndicator? m_currentIndicator;

    [Dependency] private IInteractionManager interactionManager { get; set; } = null!;
    [Dependency] private INearestInteractiveObjectProvider nearestInteractiveObjectProvider { get; set; } = null!;
    [Dependency] private IUniversalPool<InteractiveIndicator> pool { get; set; } = null!;

    protected override void OnCreated()
    {
        this.CheckNotNull(m_canvasObjects);
        interactionManager.Registered += OnRegistered;
        interactionManager.Unregistered += OnUnregistered;
        nearestInteractiveObjectProvider.InteractiveObjectChanged += OnInteractiveObjectChanged;
    }

    protected override void OnDestroy()
    {
        if (interactionManager == null) return;
        interactionManager.Registered -= OnRegistered;
        interactionManager.Unregistered -= OnUnregistered;
        nearestInteractiveObjectProvider.InteractiveObjectChanged -= OnInteractiveObjectChanged;
    }

    protected override void OnUpdate()
    {
        if (m_currentIndicator == null) return;
        var isRunning = interactionManager.state == InteractionState.INTERACTION_IN_PROGRESS;
        m_currentIndicator.UpdateInteractionProgress(isRunning ? interactionManager.interaction?.progress ?? 0 : 0);
    }

    private void OnRegistered(IInteractiveObject interactiveObject)
    {
        if (!m_availableInteractionTypes.Contains(interactiveObject.interactionType) || pool.GetObject() is not { } indicator) return;
        indicator.SetTarget(interactiveObject);
        indicator.ShowBelow(m_canvasObjects);
        m_indicators[interactiveObject] = indicator;
    }

    private void OnUnregistered(IInteractiveObject interactiveObject)
    {
        if (m_indicators.Remove(interactiveObject, out var indicator)) pool.Release(indicator);
    }

    private void OnInteractiveObjectChanged()
    {
        m_currentIndicator?.UpdateInteractionProgress(0);
        m_currentIndicator = nearestInteractiveObjectProvider.interactiveObject is { } selected ? m_indicators.GetValueOrDefault(selected) : null;
    }
}

public sealed class ObstacleIndicatorsController : KeelBehaviour
{
    [Authored(Meaning = "Where the signs are placed")] private Transform m_canvasObjects = null!;
    [Authored] private List<InteractionType> m_availableInteractionTypes = [];

    private readonly Dictionary<InteractiveObstaclePoint, ObstacleIndicator> m_indicators = [];

    [Dependency] private IInteractionManager interactionManager { get; set; } = null!;
    [Dependency] private IUniversalPool<ObstacleIndicator> pool { get; set; } = null!;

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

    private void OnRegistered(IInteractiveObject interactiveObject)
    {
        if (interactiveObject is not InteractiveObstaclePoint point || !m_availableInteractionTypes.Contains(point.interactionType)) return;
        if (pool.GetObject() is not { } indicator) return;
        indicator.SetTarget(point);
        indicator.ShowBelow(m_canvasObjects);
        m_indicators[point] = indicator;
    }

    private void OnUnregistered(IInteractiveObject interactiveObject)
    {
        if (interactiveObject is InteractiveObstaclePoint point && m_indicators.Remove(point, out var indicator)) pool.Release(indicator);
    }
}

public static class PooledIndicatorExtensions
{
    public static void ShowBelow(this Component indicator, Transform parent)
    {
        indicator.Transform.SetParent(parent, keepWorld: false);
        indicator.Transform.LocalScale = Vector3.One;
        indicator.Object.SetActive(true);
    }
}
