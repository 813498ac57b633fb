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
        m_title?.Text = config.title;
        m_priceView?.Init(currencyConfig.icon, config.price);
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
        m_infoButton?.Clicked.Add(() => windowManager.FindWindow<PopupBundleInfoPanel>()?.OpenNow(config!.title, config.items ?? []));
    }
}

/// <summary>Can be bought only so often in a while.</summary>
public sealed class LimitedShopBundle : BaseShopBundle
{
    [Authored] private Label? m_availableCount;
    [Authored(Meaning = "Seconds between two changes of the text")] private float m_updateThreshold = 1;

    private bool m_requiredUpdate;
    private float m_updateTimeRemaining;

    public override ShopBundleType type => ShopBundleType.LIMITED;

    [Dependency] private ITimeProvider timeProvider { get; set; } = null!;

    protected override void UpdateState()
    {
        if (config is not LimitedBundleConfig limited)
        {
            m_log.Error("Config is not assigned");
            return;
        }
        base.UpdateState();
        var left = gameState.readOnlyPlayerProfile.TryGetPurchasedBundle(limited.serverId, out var bought) ? Math.Max(0, limited.purchasesLimit - bought!.count) : limited.purchasesLimit;
        m_availableCount?.Text = string.Create(CultureInfo.InvariantCulture, $"{left}/{limited.purchasesLimit}");
        m_requiredUpdate = !IsAvailable() && limited.limitRefreshTime != 0;
    }

    protected override bool IsAvailable() =>
        !(gameState.readOnlyPlayerProfile.TryGetPurchasedBundle(config!.serverId, out var bought) && bought!.count >= ((LimitedBundleConfig)config).purchasesLimit) && base.IsAvailable();

    protected override void OnUpdate()
    {
        if (!m_requiredUpdate) return;
        m_updateTimeRemaining -= Time.UnscaledDelta;
        if (m_updateTimeRemaining > 0) return;
        m_updateTimeRemaining = m_updateThreshold;
        if (!gameState.readOnlyPlayerProfile.TryGetPurchasedBundle(config!.serverId, out var bought)) return;
        var left = bought!.purchasingTime.AddSeconds(((LimitedBundleConfig)config).limitRefreshTime) - timeProvider.utcTime;
        m_availableCount?.Text = left.ToString("%h'h 'mm'm'", CultureInfo.InvariantCulture);
    }
}
