/*
 * Drives two separate channels of advertisements, one for the game and one for the hub, through
 * shared private methods that take the channel as an argument. Start collects the channel's
 * connectors by id, asks the server for their order, and hands the sorted ones to an
 * SDKInitializeListener. Load and Show answer with an error while the channel isn't initialized,
 * and otherwise give its sorted connectors to a new SDKLoadListener or SDKShowListener. Both
 * channels use m_restController, which Initialize fills before it calls Start, so InitMeta works
 * only once the game's channel is initialized.
 */
using Ambervale.AdNetworkSDK.Connector;
using Ambervale.AdNetworkSDK.Native;
using Ambervale.AdNetworkSDK.Rest;
using Quarry.Engine;
using Quarry.Engine.Logs;

namespace Ambervale.AdNetworkSDK;

/// <summary>
/// Advertisements for the game and, on a channel of its own, for the hub. Every call ends with a call of its listener, on
/// the main thread.
/// </summary>
public static class AdNetworkSDK
{
    private const string Tag = "[AD_NETWORK_SDK]";
    private const bool HAS_VIDEO = true;

    private static AdChannel s_game = new(isMeta: false);
    private static AdChannel s_meta = new(isMeta: true);
    /// <summary>
    /// Outlives the call of ShowBanner that set it: a later Show on the game's channel and
    /// HideBanner use it too.
    /// </summary>
    private static BannerPosition m_bannerPosition = BannerPosition.BOTTOM_CENTER;
    private static IRestController? m_restController;

    public static Version Version { get; } = typeof(AdNetworkSDK).Assembly.GetName().Version!;

    /// <summary>Starts the game's channel.</summary>
    /// <param name="connectors">Further advertising networks beside the SDK's own.</param>
    public static void Initialize(AdNetworkInitParams initParams, IAdInitializationListener listener, params ISdkConnector[]? connectors)
    {
        s_game.WorkParams = CreateWorkParams(initParams);
        if (Refuses(s_game, listener)) return;
        // Raised before the first request goes out, so that a second call during the wait for the
        // server is refused instead of starting the connectors twice.
        s_game.IsInitializing = true;
        LogService.SetLogger(new EngineConsoleLogger(), true);
        m_restController ??= new BaseRestController();
        s_game.Connectors.Clear();
        Start(s_game, connectors ?? [], listener);
    }

    /// <summary>Starts the hub's channel, which shares the game's further networks and so needs its channel first.</summary>
    public static void InitMeta(AdNetworkInitParams initParams, IAdInitializationListener listener)
    {
        if (!s_game.IsInitialized)
        {
            listener.OnInitializationError(InitializationErrorType.SDK_NOT_INITIALISED, ErrorDescription.NOT_INITIALIZED);
            return;
        }
        if (Refuses(s_meta, listener)) return;
        s_meta.WorkParams = CreateWorkParams(initParams);
        s_meta.IsInitializing = true;
        // The hub uses the very same connector objects as the game, except the one with SDK_ID.
        // Start makes an own one for the hub and stores it first, by id, so a connector passed
        // along with the same id would overwrite it.
        Start(s_meta, s_game.Connectors.Values.Where(c => c.GetSdkId() != AdNetworkConnectorConstants.SDK_ID), listener);
    }

    public static void Load(AdType adType, IAdLoadListener listener, string? placementId) => Load(s_game, adType, listener, placementId);

    public static void LoadMeta(AdType adType, IAdLoadListener listener, string? placementId) => Load(s_meta, adType, listener, placementId);

    public static void Show(AdType adType, IAdShowListener listener, string? placementId) =>
        Show(s_game, adType, listener, placementId, m_bannerPosition);

    public static void ShowMeta(AdType adType, IAdShowListener listener, string? placementId) =>
        Show(s_meta, adType, listener, placementId, BannerPosition.BOTTOM_CENTER);

    public static void ShowBanner(string? placementId, IAdShowListener listener, BannerPosition position)
    {
        m_bannerPosition = position;
        Show(AdType.BANNER, listener, placementId);
    }

    public static void HideBanner(string? placementId, IAdShowListener listener)
    {
        // Hiding is refused like showing: before the channel is initialized, the listener gets
        // OnShowError.
        if (CanShow(s_game, AdType.BANNER, listener))
            new SDKShowListener(s_game.Sorted, AdType.BANNER, listener, placementId, m_bannerPosition).HideBanner();
    }

    /// <summary>The sender of a log line.</summary>
    internal static string SetPrefix(string method) => $"{Tag}[{method}]";

    /// <summary>As after a start of the program.</summary>
    internal static void Reset(IRestController? restController = null)
    {
        (s_game, s_meta) = (new AdChannel(isMeta: false), new AdChannel(isMeta: true));
        m_bannerPosition = BannerPosition.BOTTOM_CENTER;
        m_restController = restController;
    }

    /// <summary>
    /// Returns true after telling the listener why. The choice of error matters to AdStarter, which
    /// takes SDK_ALREADY_INITIALIZED for success and tries again later after any other.
    /// </summary>
    private static bool Refuses(AdChannel channel, IAdInitializationListener listener)
    {
        if (channel.IsInitialized)
            listener.OnInitializationError(InitializationErrorType.SDK_ALREADY_INITIALIZED, ErrorDescription.SDK_ALREADY_INITIALIZED);
        else if (channel.IsInitializing)
        {
            listener.OnInitializationError(
                InitializationErrorType.INITIALIZE_PROCESS_ALREADY_STARTED, ErrorDescription.INITIALIZE_PROCESS_ALREADY_STARTED);
        }
        return channel.IsInitialized || channel.IsInitializing;
    }

    /// <summary>Without a web view, pages would be bought in vain.</summary>
    private static bool hasMraid => Mraid.WebViews.Create != null;

    /// <summary>
    /// hasMraid is read at each call, so the factory for web views has to be set before Initialize
    /// or InitMeta runs; setting it later doesn't change parameters already made.
    /// </summary>
    private static AdNetworkWorkParams CreateWorkParams(AdNetworkInitParams given) => new(
        given.m_gameId, given.m_autoLoadEnabled, given.m_adTypesForAutoLoad, HAS_VIDEO, hasMraid, given.m_isTestMode,
            isEditor: false, Application.Identifier, given.m_isSspEnabled);

    /// <summary>Asks the server for the order of the connectors, introduces the player, and starts the connectors.</summary>
    private static void Start(AdChannel channel, IEnumerable<ISdkConnector> connectors, IAdInitializationListener listener)
    {
        // A native implementation, when one is set, takes the place of AdNetworkConnector and gets
        // no m_restController.
        ISdkConnector own = NativeAdSdk.Create is { } create
            ? new AndroidNativeConnector(channel.WorkParams, create(channel.IsMeta))
            : new AdNetworkConnector(channel.WorkParams, m_restController!, channel.IsMeta);
        var ids = new ConnectorIds();
        foreach (var connector in connectors.Prepend(own))
        {
            ids.sdk.Add(connector.GetSdkId());
            channel.Connectors[connector.GetSdkId()] = connector;
        }
        m_restController!.SendGetSortedSdkIdRequest(ids, channel.WorkParams.m_gameId, channel.WorkParams.m_isSspEnabled, reply =>
        {
            channel.Sort(reply.m_connectorIds.sdk);
            if (channel.WorkParams.m_isSspEnabled) InitializeConnectors();
            else SendUserInfo();
        }, _ =>
        {
            // Without an order from the server, the ids of all the channel's connectors are used,
            // and the user info is sent whatever m_isSspEnabled says.
            channel.Sort(channel.Connectors.Keys);
            SendUserInfo();
        });

        // Success and failure lead to the same next step, so a lost request doesn't keep the
        // connectors from starting.
        void SendUserInfo() => m_restController!.SendUserInfoRequest(
            channel.WorkParams.m_gameId, channel.WorkParams.m_isSspEnabled, _ => InitializeConnectors(), _ => InitializeConnectors());

        void InitializeConnectors() => new SDKInitializeListener(channel.Sorted, listener, channel.FinishInitializing, channel.IsMeta).Initialize();
    }

    private static void Load(AdChannel channel, AdType adType, IAdLoadListener listener, string? placementId)
    {
        // Asked first, so that a channel that is still starting reports
        // INITIALIZATION_NOT_FINISHED and not NOT_INITIALIZED_ERROR.
        if (channel.IsInitializing)
            listener.OnLoadError(adType, LoadErrorType.INITIALIZATION_NOT_FINISHED, ErrorDescription.INITIALIZE_PROCESS_NOT_FINISHED);
        else if (!channel.IsInitialized) listener.OnLoadError(adType, LoadErrorType.NOT_INITIALIZED_ERROR, ErrorDescription.NOT_INITIALIZED);
        else new SDKLoadListener(channel.Sorted, adType, listener, placementId).Load();
    }

    private static void Show(AdChannel channel, AdType adType, IAdShowListener listener, string? placementId, BannerPosition position)
    {
        if (CanShow(channel, adType, listener)) new SDKShowListener(channel.Sorted, adType, listener, placementId, position).Show();
    }

    /// <summary>
    /// Not a mere question: when the answer is false, the listener has already had its error, so
    /// callers just stop.
    /// </summary>
    private static bool CanShow(AdChannel channel, AdType adType, IAdShowListener listener)
    {
        if (channel.IsInitializing)
            listener.OnShowError(adType, ShowErrorType.INITIALIZATION_NOT_FINISHED, ErrorDescription.INITIALIZE_PROCESS_NOT_FINISHED);
        else if (!channel.IsInitialized) listener.OnShowError(adType, ShowErrorType.NOT_INITIALIZED_ERROR, ErrorDescription.NOT_INITIALIZED);
        return channel is { IsInitialized: true, IsInitializing: false };
    }
}
