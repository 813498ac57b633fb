/*
 * Makes a StageAbilities on creation, which after start waits for the character to be initialized
 * and then calls SetStage(0). Nothing is loaded here, so each stage's abilities go to the
 * controller at once.
 */
using Quarry.Engine;

namespace AV.Q4.Client.Core.Combat.Abilities.View;

/// <summary>Gives an enemy the abilities of its stage that have no looks.</summary>
public sealed class DummyAbilityResourceChanger : KeelBehaviour, IAbilityResourceChanger
{
    [Authored(Meaning = "Left out: the one on this object or above")] private EnemyAbilityController? m_abilityController;

    private StageAbilities m_abilities = null!;

    [Dependency] private IConfigStorage<IAbilityConfig> abilityConfigStorage { get; set; } = null!;

    public Task SetStage(int stage)
    {
        // Choose refills the very map that the next line hands over, so it comes first.
        m_abilities.Choose(stage);
        m_abilities.controller.SetAbilitySlots(m_abilities.configs);
        return Task.CompletedTask;
    }

    protected override void OnCreated() => m_abilities = new StageAbilities(this, m_abilityController, abilityConfigStorage);

    protected override void OnStart() => m_abilities.Begin(SetStage).Forget(this);
}
