using System.Globalization;
using AV.Q4.Client.Core.InteractiveObjects;
using AV.Q4.Client.Traveling;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI.GlobalMap;

/// <summary>A part of the panel that fits itself to the kind of place.</summary>
public interface IMapPanelBlock
{
    Task PrepareBlock(LocationType locationType);
}

/// <summary>What waits at a place, how hard it is, and what the way there costs.</summary>
public sealed class MapLevelPanel : TweenedWindow
{
    [Authored] private RichTextLocalization? m_locationTitle;
    [Authored] private GlobalMapController? m_mapController;
    [Authored] private Button? m_startButton;
    [Authored] private Button? m_closeButton;
    [Authored] private Button? m_cancelButton;
    [Authored] private Label? m_energyCost;
    [Authored(Meaning = "Says how much energy is missing")] private Label? m_missingEnergy;
    [Authored(Meaning = "Says what the player misses by leaving now")] private Label? m_warning;

    private IReadOnlyList<IMapPanelBlock> m_blocks = [];

    public float width => ((RectTransform)Transform).Width;

    public LocationConfig? selectedLocation => globalMapSelection.selectedLocation;

    public LocationDifficultType currentDifficult => globalMapSelection.GetDifficult();

    public bool isActive => this.IsOpened();

    [Dependency] private IWindowManager windowManager { get; set; } = null!;
    [Dependency] private ITravelMediator travelMediator { get; set; } = null!;
    [Dependency] private ILocationAudioPlayer locationAudioPlayer { get; set; } = null!;
    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;
    [Dependency] private IGlobalMapSelection globalMapSelection { get; set; } = null!;
    [Dependency] private LocationPayout payout { get; set; } = null!;

    public void OpenPanel()
    {
        UpdateStartButton();
        m_locationTitle?.StringReference = selectedLocation?.GetLocalizedTitle();
        foreach (var block in m_blocks) block.PrepareBlock(selectedLocation!.locationType).Forget(this);
        OpenNow();
    }

    public void Close()
    {
        if (isActive) CloseNow();
    }

    public void StartLevel() => StartLevelAsync().Forget(this);

    protected override void OnCreated()
    {
        base.OnCreated();
        m_blocks = [.. Object.GetComponentsInChildren<IMapPanelBlock>()];
        m_startButton?.Clicked.Add(StartLevel);
        m_closeButton?.Clicked.Add(Close);
        m_cancelButton?.Clicked.Add(Close);
        m_mapController?.ControlStarted += Close;
        gameState.readOnlyPlayerProfile.ProfileUpdated += UpdateStartButton;
        gameState.readOnlyLocationsPassing.PassingUpdated += UpdateStartButton;
        gameState.readOnlyLocationsPassing.SelectionUpdated += UpdateStartButton;
        UpdateStartButton();
    }

    protected override void OnDestroy()
    {
        m_mapController?.ControlStarted -= Close;
        gameState.readOnlyPlayerProfile.ProfileUpdated -= UpdateStartButton;
        gameState.readOnlyLocationsPassing.PassingUpdated -= UpdateStartButton;
        gameState.readOnlyLocationsPassing.SelectionUpdated -= UpdateStartButton;
    }

    private void UpdateStartButton()
    {
        if (selectedLocation == null) return;
        var hasCost = selectedLocation.energyConsumption.TryGetValue(currentDifficult, out var cost);
        if (hasCost) m_energyCost?.Text = cost.ToString(CultureInfo.InvariantCulture);
        var (isAvailable, missing) = (globalMapSelection.isAvailableSelectedLocation, cost - gameState.readOnlyPlayerProfile.energy);
        m_startButton?.Interactable = !hasCost || isAvailable && missing <= 0;
        // A place that is locked says why it is, and energy wouldn't help there.
        m_missingEnergy?.Object.SetActive(hasCost && isAvailable && missing > 0);
        m_missingEnergy?.Words = new LocalizedString(LocalizationExtensions.UI_TABLE, "map_energy_missing", missing);
        // Not beside the line about missing energy: with the longest list of finds, only one of the two has room.
        m_warning.ShowWord(isAvailable && missing <= 0 ? payout.Decide(WayOut.MAP).word : null);
    }

    private string? FindRefusal()
    {
        // The first road teaches all that the player needs at its end.
        if (LocationUtils.GetStartLocationId(gameState.currentTutorialStep) == LocationUtils.TUTORIAL_LOCATION_ID) return Say("map_first_road");
        return payout.Decide(WayOut.MAP) is { isRefused: true, word: { } word } ? Say(word) : null;

        static string Say(string key) => LocalizationExtensions.CreateStringUI(key).ToString();
    }

    private async Task StartLevelAsync()
    {
        if (FindRefusal() is { } reason)
        {
            windowManager.FindWindow<ToastPanel>()?.ShowTextWithDelay(reason).Forget(this);
            return;
        }
        Close();
        windowManager.FindWindow<GlobalMapPanel>()?.CloseForTrip();
        if (selectedLocation!.serverId != LocationUtils.HOME_LOCATION_ID) windowManager.FindWindow<EquipmentPanel>()?.OpenNow(selectedLocation.id);
        else if (!await travelMediator.TryTravelToLocationAsync(selectedLocation.id, StartPosMarker.MAIN)) locationAudioPlayer.PlayOriginalTheme();
    }
}
