using AV.Q4.Client.Core.Containers;
using AV.Q4.Client.Core.Dressing;
using AV.Q4.Client.Traveling;
using Quarry.Engine;
using Quarry.Engine.Drawing;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI;

/// <summary>What the player has with him and on him.</summary>
public sealed class InventoryPanel : BaseContainerPanel
{
    [Authored] private InventoryView? m_inventory;
    [Authored] private EquipmentView? m_equipment;
    [Authored(Meaning = "Shows the player's figure")] private TextureImage? m_playerView;
    [Authored] private Button? m_sortButton;
    [Authored] private ContainerSpaceUpdater? m_inventorySpaceUpdater;
    [Authored] private Label? m_playerName;

    [Dependency] private IEquipmentView3D equipmentView { get; set; } = null!;
    [Dependency] private IGameSettings gameSettings { get; set; } = null!;

    public override async Task OpenAsync()
    {
        if (this.IsOpened()) return;
        OnItemSelected(null);
        m_equipment?.ShowEquipment();
        m_inventory?.Show(InventoryItemType.ALL);
        m_inventorySpaceUpdater?.SetContainer(gameState.readOnlyInventory);
        m_playerName?.Text = gameSettings.playerName;
        m_playerView.ShowPicture(equipmentView.Show());
        await base.OpenAsync();
    }

    public override async Task CloseAsync()
    {
        await base.CloseAsync();
        m_equipment?.Clear();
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
        this.CheckNotNull(m_inventory);
        this.CheckNotNull(m_equipment);
        this.CheckNotNull(m_sortButton);
        m_sortButton?.Clicked.Add(Sort);
    }

    private void Sort()
    {
        serverApi.SortInventory();
        OnItemSelected(null);
    }
}

/// <summary>The last look at one's things before a trip: they are carried to their places.</summary>
public sealed class EquipmentPanel : TweenedWindow, IDraggablePanel
{
    [Authored] private Button? m_startButton;
    [Authored] private Button? m_closeButton;
    [Authored] private EquipmentView? m_equipment;
    [Authored] private InventoryView? m_inventory;
    [Authored] private TextureImage? m_playerView;
    [Authored] private Label? m_playerName;

    private string m_selectedLevel = "";

    [Dependency] private IEquipmentView3D equipmentView { get; set; } = null!;
    [Dependency] private IGameSettings gameSettings { get; set; } = null!;
    [Dependency] private ITravelMediator travelMediator { get; set; } = null!;
    [Dependency] private IWindowManager windowManager { get; set; } = null!;
    [Dependency] private ILocationAudioPlayer locationAudioPlayer { get; set; } = null!;

    public void OpenNow(string locationId)
    {
        m_selectedLevel = locationId;
        OpenNow();
    }

    public override void OpenNow()
    {
        // Cells and pools are ready only once they have woken.
        base.OpenNow();
        m_equipment?.ShowEquipment();
        m_inventory?.ShowInventory();
        m_playerView.ShowPicture(equipmentView.Show());
        m_playerName?.Text = gameSettings.playerName;
        m_startButton?.Object.SetActive(m_selectedLevel.Length > 0);
    }

    public override void CloseNow()
    {
        base.CloseNow();
        m_selectedLevel = "";
        m_equipment?.Clear();
        m_inventory?.Clear();
        equipmentView.Hide();
        m_playerView.ShowPicture(null);
        locationAudioPlayer.PlayOriginalTheme();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        m_startButton?.Clicked.Add(() => StartTrip().Forget(this));
        m_closeButton?.Clicked.Add(Leave);
    }

    private async Task StartTrip()
    {
        var level = m_selectedLevel;
        CloseNow();
        if (!await travelMediator.TryTravelToLocationAsync(level, StartPosMarker.MAIN)) CloseMap();
    }

    private void Leave()
    {
        CloseNow();
        CloseMap();
    }

    /// <summary>This window came from there.</summary>
    private void CloseMap()
    {
        if (windowManager.FindWindow<GlobalMapPanel>() is { state: not WindowState.Closed } map) map.CloseNow();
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
