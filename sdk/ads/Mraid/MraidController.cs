using System.Numerics;
using Ambervale.AdNetworkSDK.Cache;
using Ambervale.AdNetworkSDK.Model;
using Ambervale.AdNetworkSDK.Player;
using Ambervale.AdNetworkSDK.Rest;
using Quarry.Engine;

namespace Ambervale.AdNetworkSDK.Mraid;

/// <summary>
/// The container of one bought page: opens it unseen, shows it when it is wanted, and does what it asks for. Pages can lie
/// over one another; only the one in front is seen.
/// </summary>
public sealed partial class MraidController : Component
{
    private const int BannerWidth = 320;
    private const int BannerHeight = 50;

    private readonly Stack<WebViewComponent> m_webViewComponents = new();
    private WebViewComponent? m_currentWebViewComponent;
    private string m_url = "";
    private MraidData m_mraidData = new();
    private bool m_isMeta;
    private IAdLoadListener m_loadListener = null!;
    private IAdShowListener? m_showListener;
    private IRestController m_restController = null!;
    private Vector2 m_defaultSize;
    private bool m_rewardReceived;
    private bool m_expired;
    private bool m_loaded;
    private BannerPosition m_position;
    private PageExit? m_exit;

    public MraidData mraidData => m_mraidData;

    public bool IsVisible => m_currentWebViewComponent is { IsVisible: true };

    public bool IsBanner => m_mraidData.m_adType == AdType.BANNER;

    private AdType AdType => m_mraidData.m_adType;

    private CacheServiceInstance Cache => CacheService.Of(m_isMeta);

    private int Width => (int)m_defaultSize.X;

    private int Height => (int)m_defaultSize.Y;

    /// <param name="pool">The parent of the page's object. It survives changes of scene.</param>
    /// <param name="url">The address of the page.</param>
    public static MraidController Build(
        SceneObject pool, string url, MraidData data, bool isMeta, IAdLoadListener loadListener, IRestController restController)
    {
        var controller = new SceneObject("mraid_" + data.m_id, pool.Transform).AddComponent<MraidController>();
        (controller.m_url, controller.m_mraidData, controller.m_isMeta) = (url, data, isMeta);
        (controller.m_loadListener, controller.m_restController) = (loadListener, restController);
        controller.m_defaultSize = new Vector2(data.m_w, data.m_h);
        return controller;
    }

    public void ShowWebView(IAdShowListener listener, BannerPosition position)
    {
        Cache.MarkAsDisplayed(m_mraidData.m_id, isMraid: true);
        (m_showListener, m_position) = (listener, position);
        listener.OnShowStart(AdType);
        Send(MraidEvents.Viewable(true));
        if (IsBanner) m_currentWebViewComponent?.Resize(Home);
        m_currentWebViewComponent?.Show(true);
        ScreenHelper.LockScreenOrientation();
        TurnScreen();
    }

    /// <summary>Ends the advertisement, and tells the listener whether it was watched.</summary>
    public void Unload()
    {
        // Whoever waits for the page must hear that it has nothing to offer.
        if (!m_loaded && m_showListener == null)
        {
            Fail();
            return;
        }
        m_currentWebViewComponent?.Close();
        m_currentWebViewComponent = null;
        while (m_webViewComponents.TryPop(out var below)) below.Close();
        Cache.CleanCreativeCache(m_mraidData.m_id, isMraid: true);
        if (!m_expired)
        {
            var isWatched = AdType != AdType.REWARDED || m_rewardReceived;
            m_showListener?.OnShowComplete(
                AdType, isWatched ? ShowCompletionState.SHOW_COMPLETE_BY_CLOSE_BUTTON : ShowCompletionState.SHOW_COMPLETE_BY_SKIP_BUTTON,
                AdNetworkConnectorConstants.SDK_ID, m_mraidData.m_bidid);
        }
        if (m_showListener != null) ScreenHelper.UnlockScreenOrientation();
        Object.Destroy();
    }

    /// <summary>
    /// Ends the advertisement because it has expired. Returns false, and does nothing, while the player looks at it.
    /// </summary>
    public bool DestroyByExpire()
    {
        if (IsVisible) return false;
        m_expired = true;
        Unload();
        return true;
    }

    internal static JsResizeProperties Place(BannerPosition position, int width, int height) => new()
    {
        m_width = BannerWidth,
        m_height = BannerHeight,
        m_offsetX = position switch
        {
            BannerPosition.TOP_CENTER or BannerPosition.CENTERED or BannerPosition.BOTTOM_CENTER => (width - BannerWidth) / 2,
            BannerPosition.TOP_RIGHT or BannerPosition.CENTER_RIGHT or BannerPosition.BOTTOM_RIGHT => width - BannerWidth,
            _ => 0,
        },
        m_offsetY = position switch
        {
            BannerPosition.TOP_LEFT or BannerPosition.TOP_CENTER or BannerPosition.TOP_RIGHT => height - BannerHeight,
            BannerPosition.CENTERED or BannerPosition.CENTER_LEFT or BannerPosition.CENTER_RIGHT => height / 2 - BannerHeight / 2,
            _ => 0,
        },
    };

    internal void OnPageLoaded(bool isVisible)
    {
        Introduce(isVisible);
        Send(MraidEvents.Ready);
        OnContentLoaded(true);
    }

    internal void OnWebViewError()
    {
        // The next page may fail for the same reason, so the next advertisement shall be a film, unless only pages are ready.
        Cache.WantsFilm = Cache.GetActualLoadedIds(AdType).TrueForAll(ready => ready.m_isMraid);
        Fail();
    }

    protected override void OnStart()
    {
        // The screen may have had another shape when the page was bought, an evening ago.
        if (!IsBanner) m_defaultSize = Vector2.Truncate(Screen.Size);
        OpenView(m_url, Width, Height, isVisible: false);
    }

    protected override void OnUpdate()
    {
        if (m_defaultSize != Vector2.Truncate(Screen.Size))
        {
            m_defaultSize = Vector2.Truncate(Screen.Size);
            Send(MraidEvents.DefaultPosition(0, 0, Width, Height));
            if (IsBanner && IsVisible && !IsEnlarged) ResizeTo(Home);
        }
        if (m_orientationProperties.m_allowOrientationChange && m_shownOrientation is { } shown && shown != Screen.Orientation) SendOrientation();
        ShowExit(IsVisible && (!IsBanner || IsEnlarged));
    }

    protected override void OnApplicationFocus(bool focused)
    {
        if (IsVisible) Send(MraidEvents.Viewable(focused));
    }

    protected override void OnApplicationQuit()
    {
        // The player can't close the page any more, but has earned the reward.
        if (IsVisible && m_rewardReceived) Unload();
    }

    private void ShowExit(bool isNeeded)
    {
        if (isNeeded == (m_exit != null)) return;
        m_exit?.Object.Destroy();
        m_exit = isNeeded ? PageExit.Open(Object, hasOwnButton: m_expandProperties is not { m_isUseCustomClose: true }) : null;
        m_exit?.Pressed += Leave;
    }

    /// <summary>The player presses the button or Escape: an enlarged page shrinks again, any other closes.</summary>
    private void Leave()
    {
        if (m_exit!.IsWarning) Stay();
        else if (IsBanner || m_webViewComponents.Count > 0) CloseView();
        else if (AdType != AdType.REWARDED || m_rewardReceived) Unload();
        else
        {
            Send(MraidEvents.Viewable(false));
            m_exit.Warn(Unload, Stay);
        }
    }

    private void Stay()
    {
        m_exit!.HideWarning();
        Send(MraidEvents.Viewable(true));
    }

    private void OpenView(string url, int width, int height, bool isVisible)
    {
        m_currentWebViewComponent = new WebViewComponent(this);
        m_currentWebViewComponent.CreateWebView(url, width, height, isVisible);
    }

    private void OnContentLoaded(bool success)
    {
        if (!success)
        {
            Fail();
            return;
        }
        if (m_loaded) return;
        m_loaded = true;
        Cache.FinishLoading(m_mraidData.m_id, isMraid: true, success: true);
        m_loadListener.OnLoadComplete(AdType);
    }

    /// <summary>Ends a page that can't go on. A reward that was earned before is kept.</summary>
    private void Fail()
    {
        if (m_showListener != null && m_rewardReceived)
        {
            Unload();
            return;
        }
        Cache.FinishLoading(m_mraidData.m_id, isMraid: true, success: false);
        End();
        if (m_showListener != null) m_showListener.OnShowError(AdType, ShowErrorType.UNKNOWN, ErrorDescription.UNKNOWN);
        // Also when the page was loaded long ago: the game believes that an advertisement is ready.
        else m_loadListener.OnLoadError(AdType, LoadErrorType.WEBVIEW_CONTENT_NOT_LOADED, ErrorDescription.WEBVIEW_CONTENT_NOT_LOADED);
    }

    /// <summary>Closes the page after a failure and deletes its files. Otherwise it would be offered again.</summary>
    private void End()
    {
        Cache.CleanCreativeCache(m_mraidData.m_id, isMraid: true);
        if (m_showListener != null) ScreenHelper.UnlockScreenOrientation();
        m_currentWebViewComponent?.Close();
        foreach (var below in m_webViewComponents) below.Close();
        Object.Destroy();
    }

    private void Send(string script) => m_currentWebViewComponent?.Send(script);
}
