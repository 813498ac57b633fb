using System.Numerics;
using AV.Q4.Client.Core.Combat.Abilities;
using AV.Q4.Client.Core.InteractiveObjects;
using AV.Q4.Client.Core.Items;
using AV.Q4.Client.Signals;
using Quarry.Engine;
using Quarry.Engine.Ui;
using CameraComponent = Quarry.Engine.Drawing.Camera;

namespace AV.Q4.Client.Core;

/// <summary>The player's buttons: shows what can be done now, and does what is pressed.</summary>
public sealed class PlayerActionController : KeelBehaviour, IPlayerActionController
{
    [Authored] private ButtonWithImage m_interaction = new();
    [Authored] private ChangeWeaponButton m_switchWeapon = null!;
    [Authored] private ButtonSpriteChangerWithLabel m_quickPocket = null!;
    [Authored] private ButtonSpriteChangerWithLabel m_reloadWeapon = null!;
    [Authored(Meaning = "One for each ability of the player")] private List<AbilityButton> m_abilityButtons = [];

    private const string REFUSAL_SOUND = "event:/UI/Deny";

    private InteractionType m_interactionType = InteractionType.BREAK_DOOR;

    /// <summary>The player has held this button since he was in another place. He wanted something there, so it does nothing here.</summary>
    private bool m_isHeldSinceElsewhere;

    /// <summary>He wants his other weapon as soon as his hands are free.</summary>
    private bool m_wantsToSwitch;

    public event Action? StartedReload;

    public IHoldButton interactionButton => (IHoldButton)m_interaction.m_button!;

    public bool isInteractionPressed => interactionButton.isPressed && !m_isHeldSinceElsewhere;

    [Dependency] private ISignalBus signalBus { get; set; } = null!;
    [Dependency] private IInteractionManager interactionManager { get; set; } = null!;
    [Dependency] private IPlayerActionProvider actionProvider { get; set; } = null!;
    [Dependency] private IPlayerOpponentsCountProvider playerOpponentsCountProvider { get; set; } = null!;
    [Dependency] private IInteractionIconProvider iconProvider { get; set; } = null!;
    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;
    [Dependency] private IServerApi serverApi { get; set; } = null!;
    [Dependency] private PlayerCombatCharacter playerCombatCharacter { get; set; } = null!;
    [Dependency] private PlayerOrders orders { get; set; } = null!;
    [Dependency] private ICombat combat { get; set; } = null!;
    [Dependency] private IDamageCounterManager damageCounterManager { get; set; } = null!;
    [Dependency] private IAudioSystem audioSystem { get; set; } = null!;
    [Dependency] private PlayerAbilityController playerAbilityController { get; set; } = null!;
    [Dependency] private QuickPocket quickPocket { get; set; } = null!;
    [Dependency] private IPlayerView playerView { get; set; } = null!;
    [Dependency] private CameraComponent mainCamera { get; set; } = null!;
    [Dependency("GRENADE")] private IAbilityTrajectoryHelper grenadeTrajectoryHelper { get; set; } = null!;
    [Dependency("SNIPER")] private IAbilityTrajectoryHelper sniperTrajectoryHelper { get; set; } = null!;
    [Dependency] private CombatJoystick combatJoystickController { get; set; } = null!;

    private IReadOnlyEquipment equipment => gameState.readOnlyEquipment;

    protected override void OnCreated()
    {
        this.CheckNotNull(m_interaction.m_button, nameof(m_interaction.m_button));
        this.CheckNotNull(m_interaction.m_image, nameof(m_interaction.m_image));
        this.CheckAny(m_abilityButtons);
        m_switchWeapon.button.Clicked.Add(WantToSwitchWeapon);
        m_quickPocket.button.Clicked.Add(UseQuickPocket);
        m_reloadWeapon.button.Clicked.Add(Reload);
        equipment.PrimaryWeaponChanged += OnPrimaryWeaponChanged;
        equipment.SecondaryWeaponChanged += RefreshSwitchWeapon;
        equipment.StateUpdated += RefreshQuickPocket;
        gameState.readOnlyWeaponState.StateUpdated += RefreshAmmo;
        gameState.readOnlyInventory.StateUpdated += RefreshQuickPocket;
        signalBus.Subscribe<BeforeLocationUnload>(OnBeforeLocationUnload);
        signalBus.Subscribe<LocationInitialized>(RefreshQuickPocket);
        foreach (var button in m_abilityButtons)
        {
            button.Use += UseAbility;
            button.Prepare += PrepareAbility;
            button.CancelPrepare += CancelPrepareAbility;
            button.Dragging += AimAbility;
        }
        ShowAll().Forget(this);
    }

    protected override void OnUpdate()
    {
        if (!interactionButton.isPressed) m_isHeldSinceElsewhere = false;
        quickPocket.Update();
        if (m_wantsToSwitch) TrySwitchWeapon();
        interactionManager.UpdateState();
        playerOpponentsCountProvider.Update();
        ShowInteraction();
        actionProvider.SetInteractionPressed(isInteractionPressed);
        for (var slot = 0; slot < m_abilityButtons.Count; slot++)
        {
            m_abilityButtons[slot].SetCooldown(playerAbilityController.GetRemainingCooldown(slot), playerAbilityController.IsInUse(slot));
        }
    }

    protected override void OnDestroy()
    {
        if (gameState == null) return;
        signalBus.Unsubscribe<BeforeLocationUnload>(OnBeforeLocationUnload);
        signalBus.Unsubscribe<LocationInitialized>(RefreshQuickPocket);
        m_switchWeapon.button.Clicked.Remove(WantToSwitchWeapon);
        m_quickPocket.button.Clicked.Remove(UseQuickPocket);
        m_reloadWeapon.button.Clicked.Remove(Reload);
        equipment.PrimaryWeaponChanged -= OnPrimaryWeaponChanged;
        equipment.SecondaryWeaponChanged -= RefreshSwitchWeapon;
        equipment.StateUpdated -= RefreshQuickPocket;
        gameState.readOnlyWeaponState.StateUpdated -= RefreshAmmo;
        gameState.readOnlyInventory.StateUpdated -= RefreshQuickPocket;
        playerAbilityController.SlotsChanged -= RefreshAbilities;
        foreach (var button in m_abilityButtons)
        {
            button.Use -= UseAbility;
            button.Prepare -= PrepareAbility;
            button.CancelPrepare -= CancelPrepareAbility;
            button.Dragging -= AimAbility;
            button.Release();
        }
    }

    private void OnBeforeLocationUnload()
    {
        m_isHeldSinceElsewhere = true;
        EndWaitingForWeapon();
    }

    private async Task ShowAll()
    {
        await Wait.Until(() => playerCombatCharacter.isInitialized, this);
        RefreshSwitchWeapon();
        RefreshQuickPocket();
        RefreshAmmo();
        RefreshAbilities();
        playerAbilityController.SlotsChanged += RefreshAbilities;
    }

    private void ShowInteraction()
    {
        var canShow = interactionManager.state
            is InteractionState.INTERACTION_AVAILABLE or InteractionState.CAN_START_INTERACTION or InteractionState.FINISHED_INTERACTION;
        var type = canShow ? interactionManager.interactionType : InteractionType.NO_INTERACTION;
        if (type == m_interactionType) return;
        m_interactionType = type;
        m_interaction.m_button?.Interactable = type != InteractionType.NO_INTERACTION;
        m_interaction.m_image?.Sprite = iconProvider.GetInteractionSprite(type);
    }

    private void WantToSwitchWeapon()
    {
        if (IsRefused(PlayerOrder.SWITCH_WEAPON)) return;
        m_wantsToSwitch = true;
        m_switchWeapon.ShowWaiting(true);
        TrySwitchWeapon();
    }

    private void TrySwitchWeapon()
    {
        if (orders.deed == PlayerDeed.DEAD) EndWaitingForWeapon();
        // Whoever is dazed before his turn comes gets it afterwards.
        if (orders.Answer(PlayerOrder.SWITCH_WEAPON) != OrderAnswer.AT_ONCE) return;
        EndWaitingForWeapon();
        var (primary, secondary) = (equipment.GetCellInfo(EquipmentCellType.PRIMARY), equipment.GetCellInfo(EquipmentCellType.SECONDARY));
        switch (equipment.primary, equipment.secondary)
        {
            case ({ } weapon, null): serverApi.TransferItem(primary, secondary, weapon); break;
            case (null, { } weapon): serverApi.TransferItem(secondary, primary, weapon); break;
            default: serverApi.TrySwapItems(secondary, primary); break;
        }
    }

    private void EndWaitingForWeapon()
    {
        m_wantsToSwitch = false;
        m_switchWeapon.ShowWaiting(false);
    }

    private void UseQuickPocket()
    {
        quickPocket.Use();
        RefreshQuickPocket();
    }

    private void Reload()
    {
        if (!IsRefused(PlayerOrder.RELOAD)) StartedReload?.Invoke();
    }

    private void OnPrimaryWeaponChanged()
    {
        // Also when he put something else into his hand meanwhile: then that is what he wants.
        EndWaitingForWeapon();
        if (equipment.primary?.type.IsMeleeWeapon() == true) m_reloadWeapon.SetButtonState(isFull: true, 0);
        else RefreshAmmo();
    }

    private void RefreshAmmo() => m_reloadWeapon.SetButtonState(gameState.readOnlyWeaponState.isFullAmmo, 0);

    private void RefreshSwitchWeapon() =>
        m_switchWeapon.SetButtonState(equipment.secondary != null, equipment.secondary?.type == ItemType.WEAPON_CLUB);

    /// <summary>On a trip the pocket is filled from the bag by itself, so the player has all of them at hand.</summary>
    private void RefreshQuickPocket() => m_quickPocket.SetButtonState(isFull: equipment.quick1 == null, equipment.quick1 is not { } item ? 0
        : gameState.currentLocationId == LocationUtils.HOME_LOCATION_ID ? item.count : gameState.CountCarried(item.id));

    private void RefreshAbilities()
    {
        var configs = playerAbilityController.abilityConfigs;
        for (var slot = 0; slot < m_abilityButtons.Count; slot++)
        {
            if (slot < configs.Length) m_abilityButtons[slot].Initialize(configs[slot]);
            else m_abilityButtons[slot].Release();
        }
    }

    private void UseAbility(IAbilityConfig config)
    {
        var slot = Array.IndexOf(playerAbilityController.abilityConfigs, config);
        if (slot < 0) return;
        combatJoystickController.Enabled = true;
        if (IsRefused(PlayerOrder.ABILITY))
        {
            // He may have begun to aim before, and has let go now.
            playerAbilityController.CancelPrepareAbility();
            return;
        }
        // Whoever dodges while he aims has no time to throw first. He keeps what he would have thrown.
        if (!config.prepared) m_abilityButtons.ForEach(b => b.DropAim());
        // A blow into the air would only cost the time until the next one.
        if (playerAbilityController.FindStrike(slot) is { } strike && combat.FindNearestToPlayer(strike) == null) Refuse("nobody_near");
        else playerAbilityController.UseAbility(slot);
    }

    private bool IsRefused(PlayerOrder order)
    {
        if (orders.Answer(order) != OrderAnswer.REFUSED) return false;
        // Whoever lies there dead sees why.
        if (orders.deed != PlayerDeed.DEAD) Refuse(orders.deed == PlayerDeed.DAZED ? "dazed" : "hands_full");
        return true;
    }

    private void Refuse(string why)
    {
        damageCounterManager.ShowWord(playerView.pos, LocalizationExtensions.CreateStringUI(why).ToString());
        audioSystem.PlayOneShot(REFUSAL_SOUND, Vector3.Zero);
    }

    /// <summary>Begins aiming, and switches the combat stick off, or it would take the aiming finger for an attack.</summary>
    private void PrepareAbility(IAbilityConfig config)
    {
        var slot = Array.IndexOf(playerAbilityController.abilityConfigs, config);
        if (slot < 0 || orders.Answer(PlayerOrder.ABILITY) == OrderAnswer.REFUSED) return;
        playerAbilityController.PrepareAbility(slot);
        combatJoystickController.Enabled = false;
    }

    private void CancelPrepareAbility()
    {
        playerAbilityController.CancelPrepareAbility();
        combatJoystickController.Enabled = true;
    }

    /// <summary>A finger is dragged as far as it shall go; a mouse points at the place itself.</summary>
    private void AimAbility(Vector2 aim) =>
        playerAbilityController.UpdatePrepareAbility(Input.UsesTouch ? new Vector3(aim.X, 0, aim.Y) : GetPointed());

    private Vector3 GetPointed()
    {
        var trajectory = sniperTrajectoryHelper.isActive ? sniperTrajectoryHelper : grenadeTrajectoryHelper;
        var pointer = Input.PointerPosition / new Vector2(Screen.Width, Screen.Height);
        return trajectory.GetAim(mainCamera.ConvertViewportToWorldPlane(pointer, playerView.pos.Y));
    }

    public sealed class ButtonWithImage : IAuthoredRecord
    {
        [Authored] public Button? m_button;
        [Authored] public Image? m_image;
    }
}
