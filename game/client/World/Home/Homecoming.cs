using AV.Q4.Client.AVMeta;
using AV.Q4.Client.Core.InteractiveObjects;
using AV.Q4.Client.Core.Items;
using AV.Q4.Client.Gameplay;
using AV.Q4.Client.Signals;
using Quarry.Engine;
using Quarry.Engine.Files;

namespace AV.Q4.Client.Core;

/// <summary>Tells the player what his last trip has brought. What found no room waits at home, and is his as soon as there is some.</summary>
public sealed class Homecoming : KeelBehaviour
{
    private const float NOTICE_SECONDS = 6;
    private const float FILM_BEGINS_WITHIN = 1;

    private bool m_isBagChanged;

    [Dependency] private IServerApi serverApi { get; set; } = null!;
    [Dependency] private ISignalBus signalBus { get; set; } = null!;
    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;
    [Dependency] private IConfigStorage<ItemConfig> itemConfigs { get; set; } = null!;
    [Dependency] private IWindowManager windowManager { get; set; } = null!;
    [Dependency] private IGameplayStateMachine gameplayStateMachine { get; set; } = null!;

    private IReadOnlyDictionary<int, int> waiting => gameState.readOnlyRewards.readOnlyWaitingAtHome;

    private bool isAtHome => gameState.currentLocationId == LocationUtils.HOME_LOCATION_ID;

    protected override void OnCreated()
    {
        signalBus.Subscribe<LocationInitialized>(OnLocationInitialized);
        gameState.readOnlyInventory.StateUpdated += OnBagChanged;
    }

    protected override void OnDestroy()
    {
        signalBus?.Unsubscribe<LocationInitialized>(OnLocationInitialized);
        gameState?.readOnlyInventory.StateUpdated -= OnBagChanged;
    }

    protected override void OnUpdate()
    {
        // Whoever makes room in an open window may want to put something else there.
        if (!m_isBagChanged || windowManager.GetTopmostOpenedFullscreenWindow() != null) return;
        m_isBagChanged = false;
        if (!isAtHome || waiting.Count == 0) return;
        var before = waiting.ToDictionary();
        serverApi.ReceiveLeftBehind();
        var received = before.Select(i => KeyValuePair.Create(i.Key, i.Value - waiting.GetValueOrDefault(i.Key))).Where(i => i.Value > 0).ToDictionary();
        if (received.Count > 0) Tell(Describe("notice_room_again", received));
    }

    private void OnBagChanged() => m_isBagChanged = true;

    private void OnLocationInitialized()
    {
        if (isAtHome) serverApi.ReceiveLeftBehind();
        var lines = new List<string> { Preferences.GetString(LocationPayout.NEWS) };
        if (isAtHome && waiting.Count > 0) lines.Add(Describe("notice_waits", waiting));
        Preferences.Delete(LocationPayout.NEWS);
        Tell(string.Join("<br>", lines.Where(l => l.Length > 0)));
    }

    private string Describe(string key, IReadOnlyDictionary<int, int> items) =>
        Localization.Get(LocalizationExtensions.UI_TABLE, key, ItemLists.Name(items, itemConfigs));

    private void Tell(string notice)
    {
        if (notice.Length > 0 && windowManager.FindWindow<ToastPanel>() is { } toast) Tell(notice, toast).Forget(toast);
    }

    /// <summary>Not over the film that may greet him.</summary>
    private async Task Tell(string notice, ToastPanel toast)
    {
        // The hub's notices come up at the same place.
        var silence = new SceneObject("Homecoming");
        silence.AddComponent<HubSilence>();
        try
        {
            await Wait.Seconds(FILM_BEGINS_WITHIN, toast);
            await Wait.Until(() => gameplayStateMachine.currentGameplayType != GameplayStateType.CUTSCENE, toast);
            await toast.ShowTextWithDelay(notice, NOTICE_SECONDS);
        }
        finally
        {
            silence.Destroy();
        }
    }
}
