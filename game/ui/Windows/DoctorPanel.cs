using System.Globalization;
using Ambervale.AdNetworkSDK;
using AV.Q4.Client.Core.Dressing;
using AV.Q4.Client.Core.Shop;
using AV.Q4.Client.Core.UI.Shop;
using Quarry.Engine;
using Quarry.Engine.Drawing;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI;

/// <summary>Gets the player over the weakness that his last death has left: by a medicine, or by rest.</summary>
public sealed class DoctorPanel : TweenedWindow
{
    [Authored] private TextureImage m_playerView = null!;
    [Authored] private CharacterHealthbar? m_health;
    [Authored] private Button m_closeButton = null!;
    [Authored] private CurrencyView? m_moneyAmountView;
    [Authored] private CurrencyView? m_curePriceView;
    [Authored] private Button m_cureButton = null!;
    [Authored] private Button m_restButton = null!;
    [Authored] private RichTextLocalization? m_restButtonText;
    [Authored] private Label m_restInfo = null!;

    private Countdown? m_restWait;

    [Dependency] private PlayerCombatCharacter player { get; set; } = null!;
    [Dependency] private IServerApi serverApi { get; set; } = null!;
    [Dependency] private IPurchasingProvider purchasingProvider { get; set; } = null!;
    [Dependency] private IEquipmentView3D equipmentView { get; set; } = null!;
    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;
    [Dependency] private IGameSettings gameSettings { get; set; } = null!;
    [Dependency] private ITimeProvider timeProvider { get; set; } = null!;
    [Dependency] private IConfigStorage<ItemConfig> itemConfigs { get; set; } = null!;
    [Dependency] private IAdsProvider adsProvider { get; set; } = null!;
    [Dependency] private IAnalyticEventSender analyticEventSender { get; set; } = null!;

    private bool isWeak => gameState.readOnlyPlayerAbilityEffects.TryFindEffectByType<IAbilityEffectHealthPenalty>(out _);

    protected override void OnOpening()
    {
        m_playerView.ShowPicture(equipmentView.Show());
        RefreshCure();
        RefreshRest();
        m_health?.AttachToCharacter(player);
    }

    protected override void OnClosed()
    {
        m_health?.Detach();
        m_playerView.ShowPicture(null);
        equipmentView.Hide();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        m_restWait = new Countdown(timeProvider, left => m_restButtonText?.SetManualText(left.FormatWait()), RefreshRest);
        m_closeButton.Clicked.Add(CloseNow);
        m_cureButton.Clicked.Add(() =>
        {
            purchasingProvider.BuyPenaltyCure();
            RefreshCure();
            // The medicine may have cured all wounds, and then no rest must be offered.
            RefreshRest();
        });
        m_restButton.Clicked.Add(() => Rest().Forget(this));
        gameState.readOnlyPlayerProfile.ProfileUpdated += OnProfileUpdated;
    }

    protected override void OnUpdate() => m_restWait?.Update();

    protected override void OnDestroy() => gameState.readOnlyPlayerProfile.ProfileUpdated -= OnProfileUpdated;

    private void OnProfileUpdated()
    {
        RefreshCure();
        RefreshRest();
    }

    private void RefreshCure()
    {
        if (itemConfigs.GetConfig(gameSettings.deathPenaltyCureItem) is not { } cure) return;
        var owned = gameState.readOnlyInventory.GetItemCount(cure.id);
        m_curePriceView?.Init(cure.icon, 1);
        m_moneyAmountView?.Init(cure.icon, owned, owned > 0 ? Color.White : new Color(1, 0, 0));
        // The button works also without the medicine: then it opens the shop.
        m_cureButton.Interactable = isWeak;
    }

    private void RefreshRest()
    {
        serverApi.UpdateRest();
        var profile = gameState.readOnlyPlayerProfile;
        var pause = profile.availableRestCount > 0 ? gameSettings.deathPenaltyRestCooldown : gameSettings.deathPenaltyRestRecoveryRate;
        var next = profile.prevDeathPenaltyRestAppliedTime.AddSeconds(pause);
        var isRested = next <= timeProvider.utcTime;
        m_restInfo.Text = string.Create(CultureInfo.InvariantCulture, $"{profile.availableRestCount} / {gameSettings.deathPenaltyRestMaxCount}");
        m_restButton.Interactable = isRested && isWeak && profile.availableRestCount > 0;
        if (!isRested)
        {
            m_restWait?.Start(next);
            return;
        }
        m_restWait?.Stop();
        var gain = TimeSpan.FromSeconds(gameSettings.deathPenaltyRestTimeReduction).FormatTimeLocalized(new());
        m_restButtonText?.StringReference = new LocalizedString(LocalizationExtensions.UI_TABLE, "doctor_ad_btn", gain);
    }

    private async Task Rest()
    {
        analyticEventSender.AdDisplayStarted("death_penalty_decrease", AdType.REWARDED);
        if (!await adsProvider.ShowRewarded()) return;
        serverApi.ApplyRest();
        RefreshRest();
    }
}
