using AV.Q4.Client.Content;
using AV.Q4.Client.Core.Animation;
using AV.Q4.Client.Core.Combat.CombatEvents;
using Quarry.Engine;
using Quarry.Engine.Animation;

namespace AV.Q4.Client.Core.Combat.Abilities.View;

/// <summary>Loads what a character's abilities look like, and dresses its animator for one of them at a time.</summary>
public interface IAbilityResourceChangeStrategy
{
    void Initialize(Animator animator, CustomAnimatorEvents customAnimatorEvents);

    /// <param name="abilityIndex">The number by which its owner asks for it. What is there already isn't loaded again.</param>
    Task LoadAbilityAsync(int abilityIndex, IAbilityConfig config);

    void ImplementAbility(int abilityIndex);

    void ClearMemory();
}

public sealed class AbilityResourceChangeStrategy : IAbilityResourceChangeStrategy
{
    private static readonly ILog m_log = new Log<AbilityResourceChangeStrategy>();

    private readonly Dictionary<int, AbilityData> m_loadedAbilities = [];
    private AbilityData? m_implementedAbility;
    private Animator m_animator = null!;
    private CustomAnimatorEvents m_customAnimatorEvents = null!;
    private int m_clears;

    [Dependency] private IResourceManager resourceManager { get; set; } = null!;

    public void Initialize(Animator animator, CustomAnimatorEvents customAnimatorEvents) =>
        (m_animator, m_customAnimatorEvents) = (animator, customAnimatorEvents);

    public async Task LoadAbilityAsync(int abilityIndex, IAbilityConfig config)
    {
        if (m_loadedAbilities.ContainsKey(abilityIndex)) return;
        var clears = m_clears;
        var address = $"AbilityEntries/{config.id}.asset";
        if (await resourceManager.Load<IAbilityViewEntry>(address) is not { } entry)
        {
            m_log.Error($"Can't load ability with address \"{address}\"");
            return;
        }
        var clips = await Task.WhenAll(entry.animationAddresses.Select(state => LoadAnimationClip(state.address, config.id)));
        var ability = new AbilityData(entry, clips);
        // The slot was cleared meanwhile or asked for another ability: nobody waits for this one any more.
        if (clears != m_clears || !m_loadedAbilities.TryAdd(abilityIndex, ability)) Release(ability);
    }

    public void ImplementAbility(int abilityIndex)
    {
        ClearImplemented();
        if (!m_loadedAbilities.TryGetValue(abilityIndex, out var ability)) return;
        foreach (var group in ability.viewEntry.events) m_customAnimatorEvents.RegisterEvents(group.animationStatePath, group.events);
        var states = ability.viewEntry.animationAddresses;
        for (var i = 0; i < states.Count; i++) m_animator.OverrideClip(states[i].statePath, ability.animationClips[i]);
        m_implementedAbility = ability;
    }

    public void ClearMemory()
    {
        ClearImplemented();
        m_clears++;
        foreach (var ability in m_loadedAbilities.Values) Release(ability);
        m_loadedAbilities.Clear();
    }

    private void ClearImplemented()
    {
        if (m_implementedAbility == null) return;
        foreach (var group in m_implementedAbility.viewEntry.events) m_customAnimatorEvents.UnregisterEvents(group.events);
        if (m_animator.IsAlive())
        {
            foreach (var state in m_implementedAbility.viewEntry.animationAddresses) m_animator.OverrideClip(state.statePath, null);
        }
        m_implementedAbility = null;
    }

    private async Task<AnimationClip?> LoadAnimationClip(string address, string abilityId)
    {
        if (address.Length == 0) return null;
        var clip = await resourceManager.Load<AnimationClip>(address);
        if (clip == null) m_log.Error($"Can't load \"{address}\" for ability \"{abilityId}\"");
        return clip;
    }

    private void Release(AbilityData ability)
    {
        resourceManager.Release(ability.viewEntry);
        foreach (var clip in ability.animationClips)
        {
            if (clip != null) resourceManager.Release(clip);
        }
    }
}
