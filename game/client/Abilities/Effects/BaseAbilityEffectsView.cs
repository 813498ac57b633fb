using System.Numerics;
using AV.Q4.Client.Core.Animation;
using AV.Q4.Client.Core.Combat.CombatEvents;
using Quarry.Engine;

namespace AV.Q4.Client.Core.Combat.Abilities.View;

/// <summary>Shows the effects that are on a character: when they come, while they last, at its attacks, and when they go.</summary>
public abstract class BaseAbilityEffectsView : KeelBehaviour
{
    [Authored(Meaning = "Each bears the name of its effect")] private List<AbilityViewEntry> m_looks = [];

    private readonly Dictionary<int, AbilityViewEntry.AbilityEffectEvent[]> m_cachedEvents = [];
    private readonly Dictionary<int, AbilityViewEntry.AbilityEffectEvent[]> m_activeEffects = [];
    private CustomAnimatorEventsView? m_abilityView;
    private AnimatorEventsProvider? m_eventsProvider;

    protected abstract ICombatCharacter character { get; }

    protected abstract IDamageTarget? target { get; }

    [Dependency] private IConfigStorage<IAbilityEffectConfig> effectConfigs { get; set; } = null!;
    [Dependency] private IBuilder<FxPackage> fxPackagesBuilder { get; set; } = null!;

    public void RegisterEvents(IAbilityEffectConfig? effectConfig, IEnumerable<AbilityViewEntry.AbilityEffectEvent> events)
    {
        if (effectConfig != null) m_cachedEvents[effectConfig.serverId] = [.. events];
    }

    protected override void OnStart()
    {
        m_abilityView = GetComponent<CustomAnimatorEventsView>();
        m_eventsProvider = GetComponentInChildren<AnimatorEventsProvider>(includeInactive: true);
        this.CheckNotNull(m_abilityView);
        this.CheckNotNull(m_eventsProvider);
        if (m_eventsProvider != null) m_eventsProvider.AttackPerformed += OnAttackPerformed;
        foreach (var looks in m_looks) RegisterEvents(effectConfigs.GetConfig(looks.name), looks.CreateEffectEvents());
    }

    protected override void OnDestroy()
    {
        if (m_eventsProvider != null) m_eventsProvider.AttackPerformed -= OnAttackPerformed;
        foreach (var package in GetPackages(m_cachedEvents.Values.SelectMany(e => e)).Where(p => p.vfx != null)) package.UnloadResources();
    }

    protected void AddEffect(IAbilityEffect effect)
    {
        if (m_cachedEvents.TryGetValue(effect.id, out var events) && m_activeEffects.TryAdd(effect.id, events)) Show(effect.id, events).Forget(this);
    }

    protected void RemoveEffect(IAbilityEffect effect)
    {
        if (!m_activeEffects.Remove(effect.id, out var events)) return;
        foreach (var shown in events) m_abilityView?.StopFX(shown.fxPackage);
        PlayFX(events, AbilityEffectEventType.ON_FINISH);
    }

    /// <summary>Most characters never have an effect, so what shows one is fetched at its first time.</summary>
    private async Task Show(int effectId, AbilityViewEntry.AbilityEffectEvent[] events)
    {
        await Task.WhenAll(GetPackages(events).Select(p => fxPackagesBuilder.BuildUp(p).LoadResources()));
        if (!m_activeEffects.ContainsKey(effectId)) return;
        foreach (var shown in events) (shown.fxPackage as AbilityFxPackage)?.SetOwning(effectId, character);
        PlayFX(events, AbilityEffectEventType.ON_START);
        PlayFX(events, AbilityEffectEventType.ON_PROCESS);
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

    private static IEnumerable<FxPackage> GetPackages(IEnumerable<AbilityViewEntry.AbilityEffectEvent> events) =>
        events.Select(e => e.fxPackage).OfType<FxPackage>().Distinct();
}
