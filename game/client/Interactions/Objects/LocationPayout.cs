using AV.Q4.Client.AVMeta;
using AV.Q4.Client.Core.Combat.Horde;
using AV.Q4.Client.Core.InteractiveObjects.Conditions;
using AV.Q4.Client.Core.Items;
using AV.Q4.Client.Gameplay;
using AV.Q4.Client.Signals;
using Quarry.Engine;
using Quarry.Engine.Files;

namespace AV.Q4.Client.Core.InteractiveObjects;

/// <summary>Knows whether a place is won, and pays out what was found in it, each once for a visit.</summary>
public sealed class LocationPayout : IInitializable, IDisposable
{
    private const float NOTICE_SECONDS = 6;
    private const float FILM_BEGINS_WITHIN = 1;

    /// <summary>What to tell whoever left without the window of results. Kept on disk: he may have left by ending the game.</summary>
    private const string NOTICE = "HomecomingNotice";

    // True before the first arrival, when there is nothing to pay out.
    private bool m_isPaid = true;
    private bool m_isCompleted;

    public bool isWon { get; private set; }

    [Dependency] private IServerApi serverApi { get; set; } = null!;
    [Dependency] private ISignalBus signalBus { get; set; } = null!;
    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;
    [Dependency] private IConfigStorage<ItemConfig> itemConfigs { get; set; } = null!;
    [Dependency] private IWindowManager windowManager { get; set; } = null!;
    [Dependency] private HordeModeManager hordeModeManager { get; set; } = null!;
    [Dependency] private IStateMachinesMediator stateMachinesMediator { get; set; } = null!;
    [Dependency] private IGameplayStateMachine gameplayStateMachine { get; set; } = null!;

    public void Initialize()
    {
        hordeModeManager.HordeDead += Win;
        signalBus.Subscribe<BeforeLocationUnload>(OnBeforeLocationUnload);
        signalBus.Subscribe<LocationInitialized>(OnLocationInitialized);
    }

    public void Dispose()
    {
        hordeModeManager.HordeDead -= Win;
        signalBus.Unsubscribe<BeforeLocationUnload>(OnBeforeLocationUnload);
        signalBus.Unsubscribe<LocationInitialized>(OnLocationInitialized);
    }

    /// <summary>The place counts as passed from now on, whatever becomes of the player before he is home.</summary>
    public void Win()
    {
        if (isWon) return;
        isWon = true;
        serverApi.TrySetMaxPassedLevel();
    }

    /// <summary>
    /// Nobody takes his finds home from the middle of a fight. But those who are left after a victory don't take it back.
    /// </summary>
    public bool CanLeaveWithFinds() => isWon || !stateMachinesMediator.isPlayerHunted;

    /// <summary>What is left to do for whoever has won the fight, but not yet the place. If he left now, he would have to fight again.</summary>
    public string? FindUndoneVictory()
    {
        var unmet = Scenes.Find<LocationCompleteInteractiveObject>()?.interactionConditions.Find(c => !c.IsMet());
        return (unmet as VictoryCondition)?.unavailableMessage;
    }

    /// <param name="isCompleted">With the reward for the place itself.</param>
    public void Pay(bool isCompleted)
    {
        if (isCompleted ? m_isCompleted : m_isPaid) return;
        // Done first, since the windows show all of it as soon as they hear of the rewards.
        if (!m_isPaid) serverApi.ReceiveLocationItems();
        // Without any finds nothing is paid, or one of the day's doubled trips would be used up for nothing.
        if (isCompleted || gameState.readOnlyRewards.readOnlyContainersRewards.Count > 0) serverApi.ReceivePassRewards(isCompleted);
        serverApi.TryRemoveBreakableWeapon();
        m_isPaid = true;
        m_isCompleted = isCompleted;
    }

    /// <summary>
    /// Whoever walks away on his own feet keeps what he found, and has the reward if the place is won. The dead leave it behind.
    /// </summary>
    public void PayOnLeaving()
    {
        if (gameState.currentLocationId == LocationUtils.HOME_LOCATION_ID || gameState.readOnlyPlayerState.health <= 0) return;
        // The window of results has named what was left behind.
        if (m_isCompleted) return;
        Pay(isCompleted: isWon);
        var rewards = gameState.readOnlyRewards;
        var lines = new[]
        {
            isWon ? Describe("notice_victory", rewards.readOnlyLocationRewards) : "",
            Describe("notice_left_behind", rewards.readOnlyLeftBehind),
        };
        Preferences.Set(NOTICE, string.Join("<br>", lines.Where(l => l.Length > 0)));
    }

    private string Describe(string key, IReadOnlyDictionary<int, int> items) =>
        items.Count > 0 ? Localization.Get("UI", key, ItemLists.Name(items, itemConfigs)) : "";

    private void OnBeforeLocationUnload() => PayOnLeaving();

    private void OnLocationInitialized()
    {
        m_isPaid = m_isCompleted = isWon = false;
        var notice = Preferences.GetString(NOTICE);
        if (notice.Length > 0 && windowManager.FindWindow<ToastPanel>() is { } toast) Tell(notice, toast).Forget(toast);
        Preferences.Delete(NOTICE);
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
