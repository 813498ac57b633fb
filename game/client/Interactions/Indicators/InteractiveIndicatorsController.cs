/*
 * Adds the progress bar to the signs that the base hands out. When the nearest object changes, its
 * sign is looked up in m_indicators, and OnUpdate then writes the progress to that sign alone.
 */
namespace AV.Q4.Client.Core.InteractiveObjects;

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
        if (nearestInteractiveObjectProvider != null) nearestInteractiveObjectProvider.InteractiveObjectChanged -= OnInteractiveObjectChanged;
    }

    protected override void OnUpdate()
    {
        if (m_currentIndicator == null) return;
        var isRunning = interactionManager.state == InteractionState.INTERACTION_IN_PROGRESS;
        // Between uses, and while interaction is still null during loading, this writes 0.
        m_currentIndicator.UpdateInteractionProgress(isRunning ? interactionManager.interaction?.progress ?? 0 : 0);
    }

    protected override void SetTarget(InteractiveIndicator indicator, IInteractiveObject target) => indicator.SetTarget(target);

    private void OnInteractiveObjectChanged()
    {
        // The sign that loses the selection gets no more updates, so its bar is emptied here.
        m_currentIndicator?.UpdateInteractionProgress(0);
        // Null if nothing is selected or the object's kind has no sign.
        m_currentIndicator = nearestInteractiveObjectProvider.interactiveObject is { } selected ? m_indicators.GetValueOrDefault(selected) : null;
    }
}
