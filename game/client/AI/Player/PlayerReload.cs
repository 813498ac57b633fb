/*
 * Two states of the player's machine: one begins a reload through the server API and polls it on
 * each update until it ends, the other holds him in death. Since the dead state's Update answers
 * only DEAD, leaving it takes a change from outside, such as PlayerStateMachine.Reset.
 */
using Quarry.Engine;

namespace AV.Q4.Client.Core.AI;

/// <summary>Loads the gun. An ability need not wait for it.</summary>
public sealed class PlayerReload : PlayerState
{
    [Dependency] private IServerApi serverApi { get; set; } = null!;
    [Dependency] private CombatJoystick combatJoystickController { get; set; } = null!;

    private PlayerCombatCharacterView m_characterView => (PlayerCombatCharacterView)m_stateMachine.characterAI.baseAnimationView;

    public override AIStateType Update()
    {
        if (combatJoystickController.isPressed) m_stateMachine.lastStrikeWish = Time.Now;
        var weapon = gameState.readOnlyWeaponState;
        if (weapon.isFullAmmo || weapon.isMelee || serverApi.TryEndReloadWeapon()) return AIStateType.IDLE;
        // The running reload isn't cancelled when an ability takes over. On a later return
        // isReloading decides again, so the start and its animation aren't repeated.
        if (weapon.isReloading) return hasAbilityPending ? AIStateType.ABILITY : AIStateType.RELOAD;
        if (!serverApi.TryStartReloadWeapon()) serverApi.StartManualReload();
        m_characterView.ReloadWeapon();
        return AIStateType.RELOAD;
    }
}

public sealed class PlayerDead : PlayerState
{
    [Dependency] private PlayerMovementController movementController { get; set; } = null!;

    public override void Enter() => movementController.SetActive(false);

    public override AIStateType Update() => AIStateType.DEAD;

    public override void Exit() => movementController.SetActive(true);
}
