using AV.Q4.Client.Core.Items;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI;

/// <summary>
/// At home, what found no room on earlier trips, and a button that takes it as far as there is some. It never comes by itself: whoever makes
/// room may want to keep it.
/// </summary>
public sealed class WaitingItems : KeelBehaviour
{
    private const int NAMED = 4;

    [Authored(Meaning = "There only while something waits")] private SceneObject m_row = null!;
    [Authored] private Label m_names = null!;
    [Authored] private Button m_takeButton = null!;

    [Dependency] private IServerApi serverApi { get; set; } = null!;
    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;
    [Dependency] private IConfigStorage<ItemConfig> itemConfigs { get; set; } = null!;
    [Dependency] private IWindowManager windowManager { get; set; } = null!;

    private IReadOnlyDictionary<int, int> waiting => gameState.readOnlyRewards.readOnlyWaitingAtHome;

    protected override void OnCreated() => m_takeButton.Clicked.Add(Take);

    protected override void OnEnable() => Refresh();

    private void Take()
    {
        var before = waiting.Values.Sum();
        serverApi.ReceiveLeftBehind();
        if (waiting.Values.Sum() == before) windowManager.FindWindow<ToastPanel>()?.ShowNoFreeSpaceInInventory();
        Refresh();
    }

    private void Refresh()
    {
        m_row.SetActive(waiting.Count > 0 && gameState.currentLocationId == LocationUtils.HOME_LOCATION_ID);
        var names = ItemLists.Name(waiting.Take(NAMED).ToDictionary(), itemConfigs);
        m_names.Words = new LocalizedString(LocalizationExtensions.UI_TABLE, "inventory_waits", waiting.Count > NAMED ? names + " …" : names);
    }
}
