using System.Globalization;
using AV.Q4.Client.Core.Shop;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI.Shop;

/// <summary>One thing to buy.</summary>
public class BaseShopBundle : KeelBehaviour
{
    protected static readonly ILog m_log = new Log<BaseShopBundle>();

    [Authored] private Button? m_buyButton;
    [Authored] private Label? m_title;
    [Authored] private AsyncImage? m_bundleIcon;
    [Authored] private CurrencyView? m_priceView;

    private int m_availableCurrencyCount;

    public virtual ShopBundleType type => ShopBundleType.BASE;

    public BaseBundleConfig? config { get; private set; }

    public CurrencyConfig? currencyConfig { get; private set; }

    [Dependency] protected IReadOnlyGameState gameState { get; private set; } = null!;
    [Dependency] private IConfigStorage<CurrencyConfig> currencyConfigs { get; set; } = null!;
    [Dependency] private IPurchasingProvider purchasingProvider { get; set; } = null!;

    public void Init(BaseBundleConfig config)
    {
        this.config = config;
        Object.SetActive(true);
        UpdateState();
    }

    protected virtual void UpdateState()
    {
        if (config == null)
        {
            m_log.Error("Config is not assigned");
            return;
        }
        currencyConfig = currencyConfigs.GetConfig(config.currency)!;
        m_availableCurrencyCount = gameState.readOnlyPlayerProfile.GetCurrencyCount(currencyConfig.serverId);
        m_title?.Words = config.GetLocalizedTitle();
        if (config.price > 0) m_priceView?.Init(currencyConfig.icon, config.price);
        else m_priceView?.ShowFree();
        m_buyButton?.Interactable = IsAvailable();
        m_bundleIcon?.SetSpriteAsync(config.icon).Forget(this);
    }

    protected virtual bool IsAvailable() => !currencyConfig!.usedInWallet || m_availableCurrencyCount >= config!.price;

    protected override void OnCreated()
    {
        m_buyButton?.Clicked.Add(() => purchasingProvider.BuyShopBundle(config!.serverId));
        gameState.readOnlyPlayerProfile.ProfileUpdated += UpdateState;
    }

    protected override void OnDestroy()
    {
        if (gameState != null) gameState.readOnlyPlayerProfile.ProfileUpdated -= UpdateState;
    }
}

/// <summary>Gives by chance; what it may give can be looked up.</summary>
public sealed class ChestShopBundle : BaseShopBundle
{
    [Authored] private Button? m_infoButton;

    public override ShopBundleType type => ShopBundleType.CHEST;

    [Dependency] private IWindowManager windowManager { get; set; } = null!;

    protected override void OnCreated()
    {
        base.OnCreated();
        m_infoButton?.Clicked.Add(() => windowManager.FindWindow<PopupBundleInfoPanel>()?.OpenNow(config!.GetLocalizedTitle(), config!.items ?? []));
    }
}

/// <summary>Can be bought only so often in a while.</summary>
public sealed class LimitedShopBundle : BaseShopBundle
{
    [Authored] private Label? m_availableCount;

    private Countdown? m_refreshWait;

    public override ShopBundleType type => ShopBundleType.LIMITED;

    [Dependency] private ITimeProvider timeProvider { get; set; } = null!;
    [Dependency] private IServerApi serverApi { get; set; } = null!;

    protected override void UpdateState()
    {
        if (config is not LimitedBundleConfig limited)
        {
            m_log.Error("Config is not assigned");
            return;
        }
        base.UpdateState();
        m_refreshWait ??= new Countdown(timeProvider, left => m_availableCount?.Text = left.FormatWait(), Renew);
        m_refreshWait.Stop();
        m_availableCount?.Text = string.Create(CultureInfo.InvariantCulture, $"{limited.purchasesLimit - CountBought(limited)}/{limited.purchasesLimit}");
        if (limited.limitRefreshTime == 0 || !IsSoldOut(limited)) return;
        gameState.readOnlyPlayerProfile.TryGetPurchasedBundle(limited.serverId, out var bought);
        m_refreshWait.Start(bought!.purchasingTime.AddSeconds(limited.limitRefreshTime));
    }

    protected override bool IsAvailable() => !IsSoldOut((LimitedBundleConfig)config!) && base.IsAvailable();

    protected override void OnUpdate() => m_refreshWait?.Update();

    private bool IsSoldOut(LimitedBundleConfig limited) => CountBought(limited) >= limited.purchasesLimit;

    private int CountBought(LimitedBundleConfig limited) =>
        gameState.readOnlyPlayerProfile.TryGetPurchasedBundle(limited.serverId, out var bought) ? Math.Min(bought!.count, limited.purchasesLimit) : 0;

    private void Renew()
    {
        // It tells nobody.
        serverApi.UpdateLimitedBundles();
        UpdateState();
    }
}
