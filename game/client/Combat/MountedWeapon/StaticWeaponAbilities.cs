/*
 * Lends the player the weapon's abilities and passes what is done with them on to his ability
 * controller. The configs are looked up once in OnCreated; StaticWeapon calls Give on mounting and
 * TakeBack on leaving. The calls by slot go to the player's own controller, so they mean the
 * weapon's abilities only between those two.
 */
using System.Numerics;
using AV.Q4.Client.Core.Combat.Abilities;
using AV.Q4.Client.Core.Combat.Abilities.View;
using Quarry.Engine;

namespace AV.Q4.Client.Core.Combat;

/// <summary>What the weapon can do beyond firing. Takes the place of the player's own abilities while he mans it.</summary>
public sealed class StaticWeaponAbilities : KeelBehaviour
{
    [Authored(Meaning = "Names of abilities")] private List<string> m_staticWeaponAbilities = [];

    public IAbilityConfig[] abilityConfigs { get; private set; } = [];

    [Dependency] private PlayerAbilityController playerAbilityController { get; set; } = null!;
    [Dependency] private IConfigStorage<IAbilityConfig> abilityConfigStorage { get; set; } = null!;
    [Dependency] private PlayerAbilityResourcesChanger playerAbilities { get; set; } = null!;

    public void UseAbility(int slot) => playerAbilityController.UseAbility(slot);

    public void PrepareAbility(int slot) => playerAbilityController.PrepareAbility(slot);

    public void CancelPrepareAbility() => playerAbilityController.CancelPrepareAbility();

    public void UpdatePrepareAbility(Vector3 shift) => playerAbilityController.UpdatePrepareAbility(shift);

    public float GetAbilityCooldown(int slot) => playerAbilityController.GetRemainingCooldown(slot);

    public bool IsInUse(int slot) => playerAbilityController.IsInUse(slot);

    public void Give() => playerAbilities.Borrow(abilityConfigs);

    /// <summary>The player has his own ones again.</summary>
    public void TakeBack()
    {
        // Also reached from StaticWeapon's OnDestroy, when the changer may already be gone.
        if (playerAbilities.IsAlive()) playerAbilities.Borrow(null);
    }

    /// <summary>
    /// A name without a config is dropped and later ones move up: of three names with the second
    /// unknown, the third ends at index 1.
    /// </summary>
    protected override void OnCreated() =>
        abilityConfigs = [.. m_staticWeaponAbilities.Select(id => abilityConfigStorage.GetConfig(id)).OfType<IAbilityConfig>()];
}
