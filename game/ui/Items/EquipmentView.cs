using AV.Q4.Client.Core.Items;
using Quarry.Engine;

namespace AV.Q4.Client.Core.Containers;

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
        ShowMoreInBag();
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
        gameState.readOnlyInventory.StateUpdated += ShowMoreInBag;
    }

    protected override void OnDisable()
    {
        m_dragDropController?.DragStarted -= OnDragStarted;
        m_dragDropController?.DragFinished -= OnDragFinished;
        gameState.readOnlyEquipment.StateUpdated -= ShowEquipment;
        gameState.readOnlyInventory.StateUpdated -= ShowMoreInBag;
    }

    /// <summary>On a trip the pocket is filled from the bag by itself.</summary>
    private void ShowMoreInBag()
    {
        if (m_quick1Cell?.itemView is { item: { } item } view) view.UpdateCount(gameState.readOnlyInventory.GetItemCount(item.id));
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
