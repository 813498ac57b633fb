/*
 * Builds the parts of one analytics channel, configures them and takes in its events. Create must
 * come first, then Setup; until Setup succeeds, Log drops each event with a warning. LogEvent
 * sorts by name: attribution messages go to the shared connector, while system and custom events
 * go through the checks in Log into the events manager, after which the sender is asked to try.
 * The logger, the JSON proxy, the attribution parts and the session are shared with the other
 * instance, the rest belongs to this one.
 */
using Quarry.Engine;

namespace Ambervale.Analytics;

/// <summary>The analytics of the game or of the hub, with the parts that belong to this instance alone.</summary>
internal sealed class AVAnalyticsInstance(SharedServices shared, bool isMeta) : IAVAnalyticsInternal
{
    private readonly AVAnalyticsLogger m_logger = shared.Logger;
    private readonly EventsProxy m_eventsProxy = new();
    /// <summary>
    /// The parts from here on are null until Create has run, so members that use them directly,
    /// such as AddTag or RegisterEvent, must not be called earlier.
    /// </summary>
    private AVAnalyticsNetManager m_netManager = null!;
    private DeviceInfoProvider m_deviceInfoProvider = null!;
    private EventsManager m_eventsManager = null!;
    private SendConditionsChecker m_checker = null!;
    private InstallationStatusManager m_installationStatus = null!;
    private RecordBuilder m_recordBuilder = null!;
    private EventsSender m_sender = null!;
    private CustomEventRegistry m_registry = null!;
    private PersistentStorageManager m_storage = null!;
    private AVAnalyticsAppMediatorComponent m_appMediator = null!;
    /// <summary>
    /// When true, custom events pass only if they and their properties are registered. System
    /// events are exempt.
    /// </summary>
    private bool m_isStrict;

    public bool created { get; private set; }

    public bool initialized { get; private set; }

    public IAVAnalyticsEventsProxy EventsProxy => m_eventsProxy;

    public string InstallationId { set => m_deviceInfoProvider.InstallationId = value; }

    public void Create(SceneObject container)
    {
        // The user, the installation status and the stored events all take this prefix, which
        // keeps the data of the game and the hub apart.
        var prefix = isMeta ? ResourcePaths.META_STORAGE_NAME_PREFIX : ResourcePaths.DEFAULT_STORAGE_NAME_PREFIX;
        m_netManager = new AVAnalyticsNetManager(m_logger, shared.Json);
        m_deviceInfoProvider = new DeviceInfoProvider(new BaseDeviceInfo(), isMeta);
        // The manager, the checker and the sender get the same proxy that callers see through
        // EventsProxy, so all of them must share this one object.
        m_eventsManager = new EventsManager(m_eventsProxy, m_logger, new GeoDataProvider());
        m_checker = new SendConditionsChecker(m_eventsManager, m_eventsProxy);
        var userManager = new UserManager(prefix);
        m_installationStatus = new InstallationStatusManager(prefix);
        m_recordBuilder = new RecordBuilder(m_deviceInfoProvider, shared.Attribution, userManager, shared.Json);
        m_sender = new EventsSender(m_netManager, m_recordBuilder, m_eventsManager, m_logger, m_checker, userManager, m_eventsProxy);
        m_registry = new CustomEventRegistry(m_logger);
        m_storage = new PersistentStorageManager(m_eventsManager, m_recordBuilder, m_logger, prefix);
        m_appMediator = container.AddComponent<AVAnalyticsAppMediatorComponent>();
        // One bridge is enough, since it reports to AVAnalytics.Instance, which is the game's
        // instance.
        if (!isMeta) container.AddComponent<AVAnalyticsAttributionBridge>();
        created = true;
    }

    public void Setup(IAVAnalyticsConfiguration configuration)
    {
        if (!created)
        {
            m_logger.LogError(LoggerContext.SETUP, "Cant Setup AVAnalyticsInstance before create it!");
            return;
        }
        var limits = new AVAnalyticsSystemConfiguration();
        m_isStrict = limits.SendOnlyRegisteredEventsAndParams;
        // Both instances write to the same logger, so only the game's configuration may set it up.
        // This happens before the check, and so even for a configuration that is then refused.
        if (!isMeta) m_logger.Setup(configuration);
        // A mistake leaves initialized as it was. After a first Setup that fails, Log therefore
        // keeps refusing events.
        if (AVAnalyticsConfigurationValidator.FindMistake(configuration, limits) is { } mistake)
        {
            m_logger.LogError(LoggerContext.SETUP, "Configuration error: " + mistake);
            return;
        }
        m_netManager.Setup(configuration, limits);
        m_eventsManager.Setup(shared.SessionId, limits);
        m_checker.Setup(configuration);
        m_recordBuilder.Setup(configuration);
        m_registry.Setup(limits);
        // The status is read here before the next line stores true. In the other order the
        // mediator would be told of an installation even on the very first run.
        m_appMediator.Setup(configuration, isMeta, m_installationStatus.GetInstallationStatus(), new BasePropertyCollectorDataProvider());
        m_installationStatus.SaveInstallationStatus(true);
        initialized = true;
    }

    public void LogPurchase(string currency, float value) => LogPurchase(currency, value, []);

    /// <summary>
    /// The caller's map is copied and stays unchanged. It must not be null, nor already hold "curr"
    /// or "value": the initialiser adds these keys, and a duplicate throws an ArgumentException.
    /// </summary>
    public void LogPurchase(string currency, float value, Dictionary<string, object?> parameters) =>
        Log(SystemEventTypes.APP_IAP, AVAnalyticsEventType.SYSTEM,
            new Dictionary<string, object?>(parameters) { { "curr", currency }, { "value", value } });

    /// <summary>
    /// Attribution messages skip Log, so they get through even before Setup has run. A name found
    /// in neither list counts as a custom event.
    /// </summary>
    public void LogEvent(string name, Dictionary<string, object?>? parameters = null)
    {
        if (SystemEventTypes.All.Contains(name))
        {
            // Runs before the event itself is added, so at a launch the stored events are merged
            // in ahead of the launch event. It needs the parts from Create, but not a finished
            // Setup.
            if (created) PrepareSystemEvent(name);
            Log(name, AVAnalyticsEventType.SYSTEM, parameters);
        }
        else if (AVAnalyticsAttributionInternalMessageType.All.Contains(name)) shared.AttributionConnector.ProcessEvent(name, parameters);
        else Log(name, AVAnalyticsEventType.USER_CUSTOM, parameters);
    }

    public ICustomEventRegistry RegisterEvent(string name) => m_registry.RegisterEvent(name);

    public ICustomEventRegistry RegisterEventProperty(string name) => m_registry.RegisterProperty(name);

    public IDeviceInfo GetDeviceInfo() => m_deviceInfoProvider.DeviceInfo;

    public void AddTag(string tag) => m_deviceInfoProvider.Tags.Add(tag);

    public List<AVAnalyticsEvent> GetEvents() => m_eventsManager.Events;

    /// <summary>
    /// Nobody waits for the sending, so the call returns without its result.
    /// </summary>
    public void SendEventsForced() => m_sender.SendEventsForced().Forget();

    public void SaveEvents() => m_storage.SaveEvents();

    public void LoadEvents()
    {
        // Null from the storage means there is nothing to merge. What the merge returns is set to
        // New, whatever status it was stored with.
        if (m_storage.LoadEvents() is { } events) m_eventsManager.UpdateEventsStatus(m_eventsManager.MergeEvents(events), EventStatus.New);
    }

    /// <summary>Keeps the waiting events on the disk while the program is paused, since the system may end it then.</summary>
    private void PrepareSystemEvent(string name)
    {
        if (name is SystemEventTypes.APP_DISABLE or SystemEventTypes.APP_EXIT) SaveEvents();
        if (name is SystemEventTypes.APP_ENABLE or SystemEventTypes.APP_LAUNCH) LoadEvents();
        // Has to follow the loading, so that events restored from the disk count as waiting too.
        if (name == SystemEventTypes.APP_LAUNCH && m_checker.HasEventsToSend) SendEventsForced();
    }

    private void Log(string name, AVAnalyticsEventType type, Dictionary<string, object?>? parameters)
    {
        if (!initialized)
        {
            m_logger.LogWarning(LoggerContext.SETUP, "Cant log events: AVAnalytics is not initialized.");
            return;
        }
        // A copy, since the caller may use the same map for its next event.
        var kept = parameters == null ? [] : new Dictionary<string, object?>(parameters);
        // Stands ahead of the other checks, so an event refused here never reaches the key check
        // or the serializer.
        if (type == AVAnalyticsEventType.USER_CUSTOM && m_isStrict && !IsRegistered(name, kept)) return;
        if (!m_netManager.CanSendEvents)
        {
            m_logger.LogWarning(LoggerContext.SETUP, "Cant log events: Api key is null or empty. Please check AVAnalytics settings.");
            return;
        }
        // The result is thrown away; only null matters, which means that the map can't be written.
        if (shared.Json.SerializeObject(kept, shared.Json.jsonSettings) == null)
        {
            // One event that can't be written would spoil the whole batch, and the file.
            m_logger.LogError(LoggerContext.EVENTS, $"The parameters of the event {name} can't be written.");
            return;
        }
        m_eventsManager.AddEvent(name, type, kept);
        m_logger.Log(LoggerContext.EVENTS, $"Added {(type == AVAnalyticsEventType.SYSTEM ? "system" : "custom user")} event {name}.");
        // The sender decides by itself whether to send now. The event is already with the manager,
        // so nothing here depends on the outcome.
        m_sender.TrySendEvents().Forget();
    }

    /// <summary>
    /// Names are checked first, then the values. Only a missing registration is explained in the
    /// log here; refused values just return false.
    /// </summary>
    private bool IsRegistered(string name, Dictionary<string, object?> parameters)
    {
        if (m_registry.IsEventAndPropertiesRegistered(name, parameters)) return m_registry.IsValidEventParams(parameters);
        m_logger.Log(
            LoggerContext.SETUP,
            "Strict events sending is turned on. You need to register event name with RegisterEvent and RegisterProperty methods.");
        return false;
    }
}
