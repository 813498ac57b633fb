using System.Globalization;
using Ambervale.AdNetworkSDK;
using AV.Q4.Client.Core.Shop;
using AV.Q4.Client.Core.UI.Shop;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI;

/// <summary>New energy at once, for money or for a film watched.</summary>
public sealed class PopupEnergyPurchasePanel : TweenedWindow
{
    [Authored(Meaning = "Shown while there is no need for any")] private SceneObject? m_description;
    [Authored(Meaning = "What money buys")] private Label? m_energyCount;
    [Authored(Meaning = "What a film brings")] private Label? m_adEnergyCount;
    [Authored] private Button? m_acceptButton;
    [Authored(Meaning = "The player's money")] private CurrencyView? m_moneyAmountView;
    [Authored(Meaning = "The price")] private CurrencyView? m_currencyView;
    [Authored] private Button? m_adButton;
    [Authored] private Label? m_adButtonText;
    [Authored] private Label? m_availableAdsCount;
    [Authored] private Button? m_closeButton;
    [Authored(Meaning = "All round the popup")] private Button? m_backgroundButton;

    private Countdown? m_adWait;

    [Dependency] private IGameSettings gameSettings { get; set; } = null!;
    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;
    [Dependency] private IPurchasingProvider purchasingProvider { get; set; } = null!;
    [Dependency] private IGameMath gameMath { get; set; } = null!;
    [Dependency] private IServerApi serverApi { get; set; } = null!;
    [Dependency] private ITimeProvider timeProvider { get; set; } = null!;
    [Dependency] private IConfigStorage<CurrencyConfig> currencyConfigs { get; set; } = null!;
    [Dependency] private IAdsProvider adsProvider { get; set; } = null!;
    [Dependency] private IAnalyticEventSender analyticEventSender { get; set; } = null!;

    private IReadOnlyPlayerProfile profile => gameState.readOnlyPlayerProfile;

    private int missing => Math.Max(0, gameSettings.maxEnergy - profile.energy);

    private int adsLeft => gameSettings.energyAdRewardLimit - profile.energyRecoveryAdRewardCount;

    protected override void OnOpening()
    {
        profile.ProfileUpdated += Refresh;
        Refresh();
    }

    protected override void OnClosed() => profile.ProfileUpdated -= Refresh;

    protected override void OnCreated()
    {
        base.OnCreated();
        m_adWait = new Countdown(timeProvider, left => m_adButtonText?.Text = left.FormatWait(), Refresh);
        m_closeButton?.Clicked.Add(CloseNow);
        m_backgroundButton?.Clicked.Add(CloseFromOutside);
        m_acceptButton?.Clicked.Add(() =>
        {
            purchasingProvider.BuyEnergy(gameSettings.maxEnergy - profile.energy);
            CloseNow();
        });
        m_adButton?.Clicked.Add(() => WatchAd().Forget(this));
    }

    protected override void OnUpdate() => m_adWait?.Update();

    private void Refresh()
    {
        // If one of these updates changes anything, its event calls this method again.
        serverApi.UpdateEnergy();
        serverApi.UpdateAdEnergy();
        var currency = currencyConfigs.GetConfig(gameSettings.energyPurchaseCurrency)!;
        m_moneyAmountView?.Init(currency.icon, profile.GetCurrencyCount(currency.serverId));
        m_currencyView?.Init(currency.icon, gameMath.GetTotalEnergyPrice(profile.energy));
        m_energyCount?.Text = string.Create(CultureInfo.InvariantCulture, $"+ {missing}");
        m_adEnergyCount?.Text = string.Create(CultureInfo.InvariantCulture, $"+ {gameSettings.energyAdRecoveryAmount}");
        m_availableAdsCount?.Text = string.Create(CultureInfo.InvariantCulture, $"{adsLeft}/{gameSettings.energyAdRewardLimit}");
        m_description?.SetActive(missing == 0);
        m_acceptButton?.Interactable = missing > 0;
        m_adButton?.Interactable = missing > 0 && adsLeft > 0;
        m_adWait?.Stop();
        if (missing > 0 && adsLeft < 1) m_adWait?.Start(profile.prevEnergyRecoveryTime.AddSeconds(gameSettings.energyAdRewardLimitRefreshTime));
        else m_adButtonText?.Words = LocalizationExtensions.CreateStringUI("energy_watch");
    }

    private async Task WatchAd()
    {
        analyticEventSender.AdDisplayStarted("energy_recovery", AdType.REWARDED);
        if (await adsProvider.ShowRewarded()) serverApi.RecoveryEnergyByAd();
    }
}
