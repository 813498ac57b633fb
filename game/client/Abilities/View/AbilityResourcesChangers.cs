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
        await Task.WhenAll(abilityConfigs.Select((config, index) => m_resourceChanger.LoadAbilityAsync(index, config)));
    }

    private void OnActiveAbilityChanged(int index)
    {
        if (index >= 0 && index < abilityConfigs.Count) m_resourceChanger.ImplementAbility(index);
        else m_log.Error($"Incorrect ability index {index}");
    }
}

/// <summary>Gives the player his abilities once their looks are there.</summary>
public sealed class PlayerAbilityResourcesChanger : BaseAbilityResourcesChanger
{
    protected override IReadOnlyList<IAbilityConfig> abilityConfigs => gameSettings.abilities ?? [];

    protected override IAbilityController? abilityController => playerAbilityController;

    [Dependency] private PlayerAbilityController playerAbilityController { get; set; } = null!;
    [Dependency] private IGameSettings gameSettings { get; set; } = null!;

    protected override void OnStart() => Load().Forget(this);

    private async Task Load()
    {
        await LoadResourcesAsync();
        playerAbilityController.SetAbilitySlots(abilityConfigs);
    }
}

/// <summary>Gives an enemy the abilities of the stage that it is in.</summary>
public sealed class EnemyAbilityResourceChanger : BaseAbilityResourcesChanger, IAbilityResourceChanger
{
    [Authored(Meaning = "Left out: the one on this object or above")] private EnemyAbilityController? m_abilityController;

    private readonly MultiMap<IAbilityConfig, ExecutableAbilityConfig> m_abilityConfigs = new();
    private IEnemyCombatCharacter? m_combatCharacter;
    private int m_stages;

    protected override IReadOnlyList<IAbilityConfig> abilityConfigs => m_abilityConfigs.GetNames();

    protected override IAbilityController? abilityController => m_abilityController;

    [Dependency] private IConfigStorage<IAbilityConfig> abilityConfigStorage { get; set; } = null!;

    public async Task SetStage(int stage)
    {
        var change = ++m_stages;
        m_abilityConfigs.FillFrom(m_combatCharacter!, stage, abilityConfigStorage);
        await Wait.Until(() => m_abilityController!.activeAbility == null, this);
        if (change != m_stages) return;
        m_abilityController!.ClearAll();
        m_resourceChanger.ClearMemory();
        await LoadResourcesAsync();
        // A later stage came while this one's looks were on their way.
        if (change == m_stages) m_abilityController.SetAbilitySlots(m_abilityConfigs);
    }

    protected override void OnCreated()
    {
        m_abilityController ??= GetComponentInParent<EnemyAbilityController>();
        m_combatCharacter = GetComponentInChildren<IEnemyCombatCharacter>(includeInactive: true) ?? GetComponentInParent<IEnemyCombatCharacter>();
        this.CheckNotNull(m_combatCharacter);
        this.CheckNotNull(m_abilityController);
        base.OnCreated();
    }

    protected override void OnStart() => Begin().Forget(this);

    private async Task Begin()
    {
        await Wait.Until(() => m_combatCharacter!.isInitialized, this);
        await SetStage(0);
    }
}

/// <summary>The same for those whose abilities have no looks.</summary>
public sealed class DummyAbilityResourceChanger : KeelBehaviour, IAbilityResourceChanger
{
    [Authored(Meaning = "Left out: the one on this object or above")] private EnemyAbilityController? m_abilityController;

    private readonly MultiMap<IAbilityConfig, ExecutableAbilityConfig> m_abilityConfigs = new();
    private IEnemyCombatCharacter? m_combatCharacter;

    [Dependency] private IConfigStorage<IAbilityConfig> abilityConfigStorage { get; set; } = null!;

    public Task SetStage(int stage)
    {
        m_abilityConfigs.FillFrom(m_combatCharacter!, stage, abilityConfigStorage);
        m_abilityController!.SetAbilitySlots(m_abilityConfigs);
        return Task.CompletedTask;
    }

    protected override void OnCreated()
    {
        m_abilityController ??= GetComponentInParent<EnemyAbilityController>();
        m_combatCharacter = GetComponentInChildren<IEnemyCombatCharacter>(includeInactive: true) ?? GetComponentInParent<IEnemyCombatCharacter>();
        this.CheckNotNull(m_combatCharacter);
        this.CheckNotNull(m_abilityController);
    }

    protected override void OnStart() => Begin().Forget(this);

    private async Task Begin()
    {
        await Wait.Until(() => m_combatCharacter!.isInitialized, this);
        await SetStage(0);
    }
}

internal static class StageAbilities
{
    /// <summary>Those of the stage, and those that the difficulty adds. None where the character has no such stage.</summary>
    public static void FillFrom(
        this MultiMap<IAbilityConfig, ExecutableAbilityConfig> abilities, IEnemyCombatCharacter character, int stage, IConfigStorage<IAbilityConfig> configs)
    {
        abilities.Clear();
        if (character.config.stages is not { } stages || stage >= stages.Length) return;
        foreach (var ability in (ExecutableAbilityConfig[])[.. stages[stage].abilities ?? [], .. character.difficultConfig.abilities ?? []])
        {
            // What is unknown was logged by the storage and has nothing to show.
            if (configs.GetConfig(ability.name) is { } config) abilities.Add(config, ability);
        }
    }
}
