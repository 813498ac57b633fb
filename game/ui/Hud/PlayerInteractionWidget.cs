using AV.Q4.Client.Core.InteractiveObjects;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI;

/// <summary>How far the player is with what he is doing.</summary>
[ClassOrder(1000)]
public sealed class PlayerInteractionWidget : PlayerWidget
{
    [Authored] private Image? m_progressbar;

    private IInteractiveObject? m_interactiveObject;

    [Dependency] private IInteractionManager interactionManager { get; set; } = null!;
    [Dependency] private INearestInteractiveObjectProvider nearestInteractiveObjectProvider { get; set; } = null!;

    protected override void OnCreated() => nearestInteractiveObjectProvider.InteractiveObjectChanged += OnInteractiveObjectChanged;

    protected override void OnUpdate()
    {
        var running = interactionManager.state == InteractionState.INTERACTION_IN_PROGRESS ? interactionManager.interaction : null;
        var isShown = running != null && m_interactiveObject.IsAlive();
        m_widgetObject?.SetActive(isShown);
        if (isShown) m_progressbar?.FillAmount = running!.progress;
    }

    protected override void OnDestroy() => nearestInteractiveObjectProvider.InteractiveObjectChanged -= OnInteractiveObjectChanged;

    private void OnInteractiveObjectChanged() => m_interactiveObject = nearestInteractiveObjectProvider.interactiveObject;
}
