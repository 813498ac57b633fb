using AV.Q4.Client.Core.Containers;
using AV.Q4.Client.Core.Items;
using Quarry.Engine;
using Quarry.Engine.Drawing;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI;

public enum InventoryItemType
{
    ALL,
    WEAPON,
    ARMOR,
    MEDICAL,
}

/// <summary>What the player carries, sorted by tabs. Materials and bags stand only among all.</summary>
public sealed class InventoryView : KeelBehaviour
{
    [Authored] private InventorySelectorButton? m_allButtonSelector;
    [Authored] private InventorySelectorButton? m_weaponButtonSelector;
    [Authored] private InventorySelectorButton? m_armorButtonSelector;
    [Authored] private InventorySelectorButton? m_medicalButtonSelector;
    [Authored] private InventoryCellViewContainer? m_shortContainer;
    [Authored] private Color m_normalContentColor = Theme.Muted;
    [Authored] private Color m_normalButtonColor = Color.Clear;
    [Authored] private Color m_highlightedButtonColor = Theme.Raised;

    private InventoryItemType m_currentInventoryType;

    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;

    private (InventorySelectorButton? Button, InventoryItemType Type)[] tabs =>
    [
        (m_allButtonSelector, InventoryItemType.ALL), (m_weaponButtonSelector, InventoryItemType.WEAPON),
        (m_armorButtonSelector, InventoryItemType.ARMOR), (m_medicalButtonSelector, InventoryItemType.MEDICAL),
    ];

    public void ShowInventory() => Show(InventoryItemType.WEAPON);

    public void Clear() => m_shortContainer?.Clear();

    public void Show(InventoryItemType type)
    {
        BuildUp();
        m_currentInventoryType = type;
        foreach (var (button, own) in tabs)
        {
            button?.SetMainColor(own == type ? m_highlightedButtonColor : m_normalButtonColor);
            button?.SetContentColor(own == type ? Color.White : m_normalContentColor);
        }
        m_shortContainer?.Show(FindItems(type));
    }

    protected override void OnCreated()
    {
        gameState.readOnlyInventory.StateUpdated += ShowAgain;
        foreach (var (button, type) in tabs) button?.button?.Clicked.Add(() => Show(type));
    }

    protected override void OnDestroy()
    {
        gameState.readOnlyInventory.StateUpdated -= ShowAgain;
        foreach (var (button, _) in tabs) button?.button?.Clicked.RemoveAll();
    }

    private void ShowAgain() => Show(m_currentInventoryType);

    private IEnumerable<(int Cell, IItem Item)> FindItems(InventoryItemType type)
    {
        var inventory = gameState.readOnlyInventory;
        foreach (var cell in inventory.EnumerateCellsWithItems())
        {
            var item = inventory.GetItem(cell)!;
            var own = item.IsWeapon() ? InventoryItemType.WEAPON : item.IsArmor() ? InventoryItemType.ARMOR : item.IsFood() ? InventoryItemType.MEDICAL : InventoryItemType.ALL;
            if (type == InventoryItemType.ALL || own == type) yield return (cell.cellIndex, item);
        }
    }
}

/// <summary>One tab.</summary>
public sealed class InventorySelectorButton : Component
{
    [Authored] private Button? m_button;
    [Authored] private Image? m_backgroundImage;
    [Authored] private Label? m_contentText;
    [Authored] private Image? m_contentImage;

    public Button? button => m_button;

    public void SetContentColor(Color color)
    {
        m_contentImage?.Color = color;
        m_contentText?.Color = color;
    }

    public void SetMainColor(Color color) => m_backgroundImage?.Color = color;
}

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

    public void Show(IEnumerable<(int Cell, IItem Item)> items)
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

/// <summary>How many cells of a container are taken.</summary>
public sealed class ContainerSpaceUpdater : Component
{
    [Authored] private Label? m_availableSpaceText;

    private IReadOnlyContainer? m_container;

    public void SetContainer(IReadOnlyContainer container)
    {
        m_container?.StateUpdated -= Refresh;
        m_container = container;
        m_container.StateUpdated += Refresh;
        Refresh();
    }

    protected override void OnDisable()
    {
        m_container?.StateUpdated -= Refresh;
        m_container = null;
    }

    private void Refresh() => m_availableSpaceText?.Text = m_container!.GetAvailableSpace();
}
