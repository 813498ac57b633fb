using System.Numerics;
using AV.Q4.Client.Core.Combat.Abilities;
using AV.Q4.Client.Core.Combat.Abilities.View;
using Quarry.Engine;

namespace AV.Q4.Client.Core.Combat;

/// <summary>What the weapon can do beyond firing. Takes the place of the player's own abilities while he mans it.</summary>
public sealed class StaticWeaponAbilities : KeelBehaviour
{
    [Authored(Meaning = "Names of abilities")] private List<string> m_staticWeaponAbilities = [];

    private IAbilityResourceChangeStrategy m_resourceChanger = null!;

    public IAbilityConfig[] abilityConfigs { get; private set; } = [];

    [Dependency] private IGameSettings gameSettings { get; set; } = null!;
    [Dependency] private PlayerAbilityController playerAbilityController { get; set; } = null!;
    [Dependency] private IConfigStorage<IAbilityConfig> abilityConfigStorage { get; set; } = null!;
    [Dependency] private IResolver<IAbilityResourceChangeStrategy> resourceChangerResolver { get; set; } = null!;
    [Dependency] private IPlayerView playerView { get; set; } = null!;

    public void UseAbility(int slot) => playerAbilityController.UseAbility(slot);

    public void PrepareAbility(int slot) => playerAbilityController.PrepareAbility(slot);

    public void CancelPrepareAbility() => playerAbilityController.CancelPrepareAbility();

    public void UpdatePrepareAbility(Vector3 shift) => playerAbilityController.UpdatePrepareAbility(shift);

    public float GetAbilityCooldown(int slot) => playerAbilityController.GetRemainingCooldown(slot);

    public void Give() => SetAbilities(abilityConfigs);

    /// <summary>The player has his own ones again.</summary>
    public void TakeBack() => SetAbilities(gameSettings.abilities ?? []);

    protected override void OnCreated()
    {
        m_resourceChanger = resourceChangerResolver.Resolve();
        m_resourceChanger.Initialize(playerView.animationView.animator, playerView.customAnimatorEvents);
        abilityConfigs = [.. m_staticWeaponAbilities.Select(id => abilityConfigStorage.GetConfig(id)).OfType<IAbilityConfig>()];
    }

    private void SetAbilities(IAbilityConfig[] configs)
    {
        playerAbilityController.SetAbilitySlots(configs);
        m_resourceChanger.ClearMemory();
        Task.WhenAll(configs.Select((config, slot) => m_resourceChanger.LoadAbilityAsync(slot, config))).Forget();
    }
}
