using Ambervale.Lodestar.Helpers.InitialisationChain;
using Ambervale.Lodestar.Helpers.InitialisationChain.Handlers;
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Logger;
using Quarry.Engine;
using Quarry.Engine.Logs;
using static Ambervale.Lodestar.Services.ServiceLocator;

namespace Ambervale.Lodestar;

/// <summary>
/// The one way from the host game into the hub. Everything returns at once; what comes of it is told through
/// <see cref="events"/>, which can be listened to before the start.
/// </summary>
public static partial class LodestarAPI
{
    /// <summary>What the host wants, for the start. Afterwards only the locator counts.</summary>
    private static InitialisationData m_data = new();
    private static StartUp m_startUp;
    private static bool m_hasLogger;
    private static InitialisationChain? m_chain;

    private enum StartUp
    {
        NOT_BEGUN,
        RUNNING,
        SUCCEEDED,
        FAILED,
    }

    public static ApiEvents events { get; private set; } = new();

    public static string? appIdentifier { get; private set; }

    public static string? persistentDataPath { get; private set; }

    public static string? version { get; private set; }

    public static SystemLanguage systemLanguage { get; private set; } = SystemLanguage.English;

    /// <summary>Set by a host that doesn't speak all languages of the hub: within it, players can choose only these.</summary>
    public static IReadOnlyCollection<SystemLanguage>? hostLanguages { get; set; }

    /// <summary>Set by a program that runs the hub's servers itself: a code that signs in who played here last, or null.</summary>
    public static Func<string?>? readmitPlayer { get; set; }

    /// <summary>The start-up has ended, well or not.</summary>
    public static bool isInitialized => m_startUp is StartUp.SUCCEEDED or StartUp.FAILED;

    public static bool isInitializedSuccess => m_startUp == StartUp.SUCCEEDED;

    /// <summary>The player has been through the hub's lesson about cards.</summary>
    public static bool hasShownCards => isInitializedSuccess && Get<TutorialViewModel>().IsFinished(TutorialConstants.COLLECTION_TUTORIAL_ID);

    public static AVMetaErrorData? initializedError { get; private set; }

    /// <summary>Can be called again after a start-up that failed.</summary>
    public static void Init(
        string _gameId, string _adPlacementId, string? _playerId, bool _isProdVersion, SystemLanguage _applicationLanguage, bool _soundsOn,
        string? _attributionDeeplinkResponse = null, ILogger? _hostLogger = null, string? _attributionConversionDataResponse = null,
        string? _attributionApplicationOpenDataResponse = null)
    {
        if (m_startUp is StartUp.SUCCEEDED or StartUp.RUNNING)
        {
            LogError(isInitializedSuccess ? "Sdk already initialised" : "Sdk already in initialisation process");
            return;
        }
        m_startUp = StartUp.RUNNING;
        appIdentifier = Application.Identifier;
        persistentDataPath = Application.DataPath;
        version = Application.Version;
        systemLanguage = Device.Language;

        m_data.m_gameId = _gameId;
        m_data.m_adPlacementId = _adPlacementId;
        m_data.m_hostPlayerId = _playerId;
        m_data.m_hostLogger = _hostLogger;
        m_data.m_isProdVersion = _isProdVersion;
        m_data.m_isInitSoundOn = _soundsOn;
        m_data.m_startLanguage = _applicationLanguage;
        m_data.m_attributionDeeplinkResponse = _attributionDeeplinkResponse;
        m_data.m_attributionConversionDataResponse = _attributionConversionDataResponse;
        m_data.m_attributionApplicationOpenDataResponse = _attributionApplicationOpenDataResponse;

        if (!m_hasLogger) LogService.AddLogger(_hostLogger ?? new EngineConsoleLogger(), ExternalLibrariesConstants.isTestApp || _hostLogger != null);
        m_hasLogger = true;
        m_chain = new InitialisationChain(m_data);
        m_chain.SetupStartHandler(CreateHandlers());
        m_chain.StartChainHandling().Forget();
    }

    /// <summary>The player wants the hub now: a start-up that waits for its next attempt doesn't wait any longer.</summary>
    public static void HurryInit() => m_chain?.Hurry();

    /// <summary>For quests that the host game counts: daily ones, single ones and those of events.</summary>
    public static void UpdateQuestProgress(string _questId, float _newProgressValue)
    {
        var quests = isInitializedSuccess ? Get<QuestsViewModel>() : null;
        if (quests == null) Refuse("Meta not initialized success yet!");
        else if (quests.dailyQuests.ContainsKey(_questId)) quests.updateDailyQuestProgress.Execute((_questId, _newProgressValue));
        else if (quests.eventQuests.ContainsKey(_questId) || quests.singleQuests.ContainsKey(_questId))
            quests.updateEventQuestProgress.Execute((_questId, _newProgressValue));
        else Refuse($"There is no actual quest with id {_questId} in meta now");

        void Refuse(string reason)
        {
            LogError(reason);
            events.OnQuestUpdateError(_questId, new AVMetaErrorData(AVMetaErrorType.UPDATE_QUEST_ERROR, reason));
        }
    }

    public static void ChangeAudioState(bool _isAudioOn)
    {
        if (isInitializedSuccess) Get<AudioViewModel>().changeAudioStatusCommand.Execute(_isAudioOn);
        else
        {
            m_data.m_isInitSoundOn = _isAudioOn;
            WarnOfDelay("sound", _isAudioOn);
        }
    }

    /// <summary>The player chose a language in the host. One that he chose in the hub before counts no longer.</summary>
    public static void SetLanguage(SystemLanguage _language)
    {
        var isKnown = isInitializedSuccess && ChosenLanguage.Value == null && _language == m_data.m_startLanguage;
        if (isKnown && Get<LanguageViewModel>().refusedLanguage != _language) return;
        ChosenLanguage.Value = null;
        m_data.m_startLanguage = _language;
        if (isInitializedSuccess) Get<LanguageViewModel>().switchLanguage.Execute(_language);
        else WarnOfDelay("language", _language);
    }

    /// <summary>Whether the hub may show notices over the game. Before the start is over that concerns those of errors.</summary>
    public static void SetNotificationAvailableStatus(bool _status)
    {
        if (isInitializedSuccess) Get<ApplicationViewModel>().setNotificationAvailableStatus.Execute(_status);
        else
        {
            m_data.m_notificationAvailableStatus.Value = _status;
            WarnOfDelay("notification status", _status);
        }
    }

    public static void SetEventsBannersAvailableStatus(bool _status)
    {
        if (isInitializedSuccess) Get<ApplicationViewModel>().setEventsBannersAvailableStatus.Execute(_status);
        else
        {
            m_data.m_eventsBannersAvailableStatus = _status;
            WarnOfDelay("events banners status", _status);
        }
    }

    /// <summary>Ids of the game events that can be shown; null before the hub knows any.</summary>
    public static List<string>? GetReadyEvents()
    {
        if (isInitialized) return Find<Model>()?.readyEvents.Select(gameEvent => gameEvent.id).ToList();
        LogService.LogWarning("Meta not inited yet!", nameof(LodestarAPI));
        return null;
    }

    /// <summary>Opens the form with which players write to support.</summary>
    public static void SendReport()
    {
        if (Find<IReportToSupportService>() is { } support) support.ShowReportForm(ReportToSupportSubject.SUPPORT);
        else LogError("Meta can't take reports before its start");
    }

    internal static void FinishInit(AVMetaErrorData? _error)
    {
        initializedError = _error;
        m_startUp = _error == null ? StartUp.SUCCEEDED : StartUp.FAILED;
        if (_error == null) return;
        SdkViewModel.RaiseInitialisationError(_error.errorType);
        events.OnInitError(_error);
        Find<IInitErrorNoticeService>()?.RegisterNoticeWithQueue(InitErrorNoticeConstants.For(_error));
    }

    /// <summary>For tests: a program that hasn't started the hub.</summary>
    internal static void Reset()
    {
        m_data = new InitialisationData();
        events = new ApiEvents();
        (m_startUp, m_hasLogger, initializedError) = (StartUp.NOT_BEGUN, false, null);
    }

    private static BaseChainHandler<InitialisationData, AVMetaErrorData> CreateHandlers()
    {
        var progress = new InitChainProgressController();
        var first = new HSetupMainVariables(progress);
        first.SetNextHandler(new HSetupJsonProxy(progress))
            .SetNextHandler(new HCreateServiceLocator(progress))
            .SetNextHandler(new HCreatePreInitServices(progress))
            .SetNextHandler(new HCreateInitErrorUI(progress))
            .SetNextHandler(new HGetDeeplinkInfo(progress))
            .SetNextHandler(new HSortHosts(progress))
            .SetNextHandler(new HLoginPlayer(progress))
            .SetNextHandler(new HUpdateManifest(progress))
            .SetNextHandler(new HUpdateConfigBundle(progress))
            .SetNextHandler(new HUpdatePreInitConfigs(progress))
            .SetNextHandler(new HLoadAddressableForPreInit(progress))
            .SetNextHandler(new HCreateUI(progress))
            .SetNextHandler(new HCompletePreInit(progress))
            .SetNextHandler(new HFillServiceLocator(progress))
            .SetNextHandler(new HCreateApplicationView(progress))
            .SetNextHandler(new HUpdateAllConfigs(progress))
            .SetNextHandler(new HEnableSceneObjects(progress))
            .SetNextHandler(new HGetPlayerInfo(progress))
            .SetNextHandler(new HLoadAddressable(progress))
            .SetNextHandler(new HFetchResources(progress))
            .SetNextHandler(new HInitDmp(progress))
            .SetNextHandler(new HInitAd(progress))
            .SetNextHandler(new HMoveToTutorCheckpoint(progress))
            .SetNextHandler(new HCompleteInit(progress));
        return first;
    }

    private static void WarnOfDelay(string what, object value) => LogService.LogWarning(
        $"Meta not inited yet! In the end of initialisation {what} will be changed on {value}", nameof(LodestarAPI));

    private static void LogError(string message) => LogService.LogError(message, nameof(LodestarAPI));
}
