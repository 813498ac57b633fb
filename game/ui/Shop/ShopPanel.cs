using AV.Q4.Client.Core.UI.Shop;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI;

/// <summary>Sells bundles, one category at a time.</summary>
public sealed class ShopPanel : TweenedWindow
{
    [Authored] private Label m_categoryTitle = null!;
    [Authored] private Button m_closeButton = null!;
    [Authored] private ShopCategory? m_categoryTemplate;
    [Authored(Meaning = "One for each kind of bundle")] private List<BaseShopBundle> m_itemTemplates = [];

    private readonly List<SceneObject> m_categoryBundles = [];

    [Dependency] private IConfigStorage<ShopCategoryConfig> categoryConfigs { get; set; } = null!;
    [Dependency] private IConfigStorage<BaseBundleConfig> bundleConfigs { get; set; } = null!;
    [Dependency] private IServerApi serverApi { get; set; } = null!;

    protected override void OnOpening()
    {
        if (categoryConfigs.GetConfigs().FirstOrDefault() is { } first) ShowCategory(first);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        this.CheckNotNull(m_categoryTemplate);
        m_closeButton.Clicked.Add(CloseNow);
        foreach (var template in m_itemTemplates) template.Object.SetActive(false);
        if (m_categoryTemplate == null) return;
        m_categoryTemplate.Object.SetActive(false);
        foreach (var category in categoryConfigs.GetConfigs())
        {
            m_categoryTemplate.Object.Clone(m_categoryTemplate.Transform.Parent)
                .GetComponent<ShopCategory>()!.Init(category, () => ShowCategory(category));
        }
    }

    private void ShowCategory(ShopCategoryConfig category)
    {
        foreach (var view in m_categoryBundles) view.Destroy();
        m_categoryBundles.Clear();
        serverApi.UpdateLimitedBundles();
        m_categoryTitle.Words = category.GetLocalizedTitle();
        foreach (var id in category.bundles ?? [])
        {
            if (bundleConfigs.GetConfig(id) is not { } bundle || m_itemTemplates.Find(t => t.type == bundle.type) is not { } template) continue;
            var view = template.Object.Clone(template.Transform.Parent).GetComponent<BaseShopBundle>()!;
            m_categoryBundles.Add(view.Object);
            view.Init(bundle);
        }
    }
}
