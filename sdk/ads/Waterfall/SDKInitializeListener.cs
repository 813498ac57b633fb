namespace Ambervale.AdNetworkSDK;

internal enum WaterfallInitializationState
{
    AVAD_SDK_INITIALIZE = 0,
    OTHER_SDK_INITIALIZE = 1,
}

/// <summary>
/// Starts a channel's connectors: the SDK's own one first, without which there is no channel, then all others at once,
/// which may fail.
/// </summary>
/// <param name="finish">Told whether the channel is usable, before the caller hears of it.</param>
internal sealed class SDKInitializeListener(
    IReadOnlyList<ISdkConnector> connectors, IAdInitializationListener? listener, Action<bool> finish, bool isMeta) : IAdInitializationListener
{
    private WaterfallInitializationState m_state;
    private int m_successCount;
    private int m_errorCount;

    public void Initialize()
    {
        if (connectors.FirstOrDefault(IsOwn) is { } own) own.Initialize(this);
        else Fail(InitializationErrorType.AVAD_CONNECTOR_INITIALIZE_FAILED, ErrorDescription.AVAD_CONNECTOR_DOESNT_EXIST);
    }

    public void OnInitializationComplete()
    {
        if (m_state == WaterfallInitializationState.OTHER_SDK_INITIALIZE)
        {
            m_successCount++;
            CheckResult();
            return;
        }
        m_state = WaterfallInitializationState.OTHER_SDK_INITIALIZE;
        if (isMeta)
        {
            // The others are the game channel's, which started them.
            m_successCount = connectors.Count;
            CheckResult();
            return;
        }
        m_successCount++;
        InitializeOthers();
    }

    public void OnInitializationError(InitializationErrorType errorType, string message)
    {
        if (m_state == WaterfallInitializationState.AVAD_SDK_INITIALIZE)
        {
            Fail(errorType, message);
            return;
        }
        m_errorCount++;
        CheckResult();
    }

    public void OnInitializationWarning(InitializationWarningType warningType, string message) { }

    private static bool IsOwn(ISdkConnector connector) => connector.GetSdkId() == AdNetworkConnectorConstants.SDK_ID;

    private void InitializeOthers()
    {
        if (connectors.Count == 1)
        {
            CheckResult();
            return;
        }
        foreach (var connector in connectors.Where(c => !IsOwn(c)).ToList())
        {
            try
            {
                connector.Initialize(this);
            }
            catch (Exception e)
            {
                OnInitializationError(InitializationErrorType.UNKNOWN, e.Message);
            }
        }
    }

    private void CheckResult()
    {
        if (m_successCount + m_errorCount != connectors.Count) return;
        finish(true);
        if (listener == null) return;
        if (m_errorCount > 0)
        {
            StaticCoroutine.Deliver(() => listener.OnInitializationWarning(
                InitializationWarningType.NOT_ALL_CONNECTORS_WAS_INITIALIZED, WarningDescription.NOT_ALL_CONNECTORS_WAS_INITIALIZED));
        }
        StaticCoroutine.Deliver(listener.OnInitializationComplete);
    }

    private void Fail(InitializationErrorType errorType, string message)
    {
        finish(false);
        if (listener != null) StaticCoroutine.Deliver(() => listener.OnInitializationError(errorType, message));
    }
}
