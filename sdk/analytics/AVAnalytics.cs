namespace Ambervale.Analytics;

/// <summary>The way in: one instance for the game's events and one for the hub's, each with its own key, user and file.</summary>
public static class AVAnalytics
{
    private static readonly Lock s_lock = new();
    private static AVAnalyticsInstance? s_instance;
    private static AVAnalyticsInstance? s_metaInstance;

    public static Version Version { get; } = typeof(AVAnalytics).Assembly.GetName().Version!;

    public static IAVAnalytics Instance => Get(ref s_instance);

    public static IAVAnalytics MetaInstance => Get(ref s_metaInstance);

    /// <summary>As after a start of the program.</summary>
    internal static void Reset()
    {
        s_instance = s_metaInstance = null;
        AVAnalyticsComponent.Reset();
    }

    private static AVAnalyticsInstance Get(ref AVAnalyticsInstance? instance)
    {
        lock (s_lock)
        {
            if (instance == null) Build();
            return instance!;
        }
    }

    private static void Build()
    {
        var logger = new AVAnalyticsLogger();
        var json = CreateJsonProxy(logger);
        var attribution = new AttributionDataProvider();
        var shared = new SharedServices(logger, json, attribution, new AttributionConnector(attribution, logger, json), TimeUtils.Timestamp);
        s_instance = new AVAnalyticsInstance(shared, isMeta: false);
        s_metaInstance = new AVAnalyticsInstance(shared, isMeta: true);
    }

    private static JsonProxy CreateJsonProxy(AVAnalyticsLogger logger)
    {
        try
        {
            return new JsonProxy();
        }
        catch (Exception e)
        {
            logger.LogError(LoggerContext.INITIALISATION, "Can not create IJsonProxy instance.\n" + e.Message);
            throw new InvalidOperationException("Can not create IJsonProxy instance", e);
        }
    }
}

/// <summary>What both instances use. The session is the same for both, and lasts as long as the program runs.</summary>
internal sealed record SharedServices(
    AVAnalyticsLogger Logger, IJsonProxy Json, AttributionDataProvider Attribution, AttributionConnector AttributionConnector, int SessionId);
