using AV.Q4.Client.Core.Items;
using Quarry.Engine;
using Quarry.Engine.Drawing;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.Containers;

/// <summary>Something that a building needs, and how much of it is there.</summary>
public sealed class IngredientCellView : ContainerCellView
{
    private const int NONE = -1;

    [Authored] private AsyncImage? m_ingredientIcon;
    [Authored] private Label? m_countText;
    [Authored] private SceneObject? m_lockObject;
    [Authored] private Color m_normalColor = Color.White;
    [Authored] private Color m_highlightedColor = new(0, 1, 0);
    [Authored] private Color m_alertColor = new(1, 0, 0);

    private int m_itemServerId = NONE;
    private int m_craftMachineId = NONE;
    private bool m_isMaxCapacity;
    private int m_requests;

    public async Task Init(int craftMachineId, int itemServerId, string icon, int availableCount, int requiredCount)
    {
        var request = ++m_requests;
        if (itemServerId != m_itemServerId && m_ingredientIcon != null) await m_ingredientIcon.SetSpriteAsync(icon);
        // While the icon was loading, the cell was given another item.
        if (request != m_requests) return;
        (m_itemServerId, m_craftMachineId) = (itemServerId, craftMachineId);
        m_isMaxCapacity = availableCount == requiredCount;
        var color = m_isMaxCapacity ? m_normalColor : m_alertColor;
        m_countText?.Text = $"<color=#{color.ToHex()}FF>{availableCount}</color>/{requiredCount}";
        DisableHighlight();
        m_lockObject?.SetActive(false);
    }

    public void Release()
    {
        m_requests++;
        m_lockObject?.SetActive(true);
        m_ingredientIcon?.UnloadSprite();
        m_isMaxCapacity = false;
        m_itemServerId = m_craftMachineId = NONE;
    }

    public bool IsValidItem(int serverId) => serverId == m_itemServerId;

    public override bool CanPutItem(ItemView2D itemView) => itemView.item is { } item && IsValidItem(item.config.serverId);

    public override void PutItem(ItemView2D itemView) { }

    public override ItemView2D? PullItem() => null;

    public override CellInfo GetCellInfo() =>
        new() { containerType = ContainerType.UPGRADABLE_ENVIRONMENT, locationUpgradableEntityId = m_craftMachineId };

    public void EnableHighlight(IItem item) =>
        m_frameImage?.Color = !IsValidItem(item.config.serverId) || m_isMaxCapacity ? m_alertColor : m_highlightedColor;

    public void DisableHighlight() => UpdateView(isEmpty, isEmpty);
}
