using AV.Q4.Client.Core.Shop;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI.Shop;

/// <summary>One thing to buy; what is inside can be looked up.</summary>
public class BaseShopBundle : KeelBehaviour
{
    protected static readonly ILog m_log = new Log<BaseShopBundle>();

    [Authored] private Button? m_buyButton;
    [Authored] private Label? m_title;
    [Authored] private AsyncImage? m_bundleIcon;
    [Authored] private CurrencyView? m_priceView;
    [Authored] private Button? m_infoButton;

    private int m_availableCurrencyCount;

    public virtual ShopBundleType type => ShopBundleType.BASE;

    public BaseBundleConfig? config { get; private set; }

    public CurrencyConfig? currencyConfig { get; private set; }

    [Dependency] protected IReadOnlyGameState gameState { get; private set; } = null!;
    [Dependency] private IConfigStorage<CurrencyConfig> currencyConfigs { get; set; } = null!;
    [Dependency] private IPurchasingProvider purchasingProvider { get; set; } = null!;
    [Dependency] private IWindowManager windowManager { get; set; } = null!;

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
        m_infoButton?.Clicked.Add(() => windowManager.FindWindow<PopupBundleInfoPanel>()?.OpenNow(config!.GetLocalizedTitle(), config!.items ?? []));
        gameState.readOnlyPlayerProfile.ProfileUpdated += UpdateState;
    }

    protected override void OnDestroy()
    {
        if (gameState != null) gameState.readOnlyPlayerProfile.ProfileUpdated -= UpdateState;
    }
}
