/*
 * Changes an enemy's abilities by stage, but only once their effects are loaded. StageAbilities
 * picks the configs and starts stage 0; SetStage then waits, clears, loads and fills the slots.
 */
using Quarry.Engine;

namespace AV.Q4.Client.Core.Combat.Abilities.View;

/// <summary>Gives an enemy the abilities of the stage that it is in.</summary>
public sealed class EnemyAbilityResourceChanger : BaseAbilityResourcesChanger, IAbilityResourceChanger
{
    [Authored(Meaning = "Left out: the one on this object or above")] private EnemyAbilityController? m_abilityController;

    private StageAbilities? m_abilities;
    /// <summary>
    /// Number of the latest SetStage call. A call that finds another number here after waiting has
    /// been overtaken and leaves the slots alone.
    /// </summary>
    private int m_stages;

    protected override IReadOnlyList<IAbilityConfig> abilityConfigs => m_abilities!.configs.GetNames();

    protected override IAbilityController? abilityController => m_abilities?.controller;

    [Dependency] private IConfigStorage<IAbilityConfig> abilityConfigStorage { get; set; } = null!;

    public async Task SetStage(int stage)
    {
        var change = ++m_stages;
        var controller = m_abilities!.controller;
        m_abilities.Choose(stage);
        // A running ability ends before its slots and resources are cleared.
        await Wait.Until(() => controller.activeAbility == null, this);
        if (change != m_stages) return;
        controller.ClearAll();
        m_resourceChanger.ClearMemory();
        await LoadResourcesAsync();
        // The enemy has reached a later stage while this one's effects were loading.
        if (change == m_stages) controller.SetAbilitySlots(m_abilities.configs);
    }

    protected override void OnCreated()
    {
        // Comes before the base call because abilityConfigs and abilityController read it.
        m_abilities = new StageAbilities(this, m_abilityController, abilityConfigStorage);
        base.OnCreated();
    }

    protected override void OnStart() => m_abilities!.Begin(SetStage).Forget(this);
}
