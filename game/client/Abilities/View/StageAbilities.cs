using Quarry.Engine;

namespace AV.Q4.Client.Core.Combat.Abilities.View;

/// <summary>What an enemy can do in the stage that it is in.</summary>
internal sealed class StageAbilities
{
    private readonly KeelBehaviour m_owner;
    private readonly IEnemyCombatCharacter m_character;
    private readonly IConfigStorage<IAbilityConfig> m_configStorage;

    /// <param name="controller">None: the one on the owner's object or above.</param>
    public StageAbilities(KeelBehaviour owner, EnemyAbilityController? controller, IConfigStorage<IAbilityConfig> configStorage)
    {
        (m_owner, m_configStorage) = (owner, configStorage);
        m_character = owner.GetComponentInChildren<IEnemyCombatCharacter>(includeInactive: true)
            ?? owner.GetComponentInParent<IEnemyCombatCharacter>()!;
        this.controller = controller ?? owner.GetComponentInParent<EnemyAbilityController>()!;
        owner.CheckNotNull(m_character);
        owner.CheckNotNull(this.controller);
    }

    public EnemyAbilityController controller { get; }

    public MultiMap<IAbilityConfig, ExecutableAbilityConfig> configs { get; } = new();

    public async Task Begin(Func<int, Task> setStage)
    {
        await Wait.Until(() => m_character.isInitialized, m_owner);
        await setStage(0);
    }

    /// <summary>Those of the stage, and those that the difficulty adds. None where the character has no such stage.</summary>
    public void Choose(int stage)
    {
        configs.Clear();
        if (m_character.config.stages is not { } stages || stage >= stages.Length) return;
        foreach (var ability in (ExecutableAbilityConfig[])[.. stages[stage].abilities ?? [], .. m_character.difficultConfig.abilities ?? []])
        {
            // What is unknown was logged by the storage and has nothing to show.
            if (m_configStorage.GetConfig(ability.name) is { } config) configs.Add(config, ability);
        }
    }
}
