/*
 * Fits the fighter's animation to the player. The config of the weapon in hand decides whether an
 * attack pins him down, reloads are stretched or squeezed to a given time, and each respawn resets
 * the animator.
 */
using AV.Q4.Client.Core.Animation;
using AV.Q4.Client.Core.Animation.Views;

namespace AV.Q4.Client;

/// <summary>The player can walk while he fights, if his weapon lets him, and reloads.</summary>
public sealed class PlayerCombatCharacterView : CombatCharacterView
{
    private WeaponItemConfig? m_defaultWeaponConfig;

    /// <summary>
    /// Only a combat speed of exactly 0 locks him. With no weapon in hand the default config
    /// decides, and if that is missing too, null == 0 is false and he stays free to walk.
    /// </summary>
    public override bool isLockedByAttack => isAttacking &&
        ((gameState.readOnlyEquipment.primary?.config as WeaponItemConfig) ?? m_defaultWeaponConfig)?.combatMovementSpeed == 0;

    public override bool isInFatalityState => animator.IsStateTag(AnimatorLayers.PLAYER_COMBAT_FULL_BODY, AnimatorParameters.FatalityTagHash);

    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;
    [Dependency] private IConfigStorage<ItemConfig> itemConfigs { get; set; } = null!;

    public void SetReloadDuration(float seconds)
    {
        var length = animator.GetFloat(AnimatorParameters.ReloadAnimationDuration);
        // A clip of 3 seconds that must fit into 1.5 plays at 2. If either value is 0 or less the
        // speed stays 1, which also avoids dividing by 0.
        animator.SetFloat(AnimatorParameters.ReloadSpeedMultiplier, length > 0 && seconds > 0 ? length / seconds : 1);
    }

    public void ReloadWeapon()
    {
        weaponView?.PlayReload();
        animator.PlayReload();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        m_defaultWeaponConfig = itemConfigs.GetConfig("DefaultWeapon") as WeaponItemConfig;
        gameState.readOnlyPlayerState.Respawned += this.ResetAnimatorStates;
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        // Tolerates a game state that is missing by then, as there is nothing to unsubscribe from
        // in that case.
        if (gameState?.readOnlyPlayerState is { } state) state.Respawned -= this.ResetAnimatorStates;
    }
}
