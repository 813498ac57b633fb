using System.Numerics;
using AV.Q4.Client.Core.Animation;
using AV.Q4.Client.Core.Combat.CombatEvents;
using AV.Q4.Shared.Combat.Abilities.Effects;

namespace AV.Q4.Client.Core.Combat.Abilities.View;

/// <summary>Shows the effects that are on a character: when they come, while they last, at its attacks, and when they go.</summary>
public abstract class BaseAbilityEffectsView : KeelBehaviour
{
    private readonly Dictionary<int, AbilityViewEntry.AbilityEffectEvent[]> m_cachedEvents = [];
    private readonly Dictionary<int, AbilityViewEntry.AbilityEffectEvent[]> m_activeEffects = [];
    private CustomAnimatorEventsView? m_abilityView;
    private AnimatorEventsProvider? m_eventsProvider;

    protected abstract ICombatCharacter character { get; }

    protected abstract IDamageTarget? target { get; }

    /// <summary>Remembers the looks of one effect, in place of those of the last.</summary>
    public void RegisterEvents(IAbilityEffectConfig? effectConfig, IEnumerable<AbilityViewEntry.AbilityEffectEvent> events)
    {
        if (effectConfig == null) return;
        m_cachedEvents.Clear();
        m_cachedEvents[effectConfig.serverId] = [.. events];
    }

    protected override void OnStart()
    {
        m_abilityView = GetComponent<CustomAnimatorEventsView>();
        m_eventsProvider = GetComponentInChildren<AnimatorEventsProvider>(includeInactive: true);
        this.CheckNotNull(m_abilityView);
        this.CheckNotNull(m_eventsProvider);
        if (m_eventsProvider != null) m_eventsProvider.AttackPerformed += OnAttackPerformed;
    }

    protected override void OnDestroy()
    {
        if (m_eventsProvider != null) m_eventsProvider.AttackPerformed -= OnAttackPerformed;
    }

    protected void AddEffect(IAbilityEffect effect)
    {
        if (!m_cachedEvents.TryGetValue(effect.id, out var events) || !m_activeEffects.TryAdd(effect.id, events)) return;
        foreach (var shown in events) (shown.fxPackage as AbilityFxPackage)?.SetOwning(effect.id, character);
        PlayFX(events, AbilityEffectEventType.ON_START);
        PlayFX(events, AbilityEffectEventType.ON_PROCESS);
    }

    protected void RemoveEffect(IAbilityEffect effect)
    {
        if (!m_activeEffects.Remove(effect.id, out var events)) return;
        foreach (var shown in events) m_abilityView?.StopFX(shown.fxPackage);
        PlayFX(events, AbilityEffectEventType.ON_FINISH);
    }

    private void OnAttackPerformed()
    {
        foreach (var events in m_activeEffects.Values) PlayFX(events, AbilityEffectEventType.ON_ATTACK);
    }

    private void PlayFX(AbilityViewEntry.AbilityEffectEvent[] events, AbilityEffectEventType type)
    {
        // An attack's effect reaches as far as its target.
        float? magnitude = type == AbilityEffectEventType.ON_ATTACK && target is { } hit ? Vector3.Distance(character.pos, hit.pos) : null;
        foreach (var shown in events)
        {
            if (shown.type == type) m_abilityView?.PlayFX(shown.fxPackage, new FxSettings(type != AbilityEffectEventType.ON_PROCESS, magnitude));
        }
    }
}

public sealed class PlayerAbilityEffectsView : BaseAbilityEffectsView
{
    protected override ICombatCharacter character => playerCharacter;

    protected override IDamageTarget? target => targetDetector.mainTarget;

    [Dependency] private PlayerCombatCharacter playerCharacter { get; set; } = null!;
    [Dependency] private ICombatTargetDetector targetDetector { get; set; } = null!;
    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;

    protected override void OnStart()
    {
        base.OnStart();
        gameState.readOnlyPlayerAbilityEffects.EffectStarted += AddEffect;
        gameState.readOnlyPlayerAbilityEffects.EffectFinished += RemoveEffect;
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        if (gameState == null) return;
        gameState.readOnlyPlayerAbilityEffects.EffectStarted -= AddEffect;
        gameState.readOnlyPlayerAbilityEffects.EffectFinished -= RemoveEffect;
    }
}
