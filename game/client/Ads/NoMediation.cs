/*
 * Answers initialization with success and every load or show with a failure. The answers are
 * posted to the main thread instead of being raised inside the call, as IMediationSdk demands, so
 * callers are through with their own work before they hear them.
 */
using Ambervale.AdNetworkSDK;
using Quarry.Engine;
using Quarry.Engine.Drawing;

namespace AV.Q4.Client;

/// <summary>The market where there is none: it opens, and has nothing to offer.</summary>
public sealed class NoMediation : IMediationSdk
{
    public event Action<bool>? Initialized;
    public event Action<AdType, string, string>? LoadFailed;
    public event Action<AdType, string, string>? DisplayFailed;

    // Without mediation these events never happen.
    public event Action<AdType, string>? Loaded { add { } remove { } }
    public event Action<AdType, string>? Displayed { add { } remove { } }
    public event Action<AdType, string>? Hidden { add { } remove { } }
    public event Action<string>? RewardReceived { add { } remove { } }

    public void SetExtraParameter(string key, string value) { }

    public void Initialize() => MainThread.Post(() => Initialized?.Invoke(true));

    public void Load(AdType adType, string adUnitId) => MainThread.Post(() => LoadFailed?.Invoke(adType, adUnitId, "No fill"));

    /// <summary>
    /// Goes through Load, so a banner fails with the same event as the other types.
    /// </summary>
    public void CreateBanner(string adUnitId, BannerPosition position, Color background) => Load(AdType.BANNER, adUnitId);

    public void CreateMrec(string adUnitId, BannerPosition position) => Load(AdType.MREC, adUnitId);

    /// <summary>
    /// Makes MediationConnector refuse rewarded ones and interstitials itself, so only other types
    /// get as far as Show.
    /// </summary>
    public bool IsReady(AdType adType, string adUnitId) => false;

    public void Show(AdType adType, string adUnitId) => MainThread.Post(() => DisplayFailed?.Invoke(adType, adUnitId, "No fill"));

    public void HideBanner(string adUnitId) { }
}
