/*
 * Shows one skin of an entity and lets the player choose it: Init fills the item and remembers
 * entity and index, and a click sends both to the server.
 */
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI;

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
        // The look that the thing has already can't be chosen again.
        m_buyButton?.Interactable = entity.skin != index;
    }

    public void BuySkin()
    {
        // A click before Init has no entity to send and does nothing. The button isn't redrawn
        // here either; only another Init works out again whether it can be pressed.
        if (m_entity != null) serverApi.SetEntitySkin(m_entity, m_index);
    }

    protected override void OnCreated() => m_buyButton?.Clicked.Add(BuySkin);
}
