namespace Ambervale.AdNetworkSDK.Native;

/// <summary>How far a shown advertisement is. Exactly one of the last three ends it.</summary>
public enum NativeShowState
{
    START,
    CLOSE,
    COMPLETE,
    SKIP,
}

/// <param name="Id">The advertisement it speaks of, if it is known.</param>
public sealed record NativeError(string Name, string Message, string? Id = null);

/// <summary>
/// The maker's library for the system that the game runs on. It answers on the main thread, and never inside the call
/// that asked.
/// </summary>
public interface INativeAdSdk
{
    void Initialize(string gameId, bool isTest, bool isSsp, Action done, Action<NativeError> failed);

    /// <param name="loaded">Gets the id by which the advertisement can be shown, once.</param>
    void Load(AdType adType, Action<string> loaded, Action<NativeError> failed);

    void Show(string id, Action<NativeShowState> changed, Action<NativeError> failed);

    void ShowBanner(string id, Action shown, Action<NativeError> failed);

    void HideBanner(string? id, Action hidden, Action<NativeError> failed);
}
