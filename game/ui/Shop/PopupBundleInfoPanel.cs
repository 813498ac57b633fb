using System.Globalization;
using AV.Q4.Client.Core.UI.Shop;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI;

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
            else if (item is WeightedBundleItem chance) Add(itemConfigs.GetConfig(item.id), Text(chance.minCount, chance.maxCount));
            else Add(itemConfigs.GetConfig(item.id), Text(((BundleItem)item).count));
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

    private static string Text(int least, int most) => least == most ? Text(least) : $"{Text(least)}~{Text(most)}";

    private void Begin(LocalizedString title)
    {
        foreach (var element in m_infoElements) element.Destroy();
        m_infoElements.Clear();
        this.OpenIfClosed();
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
