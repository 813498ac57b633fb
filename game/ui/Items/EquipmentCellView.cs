using AV.Q4.Client.Core.Items;
using Quarry.Engine;
using Quarry.Engine.Drawing;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.Containers;

/// <summary>A place on the player's body.</summary>
public class EquipmentCellView : ContainerCellView
{
    [Authored] protected EquipmentCellType m_equipmentCellType;
    [Authored(Meaning = "The frame while something that fits is carried")] private Color m_highlightedColor = Theme.Good;
    [Authored(Meaning = "The frame while something else is carried")] private Color m_disableHighlightColor = Theme.Line;

    public virtual EquipmentCellType equipmentCellType => m_equipmentCellType;

    public override bool CanPutItem(ItemView2D itemView) => itemView.item is { } item && EquipmentLogic.CanEquipItemTo(item, equipmentCellType);

    public override void PutItem(ItemView2D itemView)
    {
        if (!CanPutItem(itemView)) return;
        base.PutItem(itemView);
        UpdateVisibleElements();
    }

    public override ItemView2D? PullItem()
    {
        var pulled = base.PullItem();
        UpdateVisibleElements();
        return pulled;
    }

    public override CellInfo GetCellInfo() => new() { containerType = ContainerType.EQUIPMENT, equipmentCellType = equipmentCellType };

    public override void UpdateView(bool isEmpty, bool showPlaceholder)
    {
        base.UpdateView(isEmpty, showPlaceholder);
        m_placeholder?.Color = m_filled.frameColor;
    }

    public virtual void EnableHighlight(IItem item) =>
        m_frameImage?.Color = EquipmentLogic.CanEquipItemTo(item, equipmentCellType) ? m_highlightedColor : m_disableHighlightColor;

    public void DisableHighlight() => UpdateVisibleElements();

    public void UpdateVisibleElements() => UpdateView(isEmpty, isEmpty);
}
