using System.Numerics;
using AV.Q4.Client.Core.Combat.CombatEvents;
using AV.Q4.Client.Core.InteractiveObjects.Conditions;
using Quarry.Engine;
using Quarry.Engine.Animation;

namespace AV.Q4.Client.Core.InteractiveObjects.Doors;

/// <summary>A door that gives way to an axe, blow by blow.</summary>
public sealed class AxeInteractiveDoor : BaseDoor, IInteractiveObject, IRuntimeLocationObject
{
    private const string ID_TOOL = "Axe";

    private static readonly int s_isInteracting = Animator.Hash("m_isInteracting");

    [Authored] private Interactivity m_interactivity = new();
    [Authored(Meaning = "Knows \"m_isInteracting\", and stays as chopped as it is when that stays on")] private Animator m_doorAnimator = null!;
    [Authored(Meaning = "Switched on anew at every blow")] private SceneObject? m_hitParticleSystem;

    private bool m_isHooked;

    public event Action? InteractionCompleted;

    public InteractionType interactionType => InteractionType.CHOP_AXE_DOOR;

    public bool isReadyForInteract => true;

    public Vector3 pos => m_interactivity.pos;

    public Transform highlightParent => m_interactivity.highlightParent;

    public Vector3? highlightOffset => m_interactivity.highlightOffset;

    public Vector3 indicatorOffset => m_interactivity.indicatorOffset;

    public bool isEnabledHighlight => m_interactivity.isEnabledHighlight;

    public float interactionAvailableDistance => m_interactivity.interactionAvailableDistance;

    public float interactionStartDistance => m_interactivity.interactionStartDistance;

    public bool needShowRequiredItem => true;

    public List<BaseInteractiveObjectCondition> interactionConditions
    {
        get => m_interactivity.interactionConditions;
        set => m_interactivity.interactionConditions = value;
    }

    [Dependency] private IInteractionManager interactionManager { get; set; } = null!;
    [Dependency] private IInteractionFactory interactionFactory { get; set; } = null!;
    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;
    [Dependency] private IPlayerView playerView { get; set; } = null!;
    [Dependency] private IInteractionSettingsProvider interactionSettingsProvider { get; set; } = null!;
    [Dependency] private IResolver<BaseInteractiveObjectCondition> conditionResolver { get; set; } = null!;

    private CustomAnimatorEventsView? customAnimatorEventsView => playerView.customAnimatorEvents.GetComponent<CustomAnimatorEventsView>();

    public IInteraction StartInteraction()
    {
        if (gameState.readOnlyInventory.HasItem(ID_TOOL) || gameState.readOnlyEquipment.HasItem(ID_TOOL)) Hook();
        return interactionFactory.CreateSlowInteraction(this, OnInteractionCompleted);
    }

    public void InterruptInteraction()
    {
        m_doorAnimator.SetBool(s_isInteracting, false);
        Unhook();
    }

    public void OnInteractionFinished() => throw new NotImplementedException();

    public void RestoreStateFrom(int serverId, IReadOnlyLocationState state) { }

    protected override void OnCreated()
    {
        m_interactivity.Initialize(this, interactionSettingsProvider.GetInteractionSettings(interactionType), conditionResolver);
        if (!isOpened) interactionManager.RegisterInteractiveObject(this);
    }

    protected override void OnDestroy()
    {
        interactionManager?.UnregisterInteractiveObject(this);
        Unhook();
    }

    private void OnInteractionCompleted()
    {
        Open();
        interactionManager.UnregisterInteractiveObject(this);
        Unhook();
        InteractionCompleted?.Invoke();
    }

    private void OnInteractionAnimationStarted() => m_doorAnimator.SetBool(s_isInteracting, true);

    private void PlayHit()
    {
        m_hitParticleSystem?.SetActive(false);
        m_hitParticleSystem?.SetActive(true);
    }

    private void Hook()
    {
        Unhook();
        if (customAnimatorEventsView is not { } events) return;
        m_isHooked = true;
        events.InteractionStarted += OnInteractionAnimationStarted;
        events.InteractionEventFired += PlayHit;
        events.InteractionCompleted += PlayHit;
    }

    private void Unhook()
    {
        if (!m_isHooked || customAnimatorEventsView is not { } events) return;
        m_isHooked = false;
        events.InteractionStarted -= OnInteractionAnimationStarted;
        events.InteractionEventFired -= PlayHit;
        events.InteractionCompleted -= PlayHit;
    }
}
