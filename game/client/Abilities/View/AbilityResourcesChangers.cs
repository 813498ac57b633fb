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

/// <summary>
/// Gives the player his abilities once their looks are there: his own, of which the last makes room for the one that his
/// weapon brings, or those of a machine that he mans.
/// </summary>
public sealed class PlayerAbilityResourcesChanger : BaseAbilityResourcesChanger
{
    private IReadOnlyList<IAbilityConfig> m_abilityConfigs = [];
    private IReadOnlyList<IAbilityConfig>? m_borrowed;
    private int m_changes;

    protected override IReadOnlyList<IAbilityConfig> abilityConfigs => m_abilityConfigs;

    protected override IAbilityController? abilityController => playerAbilityController;

    [Dependency] private PlayerAbilityController playerAbilityController { get; set; } = null!;
    [Dependency] private IGameSettings gameSettings { get; set; } = null!;
    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;
    [Dependency] private IConfigStorage<IAbilityConfig> abilityConfigStorage { get; set; } = null!;

    /// <param name="abilities">None: he has his own ones again.</param>
    public void Borrow(IReadOnlyList<IAbilityConfig>? abilities)
    {
        m_borrowed = abilities;
        Change();
    }

    protected override void OnStart()
    {
        gameState.readOnlyEquipment.PrimaryWeaponChanged += Change;
        Change();
    }

    protected override void OnDestroy()
    {
        if (gameState != null) gameState.readOnlyEquipment.PrimaryWeaponChanged -= Change;
        base.OnDestroy();
    }

    /// <summary>By the ability itself: it may have been taken from slots that hold others by now.</summary>
    protected override int GetIndex(IAbilityConfig config, int slot) => config.serverId;

    protected override void OnActiveAbilityChanged(int slot) => m_resourceChanger.ImplementAbility(playerAbilityController.activeAbility!.config.serverId);

    private void Change() => Change(m_borrowed ?? GetOwn()).Forget(this);

    private async Task Change(IReadOnlyList<IAbilityConfig> abilities)
    {
        var change = ++m_changes;
        m_abilityConfigs = abilities;
        await LoadResourcesAsync();
        if (change == m_changes) playerAbilityController.SetAbilitySlots(abilities);
    }

    private IReadOnlyList<IAbilityConfig> GetOwn()
    {
        var own = gameSettings.abilities ?? [];
        var brought = (gameState.readOnlyEquipment.primary?.config as WeaponItemConfig)?.meta.ability;
        return own.Length > 0 && brought != null && abilityConfigStorage.GetConfig(brought) is { } ability ? [.. own[..^1], ability] : own;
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
