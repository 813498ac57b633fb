using AV.Q4.Client.Core.Containers;
using AV.Q4.Client.Core.Dressing;
using Quarry.Engine;
using Quarry.Engine.Drawing;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI;

/// <summary>What the player has with him and on him.</summary>
public sealed class InventoryPanel : BaseContainerPanel
{
    [Authored] private InventoryView m_inventory = null!;
    [Authored] private EquipmentView m_equipment = null!;
    [Authored(Meaning = "Shows the player's figure")] private TextureImage? m_playerView;
    [Authored] private Button m_sortButton = null!;
    [Authored] private ContainerSpaceUpdater? m_inventorySpaceUpdater;
    [Authored] private Label? m_playerName;

    [Dependency] private IEquipmentView3D equipmentView { get; set; } = null!;

    protected override void OnOpening()
    {
        OnItemSelected(null);
        m_equipment.ShowEquipment();
        m_inventory.Show(InventoryItemType.ALL);
        m_inventorySpaceUpdater?.SetContainer(gameState.readOnlyInventory);
        m_playerName?.Words = LocalizationExtensions.PlayerName;
        m_playerView.ShowPicture(equipmentView.Show());
    }

    protected override void OnClosed()
    {
        m_equipment.Clear();
        m_playerView.ShowPicture(null);
        equipmentView.Hide();
    }

    protected override void HandleDoubleClick(ContainerCellView cell)
    {
        if (cell.itemView?.item is not { } item || !(item.IsArmor() || item.IsWeapon() || item.IsFood() || item.IsBag())) return;
        if (cell.GetCellInfo().containerType == ContainerType.EQUIPMENT) TryUnequipSelectedItem();
        else EquipSelectedItem();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        m_sortButton.Clicked.Add(Sort);
    }

    private void Sort()
    {
        serverApi.SortInventory();
        OnItemSelected(null);
    }
}

internal static class PictureExtensions
{
    /// <summary>Without a picture there is nothing to see, not a white box.</summary>
    public static void ShowPicture(this TextureImage? image, Texture? texture)
    {
        image?.Texture = texture;
        image?.Object.SetActive(texture != null);
    }
}
