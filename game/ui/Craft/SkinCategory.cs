using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI;

/// <summary>Other looks of the same thing.</summary>
public sealed class SkinCategory : BaseEnvironmentCategory
{
    [Authored] private SkinItem? m_template;

    private readonly List<SkinItem> m_items = [];
    private IReadOnlyUpgradableEntity<IUpgradableEntityConfig>? m_entity;

    public override EnvironmentCategoryType type => EnvironmentCategoryType.SKIN;

    public override void Show(IReadOnlyUpgradableEntity entity)
    {
        Object.SetActive(true);
        m_entity?.StateUpdated -= Redraw;
        m_entity = (IReadOnlyUpgradableEntity<IUpgradableEntityConfig>)entity;
        m_entity.StateUpdated += Redraw;
        Redraw();
    }

    public override void Hide()
    {
        m_entity?.StateUpdated -= Redraw;
        base.Hide();
    }

    protected override void OnCreated() => m_template?.Object.SetActive(false);

    protected override void OnDestroy() => m_entity?.StateUpdated -= Redraw;

    private void Redraw()
    {
        foreach (var item in m_items) item.Object.Destroy();
        m_items.Clear();
        foreach (var skin in m_entity!.config.skins.Where(s => s != null))
        {
            var item = m_template!.Object.Clone(m_template.Transform.Parent).GetComponent<SkinItem>()!;
            item.Init(LocalizationExtensions.GetLocalizedSkinTitle(m_entity.configName, skin), skin.icon, skin.index, m_entity);
            m_items.Add(item);
        }
    }
}

public sealed class SkinItem : KeelBehaviour
{
    [Authored] private Button? m_buyButton;
    [Authored] private Label? m_title;
    [Authored] private AsyncImage? m_icon;

    private int m_index;
    private IReadOnlyUpgradableEntity<IUpgradableEntityConfig>? m_entity;

    [Dependency] private IServerApi serverApi { get; set; } = null!;

    public void Init(LocalizedString title, string icon, int index, IReadOnlyUpgradableEntity<IUpgradableEntityConfig> entity)
    {
        Object.SetActive(true);
        m_title?.Words = title;
        m_icon?.SetSpriteAsync(icon).Forget(this);
        (m_index, m_entity) = (index, entity);
        // It looks like that already.
        m_buyButton?.Interactable = entity.skin != index;
    }

    public void BuySkin()
    {
        if (m_entity != null) serverApi.SetEntitySkin(m_entity, m_index);
    }

    protected override void OnCreated() => m_buyButton?.Clicked.Add(BuySkin);
}
