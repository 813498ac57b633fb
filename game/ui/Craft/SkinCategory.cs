/*
 * The tab that lists an entity's skins, one clone of the template for each. Show binds the entity
 * and Redraw builds the list again from nothing, then and at each change of the entity until the
 * tab is hidden or destroyed.
 */
using Quarry.Engine;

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
        // Hide keeps m_entity, so the old one may already be unsubscribed here; removing a handler
        // twice does no harm.
        m_entity?.StateUpdated -= Redraw;
        // The skins are in the typed config, so an entity without that interface makes the cast
        // throw.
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
        // The list of skins may have gaps, which are passed over; names use the skin's own index,
        // not its place in the list.
        foreach (var skin in m_entity!.config.skins.Where(s => s != null))
        {
            var item = m_template!.Object.Clone(m_template.Transform.Parent).GetComponent<SkinItem>()!;
            item.Object.Name = $"Skin{skin.index}";
            item.Init(LocalizationExtensions.GetLocalizedSkinTitle(m_entity.configName, skin), skin.icon, skin.index, m_entity);
            m_items.Add(item);
        }
    }
}
