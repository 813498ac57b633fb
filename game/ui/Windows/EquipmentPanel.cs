using AV.Q4.Client.Core.Containers;
using AV.Q4.Client.Core.Dressing;
using AV.Q4.Client.Traveling;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI;

/// <summary>The last look at one's things before a trip: they are carried to their places.</summary>
public sealed class EquipmentPanel : TweenedWindow, IDraggablePanel
{
    /// <summary>
    /// With fewer free cells than this, the player is warned before a trip: much of what he finds may not fit into his bag.
    /// </summary>
    private const int CellsForTrip = 5;

    [Authored] private Button? m_startButton;
    [Authored] private Button? m_closeButton;
    [Authored] private EquipmentView? m_equipment;
    [Authored] private InventoryView? m_inventory;
    [Authored] private TextureImage? m_playerView;
    [Authored] private Label? m_playerName;
    [Authored(Meaning = "How to dress; in place of that, a warning while the bag is nearly full")] private Label? m_hint;

    private string m_selectedLevel = "";

    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;
    [Dependency] private IEquipmentView3D equipmentView { get; set; } = null!;
    [Dependency] private ITravelMediator travelMediator { get; set; } = null!;
    [Dependency] private IWindowManager windowManager { get; set; } = null!;
    [Dependency] private ILocationAudioPlayer locationAudioPlayer { get; set; } = null!;

    public void OpenNow(string locationId)
    {
        m_selectedLevel = locationId;
        OpenNow();
    }

    protected override void OnOpening()
    {
        m_equipment?.ShowEquipment();
        m_inventory?.ShowInventory();
        m_playerView.ShowPicture(equipmentView.Show());
        m_playerName?.Words = LocalizationExtensions.PlayerName;
        m_startButton?.Object.SetActive(m_selectedLevel.Length > 0);
        gameState.readOnlyInventory.StateUpdated += UpdateHint;
        UpdateHint();
    }

    protected override void OnClosed()
    {
        gameState.readOnlyInventory.StateUpdated -= UpdateHint;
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

    private void UpdateHint()
    {
        var free = gameState.readOnlyInventory.FindEmptyCells().Count();
        m_hint?.Words = free < CellsForTrip
            ? LocalizationExtensions.CreateStringUI("loadout_full", free)
            : LocalizationExtensions.CreateStringUI("loadout_hint");
        m_hint?.Color = free < CellsForTrip ? Theme.Accent : Theme.Muted;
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
        windowManager.FindWindow<GlobalMapPanel>().CloseIfOpen();
    }
}
