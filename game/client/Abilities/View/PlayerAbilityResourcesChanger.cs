using Quarry.Engine;

namespace AV.Q4.Client.Core.Combat.Abilities.View;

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

    /// <summary>Clips are kept by the ability's id, not its slot, since the slot may hold another ability by now.</summary>
    protected override int GetIndex(IAbilityConfig config, int slot) => config.serverId;

    protected override void OnActiveAbilityChanged(int slot) =>
        m_resourceChanger.ImplementAbility(playerAbilityController.activeAbility!.config.serverId);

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
