/*
 * Builds events from reports and passes them to the analytics library along one path: a public
 * method lists its parameters, SendEvent starts a task that waits a frame, and LogEvent merges the
 * list into the basic parameters and calls the library. Only the closing ad statistic goes to
 * LogEvent directly. The other parts of the class use the same path, and share the model, the
 * configs and the tutorial steps remembered at construction. The session id and the two ad
 * counters are the state that changes between events.
 */
using Ambervale.Analytics;
using Ambervale.Lodestar.Services.Logger;
using Ambervale.Lodestar.Services.ScreenService;
using Quarry.Engine;
using R3;

namespace Ambervale.Lodestar.Services;

/// <summary>
/// Turns what the hub reports into events of the maker's analytics library: a name and a flat map of parameters, led by
/// those that every event carries. What can't be told for want of data is logged and left out.
/// </summary>
public sealed partial class DmpAnalyticsService(string hostId, string? hostPlayerId, bool isProdVersion, IModel model, IConfigService configService)
    : IAnalyticsService
{
    private const int ERRORS_TO_REPORT = 10;

    /// <summary>Steps that the player had reached before this start, of the tutorials that stand there still.</summary>
    private readonly Dictionary<string, string?> m_initTutorValues = model.tutorialsSteps.ToDictionary(step => step.Key, step => step.Value.Value);
    /// <summary>
    /// Raised only by SetReady, for those who watch it. LogEvent doesn't look at it but asks the
    /// library itself whether it is initialized.
    /// </summary>
    private readonly ReactiveProperty<bool> m_isAnalyticsReady = new();
    /// <summary>
    /// Both counters run as long as this object does; StartSession doesn't reset them.
    /// </summary>
    private int m_adsLoadErrorsSessionCounter;
    private int m_adsLoadSuccessSessionCounter;

    public ReadOnlyReactiveProperty<bool> isAnalyticsReady => m_isAnalyticsReady;

    /// <summary>When the hub was opened last, in Unix seconds.</summary>
    public int metaSessionId { get; private set; } = GetTime();

    public void SetReady() => m_isAnalyticsReady.Value = true;

    /// <summary>
    /// The id is read when an event is logged, not when it is reported, so an event still waiting
    /// for its frame gets the new one.
    /// </summary>
    public void StartSession() => metaSessionId = GetTime();

    public void MetaRegistrationEvent(string _email) => SendEvent(AnalyticsConstants.META_REGISTRATION, (AnalyticsConstants.USER_EMAIL, _email));

    /// <summary>
    /// Each currency becomes a parameter of its own, and one without a value is sent as null. An id
    /// found in both maps ends up with the fiat amount, since later parameters overwrite earlier
    /// ones.
    /// </summary>
    public void OpenMeta(string _source) => SendEvent(AnalyticsConstants.META_OPEN,
    [
        (AnalyticsConstants.OPEN_FROM, _source),
        (AnalyticsConstants.PROFILE_LEVEL, model.level.Value),
        (AnalyticsConstants.PROFILE_EXP, model.totalExp.Value),
        .. model.currencies.Select(currency => (AnalyticsConstants.RESOURCE_PREFIX + currency.Key, (object?)currency.Value.Value?.amount)),
        .. model.fiatCurrencies.Select(currency => (AnalyticsConstants.RESOURCE_PREFIX + currency.Key, (object?)currency.Value.Value?.amount)),
    ]);

    public void OpenChest(string _chestId, int _count) => SendEvent(AnalyticsConstants.META_OPEN_CHEST,
        (AnalyticsConstants.CHEST_ID, _chestId), (AnalyticsConstants.OPEN_COUNT, _count));

    public void AbTestChanged()
    {
        // A missing config and a missing name or group all come out as NONE_AB_TEST, so the event
        // is sent in any case.
        var test = configService.GetConfig<AbTestClientData>(ConfigsNames.AB_TEST_CLIENT_DATA);
        SendEvent(AnalyticsConstants.META_AB_TEST,
            (AnalyticsConstants.AB_TEST_NAME, test?.abTestName ?? AnalyticsConstants.NONE_AB_TEST),
            (AnalyticsConstants.AB_TEST_GROUP, test?.abTestGroup ?? AnalyticsConstants.NONE_AB_TEST));
    }

    public void ChangedWindow(Controllers _prevController, Windows _prevWindow, Controllers _newController, Windows _newWindow)
    {
        // Controller and window are compared as a pair, so the same window under another
        // controller is a change. The blocking screen is left out only as a destination; as a
        // source it would be reported.
        if (_newWindow == Windows.BLOCKING_SCREEN || (_prevController, _prevWindow) == (_newController, _newWindow)) return;
        SendEvent(AnalyticsConstants.META_WINDOWS,
            (AnalyticsConstants.SOURCE_WINDOW_ID, NameOf(_prevWindow)), (AnalyticsConstants.SOURCE_WINDOW_TYPE, GetWindowType(_prevController)),
            (AnalyticsConstants.DESTINATION_WINDOW_ID, NameOf(_newWindow)),
                (AnalyticsConstants.DESTINATION_WINDOW_TYPE, GetWindowType(_newController)));
    }

    public void HostProjectStateChanged(string _gameId, HostGameAnalyticsAction _action) => SendEvent(AnalyticsConstants.META_PROJECTS,
        (AnalyticsConstants.PROJECT_ID, _gameId), (AnalyticsConstants.PROJECT_ACTION, NameOf(_action)));

    public void ProfileLevelUp(int _newLevel) => SendEvent(AnalyticsConstants.META_LVL_UP, (AnalyticsConstants.USER_LEVEL, _newLevel));

    /// <summary>
    /// ResourceAdded sends the same event for experience rewards, with the level taken from the
    /// model instead of passed in, so a change to the parameters concerns both places.
    /// </summary>
    public void GainProfileExp(string _sourceType, string _sourceId, int _amount, string _currentLvl) => SendEvent(AnalyticsConstants.META_EXP_GAIN,
        (AnalyticsConstants.SOURCE_TYPE, _sourceType), (AnalyticsConstants.SOURCE_ID, _sourceId),
        (AnalyticsConstants.AMOUNT, _amount), (AnalyticsConstants.LEVEL, _currentLvl));

    public void ProfileChange(string _changeType, string _oldValue, string _newValue) => SendEvent(AnalyticsConstants.META_PROFILE_CHANGES,
        (AnalyticsConstants.CHANGE_TYPE, _changeType), (AnalyticsConstants.OLD_VALUE, _oldValue), (AnalyticsConstants.NEW_VALUE, _newValue));

    public void ClickerProgress(int _level, int _point, string _action) => SendEvent(AnalyticsConstants.META_CLICKER_PROGRESS,
        (AnalyticsConstants.CLICKER_LEVEL, _level), (AnalyticsConstants.CLICKER_POINT, _point), (AnalyticsConstants.CLICKER_ACTION, _action));

    public void GeneratorClaim(int _level, long _time, string _type) => SendEvent(AnalyticsConstants.META_GENERATOR_CLAIM,
        (AnalyticsConstants.GENERATOR_TYPE, _type), (AnalyticsConstants.GENERATION_TIME, _time), (AnalyticsConstants.GENERATOR_PLAYER_LEVEL, _level));

    public void ClickerBoostClaim(int _multiplier, int _duration) => SendEvent(AnalyticsConstants.META_CLICKER_BOOST,
        (AnalyticsConstants.BOOST_VALUE, _multiplier), (AnalyticsConstants.BOOST_DURATION, _duration));

    public void Attribution(string _source, string _campaign, string _attributionId) => SendEvent(AnalyticsConstants.META_ATTRIBUTION,
        (AnalyticsConstants.ATTRIBUTION_SOURCE, _source), (AnalyticsConstants.ATTRIBUTION_CAMPAIGN, _campaign),
        (AnalyticsConstants.ATTRIBUTION_ID, _attributionId));

    public void InitFinished(string _activeHost, long _ping) => SendEvent(AnalyticsConstants.META_SERVER_EVENT,
        (AnalyticsConstants.SERVER_ID, _activeHost), (AnalyticsConstants.PING, _ping));

    public void AdsWatched(string _placementId, string _metaPlacementId, string _watchId, string _source) => SendEvent(AnalyticsConstants.META_ADS,
        (AnalyticsConstants.PLACEMENT_ID, _placementId), (AnalyticsConstants.META_PLACEMENT_ID, _metaPlacementId),
        (AnalyticsConstants.WATCH_ID, _watchId), (AnalyticsConstants.SOURCE, _source));

    public void AdsLoaded(bool _isError)
    {
        // The test for equality makes the error event go out once: after 7 successes the tenth
        // failure sends 7, and the eleventh sends nothing.
        if (!_isError) m_adsLoadSuccessSessionCounter++;
        else if (++m_adsLoadErrorsSessionCounter == ERRORS_TO_REPORT)
            SendEvent(AnalyticsConstants.META_ADS_ERROR_EVENT, (AnalyticsConstants.SUCCESS_ADS_LOADED, m_adsLoadSuccessSessionCounter));
    }

    /// <summary>Comes when the program ends, so it can't wait for a frame, and the library may have put its events away already.</summary>
    public void AdsSessionStats()
    {
        LogEvent(AnalyticsConstants.META_ADS_SESSION_STATISTIC_EVENT,
            (AnalyticsConstants.SUCCESS_ADS_LOADED, m_adsLoadSuccessSessionCounter),
                (AnalyticsConstants.ERROR_ADS_LOADED, m_adsLoadErrorsSessionCounter));
        // Saving has to follow the call above, or the statistic would come too late for it. The
        // pattern passes over a library that isn't initialized or doesn't have the internal
        // interface.
        if (AVAnalytics.MetaInstance is IAVAnalyticsInternal { initialized: true } library) library.SaveEvents();
    }

    public void MetaLoading(bool _isFirstLoading, float _percentage, List<(string Name, long Time)>? _steps)
    {
        // Null steps give undefined with -1 and an empty list gives undefined with 0, so the two
        // can be told apart in the event.
        var last = _steps is { Count: > 0 } ? _steps[^1] : ("undefined", _steps == null ? -1 : 0);
        // Steps a 100, b 50 and a 30 give a loading time of 180, a as the last step with 30, and
        // the parameters a = 130 and b = 50. Step names turn into parameter keys, so a name equal
        // to one of the keys above would replace its value.
        SendEvent(AnalyticsConstants.META_LOADING_EVENT,
        [
            (AnalyticsConstants.LOADING_TYPE, _isFirstLoading ? AnalyticsConstants.FIRST_LOADING_TYPE : AnalyticsConstants.NOT_FIRST_LOADING_TYPE),
            (AnalyticsConstants.PERCENTAGE, _percentage),
            (AnalyticsConstants.LOADING_TIME, _steps?.Sum(step => step.Time) ?? -1L),
            (AnalyticsConstants.STEP_ID, last.Item1),
            (AnalyticsConstants.STEP_LOADING_TIME, last.Item2),
            // A step that had to be repeated counts with all its attempts.
            .. (_steps ?? []).GroupBy(step => step.Name, (name, steps) => (name, (object?)steps.Sum(step => step.Time))),
        ]);
    }

    /// <summary>
    /// The caller builds the parameters before this runs, so they hold the values at the moment of
    /// the report, while the basic ones are read after the wait. The caller goes on at once and
    /// doesn't learn whether the event was sent.
    /// </summary>
    private void SendEvent(string name, params (string Key, object? Value)[] parameters) => SendEventAsync(name, parameters).Forget();

    private async Task SendEventAsync(string name, (string Key, object? Value)[] parameters)
    {
        await Wait.Frame();
        LogEvent(name, parameters);
    }

    private void LogEvent(string name, params (string Key, object? Value)[] parameters)
    {
        // Checked only after the frame, so an event still goes out if the library becomes
        // initialized during the wait. Otherwise it is dropped, not kept for later.
        if (!AVAnalytics.MetaInstance.initialized)
        {
            LogService.LogMessage($"Cant send event {name} before analytics ready", nameof(AnalyticsService));
            return;
        }
        var values = CreateBasicParams();
        // Unlike Add, the indexer doesn't throw on a key that is already there: the last value
        // wins, even over a basic parameter.
        foreach (var (key, value) in parameters) values[key] = value;
        AVAnalytics.MetaInstance.LogEvent(name, values);
        LogService.LogMessage($"Log event {name} with params:\n" + string.Join("\n", values.Select(v => $"{v.Key}: {v.Value}")),
            nameof(AnalyticsService));
    }

    /// <summary>
    /// Makes a new dictionary for each event, because LogEvent writes the event's own parameters
    /// into it; a shared one would carry them over to the next event.
    /// </summary>
    private Dictionary<string, object?> CreateBasicParams() => new()
    {
        [AnalyticsConstants.APP_ID] = hostId,
        [AnalyticsConstants.PLAYER_ID] = hostPlayerId,
        [AnalyticsConstants.META_ID] = model.playerId.Value,
        [AnalyticsConstants.META_SESSION_ID] = metaSessionId,
        [AnalyticsConstants.APP_VERSION] = LodestarAPI.version,
        [AnalyticsConstants.META_VERSION] = MetaVersion.Current.ToString(3),
        [AnalyticsConstants.IS_HOST_PROD_VERSION] = isProdVersion,
        [AnalyticsConstants.META_SERVER] = NetworkPaths.currentHost,
    };

    private static int GetTime() => (int)DateTimeOffset.UtcNow.ToUnixTimeSeconds();

    private static string NameOf<T>(T value) where T : struct, Enum => value.ToString().ToLowerInvariant();

    /// <summary>
    /// Controllers not named here count as full screen, so a new one that shows popups has to be
    /// added to the list.
    /// </summary>
    private static string GetWindowType(Controllers controller) => controller switch
    {
        Controllers.NONE => AnalyticsConstants.NONE_WINDOWS_TYPE,
        Controllers.POPUPS_CONTROLLER or Controllers.EVENTS_CONTROLLER or Controllers.QUESTS_CONTROLLER or Controllers.HELP_CONTROLLER =>
            AnalyticsConstants.POPUP_WINDOWS_TYPE,
        _ => AnalyticsConstants.FULLSCREEN_WINDOWS_TYPE,
    };

    /// <summary>
    /// Only logs; the caller has to leave out the event itself. The entries carry the name
    /// AnalyticsService rather than this class's, so that is the one to search the log for.
    /// </summary>
    private static void LogMissing(string eventName, string reason) =>
        LogService.LogError($"Cant send event {eventName} because {reason}", nameof(AnalyticsService));
}
