/*
 * Turns each callback of the three advertising listeners into one line of text and appends it to a
 * single list, so that tests can compare the wording as well as the order of events. Errors of
 * loading and of showing share one format: the type of ad, the error, then the message.
 */
using Ambervale.AdNetworkSDK;

namespace Quarry.Sdk.Tests.Ads;

/// <summary>Writes down everything that it is told.</summary>
public sealed class Listener : IAdInitializationListener, IAdLoadListener, IAdShowListener
{
    public List<string> Heard { get; } = [];

    /// <summary>
    /// Gives an empty string while nothing was heard, so an early comparison fails with a readable
    /// difference instead of throwing.
    /// </summary>
    public string Last => Heard.LastOrDefault() ?? "";

    public void OnInitializationComplete() => Heard.Add("ready");

    public void OnInitializationError(InitializationErrorType errorType, string message) => Heard.Add($"{errorType}: {message}");

    public void OnInitializationWarning(InitializationWarningType warningType, string message) => Heard.Add($"{warningType}: {message}");

    public void OnLoadComplete(AdType adType) => Heard.Add($"loaded {adType}");

    public void OnLoadError(AdType adType, LoadErrorType errorType, string message) => Heard.Add($"{adType} {errorType}: {message}");

    public void OnShowStart(AdType adType) => Heard.Add($"started {adType}");

    public void OnShowComplete(AdType adType, ShowCompletionState state, string? platformId, string? validationId) =>
        Heard.Add($"{adType} {state} {platformId} {validationId}");

    public void OnShowError(AdType adType, ShowErrorType errorType, string message) => Heard.Add($"{adType} {errorType}: {message}");
}
