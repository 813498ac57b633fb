/*
 * Offers the places a player can travel to, with a warning about leaving, and a button that swaps
 * this window for the map.
 */
using AV.Q4.Client.Core.InteractiveObjects;
using AV.Q4.Client.Traveling;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client;

/// <summary>Where to from here: every place on the map.</summary>
public sealed class TestChangeLocationPanel : ChangeLocationWindow
{
    [Authored(Meaning = "Says what the player misses or loses by leaving now")] private Label? m_warning;

    [Authored(Meaning = "Leads to the map, which tells more and lets the player dress before he goes")] private Button? m_mapButton;

    [Dependency] private IConfigStorage<LocationConfig> locationConfigs { get; set; } = null!;

    protected override void OnCreated()
    {
        base.OnCreated();
        m_mapButton?.Clicked.Add(OpenMap);
    }

    protected override void OnStateChanged()
    {
        base.OnStateChanged();
        // Other state changes pass by, so the warning and the list are worked out once per
        // opening, from the location of that moment.
        if (state != WindowState.Opening) return;
        m_warning.ShowWord(payout.Decide(WayOut.ROAD).word);
        // Leaves out the current place and those whose region id is 0 or less.
        ShowPlaces(locationConfigs.GetConfigs()
            .Where(l => l.serverId != gameState.currentLocationId && l.regionId > 0)
            .Select(l => (l, StartPosMarker.MAIN)));
    }

    private void OpenMap()
    {
        CloseNow();
        windowManager.FindWindow<GlobalMapPanel>().OpenIfClosed();
    }
}
