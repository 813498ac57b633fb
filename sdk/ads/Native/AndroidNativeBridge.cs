namespace Ambervale.AdNetworkSDK.Native;

/// <summary>Speaks with the native library for one channel, and remembers what it has loaded.</summary>
internal sealed class AndroidNativeBridge(AdNetworkWorkParams workParams, INativeAdSdk sdk)
{
    private readonly Dictionary<AdType, Queue<string>> m_loadedIds =
        AdNetworkConnectorConstants.AVAILABLE_AD_TYPES.ToDictionary(t => t, _ => new Queue<string>());

    private string? m_currentBannerId;

    public bool isInitialized { get; private set; }

    public bool isInitializeStarted { get; private set; }

    public void Init(IAdInitializationListener listener)
    {
        if (isInitialized)
        {
            listener.OnInitializationError(InitializationErrorType.SDK_ALREADY_INITIALIZED, ErrorDescription.SDK_ALREADY_INITIALIZED);
            return;
        }
        if (isInitializeStarted)
        {
            listener.OnInitializationError(
                InitializationErrorType.INITIALIZE_PROCESS_ALREADY_STARTED, ErrorDescription.INITIALIZE_PROCESS_ALREADY_STARTED);
            return;
        }
        isInitializeStarted = true;
        Call(() => sdk.Initialize(workParams.m_gameId, workParams.m_test, workParams.m_isSspEnabled, () =>
        {
            (isInitialized, isInitializeStarted) = (true, false);
            listener.OnInitializationComplete();
        }, error => Fail($"{error.Name}: {error.Message}")), Fail);

        void Fail(string message)
        {
            isInitialized = isInitializeStarted = false;
            listener.OnInitializationError(InitializationErrorType.UNKNOWN, message);
        }
    }

    public void Load(AdType adType, IAdLoadListener listener)
    {
        if (!m_loadedIds.TryGetValue(adType, out var ids))
        {
            listener.OnLoadError(adType, LoadErrorType.NOT_SUPPORTED_AD_TYPE, NotSupported(adType));
            return;
        }
        Call(() => sdk.Load(adType, id =>
        {
            // Before the listener hears of it, since it may show the advertisement at once.
            ids.Enqueue(id);
            listener.OnLoadComplete(adType);
        }, error => Fail(Describe(error))), Fail);

        void Fail(string message) => listener.OnLoadError(adType, LoadErrorType.UNKNOWN, message);
    }

    public void Show(AdType adType, IAdShowListener listener)
    {
        if (!m_loadedIds.TryGetValue(adType, out var ids))
        {
            listener.OnShowError(adType, ShowErrorType.NOT_SUPPORTED_AD_TYPE, NotSupported(adType));
            return;
        }
        if (!ids.TryDequeue(out var id))
        {
            listener.OnShowError(adType, ShowErrorType.NO_LOADED_CONTENT, "No loaded content found");
            return;
        }
        if (adType == AdType.BANNER)
        {
            m_currentBannerId = id;
            Call(() => sdk.ShowBanner(id, () => listener.OnShowStart(AdType.BANNER), error => Fail(Describe(error))), Fail);
            return;
        }
        Call(() => sdk.Show(id, state =>
        {
            if (state == NativeShowState.START) listener.OnShowStart(adType);
            else if (state == NativeShowState.SKIP) Complete(listener, adType, ShowCompletionState.SHOW_COMPLETE_BY_SKIP_BUTTON, id);
            else Complete(listener, adType, ShowCompletionState.SHOW_COMPLETE_BY_CLOSE_BUTTON, id);
        }, error => Fail(Describe(error))), Fail);

        void Fail(string message) => listener.OnShowError(adType, ShowErrorType.UNKNOWN, message);
    }

    public void HideBanner(IAdShowListener listener)
    {
        var id = m_currentBannerId;
        Call(() => sdk.HideBanner(id, () =>
        {
            m_currentBannerId = null;
            Complete(listener, AdType.BANNER, ShowCompletionState.SHOW_COMPLETE_BY_CLOSE_BUTTON, id);
        }, error => Fail(Describe(error))), Fail);

        void Fail(string message) => listener.OnShowError(AdType.BANNER, ShowErrorType.UNKNOWN, message);
    }

    private static void Complete(IAdShowListener listener, AdType adType, ShowCompletionState state, string? id) =>
        listener.OnShowComplete(adType, state, AdNetworkConnectorConstants.SDK_ID, id);

    private static string Describe(NativeError error) => $"[{error.Id ?? "null_key"}] {error.Name}: {error.Message}";

    private static string NotSupported(AdType adType) => $"Ad type {adType} not supported";

    private static void Call(Action call, Action<string> failed)
    {
        try
        {
            call();
        }
        catch (Exception e)
        {
            failed(e.Message);
        }
    }
}
