using System.Numerics;
using AV.Q4.Client.Core.InteractiveObjects.Conditions;
using Quarry.Engine;

namespace AV.Q4.Client.Core.InteractiveObjects;

/// <summary>Can be used for as long as its component is enabled.</summary>
public abstract class BaseInteractiveObject : KeelBehaviour, IInteractiveObject, IRuntimeLocationObject
{
    [Authored] private Interactivity m_interactivity = new();

    public event Action? InteractionCompleted;

    public abstract InteractionType interactionType { get; }

    public virtual bool isReadyForInteract => true;

    public virtual Vector3 pos => m_interactivity.pos;

    public virtual Transform highlightParent => m_interactivity.highlightParent;

    public virtual Vector3? highlightOffset => m_interactivity.highlightOffset;

    public virtual Vector3 indicatorOffset => m_interactivity.indicatorOffset;

    public virtual bool isEnabledHighlight => m_interactivity.isEnabledHighlight;

    public float interactionAvailableDistance => m_interactivity.interactionAvailableDistance;

    public float interactionStartDistance => m_interactivity.interactionStartDistance;

    public virtual bool needShowRequiredItem => false;

    public List<BaseInteractiveObjectCondition> interactionConditions
    {
        get => m_interactivity.interactionConditions;
        set => m_interactivity.interactionConditions = value;
    }

    [Dependency] protected IInteractionFactory interactionFactory { get; private set; } = null!;

    [Dependency] protected IInteractionManager interactionManager { get; private set; } = null!;

    [Dependency] private IInteractionSettingsProvider interactionSettingsProvider { get; set; } = null!;

    [Dependency] private IResolver<BaseInteractiveObjectCondition> conditionResolver { get; set; } = null!;

    public abstract IInteraction StartInteraction();

    public virtual void InterruptInteraction() { }

    public virtual void OnInteractionFinished() => throw new NotImplementedException();

    public virtual void RestoreStateFrom(int serverId, IReadOnlyLocationState state) { }

    public override string ToString() => $"{GetType().Name} \"{Object.Name}\"";

    protected void NotifyInteractionCompleted() => InteractionCompleted?.Invoke();

    protected override void OnCreated() =>
        m_interactivity.Initialize(this, interactionSettingsProvider.GetInteractionSettings(interactionType), conditionResolver);

    protected override void OnEnable() => interactionManager.RegisterInteractiveObject(this);

    protected override void OnDisable() => interactionManager.UnregisterInteractiveObject(this);
}
