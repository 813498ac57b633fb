using Ambervale.AdNetworkSDK.Cache;
using Ambervale.AdNetworkSDK.Model;
using Ambervale.AdNetworkSDK.Rest;
using Quarry.Engine;

namespace Ambervale.AdNetworkSDK.Mraid;

/// <summary>Shows a page with a button for everything that bought pages may ask of their container.</summary>
public sealed class MraidTestPage : IAdLoadListener
{
    private const string ID = "container_test";

    private readonly IAdShowListener m_listener;
    private readonly MraidController m_controller;

    public MraidTestPage(IAdShowListener listener)
    {
        m_listener = listener;
        var cache = CacheService.Of(isMeta: false);
        cache.SaveMraidCreative(ID, Resources.testMraid);
        var data = new MraidData { m_id = ID, m_adType = AdType.REWARDED, m_isRewarded = true, m_w = (int)Screen.Width, m_h = (int)Screen.Height };
        m_controller = MraidController.Build(new SceneObject(nameof(MraidTestPage)), "file:" + cache.GetMraidFilePath(ID),
            data, isMeta: false, this, new BaseRestController());
    }

    void IAdLoadListener.OnLoadComplete(AdType adType) => m_controller.ShowWebView(m_listener, BannerPosition.CENTERED);

    void IAdLoadListener.OnLoadError(AdType adType, LoadErrorType errorType, string message) =>
        m_listener.OnShowError(adType, ShowErrorType.UNKNOWN, message);
}
