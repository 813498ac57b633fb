using AV.Q4.Client.Core.Combat.CombatEvents;
using Quarry.Engine;
using Quarry.Engine.Animation;
using Quarry.Engine.Sound;

namespace AV.Q4.Client.Core.InteractiveObjects.Doors;

/// <summary>A door that gives way to an axe, blow by blow.</summary>
public sealed class AxeInteractiveDoor : BaseInteractiveDoor
{
    private const string ID_TOOL = "Axe";

    private static readonly int s_isInteracting = Animator.Hash("m_isInteracting");

    [Authored(Meaning = "Knows \"m_isInteracting\", and stays as chopped as it is when that stays on")] private Animator m_doorAnimator = null!;
    [Authored(Meaning = "Switched on anew at every blow")] private SceneObject? m_hitParticleSystem;
    [Authored(Meaning = "Heard when it gives way")] private SoundRef m_breakSoundEvent;

    private bool m_isHooked;

    public override InteractionType interactionType => InteractionType.CHOP_AXE_DOOR;

    public override bool needShowRequiredItem => true;

    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;
    [Dependency] private IAudioSystem audioSystem { get; set; } = null!;

    private CustomAnimatorEventsView? customAnimatorEventsView => playerView.customAnimatorEvents.GetComponent<CustomAnimatorEventsView>();

    public override IInteraction StartInteraction()
    {
        if ((gameState.readOnlyInventory.GetItem(ID_TOOL) ?? gameState.readOnlyEquipment.GetItem(ID_TOOL)) is { } tool)
        {
            Hook();
            if (tool is WeaponItem axe) playerView.ShowTemporaryWeapon(axe).Forget(this);
        }
        return base.StartInteraction();
    }

    public override void InterruptInteraction()
    {
        m_doorAnimator.SetBool(s_isInteracting, false);
        Unhook();
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        Unhook();
    }

    protected override void OnInteractionCompleted()
    {
        Unhook();
        if (!m_breakSoundEvent.IsEmpty) audioSystem.PlayOneShot(m_breakSoundEvent, pos);
        base.OnInteractionCompleted();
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
