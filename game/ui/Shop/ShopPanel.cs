using System.Globalization;
using AV.Q4.Client.Core.UI.Shop;
using Quarry.Engine;
using Quarry.Engine.Drawing;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI
{
    /// <summary>Sells bundles, one category at a time.</summary>
    public sealed class ShopPanel : TweenedWindow
    {
        [Authored] private Label? m_categoryTitle;
        [Authored] private Button? m_closeButton;
        [Authored] private ShopCategory? m_categoryTemplate;
        [Authored(Meaning = "One for each kind of bundle")] private List<BaseShopBundle> m_itemTemplates = [];

        private readonly List<SceneObject> m_categoryBundles = [];

        [Dependency] private IConfigStorage<ShopCategoryConfig> categoryConfigs { get; set; } = null!;
        [Dependency] private IConfigStorage<BaseBundleConfig> bundleConfigs { get; set; } = null!;
        [Dependency] private IServerApi serverApi { get; set; } = null!;

        public override void OpenNow()
        {
            base.OpenNow();
            if (categoryConfigs.GetConfigs().FirstOrDefault() is { } first) ShowCategory(first);
        }

        protected override void OnCreated()
        {
            base.OnCreated();
            this.CheckNotNull(m_categoryTitle);
            this.CheckNotNull(m_closeButton);
            this.CheckNotNull(m_categoryTemplate);
            m_closeButton?.Clicked.Add(CloseNow);
            foreach (var template in m_itemTemplates) template.Object.SetActive(false);
            if (m_categoryTemplate == null) return;
            m_categoryTemplate.Object.SetActive(false);
            foreach (var category in categoryConfigs.GetConfigs())
            {
                m_categoryTemplate.Object.Clone(m_categoryTemplate.Transform.Parent).GetComponent<ShopCategory>()!.Init(category, () => ShowCategory(category));
            }
        }

        private void ShowCategory(ShopCategoryConfig category)
        {
            foreach (var view in m_categoryBundles) view.Destroy();
            m_categoryBundles.Clear();
            serverApi.UpdateLimitedBundles();
            m_categoryTitle?.Words = category.GetLocalizedTitle();
            foreach (var id in category.bundles ?? [])
            {
                if (bundleConfigs.GetConfig(id) is not { } bundle || m_itemTemplates.Find(t => t.type == bundle.type) is not { } template) continue;
                var view = template.Object.Clone(template.Transform.Parent).GetComponent<BaseShopBundle>()!;
                m_categoryBundles.Add(view.Object);
                view.Init(bundle);
            }
        }
    }

    /// <summary>Something is missing that the shop has.</summary>
    public sealed class PopupShopPurchasingPanel : TweenedWindow
    {
        [Authored] private Button? m_acceptButton;
        [Authored] private Button? m_declineButton;

        [Dependency] private IWindowManager windowManager { get; set; } = null!;

        protected override void OnCreated()
        {
            base.OnCreated();
            m_declineButton?.Clicked.Add(CloseNow);
            m_acceptButton?.Clicked.Add(() =>
            {
                CloseNow();
                if (windowManager.FindWindow<ShopPanel>() is { state: WindowState.Closed } shop) shop.OpenNow();
            });
        }
    }

    /// <summary>What is in a bundle, or what came out of it.</summary>
    public sealed class PopupBundleInfoPanel : TweenedWindow
    {
        [Authored] private Button? m_closeButton;
        [Authored] private Label? m_title;
        [Authored] private ShopBundleInfoElement? m_elementTemplate;

        private readonly List<SceneObject> m_infoElements = [];

        [Dependency] private IConfigStorage<ItemConfig> itemConfigs { get; set; } = null!;
        [Dependency] private IConfigStorage<CurrencyConfig> currencyConfigs { get; set; } = null!;

        public void OpenNow(LocalizedString title, IEnumerable<BaseBundleItem> items)
        {
            Begin(title);
            foreach (var item in items)
            {
                if (item is CurrencyBundleItem money) Add(currencyConfigs.GetConfig(money.id), Text(money.count));
                else Add(itemConfigs.GetConfig(item.id), item is WeightedBundleItem chance ? $"{Text(chance.minCount)}~{Text(chance.maxCount)}" : Text(((BundleItem)item).count));
            }
        }

        public void OpenNow(LocalizedString title, IReadOnlyPurchasedBundleNotify received)
        {
            Begin(title);
            foreach (var item in received.readOnlyItems)
            {
                if (item.type == BundleItemType.CURRENCY) Add(currencyConfigs.GetConfig(item.id), Text(item.count));
                else Add(itemConfigs.GetConfig(item.id), Text(item.count));
            }
        }

        protected override void OnCreated()
        {
            base.OnCreated();
            m_closeButton?.Clicked.Add(CloseNow);
            m_elementTemplate?.Object.SetActive(false);
        }

        private static string Text(int count) => count.ToString(CultureInfo.InvariantCulture);

        private void Begin(LocalizedString title)
        {
            foreach (var element in m_infoElements) element.Destroy();
            m_infoElements.Clear();
            if (state != WindowState.Opened) OpenNow();
            m_title?.Words = title;
        }

        private void Add(ItemConfig? item, string count) => Add(item?.icon, item?.GetLocalizedTitle(), count);

        private void Add(CurrencyConfig? currency, string count) => Add(currency?.icon, currency?.GetLocalizedTitle(), count);

        private void Add(string? icon, LocalizedString? title, string count)
        {
            if (m_elementTemplate == null || icon == null) return;
            var element = m_elementTemplate.Object.Clone(m_elementTemplate.Transform.Parent).GetComponent<ShopBundleInfoElement>()!;
            m_infoElements.Add(element.Object);
            element.Init(icon, title, count);
        }
    }
}

namespace AV.Q4.Client.Core.UI.Shop
{
    /// <summary>An icon with an amount.</summary>
    public sealed class CurrencyView : Component
    {
        [Authored] private AsyncImage? m_icon;
        [Authored] private Label? m_count;

        public void Init(string icon)
        {
            Object.SetActive(true);
            m_icon?.SetSpriteAsync(icon).Forget(this);
        }

        public void Init(string icon, int count)
        {
            Init(icon);
            SetCount(count);
        }

        public void Init(string icon, int count, Color countColor)
        {
            Init(icon, count);
            m_count?.Color = countColor;
        }

        public void ShowFree()
        {
            m_icon?.UnloadSprite();
            m_count?.Words = LocalizationExtensions.CreateStringUI("shop_free");
        }

        public void SetCount(int count) => m_count?.Text = count.ToString(CultureInfo.InvariantCulture);
    }

    public sealed class ShopCategory : Component
    {
        [Authored] private Button? m_button;
        [Authored] private AsyncImage? m_image;

        public void Init(ShopCategoryConfig category, Action onClick)
        {
            m_button?.Clicked.RemoveAll();
            m_button?.Clicked.Add(onClick);
            Object.SetActive(true);
            m_image?.SetSpriteAsync(category.icon).Forget(this);
        }
    }

    public sealed class ShopBundleInfoElement : Component
    {
        [Authored] private AsyncImage? m_itemIcon;
        [Authored] private Label? m_itemName;
        [Authored] private Label? m_itemCount;

        public void Init(string icon, LocalizedString? title, string count)
        {
            m_itemName?.Words = title;
            m_itemCount?.Text = count;
            Object.SetActive(true);
            m_itemIcon?.SetSpriteAsync(icon).Forget(this);
        }
    }

    /// <summary>The player's money.</summary>
    public sealed class AvailableCurrenciesView : KeelBehaviour
    {
        [Authored] private CurrencyView? m_template;

        private readonly Dictionary<int, CurrencyView> m_currencies = [];

        [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;
        [Dependency] private IConfigStorage<CurrencyConfig> currencyConfigs { get; set; } = null!;

        protected override void OnCreated()
        {
            if (m_template == null) return;
            m_template.Object.SetActive(false);
            foreach (var currency in currencyConfigs.GetConfigs().Where(c => c.usedInWallet))
            {
                var view = m_template.Object.Clone(m_template.Transform.Parent).GetComponent<CurrencyView>()!;
                view.Init(currency.icon);
                m_currencies[currency.serverId] = view;
            }
            gameState.readOnlyPlayerProfile.ProfileUpdated += Refresh;
            Refresh();
        }

        protected override void OnDestroy() => gameState.readOnlyPlayerProfile.ProfileUpdated -= Refresh;

        private void Refresh()
        {
            foreach (var (id, view) in m_currencies) view.SetCount(gameState.readOnlyPlayerProfile.GetCurrencyCount(id));
        }
    }
}
