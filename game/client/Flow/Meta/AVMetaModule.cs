using Ambervale.Lodestar;
using AV.Q4.Client.Gameplay;
using AV.Q4.Client.Signals;
using AV.Q4.Shared.Configs.Quest;
using AV.Q4.Shared.Tutorial;
using Quarry.Engine;
using HubQuest = Ambervale.Lodestar.MetaQuestModel;

namespace AV.Q4.Client.AVMeta;

/// <summary>
/// The game's side of the hub: starts it when the player is at home with the tutorial behind them, makes room when it
/// opens, and plays its quests.
/// </summary>
public sealed class AVMetaModule : IDisposable
{
    /// <summary>The screen turns meanwhile.</summary>
    private const float SWITCH_SECONDS = 0.5f;

    private static readonly ILog m_log = new Log<AVMetaModule>();

    private GameplayStateType m_prevState;
    private Task m_opening = Task.CompletedTask;

    [Dependency] private PlayerIdentity playerIdentity { get; set; } = null!;
    [Dependency] private IGameplayStateMachine gameplayStateMachine { get; set; } = null!;
    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;
    [Dependency] private IFadeController fadeController { get; set; } = null!;
    [Dependency] private ISignalBus signalBus { get; set; } = null!;

    public bool isInitialized { get; private set; }

    public bool isOpened { get; private set; }

    /// <summary>How far the start of the hub has come, 0 to 1.</summary>
    public float progress { get; private set; }

    private bool isAvailable => gameState.currentLocationId == LocationUtils.HOME_LOCATION_ID && gameState.currentTutorialStep >= TutorialStepType.COMPLETE;

    public void Init()
    {
        if (isAvailable) StartHub();
        else signalBus.Subscribe<BeforeLocationInitialized>(TryStartHub);
    }

    public void Dispose()
    {
        signalBus.Unsubscribe<BeforeLocationInitialized>(TryStartHub);
        signalBus.Unsubscribe<BeforeLocationInitialized>(UpdateAvailability);
        var events = LodestarAPI.events;
        events.InitCompleteEvent -= OnInitComplete;
        events.InitErrorEvent -= OnInitError;
        events.MetaOpenedAsyncEvent -= OnMetaOpened;
        events.MetaClosedEvent -= OnMetaClosed;
        events.NotificationStartEvent -= OnNotificationStart;
        events.NotificationEndEvent -= OnNotificationEnd;
        events.PreInitCompleteEvent -= OnPreInitComplete;
        events.InitProgressChangedEvent -= OnProgressChanged;
        events.EventQuestsUpdatedEvent -= OnEventQuestsUpdated;
        events.DailyQuestsUpdatedEvent -= OnDailyQuestsUpdated;
        events.QuestUpdateErrorEvent -= OnQuestUpdateError;
    }

    private void TryStartHub()
    {
        if (!isAvailable) return;
        signalBus.Unsubscribe<BeforeLocationInitialized>(TryStartHub);
        StartHub();
    }

    private void StartHub()
    {
        signalBus.Subscribe<BeforeLocationInitialized>(UpdateAvailability);
        var events = LodestarAPI.events;
        events.InitCompleteEvent += OnInitComplete;
        events.InitErrorEvent += OnInitError;
        events.MetaOpenedAsyncEvent += OnMetaOpened;
        events.MetaClosedEvent += OnMetaClosed;
        events.NotificationStartEvent += OnNotificationStart;
        events.NotificationEndEvent += OnNotificationEnd;
        events.PreInitCompleteEvent += OnPreInitComplete;
        events.InitProgressChangedEvent += OnProgressChanged;
        events.EventQuestsUpdatedEvent += OnEventQuestsUpdated;
        events.DailyQuestsUpdatedEvent += OnDailyQuestsUpdated;
        events.QuestUpdateErrorEvent += OnQuestUpdateError;
        LodestarAPI.Init("quarry", "quarry_hub", playerIdentity.playerId, true, Device.Language, true, null, null, null, null);
        m_log.Info("Initialization started");
    }

    private void OnInitComplete()
    {
        isInitialized = true;
        UpdateAvailability();
        m_log.Info("Module initialized.");
    }

    /// <summary>The hub shows itself over the game only at home.</summary>
    private void UpdateAvailability()
    {
        if (!isInitialized) return;
        LodestarAPI.SetEventsBannersAvailableStatus(isAvailable);
        LodestarAPI.SetNotificationAvailableStatus(isAvailable);
    }

    private Task OnMetaOpened() => m_opening = Open();

    private async Task Open()
    {
        m_log.Info("Opening started");
        isOpened = true;
        // Opened once more from its own screens, it must not come back to itself.
        if (gameplayStateMachine.currentGameplayType != GameplayStateType.AV_META) m_prevState = gameplayStateMachine.currentGameplayType;
        m_log.Info("Fade In");
        await fadeController.FadeIn();
        gameplayStateMachine.SwitchTo(GameplayStateType.AV_META);
        m_log.Info("Wait for end of screen switch animation...");
        await Wait.Seconds(SWITCH_SECONDS);
        m_log.Info("Opened");
    }

    private void OnMetaClosed() => Close().Forget();

    private async Task Close()
    {
        try
        {
            // Or the opening would switch the mode last, and leave the hub's over a running game.
            await Wait.Until(() => m_opening.IsCompleted);
            m_log.Info("Closing started");
            isOpened = false;
            await Wait.EndOfFrame();
            gameplayStateMachine.SwitchTo(m_prevState);
            m_log.Info("Wait for end of screen switch animation...");
            await Wait.Seconds(SWITCH_SECONDS);
            m_log.Info("Fade out");
            await fadeController.FadeOut();
            m_log.Info("Closed");
        }
        catch (Exception e)
        {
            m_log.Error(e.ToString());
        }
    }

    private void OnEventQuestsUpdated(List<HubQuest> quests) => RefreshQuests(QuestType.AV_META_MAIN, quests);

    private void OnDailyQuestsUpdated(List<HubQuest> quests) => RefreshQuests(QuestType.AV_META_DAILY, quests);

    private void RefreshQuests(QuestType type, List<HubQuest> quests)
    {
        try
        {
            gameState.readOnlyQuests.RefreshAVMetaQuests(type, quests.ConvertAll(ToGameQuest));
        }
        catch (Exception e)
        {
            m_log.Error(e.ToString());
        }
    }

    private static Server.MetaQuestModel ToGameQuest(HubQuest quest) => new()
    {
        id = quest.id,
        type = quest.type ?? "",
        mechanics = quest.mechanics ?? "",
        progress = quest.progress,
        maxProgress = quest.maxProgress,
        status = (Server.MetaQuestStatus)quest.status,
        progressReport = static (id, value) => LodestarAPI.UpdateQuestProgress(id, value),
    };

    private void OnProgressChanged(float value)
    {
        progress = value;
        m_log.Info($"Progress: {value}");
    }

    private static void OnInitError(AVMetaErrorData error) => m_log.Error($"Initialization failed: [{error.errorType}] {error.errorMessage}");

    private static void OnQuestUpdateError(string questId, AVMetaErrorData error) =>
        m_log.Error($"Quest {questId} update failed: [{error.errorType}] {error.errorMessage}");

    private static void OnPreInitComplete() => m_log.Info("Pre Init Complete");

    private static void OnNotificationStart() => m_log.Info("Notification Start");

    private static void OnNotificationEnd() => m_log.Info("Notification End");
}
