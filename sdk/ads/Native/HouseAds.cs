using Quarry.Engine;

namespace Ambervale.AdNetworkSDK.Native;

/// <summary>The library where no system brings one. It has nothing to show yet.</summary>
internal sealed class HouseAds : INativeAdSdk
{
    private static readonly NativeError s_nothing = new("NO_FILL", "There is no advertisement");

    public void Initialize(string gameId, bool isTest, bool isSsp, Action done, Action<NativeError> failed) => MainThread.Post(done);

    public void Load(AdType adType, Action<string> loaded, Action<NativeError> failed) => MainThread.Post(() => failed(s_nothing));

    public void Show(string id, Action<NativeShowState> changed, Action<NativeError> failed) => MainThread.Post(() => failed(s_nothing));

    public void ShowBanner(string id, Action shown, Action<NativeError> failed) => MainThread.Post(() => failed(s_nothing));

    public void HideBanner(string? id, Action hidden, Action<NativeError> failed) => MainThread.Post(() => failed(s_nothing));
}
