using AV.Q4.Client.Core.Combat.CombatEvents;
using Quarry.Engine;
using Quarry.Engine.Animation;

namespace AV.Q4.Client.Core.Combat.Abilities.View;

/// <summary>Loads the looks of a character's abilities, and shows each one when its turn comes.</summary>
public abstract class BaseAbilityResourcesChanger : KeelBehaviour
{
    private static readonly ILog m_log = new Log<BaseAbilityResourcesChanger>();

    [Authored(Meaning = "Left out: the one on this object or below")] private Animator? m_animator;
    [Authored(Meaning = "Left out: the one on this object or below")] private CustomAnimatorEvents? m_customAnimatorEvents;

    protected abstract IReadOnlyList<IAbilityConfig> abilityConfigs { get; }

    protected abstract IAbilityController? abilityController { get; }

    protected IAbilityResourceChangeStrategy m_resourceChanger { get; private set; } = null!;

    [Dependency] private IResolver<IAbilityResourceChangeStrategy> resourceChangerResolver { get; set; } = null!;

    protected override void OnCreated()
    {
        m_animator ??= GetComponentInChildren<Animator>(includeInactive: true);
        m_customAnimatorEvents ??= GetComponentInChildren<CustomAnimatorEvents>(includeInactive: true);
        this.CheckNotNull(m_animator);
        this.CheckNotNull(m_customAnimatorEvents);
        m_resourceChanger = resourceChangerResolver.Resolve();
        m_resourceChanger.Initialize(m_animator!, m_customAnimatorEvents!);
        if (abilityController != null) abilityController.AbilityDequeued += OnActiveAbilityChanged;
    }

    protected override void OnDestroy()
    {
        if (abilityController != null) abilityController.AbilityDequeued -= OnActiveAbilityChanged;
        m_resourceChanger?.ClearMemory();
    }

    protected async Task LoadResourcesAsync()
    {
        if (abilityConfigs.Any(config => string.IsNullOrEmpty(config.id)))
        {
            m_log.Error("Incorrect ability address");
            return;
        }
        await Task.WhenAll(abilityConfigs.Select((config, slot) => m_resourceChanger.LoadAbilityAsync(GetIndex(config, slot), config)));
    }

    /// <summary>The number under which the looks of an ability are kept.</summary>
    protected virtual int GetIndex(IAbilityConfig config, int slot) => slot;

    protected virtual void OnActiveAbilityChanged(int slot)
    {
        if (slot >= 0 && slot < abilityConfigs.Count) m_resourceChanger.ImplementAbility(GetIndex(abilityConfigs[slot], slot));
        else m_log.Error($"Incorrect ability index {slot}");
    }
}
