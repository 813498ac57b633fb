/*
 * Shows those inventory cells that hold resources, and fills them anew at each inventory update
 * from creation until destruction.
 */
using Quarry.Engine;

namespace AV.Q4.Client.Core.UI;

/// <summary>The raw materials that the player has with him.</summary>
public sealed class UpgradableEntityInventory : KeelBehaviour
{
    [Authored] private InventoryCellViewContainer? m_cells;

    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;

    public void ShowInventory()
    {
        var inventory = gameState.readOnlyInventory;
        // Items keep their inventory cell index, so the numbers passed on may have gaps: with wood
        // in cell 0, a weapon in 1 and stone in 2, Show gets 0 and 2.
        m_cells?.Show(inventory.EnumerateCellsWithItems().Select(c => (c.cellIndex, inventory.GetItem(c)!))
            .Where(c => c.Item2.type == ItemType.RESOURCE));
    }

    public void Clear() => m_cells?.Clear();

    protected override void OnCreated()
    {
        gameState.readOnlyInventory.StateUpdated += ShowInventory;
        ShowInventory();
    }

    protected override void OnDestroy() => gameState.readOnlyInventory.StateUpdated -= ShowInventory;
}
