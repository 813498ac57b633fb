using System.Collections;
using Quarry.Engine;

namespace Ambervale.AdNetworkSDK;

internal enum WaterfallInitializationState
{
    AVAD_SDK_INITIALIZE = 0,
    OTHER_SDK_INITIALIZE = 1,
}

/// <summary>
/// Starts a channel's connectors. The SDK's own connector comes first, and without it the channel fails. The others start
/// together, and each of them may fail.
/// </summary>
/// <param name="finish">Hears whether the channel can be used, before the listener does.</param>
internal sealed class SDKInitializeListener(
    IReadOnlyList<ISdkConnector> connectors, IAdInitializationListener? listener, Action<bool> finish, bool isMeta) : IAdInitializationListener
{
    /// <summary>Seconds until a network that says nothing counts as failed.</summary>
    private const float Patience = 15;

    private WaterfallInitializationState m_state;
    private int m_successCount;
    private int m_errorCount;

    public void Initialize()
    {
        if (connectors.FirstOrDefault(IsOwn) is { } own) Start(own);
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
            // The hub shares the other connectors with the game's channel, which has started them.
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
        foreach (var connector in connectors.Where(c => !IsOwn(c)).ToList()) Start(connector);
    }

    private void Start(ISdkConnector connector)
    {
        var answer = new FirstAnswer(this);
        try
        {
            connector.Initialize(answer);
        }
        catch (Exception e)
        {
            answer.OnInitializationError(InitializationErrorType.UNKNOWN, e.Message);
        }
        StaticCoroutine.StartCoroutine(answer.Await());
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

    /// <summary>
    /// Passes on only the first answer of a network. Silence counts as a failure, so that no network can hold up the others.
    /// </summary>
    private sealed class FirstAnswer(IAdInitializationListener hearer) : IAdInitializationListener
    {
        private bool m_isGiven;

        public void OnInitializationComplete()
        {
            if (Give()) hearer.OnInitializationComplete();
        }

        public void OnInitializationError(InitializationErrorType errorType, string message)
        {
            if (Give()) hearer.OnInitializationError(errorType, message);
        }

        public void OnInitializationWarning(InitializationWarningType warningType, string message) { }

        public IEnumerator Await()
        {
            var end = Time.RealNow + Patience;
            while (!m_isGiven && Time.RealNow < end) yield return null;
            OnInitializationError(InitializationErrorType.UNKNOWN, "The network doesn't answer");
        }

        private bool Give() => !m_isGiven && (m_isGiven = true);
    }
}
