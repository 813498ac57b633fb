using AV.Q4.Client.Core.Items;
using AV.Q4.Client.Signals;
using Quarry.Engine;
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
        // Those that a smaller size switched off belong to the grid all the same.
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

/// <summary>What there is to craft with, one container after the other.</summary>
public sealed class CraftInventoryView : BaseContainerView<CraftInventoryCellView>
{
    [Authored(Meaning = "Cloned until there is one for everything that can be carried")] private CraftInventoryCellView m_cell = null!;

    private IReadOnlyContainer? m_currentInventory;
    private List<IReadOnlyContainer> m_containers = [];
    private int m_index = -1;

    [Dependency] private ISignalBus signalBus { get; set; } = null!;
    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;
    [Dependency] private IGameSettings gameSetting { get; set; } = null!;

    [AuthoredAction]
    public void ShowNextInventory() => ShowAnother(1);

    [AuthoredAction]
    public void ShowPreviousInventory() => ShowAnother(-1);

    protected override void OnCreated()
    {
        for (var count = 1; count < gameSetting.inventoryMaxCells; count++) m_cell.Object.Clone(Transform);
        signalBus.Subscribe<LocationInitialized>(TakeContainers);
        TakeContainers();
    }

    protected override void OnEnable() => ShowNextInventory();

    protected override void OnDisable()
    {
        m_currentInventory?.StateUpdated -= ShowAgain;
        m_currentInventory = null;
        m_index = -1;
    }

    protected override void OnDestroy() => signalBus.Unsubscribe<LocationInitialized>(TakeContainers);

    private void TakeContainers() => (m_containers, m_index) = ([.. gameState.EnumerateReadOnlyContainersForCraft()], -1);

    private void ShowAnother(int step)
    {
        for (var tries = 0; tries < m_containers.Count; tries++)
        {
            m_index = m_index < 0 && step < 0 ? m_containers.Count - 1 : (m_index + step + m_containers.Count) % m_containers.Count;
            if (TryShowInventory(m_containers[m_index])) return;
        }
    }

    private bool TryShowInventory(IReadOnlyContainer container)
    {
        m_currentInventory?.StateUpdated -= ShowAgain;
        m_currentInventory = container;
        if (container is IReadOnlyLocationContainer { containerState: not ContainerState.OPENED }) return false;
        container.StateUpdated += ShowAgain;
        ShowAgain();
        return true;
    }

    private void ShowAgain()
    {
        if (m_currentInventory is not { } container) return;
        Clear();
        SetContainerSize(container.sizeX, gameSetting.inventoryMaxCells / container.sizeX);
        ShowContainerContent(container);
        var available = gameSetting.inventoryMinAvailableCells + (gameState.readOnlyEquipment.bag?.itemConfig.capacity ?? 0);
        for (var i = 0; i < m_cells.Count; i++)
        {
            if (container is IReadOnlyLocationContainer found) m_cells[i].Init(i, found.serverId, isLocked: false);
            else m_cells[i].Init(i, -1, isLocked: i >= available);
        }
    }
}

/// <summary>What the player wears and holds.</summary>
public sealed class EquipmentView : KeelBehaviour
{
    private static readonly ILog m_log = new Log<EquipmentView>();

    [Authored(Meaning = "Where items can be carried about")] private DragDropController? m_dragDropController;
    [Authored] private EquipmentCellView? m_weaponCell;
    [Authored] private EquipmentCellView? m_glovesCell;
    [Authored] private EquipmentCellView? m_shirtCell;
    [Authored] private EquipmentCellView? m_pantsCell;
    [Authored] private EquipmentCellView? m_bootsCell;
    [Authored] private EquipmentCellView? m_quick1Cell;
    [Authored(Meaning = "Helmet, second weapon, bag")] private List<EquipmentCellView> m_moreCells = [];

    private readonly List<EquipmentCellView> m_cells = [];

    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;
    [Dependency] private IUniversalPool<ItemView2D> itemViewPool { get; set; } = null!;

    public void ShowEquipment()
    {
        BuildUp();
        Clear();
        m_cells.Clear();
        EquipmentCellView?[] views = [m_weaponCell, m_glovesCell, m_shirtCell, m_pantsCell, m_bootsCell, m_quick1Cell, .. m_moreCells];
        foreach (var view in views)
        {
            if (view == null) continue;
            view.BuildUp();
            var cell = gameState.readOnlyEquipment.cells.FirstOrDefault(c => c.type == view.equipmentCellType);
            if (cell == null)
            {
                view.Object.SetActive(false);
                continue;
            }
            m_cells.Add(view);
            if (cell.item != null) itemViewPool.Fill(view, cell.item);
            view.UpdateVisibleElements();
        }
    }

    public void Clear() => itemViewPool.Empty(m_cells);

    protected override void OnCreated()
    {
        if (m_weaponCell == null || m_glovesCell == null || m_shirtCell == null || m_pantsCell == null || m_bootsCell == null || m_quick1Cell == null)
        {
            m_log.Error("Cell view not set!", this);
        }
        this.CheckNotNull(m_weaponCell);
        this.CheckNotNull(m_glovesCell);
        this.CheckNotNull(m_shirtCell);
        this.CheckNotNull(m_pantsCell);
        this.CheckNotNull(m_bootsCell);
        this.CheckNotNull(m_quick1Cell);
    }

    protected override void OnEnable()
    {
        m_dragDropController?.DragStarted += OnDragStarted;
        m_dragDropController?.DragFinished += OnDragFinished;
        gameState.readOnlyEquipment.StateUpdated += ShowEquipment;
    }

    protected override void OnDisable()
    {
        m_dragDropController?.DragStarted -= OnDragStarted;
        m_dragDropController?.DragFinished -= OnDragFinished;
        gameState.readOnlyEquipment.StateUpdated -= ShowEquipment;
    }

    private void OnDragStarted(IItem item)
    {
        foreach (var cell in m_cells) cell.EnableHighlight(item);
    }

    private void OnDragFinished(IItem item)
    {
        foreach (var cell in m_cells) cell.DisableHighlight();
    }
}
