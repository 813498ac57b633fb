using AV.Q4.Client.Core.Containers;
using AV.Q4.Client.Core.Items;
using Quarry.Engine;

namespace AV.Q4.Client.Core.UI;

/// <summary>A grid whose cells stand for any cells of the inventory, in any order.</summary>
public sealed class InventoryCellViewContainer : KeelBehaviour
{
    private const int NO_CELL = -1;

    private static readonly ILog m_log = new Log<InventoryCellViewContainer>();

    [Authored(Meaning = "Cloned until there is one for everything that can be carried")] private InventoryCellView m_cell = null!;

    private readonly List<InventoryCellView> m_activeCells = [];
    private readonly List<InventoryCellView> m_cells = [];

    [Dependency] private IUniversalPool<ItemView2D> itemViewPool { get; set; } = null!;
    [Dependency] private IGameSettings gameSettings { get; set; } = null!;

    /// <param name="freeCells">How many empty ones are seen behind the items; all, if that isn't known.</param>
    public void Show(IEnumerable<(int Cell, IItem Item)> items, int freeCells = int.MaxValue)
    {
        BuildUp();
        MakeCells();
        Clear();
        foreach (var (index, item) in items)
        {
            if (m_cells.Find(c => c.isEmpty) is not { } cell || !itemViewPool.Fill(cell, item))
            {
                m_log.Error("Not found empty cells in inventory!");
                return;
            }
            m_activeCells.Add(cell);
            cell.Init(index, isLocked: false);
        }
        for (var i = m_activeCells.Count; i < m_cells.Count; i++) m_cells[i].Init(NO_CELL, isLocked: true);
        for (var i = 0; i < m_cells.Count; i++) m_cells[i].Object.SetActive(i - m_activeCells.Count < freeCells);
    }

    public void Clear()
    {
        itemViewPool.Empty(m_activeCells);
        m_activeCells.Clear();
    }

    public InventoryCellView? GetCell(string name) => m_cells.Find(c => c.IsAlive() && c.itemView?.item?.config.id == name);

    private void MakeCells()
    {
        if (m_cells.Count > 0) return;
        m_cells.Add(m_cell);
        while (m_cells.Count < gameSettings.inventoryMaxCells) m_cells.Add(m_cell.Object.Clone(Transform).GetComponent<InventoryCellView>()!);
    }
}
