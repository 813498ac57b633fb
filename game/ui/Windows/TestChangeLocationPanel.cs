using AV.Q4.Client.Traveling;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client;

/// <summary>Where to from here.</summary>
public sealed class TestChangeLocationPanel : TweenedWindow, IBackButtonHandler
{
    [Authored(Meaning = "One of the rows, copied for every place")] private SceneObject? m_row;

    private readonly List<SceneObject> m_rows = [];

    [Dependency] private IConfigStorage<LocationConfig> locationConfigs { get; set; } = null!;
    [Dependency] private ITravelMediator travelMediator { get; set; } = null!;
    [Dependency] private IServerApi serverApi { get; set; } = null!;

    [AuthoredAction]
    public void BackButtonPressed() => CloseAsync().Forget(this);

    protected override void OnStateChanged()
    {
        base.OnStateChanged();
        if (state == WindowState.Opening && m_row != null) ShowPlaces(m_row);
    }

    private void ShowPlaces(SceneObject template)
    {
        foreach (var row in m_rows) row.Destroy();
        m_rows.Clear();
        template.SetActive(false);
        foreach (var location in locationConfigs.GetConfigs())
        {
            var isHere = location.serverId == serverApi.gameState.currentLocationId;
            if (isHere || location.serverId == LocationUtils.TUTORIAL_LOCATION_ID) continue;
            var row = template.Clone(template.Transform.Parent);
            row.GetComponentInChildren<Label>(includeInactive: true)!.Text = location.GetLocalizedTitle().ToString();
            var button = row.GetComponentInChildren<Button>(includeInactive: true)!;
            button.Interactable = serverApi.IsAvailableLocation(location.serverId);
            button.Clicked.Add(() => Travel(location));
            row.SetActive(true);
            m_rows.Add(row);
        }
    }

    private void Travel(LocationConfig location)
    {
        CloseAsync().Forget(this);
        travelMediator.TryTravelToLocationAsync(location.id, StartPosMarker.MAIN).Forget(this);
    }
}
