using Quarry.Engine;

namespace Ambervale.AdNetworkSDK;

/// <summary>Starts a channel. When that fails, it tries again after ever longer pauses.</summary>
/// <param name="begin">Tries once to start the channel.</param>
/// <param name="listener">Hears of every try that failed, and of the one that succeeded.</param>
public sealed class AdStarter(Action<IAdInitializationListener> begin, IAdInitializationListener listener) : IAdInitializationListener
{
    private readonly GrowingPause m_pause = new(1, 60);

    public void Start() => begin(this);

    public void OnInitializationComplete() => listener.OnInitializationComplete();

    public void OnInitializationWarning(InitializationWarningType warningType, string message) =>
        listener.OnInitializationWarning(warningType, message);

    public void OnInitializationError(InitializationErrorType errorType, string message)
    {
        if (errorType == InitializationErrorType.SDK_ALREADY_INITIALIZED)
        {
            listener.OnInitializationComplete();
            return;
        }
        listener.OnInitializationError(errorType, message);
        StartLater().Forget(this);
    }

    private async Task StartLater()
    {
        await m_pause.Wait();
        Start();
    }
}
