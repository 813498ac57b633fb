using AV.Q4.Client.Core.Items;
using Quarry.Engine;

namespace AV.Q4.Client.Core.Containers;

/// <summary>Shows what there is to craft with; nothing can be put here.</summary>
public sealed class CraftInventoryCellView : ContainerCellView
{
    private const int PLAYER_INVENTORY = -1;

    [Authored] private SceneObject? m_lockedIcon;

    private int m_inventoryCellId;
    private int m_inventoryId = PLAYER_INVENTORY;

    public void Init(int cellId, int inventoryId, bool isLocked)
    {
        (m_inventoryCellId, m_inventoryId) = (cellId, inventoryId);
        m_lockedIcon?.SetActive(isLocked);
    }

    public override bool CanPutItem(ItemView2D itemView) => false;

    public override CellInfo GetCellInfo() => m_inventoryId == PLAYER_INVENTORY
        ? new CellInfo { cellIndex = m_inventoryCellId, containerType = ContainerType.INVENTORY }
        : new CellInfo { cellIndex = m_inventoryCellId, containerType = ContainerType.LOCATION, locationContainerId = m_inventoryId };
}
