using Ambervale.Lodestar;
using AV.Q4.Client.Gameplay;
using AV.Q4.Client.Settings;
using AV.Q4.Client.Signals;
using Quarry.Engine;
using HubQuest = Ambervale.Lodestar.MetaQuestModel;

namespace AV.Q4.Client.AVMeta;

/// <summary>
/// The game's side of the hub: starts it when the player is at home with the tutorial behind them, again and again until it is
/// there, makes room when it opens, and plays its quests.
/// </summary>
public sealed class AVMetaModule : IDisposable
{
    /// <summary>Seconds between checks whether the player has time for a notice.</summary>
    private const float LOOK_EVERY = 0.5f;
    private const float CALM_SECONDS = 3;

    private static readonly ILog m_log = new Log<AVMetaModule>();

    private readonly List<Action> m_stopListening = [];

    /// <summary>Quests whose newest progress the hub didn't take, mostly because it couldn't be reached.</summary>
    private readonly HashSet<string> m_missedQuests = [];

    /// <summary>Between the attempts to start it.</summary>
    private readonly GrowingPause m_pause = new(10, 300);

    private HubScreenSwitch? m_screen;
    private bool m_isStarting;

    /// <summary>Counts the attempts to start the hub. A pause that ends after the next attempt has begun does nothing.</summary>
    private int m_attempt;

    /// <summary>The player pressed the button and waits for an answer.</summary>
    private bool m_isAsked;

    private bool m_isFollowingHub;
    private double m_lastBusy = double.MinValue;
    private bool m_isOver;

    [Dependency] private ExternalServicesConfig externalServicesConfig { get; set; } = null!;
    [Dependency] private IAnalyticsAdapter analytics { get; set; } = null!;
    [Dependency] private PlayerIdentity playerIdentity { get; set; } = null!;
    [Dependency] private IGameplayStateMachine gameplayStateMachine { get; set; } = null!;
    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;
    [Dependency] private IFadeController fadeController { get; set; } = null!;
    [Dependency] private ISignalBus signalBus { get; set; } = null!;
    [Dependency] private ITutorialController tutorialController { get; set; } = null!;
    [Dependency] private IWindowManager windowManager { get; set; } = null!;
    [Dependency] private IStateMachinesMediator stateMachinesMediator { get; set; } = null!;
    [Dependency] private SettingsController settings { get; set; } = null!;

    /// <summary>Whether the player has got as far as the hub, and whether it is there.</summary>
    public event Action? StateChanged;

    public bool isInitialized { get; private set; }

    public bool isWanted => m_screen != null;

    public bool isOpened => m_screen is { isOpened: true };

    public HashSet<HubSilence> silences { get; } = [];

    /// <summary>Whether the hub may show notices: not in a fight, nor during a cutscene, nor over a window in which the player is busy.</summary>
    public bool isPlayerFree { get; private set; } = true;

    /// <summary>How far the start of the hub has come, 0 to 1.</summary>
    public float progress { get; private set; }

    private static SystemLanguage hubLanguage => Localization.Language == "ru" ? SystemLanguage.Russian : SystemLanguage.English;

    private bool isAvailable =>
        gameState.currentLocationId == LocationUtils.HOME_LOCATION_ID && gameState.currentTutorialStep >= TutorialStepType.COMPLETE;

    /// <summary>The hub waits until the player stands somewhere, so that the game itself is there no later for it.</summary>
    public void Init()
    {
        signalBus.Subscribe<LocationInitialized>(StartAtHome);
        // The last lesson ends at home.
        tutorialController.StepChanged += StartAtHome;
        // Told also before the hub has started: a language chosen now is newer than one that the player chose in the hub before.
        Localization.LanguageChanged += TellLanguage;
        settings.language.ValueChanged += OnLanguageChosen;
    }

    /// <summary>Shows the hub, or says that it is being looked for.</summary>
    public void Open()
    {
        if (isInitialized)
        {
            LodestarAPI.ShowMetaMainScreen();
            return;
        }
        m_isAsked = true;
        Tell("notice_hub_sought");
        TryStartHub();
    }

    /// <summary>Says that the player hasn't got as far as the hub.</summary>
    public void PutOff() => Tell("notice_hub_later");

    public void Dispose()
    {
        m_attempt++;
        m_isOver = true;
        Localization.LanguageChanged -= TellLanguage;
        settings.language.ValueChanged -= OnLanguageChosen;
        if (!isInitialized) StopWaiting();
        if (m_screen == null) return;
        signalBus.Unsubscribe<BeforeLocationInitialized>(UpdateAvailability);
        signalBus.Unsubscribe<BeforeLocationInitialized>(ReportMissedQuests);
        foreach (var stop in m_stopListening) stop();
    }

    private void StartAtHome()
    {
        if (!isAvailable) return;
        if (m_screen == null) ListenToHub();
        TryStartHub();
    }

    private void TryStartHub()
    {
        if (isInitialized) return;
        if (m_isStarting)
        {
            LodestarAPI.HurryInit();
            return;
        }
        m_isStarting = true;
        m_attempt++;
        LodestarAPI.hostLanguages = [SystemLanguage.English, SystemLanguage.Russian];
        var hub = externalServicesConfig.metaSettings;
        LodestarAPI.Init(
            hub.gameId, hub.adPlacement, playerIdentity.playerId, _isProdVersion: true, hubLanguage, _soundsOn: true, analytics.deepLinkResponse);
        m_log.Info("Initialization started");
    }

    private async Task TryAgainLater()
    {
        var attempt = m_attempt;
        await m_pause.Wait();
        // When the player isn't at home, his return starts the next attempt.
        if (attempt == m_attempt && isAvailable) TryStartHub();
    }

    private void ListenToHub()
    {
        signalBus.Subscribe<BeforeLocationInitialized>(UpdateAvailability);
        signalBus.Subscribe<BeforeLocationInitialized>(ReportMissedQuests);
        m_screen = new HubScreenSwitch(gameplayStateMachine, fadeController);
        var events = LodestarAPI.events;
        Listen(() => events.InitCompleteEvent += OnInitComplete, () => events.InitCompleteEvent -= OnInitComplete);
        Listen(() => events.InitErrorEvent += OnInitError, () => events.InitErrorEvent -= OnInitError);
        Listen(() => events.MetaOpenedAsyncEvent += OnMetaOpened, () => events.MetaOpenedAsyncEvent -= OnMetaOpened);
        Listen(() => events.MetaClosedEvent += OnMetaClosed, () => events.MetaClosedEvent -= OnMetaClosed);
        Listen(() => events.NotificationStartEvent += OnNotificationStart, () => events.NotificationStartEvent -= OnNotificationStart);
        Listen(() => events.NotificationEndEvent += OnNotificationEnd, () => events.NotificationEndEvent -= OnNotificationEnd);
        Listen(() => events.PreInitCompleteEvent += OnPreInitComplete, () => events.PreInitCompleteEvent -= OnPreInitComplete);
        Listen(() => events.InitProgressChangedEvent += OnProgressChanged, () => events.InitProgressChangedEvent -= OnProgressChanged);
        Listen(() => events.EventQuestsUpdatedEvent += OnEventQuestsUpdated, () => events.EventQuestsUpdatedEvent -= OnEventQuestsUpdated);
        Listen(() => events.DailyQuestsUpdatedEvent += OnDailyQuestsUpdated, () => events.DailyQuestsUpdatedEvent -= OnDailyQuestsUpdated);
        Listen(() => events.QuestUpdateErrorEvent += OnQuestUpdateError, () => events.QuestUpdateErrorEvent -= OnQuestUpdateError);
        Listen(() => events.LanguageChosenEvent += FollowHubLanguage, () => events.LanguageChosenEvent -= FollowHubLanguage);
        StateChanged?.Invoke();
    }

    private void Listen(Action start, Action stop)
    {
        start();
        m_stopListening.Add(stop);
    }

    /// <summary>The hub isn't told of its own choice: it has languages for which the game stays English.</summary>
    private void TellLanguage()
    {
        if (!m_isFollowingHub) LodestarAPI.SetLanguage(hubLanguage);
    }

    /// <summary>
    /// The player chose a language in the game's settings. The hub is told even if the game spoke it already, since the hub may speak
    /// another.
    /// </summary>
    private void OnLanguageChosen(string code) => TellLanguage();

    private void FollowHubLanguage(SystemLanguage language)
    {
        m_isFollowingHub = true;
        settings.language.value = language == SystemLanguage.Russian ? "ru" : "en";
        m_isFollowingHub = false;
    }

    private void StopWaiting()
    {
        signalBus.Unsubscribe<LocationInitialized>(StartAtHome);
        tutorialController.StepChanged -= StartAtHome;
    }

    private void OnInitComplete()
    {
        isInitialized = true;
        StopWaiting();
        isPlayerFree = !IsPlayerBusy();
        UpdateAvailability();
        WatchOverPlayer().Forget();
        StateChanged?.Invoke();
        if (m_isAsked) Tell("notice_hub_found");
        m_log.Info("Module initialized.");
    }

    private async Task WatchOverPlayer()
    {
        windowManager.FullscreenWindowOpening += LookAtPlayer;
        while (!m_isOver)
        {
            LookAtPlayer();
            await Wait.RealSeconds(LOOK_EVERY);
        }
        windowManager.FullscreenWindowOpening -= LookAtPlayer;
    }

    private void LookAtPlayer()
    {
        if (isOpened || IsPlayerBusy()) m_lastBusy = Time.RealNow;
        // A player who has just closed a window is about to touch something else, and mustn't hit a notice that comes up there.
        var isFree = Time.RealNow - m_lastBusy > CALM_SECONDS;
        if (isFree == isPlayerFree) return;
        isPlayerFree = isFree;
        UpdateAvailability();
    }

    private bool IsPlayerBusy() =>
        silences.Count > 0
        || gameplayStateMachine.currentGameplayType == GameplayStateType.CUTSCENE
        || windowManager.GetTopmostOpenedFullscreenWindow() != null
        || stateMachinesMediator.isPlayerHunted;

    /// <summary>The hub shows itself over the game only at home.</summary>
    private void UpdateAvailability()
    {
        if (!isInitialized) return;
        LodestarAPI.SetEventsBannersAvailableStatus(isAvailable && isPlayerFree);
        LodestarAPI.SetNotificationAvailableStatus(isAvailable && isPlayerFree);
    }

    private Task OnMetaOpened()
    {
        ReportMissedQuests();
        return m_screen!.Open();
    }

    private void OnMetaClosed() => m_screen!.Close().Forget();

    private void OnEventQuestsUpdated(List<HubQuest> quests) => RefreshQuests(QuestType.AV_META_MAIN, quests);

    private void OnDailyQuestsUpdated(List<HubQuest> quests) => RefreshQuests(QuestType.AV_META_DAILY, quests);

    private void RefreshQuests(QuestType type, List<HubQuest> quests)
    {
        try
        {
            gameState.readOnlyQuests.RefreshAVMetaQuests(type, quests.ConvertAll(ToGameQuest));
            // A later report may have reached the hub, and to repeat that would be refused on every trip.
            foreach (var quest in quests.Where(q => q.progress >= FindGameProgress(q.id))) m_missedQuests.Remove(quest.id);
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

    /// <summary>
    /// Tells the hub again what it missed, on every trip and when the player opens it. A quest that is done in the game counts nothing
    /// more, so without this the hub would wait for its last step for ever.
    /// </summary>
    private void ReportMissedQuests()
    {
        var missed = m_missedQuests.ToList();
        m_missedQuests.Clear();
        foreach (var id in missed)
        {
            if (FindGameProgress(id) is { } progressInGame) LodestarAPI.UpdateQuestProgress(id, progressInGame);
        }
    }

    private int? FindGameProgress(string questId) =>
        gameState.readOnlyQuests.TryFindState(questId, out var quest) ? quest!.readOnlySteps[0].value : null;

    private void OnProgressChanged(float value)
    {
        progress = value;
        m_log.Info($"Progress: {value}");
    }

    private void OnInitError(AVMetaErrorData error)
    {
        m_log.Error($"Initialization failed: [{error.errorType}] {error.errorMessage}");
        m_isStarting = false;
        // The player is waiting for the hub: its screen tells him what went wrong.
        if (m_isAsked) LodestarAPI.ShowMetaMainScreen();
        m_isAsked = false;
        TryAgainLater().Forget();
    }

    private void Tell(string key)
    {
        if (windowManager.FindWindow<ToastPanel>() is { } toast)
            toast.ShowTextWithDelay(LocalizationExtensions.CreateStringUI(key).ToString()).Forget(toast);
    }

    private void OnQuestUpdateError(string questId, AVMetaErrorData error)
    {
        m_missedQuests.Add(questId);
        m_log.Error($"Quest {questId} update failed: [{error.errorType}] {error.errorMessage}");
    }

    private static void OnPreInitComplete() => m_log.Info("Pre Init Complete");

    private static void OnNotificationStart() => m_log.Info("Notification Start");

    private static void OnNotificationEnd() => m_log.Info("Notification End");
}
