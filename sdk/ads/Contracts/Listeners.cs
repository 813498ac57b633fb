namespace Ambervale.AdNetworkSDK;

public interface IAdInitializationListener
{
    void OnInitializationComplete();

    void OnInitializationError(InitializationErrorType errorType, string message);

    /// <summary>Something is missing, and the completion follows all the same.</summary>
    void OnInitializationWarning(InitializationWarningType warningType, string message);
}

public interface IAdLoadListener
{
    void OnLoadComplete(AdType adType);

    void OnLoadError(AdType adType, LoadErrorType errorType, string message);
}

public interface IAdShowListener
{
    void OnShowStart(AdType adType);

    /// <param name="platformId">The connector that showed it.</param>
    /// <param name="validationId">That connector's own id of what was shown.</param>
    void OnShowComplete(AdType adType, ShowCompletionState state, string? platformId, string? validationId);

    void OnShowError(AdType adType, ShowErrorType errorType, string message);
}
