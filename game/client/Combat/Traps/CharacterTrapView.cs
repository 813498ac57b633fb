/*
 * Lets an enemy of a trap type pass for a corpse until it is sprung. Initialize must come first:
 * it registers the body for interaction and puts it into the corpse pose. StartInteraction hands
 * out a slow search, at whose end the body is unregistered. StartResurrection activates the trap
 * in combat, then either prepares the blast of a passive trap or plays the rising, which ends in
 * OnRisen. ShowTimeLeft and ExplodeTrap show the countdown and the explosion where there is one.
 */
using System.Numerics;
using AV.Q4.Client.Core.Animation;
using AV.Q4.Client.Core.Animation.Views;
using AV.Q4.Client.Core.Combat.Abilities.Entities;
using AV.Q4.Client.Core.InteractiveObjects;
using AV.Q4.Client.Core.InteractiveObjects.Conditions;
using Quarry.Engine;

namespace AV.Q4.Client.Core.Combat;

/// <summary>A body that can be searched, and that may not be one.</summary>
public sealed class CharacterTrapView : KeelBehaviour, IInteractiveObject, ICharacterTrap
{
    [Authored(Meaning = "Use the two distances below instead of those of all bodies")] private bool m_overrideInteractionDistances;
    [Authored] private float m_interactionAvailableDistance;
    [Authored] private float m_interactionStartDistance;
    [Authored(Meaning = "What the highlight belongs to; left out: this object")] private Transform? m_highlightParent;
    [Authored] private Vector3 m_indicatorOffset;
    [Authored(Meaning = "Of those that go off")] private BaseExplosionAbilityView? m_explosion;

    /// <summary>
    /// Null until Initialize, by which OnDestroy knows whether there is anything to undo.
    /// </summary>
    private BaseCombatCharacter? m_combatCharacter;
    private IReadOnlyCharacterState? m_characterState;
    private CombatCharacterView? m_characterView;
    private AnimatorEventsProvider? m_eventsProvider;

    /// <summary>
    /// Raised for passive traps too, although nothing rises there: ExplosionTrapView starts its
    /// countdown on it.
    /// </summary>
    public event Action? ResurrectionStarted;
    /// <summary>
    /// Comes only at the end of the rising animation, so a passive trap, which doesn't play it,
    /// isn't expected to raise it.
    /// </summary>
    public event Action? ResurrectionCompleted;
    public event Action? InteractionStarted;
    public event Action? InteractionCompleted;

    /// <summary>
    /// Needs the state from Initialize and throws without it, which is why isSet tests the state
    /// first.
    /// </summary>
    public EnemyStateMachineType stateMachineType => m_characterState!.enemyStateMachineType;

    /// <summary>Lies there and waits.</summary>
    public bool isSet => m_characterState != null && stateMachineType.IsTrap() && !isTrapTriggered;

    /// <summary>
    /// A missing state or trapState counts as not triggered.
    /// </summary>
    public bool isTrapTriggered => m_characterState?.trapState?.wasActivated == true;

    public InteractionType interactionType => InteractionType.CHECK_CORPSE;

    public bool isReadyForInteract => true;

    public Vector3 pos => Transform.Position;

    public Transform highlightParent => m_highlightParent ?? Transform;

    public Vector3? highlightOffset => null;

    public Vector3 indicatorOffset => m_indicatorOffset;

    public bool isEnabledHighlight => true;

    public bool needShowRequiredItem => false;

    /// <summary>
    /// This and the start distance stay 0 until Initialize finds a trap that is still set.
    /// </summary>
    public float interactionAvailableDistance { get; private set; }

    public float interactionStartDistance { get; private set; }

    public List<BaseInteractiveObjectCondition> interactionConditions { get; set; } = [];

    [Dependency] private IInteractionSettingsProvider interactionSettingsProvider { get; set; } = null!;
    [Dependency] private IInteractionFactory interactionFactory { get; set; } = null!;
    [Dependency] private IInteractionManager interactionManager { get; set; } = null!;
    [Dependency] private ICombat combat { get; set; } = null!;

    /// <summary>Lies down if it is a trap that nobody has sprung yet.</summary>
    public void Initialize(BaseCombatCharacter character, IReadOnlyCharacterState state)
    {
        (m_combatCharacter, m_characterState) = (character, state);
        m_characterView = character.GetComponent<CombatCharacterView>();
        m_eventsProvider = character.GetComponentInChildren<AnimatorEventsProvider>(includeInactive: true);
        // Ordinary bodies and sprung traps stop here: they are neither registered nor posed, and
        // no events are hooked up.
        if (!stateMachineType.IsTrap() || isTrapTriggered) return;
        interactionManager.RegisterInteractiveObject(this);
        SetInteractionDistances();
        m_characterView?.InvokeAnimationTrigger(AnimatorParameters.MimicCorpse);
        if (m_eventsProvider != null) m_eventsProvider.InsurrectionAnimationCompleted += OnRisen;
        // Killing it as it lies there ends the interaction just as a finished search does.
        character.health.Dead += OnInteractionCompleted;
    }

    public IInteraction StartInteraction()
    {
        // The event goes out before the check, so if a listener springs the trap at once, the
        // check already sees it and the caller gets null instead of a search.
        InteractionStarted?.Invoke();
        // There is nothing left to search on what has risen.
        return isTrapTriggered ? null! : interactionFactory.CreateSlowInteraction(this, OnInteractionCompleted);
    }

    public void InterruptInteraction() { }

    /// <summary>Never called: what is done to the body reports its own end.</summary>
    public void OnInteractionFinished() => throw new NotSupportedException();

    public void StartResurrection()
    {
        // Taken off the list before the trap becomes active, so that it is no longer offered for
        // searching.
        interactionManager.UnregisterInteractiveObject(this);
        combat.ActivateTrap(m_combatCharacter!);
        ResurrectionStarted?.Invoke();
        // A passive trap stays down and only shows its range, 0 if there is no trapState. The
        // others get up, and OnRisen carries on when the animation ends.
        if (stateMachineType.IsPassiveTrap()) m_explosion?.Prepare(pos, m_characterState!.trapState?.explosionRange ?? 0);
        else m_characterView?.InvokeAnimationTrigger(AnimatorParameters.Insurrection);
    }

    public void ShowTimeLeft(float share) => m_explosion?.EvaluateTimerVisualizer(share);

    /// <summary>
    /// The target may be null and is passed on to combat as it is; the view and the animation
    /// follow only after combat has been told.
    /// </summary>
    public void ExplodeTrap(IDamageTarget? target)
    {
        combat.ExplodeTrap(m_combatCharacter!, target);
        m_explosion?.ShowExplosion();
        m_characterView?.InvokeAnimationTrigger(AnimatorParameters.Explode);
    }

    protected override void OnDestroy()
    {
        if (m_combatCharacter == null) return;
        interactionManager.UnregisterInteractiveObject(this);
        if (m_eventsProvider != null) m_eventsProvider.InsurrectionAnimationCompleted -= OnRisen;
        m_combatCharacter.health.Dead -= OnInteractionCompleted;
    }

    private void SetInteractionDistances()
    {
        // The authored distances replace the common ones only as a pair: with the override on, one
        // left at 0 is used as 0.
        var settings = interactionSettingsProvider.GetInteractionSettings(interactionType);
        (interactionAvailableDistance, interactionStartDistance) = m_overrideInteractionDistances
            ? (m_interactionAvailableDistance, m_interactionStartDistance)
            : (settings.interactionAvailableDistance, settings.interactionStartDistance);
    }

    private void OnRisen()
    {
        // Listens once only, so a later end of the same animation doesn't report a second rising.
        // Removing the handler again in OnDestroy does no harm.
        m_eventsProvider!.InsurrectionAnimationCompleted -= OnRisen;
        // The player may still be searching the body that has just got up.
        interactionManager.TryToInterrupt();
        ResurrectionCompleted?.Invoke();
    }

    /// <summary>
    /// Reached both from the end of a search and from the Dead event, so a body that is searched
    /// and later killed raises InteractionCompleted twice.
    /// </summary>
    private void OnInteractionCompleted()
    {
        InteractionCompleted?.Invoke();
        interactionManager.UnregisterInteractiveObject(this);
    }
}
