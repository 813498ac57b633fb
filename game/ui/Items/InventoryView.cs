using System.Numerics;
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

/// <summary>What the player carries, sorted by tabs. Materials stand only among all.</summary>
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
        Fill(type);
        // Further down, another tab may have nothing to show.
        m_shortContainer?.GetComponentInParent<ScrollView>()?.Offset = Vector2.Zero;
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

    private void ShowAgain() => Fill(m_currentInventoryType);

    private void Fill(InventoryItemType type)
    {
        BuildUp();
        m_currentInventoryType = type;
        foreach (var (button, own) in tabs)
        {
            button?.SetMainColor(own == type ? m_highlightedButtonColor : m_normalButtonColor);
            button?.SetContentColor(own == type ? Color.White : m_normalContentColor);
        }
        // Cells that only a bigger bag would open aren't there, or a full one would look empty.
        m_shortContainer?.Show(FindItems(type), gameState.readOnlyInventory.FindEmptyCells().Count());
    }

    private IEnumerable<(int Cell, IItem Item)> FindItems(InventoryItemType type)
    {
        var inventory = gameState.readOnlyInventory;
        foreach (var cell in inventory.EnumerateCellsWithItems())
        {
            var item = inventory.GetItem(cell)!;
            var own = item.IsWeapon() ? InventoryItemType.WEAPON
                : item.IsArmor() || item.IsBag() ? InventoryItemType.ARMOR
                : item.IsFood() ? InventoryItemType.MEDICAL
                : InventoryItemType.ALL;
            if (type == InventoryItemType.ALL || own == type) yield return (cell.cellIndex, item);
        }
    }
}
