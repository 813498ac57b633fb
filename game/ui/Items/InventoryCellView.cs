using Quarry.Engine;

namespace AV.Q4.Client.Core.Containers;

public sealed class InventoryCellView : ContainerCellView
{
    [Authored(Meaning = "Shown where there is no room")] private SceneObject? m_emptyIndicator;

    private int m_inventoryCellId;

    public void Init(int cellId, bool isLocked)
    {
        m_inventoryCellId = cellId;
        m_emptyIndicator?.SetActive(isLocked);
        UpdateView(isEmpty, isLocked);
    }

    public override CellInfo GetCellInfo() => new() { cellIndex = m_inventoryCellId, containerType = ContainerType.INVENTORY };
}
