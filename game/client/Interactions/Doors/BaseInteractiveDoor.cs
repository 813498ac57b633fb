using System.Numerics;
using AV.Q4.Client.Core.InteractiveObjects.Conditions;
using Quarry.Engine;

namespace AV.Q4.Client.Core.InteractiveObjects.Doors;

/// <summary>A door that the player opens, once. It can be used until then, also while its component is switched off.</summary>
public abstract class BaseInteractiveDoor : Door, IInteractiveObject, IRuntimeLocationObject
{
    [Authored] private Interactivity m_interactivity = new();

    public event Action? InteractionCompleted;

    public abstract InteractionType interactionType { get; }

    public virtual bool isReadyForInteract => true;

    public Vector3 pos => m_interactivity.pos;

    public Transform highlightParent => m_interactivity.highlightParent;

    public Vector3? highlightOffset => m_interactivity.highlightOffset;

    public Vector3 indicatorOffset => m_interactivity.indicatorOffset;

    public bool isEnabledHighlight => m_interactivity.isEnabledHighlight;

    public float interactionAvailableDistance => m_interactivity.interactionAvailableDistance;

    public float interactionStartDistance => m_interactivity.interactionStartDistance;

    public virtual bool needShowRequiredItem => false;

    public List<BaseInteractiveObjectCondition> interactionConditions
    {
        get => m_interactivity.interactionConditions;
        set => m_interactivity.interactionConditions = value;
    }

    [Dependency] protected IPlayerView playerView { get; private set; } = null!;

    [Dependency] private IInteractionManager interactionManager { get; set; } = null!;
    [Dependency] private IInteractionFactory interactionFactory { get; set; } = null!;
    [Dependency] private IInteractionSettingsProvider interactionSettingsProvider { get; set; } = null!;
    [Dependency] private IResolver<BaseInteractiveObjectCondition> conditionResolver { get; set; } = null!;

    public virtual IInteraction StartInteraction() => interactionFactory.CreateSlowInteraction(this, OnInteractionCompleted);

    public virtual void InterruptInteraction() { }

    public void OnInteractionFinished() => throw new NotImplementedException();

    public void RestoreStateFrom(int serverId, IReadOnlyLocationState state) { }

    protected override void OnCreated()
    {
        base.OnCreated();
        m_interactivity.Initialize(this, interactionSettingsProvider.GetInteractionSettings(interactionType), conditionResolver);
        if (!isOpened) interactionManager.RegisterInteractiveObject(this);
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        interactionManager?.UnregisterInteractiveObject(this);
    }

    protected virtual void OnInteractionCompleted()
    {
        Open();
        interactionManager.UnregisterInteractiveObject(this);
        InteractionCompleted?.Invoke();
    }
}
