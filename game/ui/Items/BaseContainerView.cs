using AV.Q4.Client.Core.Items;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.Containers;

/// <summary>A grid of cells that shows a container. It is cleared and filled again at every change.</summary>
public abstract class BaseContainerView<TCell> : KeelBehaviour where TCell : ContainerCellView
{
    private static readonly ILog m_log = new Log("BaseContainerView");

    /// <summary>Those in use, row by row.</summary>
    protected readonly List<TCell> m_cells = [];

    [Dependency] private IUniversalPool<ItemView2D> itemViewPool { get; set; } = null!;

    public void Clear() => itemViewPool.Empty(m_cells);

    public void SetContainerSize(int columns, int rows)
    {
        GetComponent<Grid>()?.Columns = columns;
        m_cells.Clear();
        // Cells that a smaller size has switched off still belong to the grid.
        var cells = Object.GetComponentsInChildren<TCell>(includeInactive: true);
        if (cells.Count < columns * rows) m_log.Error("Not enought cells", this);
        for (var i = 0; i < cells.Count; i++)
        {
            var isUsed = i < columns * rows;
            cells[i].Object.SetActive(isUsed);
            if (isUsed) m_cells.Add(cells[i]);
        }
    }

    public void ShowContainerContent(IReadOnlyContainer container)
    {
        for (var y = 0; y < container.sizeY; y++)
        {
            for (var x = 0; x < container.sizeX; x++)
            {
                if (container.GetItem(x, y) is { } item) itemViewPool.Fill(m_cells[x + y * container.sizeX], item);
            }
        }
    }
}
