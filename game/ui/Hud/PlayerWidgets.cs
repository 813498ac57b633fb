/*
 * Keeps small HUD widgets at the player's point on the screen and their contents current. The base
 * class moves the widget object in the late update; its subclasses only decide when that object is
 * active and what it shows. The ammo widget listens to the equipment and weapon state and runs its
 * own countdown during a reload, while the interaction widget asks the interaction manager in each
 * update. The progress panel stands apart as a window, filled by whoever reports to it.
 */
using System.Globalization;
using System.Numerics;
using AV.Q4.Client.Core.InteractiveObjects;
using Quarry.Engine;
using Quarry.Engine.Drawing;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI;

/// <summary>Something small that stays beside the player on the screen.</summary>
// The camera has moved by then.
[ClassOrder(1000)]
public abstract class PlayerWidget : KeelBehaviour
{
    [Authored] protected SceneObject? m_widgetObject;
    [Authored(Meaning = "From the player's place on the screen")] private Vector2 m_playerOffset;

    [Dependency] private IPlayerView playerView { get; set; } = null!;
    [Dependency] private Camera mainCamera { get; set; } = null!;

    protected override void OnLateUpdate()
    {
        // An inactive object isn't moved; it gets its place in the first late update after a
        // subclass has switched it on.
        if (m_widgetObject is not { ActiveInHierarchy: true }) return;
        var place = mainCamera.WorldToScreen(playerView.pos);
        // The offset is added after the projection, so the camera's distance doesn't change it: a
        // player at (640, 360) and an offset of (0, 80) give (640, 440). The depth is dropped.
        m_widgetObject.Transform.Position = new Vector3(place.X + m_playerOffset.X, place.Y + m_playerOffset.Y, 0);
    }
}

/// <summary>What is left in the magazine, filling up while the player reloads.</summary>
[ClassOrder(1000)]
public sealed class PlayerWeaponAmmoWidget : PlayerWidget
{
    [Authored] private Label? m_ammoCountText;
    [Authored] private Image? m_ammoCountIndicator;

    /// <summary>
    /// Runs from m_chargeTime down to 0 while the weapon reloads.
    /// </summary>
    private float m_chargeTimer;
    private float m_chargeTime;

    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;
    [Dependency] private IConfigStorage<ItemConfig> itemConfigs { get; set; } = null!;

    protected override void OnCreated()
    {
        gameState.readOnlyEquipment.StateUpdated += UpdateVisibility;
        gameState.readOnlyWeaponState.StateUpdated += UpdateMagazine;
        // Nothing may change for a long time after a start with a gun in hand.
        UpdateVisibility();
        UpdateMagazine();
    }

    protected override void OnUpdate()
    {
        // Until a reload has set a charge time it is 0, which would divide by zero below.
        if (!gameState.readOnlyWeaponState.isReloading || m_chargeTime <= 0) return;
        // Drawn before the timer is lowered, so a reload starts with an empty bar. With a charge
        // time of 2 and 0.5 left it stands at 0.75.
        m_ammoCountIndicator?.FillAmount = 1 - m_chargeTimer / m_chargeTime;
        m_chargeTimer = Math.Clamp(m_chargeTimer - Time.Delta, 0, m_chargeTime);
    }

    protected override void OnDestroy()
    {
        gameState.readOnlyEquipment.StateUpdated -= UpdateVisibility;
        gameState.readOnlyWeaponState.StateUpdated -= UpdateMagazine;
    }

    /// <summary>
    /// Having no primary weapon hides the widget just as a melee weapon does.
    /// </summary>
    private void UpdateVisibility() => m_widgetObject?.SetActive(gameState.readOnlyEquipment.primary is { } weapon && !weapon.type.IsMeleeWeapon());

    private void UpdateMagazine()
    {
        var weapon = gameState.readOnlyWeaponState;
        m_ammoCountText?.Text = weapon.currentAmmoCount.ToString(CultureInfo.InvariantCulture);
        // The cast keeps the fraction: 12 of 30 gives 0.4. During a timed reload OnUpdate writes
        // over this value.
        m_ammoCountIndicator?.FillAmount = weapon.maxAmmoCount > 0 ? (float)weapon.currentAmmoCount / weapon.maxAmmoCount : 0;
        // Both are set alike, so the bar begins at 0. If the config isn't a weapon's, the earlier
        // values stay.
        if (weapon.isReloading && itemConfigs.GetConfig(weapon.weaponId) is WeaponItemConfig config) m_chargeTimer = m_chargeTime = config.reloadSpeed;
    }
}

/// <summary>How far the player is with what he is doing.</summary>
[ClassOrder(1000)]
public sealed class PlayerInteractionWidget : PlayerWidget
{
    [Authored] private Image? m_progressbar;

    /// <summary>
    /// Follows the provider's event alone, so it stays null until the first change after creation.
    /// </summary>
    private IInteractiveObject? m_interactiveObject;

    [Dependency] private IInteractionManager interactionManager { get; set; } = null!;
    [Dependency] private INearestInteractiveObjectProvider nearestInteractiveObjectProvider { get; set; } = null!;

    protected override void OnCreated() => nearestInteractiveObjectProvider.InteractiveObjectChanged += OnInteractiveObjectChanged;

    protected override void OnUpdate()
    {
        var running = interactionManager.state == InteractionState.INTERACTION_IN_PROGRESS ? interactionManager.interaction : null;
        // The object may be destroyed while the interaction still counts as running, so both are
        // checked.
        var isShown = running != null && m_interactiveObject.IsAlive();
        m_widgetObject?.SetActive(isShown);
        if (isShown) m_progressbar?.FillAmount = running!.progress;
    }

    protected override void OnDestroy() => nearestInteractiveObjectProvider.InteractiveObjectChanged -= OnInteractiveObjectChanged;

    private void OnInteractiveObjectChanged() => m_interactiveObject = nearestInteractiveObjectProvider.interactiveObject;
}

/// <summary>A bar over everything, for any work that reports how far it is.</summary>
public sealed class InteractionProgressPanel : TweenedWindow, IProgress<float>
{
    [Authored] private AnimatedProgressBar? m_progressBar;

    public void Report(float value) => m_progressBar?.value = value;

    public override Task OpenAsync()
    {
        // Emptied before the base class opens the window, or the progress of the last use would
        // still be seen.
        m_progressBar?.SetNow(0);
        return base.OpenAsync();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        this.CheckNotNull(m_progressBar);
        m_progressBar?.SetNow(0, 1, 0);
    }
}
