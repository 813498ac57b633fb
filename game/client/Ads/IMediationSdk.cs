using Ambervale.AdNetworkSDK;
using Quarry.Engine.Drawing;

namespace AV.Q4.Client;

/// <summary>
/// A market of advertising networks, on systems that have one. Its events come on the main thread, and never inside the
/// call that asked. Ad units are known by their ids.
/// </summary>
public interface IMediationSdk
{
    /// <summary>With whether it worked.</summary>
    event Action<bool>? Initialized;

    event Action<AdType, string>? Loaded;

    /// <summary>With the reason last, as the next one of its kind.</summary>
    event Action<AdType, string, string>? LoadFailed;

    event Action<AdType, string>? Displayed;

    event Action<AdType, string, string>? DisplayFailed;

    event Action<AdType, string>? Hidden;

    event Action<string>? RewardReceived;

    void SetExtraParameter(string key, string value);

    void Initialize();

    /// <summary>For interstitials and rewarded ones.</summary>
    void Load(AdType adType, string adUnitId);

    void CreateBanner(string adUnitId, BannerPosition position, Color background);

    void CreateMrec(string adUnitId, BannerPosition position);

    bool IsReady(AdType adType, string adUnitId);

    void Show(AdType adType, string adUnitId);

    void HideBanner(string adUnitId);
}
