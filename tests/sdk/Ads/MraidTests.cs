/*
 * Drives web page ads from loading to closing with fakes at both ends: PageSeller answers each
 * request with a page, and View takes the place of the web view. Load brings an ad to the point
 * where it can be shown; the tests then play the page by raising the events of View, and read what
 * the listener heard, which views are visible or closed and which scripts ran. Views collect in
 * m_views in order of creation, so index 0 is the first page and index 1 an enlarged or reopened
 * one.
 */
using Ambervale.AdNetworkSDK;
using Ambervale.AdNetworkSDK.Cache;
using Ambervale.AdNetworkSDK.Connector;
using Ambervale.AdNetworkSDK.Model;
using Ambervale.AdNetworkSDK.Mraid;
using Ambervale.AdNetworkSDK.Rest;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Quarry.Sdk.Tests.Ads;

public sealed class MraidTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance of the class for each case, so fixture, listener, views and
    /// seller are never shared between cases.
    /// </summary>
    private readonly AdFixture m_fixture = new();
    private readonly Listener m_listener = new();
    private readonly List<View> m_views = [];
    private readonly PageSeller m_seller = new();

    public void Dispose() => m_fixture.Dispose();

    [Theory]
    [InlineData("{\"m_eventType\":\"rewardReceived\",\"m_value\":true}", "REWARDED SHOW_COMPLETE_BY_CLOSE_BUTTON StravaneSDK bid")]
    [InlineData("{\"m_eventType\":\"rewardReceived\",\"m_value\":false}", "REWARDED SHOW_COMPLETE_BY_SKIP_BUTTON StravaneSDK bid")]
    [InlineData("no message at all", "REWARDED SHOW_COMPLETE_BY_SKIP_BUTTON StravaneSDK bid")]
    public void A_page_decides_about_its_reward(string message, string heard)
    {
        var connector = Load(AdType.REWARDED);
        // These scripts have run before Show is called: the page learns that it is ready and
        // rewarded while it is still hidden.
        Assert.Contains("bridge.notifyReadyEvent();", m_views[0].Scripts);
        Assert.Contains("bridge.fireChangeEvent({rewarded: true});", m_views[0].Scripts);
        // The page is loaded from a file on disk, so the text after "file:" is a path that can be
        // read to see that the bridge was written into it.
        Assert.Contains("window.mraid =", File.ReadAllText(m_views[0].Url["file:".Length..]));
        connector.Show(AdType.REWARDED, m_listener, null);
        Assert.True(m_views[0].IsVisible);
        m_views[0].Say(message);
        // Closing only asks the page to end. The show is still running afterwards, and it takes
        // the page's own "unload" to finish it and report the reward.
        m_views[0].Say("{\"m_eventType\":\"close\"}");
        Assert.Equal("started REWARDED", m_listener.Last);
        m_views[0].Say("{\"m_eventType\":\"unload\"}");
        Assert.Equal(heard, m_listener.Last);
        Assert.True(m_views[0].IsClosed);
        Assert.Empty(CacheService.avad.WebViews);
    }

    [Theory]
    [InlineData("</body>")]
    [InlineData("<script src=\"mraid.js\"></script>")]
    public void A_page_of_a_thousand_ends_gets_one_script(string end)
    {
        var page = string.Concat(Enumerable.Repeat(end, 1000));
        // The lower bound proves that a script was put in at all. The upper bound allows one
        // script, as measured on an empty page, plus one character; a script at each of the
        // thousand ends would go far beyond it.
        Assert.InRange(MraidPage.AddBridge(page).Length, page.Length + 1000, page.Length + MraidPage.AddBridge("").Length + 1);
    }

    [Fact]
    public void An_enlarged_page_leads_back_to_the_first()
    {
        var connector = Load(AdType.INTERSTITIAL);
        connector.Show(AdType.INTERSTITIAL, m_listener, null);
        // A page may only expand after a click, so without this step the message would open
        // nothing.
        m_views[0].Click();
        m_views[0].Say("{\"m_eventType\":\"expand\",\"m_uri\":\"https://more\"}");
        Assert.Equal((false, true, "https://more"), (m_views[0].IsVisible, m_views[1].IsVisible, m_views[1].Url));
        m_views[1].Say("{\"m_eventType\":\"close\"}");
        Assert.Equal((true, true), (m_views[0].IsVisible, m_views[1].IsClosed));
        // The first page must be told that it is back in its default state. That script is the
        // last but one, as one more runs after it.
        Assert.Contains("bridge.fireChangeEvent({state: mraid.STATES.DEFAULT});", m_views[0].Scripts[^2]);
    }

    [Theory]
    [InlineData("https://shop.example/a", true)]
    [InlineData("file:/etc/hostname", false)]
    [InlineData("file://shop.example/a", false)]
    [InlineData("http://shop.example/a", false)]
    [InlineData("https://localhost:7777/", false)]
    [InlineData("https://0.0.0.0:7777/", false)]
    public void Each_click_opens_one_address_of_the_web(string url, bool isOpened)
    {
        var message = "{\"m_eventType\":\"expand\",\"m_uri\":\"" + url + "\"}";
        Load(AdType.INTERSTITIAL).Show(AdType.INTERSTITIAL, m_listener, null);
        // Said before any click, so even a good address must not open a second view.
        m_views[0].Say(message);
        Assert.Single(m_views);
        m_views[0].Click();
        // One click pays for one opening: five messages after it lead to two views in all for the
        // good address, and to the first view alone for the refused ones.
        for (var i = 0; i < 5; i++) m_views[0].Say(message);
        Assert.Equal(isOpened ? 2 : 1, m_views.Count);
    }

    [Fact]
    public void A_page_that_ends_itself_while_it_loads_ends_the_loading()
    {
        // Load can't be used here, since it finishes the loading. The page is made by Run but
        // never reports itself loaded, so "unload" arrives in the middle of it.
        WebViews.Create = CreateView;
        Start().Load(AdType.REWARDED, m_listener, null);
        AdFixture.Run(0.1f);
        m_views[^1].Say("{\"m_eventType\":\"unload\"}");
        Assert.StartsWith("REWARDED WEBVIEW_CONTENT_NOT_LOADED", m_listener.Last);
        Assert.Empty(CacheService.avad.Loadings[AdType.REWARDED]);
    }

    [Fact]
    public void A_page_that_fails_while_it_is_watched_ends_the_show()
    {
        // A listener of its own for the show keeps its events apart from those of the loading,
        // which go to m_listener.
        var show = new Listener();
        Load(AdType.REWARDED).Show(AdType.REWARDED, show, null);
        m_views[0].Say("{\"m_eventType\":\"contentLoaded\",\"m_value\":false}");
        Assert.StartsWith("REWARDED UNKNOWN", show.Last);
        Assert.True(m_views[0].IsClosed);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void An_earned_reward_outlives_the_page_and_the_game(bool isQuitting)
    {
        var show = new Listener();
        Load(AdType.REWARDED).Show(AdType.REWARDED, show, null);
        m_views[0].Say("{\"m_eventType\":\"rewardReceived\",\"m_value\":true}");
        // Both ways end the show without "close" or "unload" from the page. The reward was already
        // received, so the result must be the one for a finished ad and not an error.
        if (isQuitting) GameLoop.Shutdown();
        else m_views[0].Fail();
        Assert.StartsWith("REWARDED SHOW_COMPLETE_BY_CLOSE_BUTTON", show.Last);
    }

    [Fact]
    public void A_page_that_breaks_is_taken_away()
    {
        Load(AdType.INTERSTITIAL).Show(AdType.INTERSTITIAL, m_listener, null);
        m_views[0].Fail();
        Assert.Equal("INTERSTITIAL UNKNOWN: Error occured on video play", m_listener.Last);
        Assert.True(m_views[0].IsClosed);
        // A broken page must also leave the cache, or a later Show would pick it again.
        Assert.Null(CacheService.avad.GetFreeMraidDataId(AdType.INTERSTITIAL));
    }

    [Fact]
    public void After_a_page_that_breaks_a_film_is_wanted()
    {
        var connector = Load(AdType.REWARDED);
        // Holds what the latest request asked for, so it is true after the first loading and must
        // turn false after the next one.
        Assert.True(m_seller.IsPageWanted);
        // The page breaks before it was shown, and the game believes that it is ready.
        m_views[0].Fail();
        Assert.Equal("REWARDED WEBVIEW_CONTENT_NOT_LOADED: Webview can not load content", m_listener.Last);
        // The seller answers inside the call, so the new request can be checked without running
        // the game.
        connector.Load(AdType.REWARDED, m_listener, null);
        Assert.False(m_seller.IsPageWanted);
    }

    [Fact]
    public void Escape_leads_out_of_any_page_but_asks_about_the_reward()
    {
        Load(AdType.REWARDED).Show(AdType.REWARDED, m_listener, null);
        // The page claims the close button for itself; Escape has to work all the same.
        m_views[0].Say("{\"m_eventType\":\"setExpandProperties\",\"m_isUseCustomClose\":true}");
        m_views[0].Click();
        m_views[0].Say("{\"m_eventType\":\"expand\",\"m_uri\":\"https://more\"}");
        AdFixture.Run(0.1f);
        PressEscape();
        // The first press closes only the enlarged page and brings back the one beneath it.
        Assert.Equal((true, true), (m_views[0].IsVisible, m_views[1].IsClosed));
        // Two more presses leave the show running, since a rewarded ad asks before it is given up.
        // After a further press the question is on the screen, and only its button ends the show,
        // without a reward.
        PressEscape();
        PressEscape();
        Assert.Equal("started REWARDED", m_listener.Last);
        PressEscape();
        Button("popup_close").Click();
        Assert.Equal("REWARDED SHOW_COMPLETE_BY_SKIP_BUTTON StravaneSDK bid", m_listener.Last);
    }

    [Fact]
    public void A_page_that_offers_no_way_out_gets_a_button_from_us()
    {
        var connector = Load(AdType.INTERSTITIAL);
        m_views[0].Say("{\"m_eventType\":\"setExpandProperties\",\"m_isUseCustomClose\":true}");
        connector.Show(AdType.INTERSTITIAL, m_listener, null);
        // The page has taken over closing but offers nothing. After 4 there is no button of ours
        // yet, and after 6 in all there must be one, so the waiting time lies between the two.
        AdFixture.Run(4);
        Assert.DoesNotContain(Scenes.FindAll<Button>(), b => b.Name == "ad_page_close");
        AdFixture.Run(2);
        Button("ad_page_close").Click();
        Assert.Equal("INTERSTITIAL SHOW_COMPLETE_BY_CLOSE_BUTTON StravaneSDK bid", m_listener.Last);
    }

    [Fact]
    public void A_hidden_page_changes_nothing_of_the_players()
    {
        Load(AdType.INTERSTITIAL);
        // The page is loaded but not shown. It must neither turn the screen to portrait nor open a
        // second view, even after a click.
        m_views[0].Say("{\"m_eventType\":\"setOrientationProperties\",\"m_allowOrientationChange\":false,\"m_forceOrientation\":\"portrait\"}");
        m_views[0].Click();
        m_views[0].Say("{\"m_eventType\":\"expand\",\"m_uri\":\"https://more\"}");
        Assert.Equal((ScreenOrientation.Landscape, 1), (Screen.Orientation, m_views.Count));
    }

    [Fact]
    public void A_kept_page_is_opened_again_after_a_restart_and_fits_the_window_of_today()
    {
        Load(AdType.INTERSTITIAL);
        AdFixture.Restart();
        Screen.SetWindowSize(2560, 1080);
        Load(AdType.INTERSTITIAL);
        // Both connectors buy from the same seller, so one sale and two views mean that the second
        // page came from the cache. It fills the new window with no margins.
        Assert.Equal((1, 2), (m_seller.Sold, m_views.Count));
        Assert.Equal((0, 0, 0, 0), m_views[1].Margins);
    }

    [Fact]
    public void Without_a_web_view_a_page_is_an_error()
    {
        // Null means that the platform has no web view. The loading must end in an error, and
        // nothing may be left over that Show could find.
        WebViews.Create = null;
        var connector = Start();
        connector.Load(AdType.INTERSTITIAL, m_listener, null);
        AdFixture.Run(0.2f);
        Assert.Equal("INTERSTITIAL WEBVIEW_CONTENT_NOT_LOADED: Webview can not load content", m_listener.Last);
        connector.Show(AdType.INTERSTITIAL, m_listener, null);
        Assert.Equal("INTERSTITIAL NO_LOADED_CONTENT: No creatives was loaded", m_listener.Last);
    }

    [Theory]
    [InlineData(BannerPosition.TOP_RIGHT, 760, 1870)]
    [InlineData(BannerPosition.CENTERED, 380, 935)]
    [InlineData(BannerPosition.BOTTOM_LEFT, 0, 0)]
    public void Banners_stand_where_they_are_wanted(BannerPosition position, int x, int y)
    {
        // A banner is 320 by 50 and y counts from the bottom. The top right corner is therefore
        // 1080 - 320 = 760 and 1920 - 50 = 1870, and the centre is half of each.
        var place = MraidController.Place(position, 1080, 1920);
        Assert.Equal((x, y), (place.m_offsetX, place.m_offsetY));
    }

    [Fact]
    public void A_banner_goes_back_to_its_place()
    {
        Load(AdType.BANNER).ShowBanner(null, m_listener, BannerPosition.TOP_CENTER);
        // In a window of 1920 by 1080 this leaves (1920 - 320) / 2 = 800 on either side and 1080 -
        // 50 = 1030 below.
        Assert.Equal((800, 0, 800, 1030), m_views[0].Margins);
        m_views[0].Click();
        // An empty address enlarges the same view instead of opening another, so its margins drop
        // to zero and return on "close".
        m_views[0].Say("{\"m_eventType\":\"expand\",\"m_uri\":\"\"}");
        Assert.Equal((0, 0, 0, 0), m_views[0].Margins);
        m_views[0].Say("{\"m_eventType\":\"close\"}");
        Assert.Equal((800, 0, 800, 1030), m_views[0].Margins);
        Screen.SetWindowSize(2560, 1080);
        AdFixture.Run(0.1f);
        // The place is worked out again when the window changes: (2560 - 320) / 2 = 1120.
        Assert.Equal((1120, 0, 1120, 1030), m_views[0].Margins);
        // A wish larger than the window is cut to the window, so the margins are zero and not
        // negative.
        m_views[0].Say("{\"m_eventType\":\"resize\",\"m_width\":8000,\"m_height\":8000}");
        Assert.Equal((0, 0, 0, 0), m_views[0].Margins);
    }

    [Fact]
    public void A_banner_is_hidden_by_the_one_who_shows_it()
    {
        var connector = Load(AdType.BANNER);
        // The banner is loaded but not yet shown, so there is nothing to hide and the call reports
        // an error.
        connector.HideBanner(m_listener, null);
        Assert.Equal("BANNER NO_BANNER_DISPLAYED: No banner displayed!", m_listener.Last);
        connector.ShowBanner(null, m_listener, BannerPosition.TOP_LEFT);
        connector.HideBanner(m_listener, null);
        Assert.Equal("BANNER SHOW_COMPLETE_BY_CLOSE_BUTTON StravaneSDK bid", m_listener.Last);
    }

    /// <summary>
    /// Single throws when the button is missing or there twice, so finding it is a check in itself.
    /// </summary>
    private static Button Button(string name) => Scenes.FindAll<Button>().Single(b => b.Name == name);

    /// <summary>
    /// The key must be held while the game runs and released before the next press, or a second
    /// call would not count as a new one.
    /// </summary>
    private static void PressEscape()
    {
        InputFeed.SetKey(Key.Escape, true);
        AdFixture.Run(0.05f);
        InputFeed.SetKey(Key.Escape, false);
        AdFixture.Run(0.1f);
    }

    private AdNetworkConnector Start()
    {
        AdFixture.TakeAnswers();
        var connector = new AdNetworkConnector(new AdNetworkWorkParams("game", false, null, true, true, false, false, "", isSspEnabled: true), m_seller, isMeta: false);
        connector.Initialize(m_listener);
        return connector;
    }

    private View CreateView()
    {
        m_views.Add(new View());
        return m_views[^1];
    }

    private AdNetworkConnector Load(AdType adType)
    {
        WebViews.Create = CreateView;
        var connector = Start();
        connector.Load(adType, m_listener, null);
        // The view is made while the game runs, not inside the call to Load; without this step
        // m_views could still be empty.
        AdFixture.Run(0.1f);
        m_views[^1].Load();
        // A web view may report the same page twice, and the ad must still count as loaded.
        m_views[^1].Load();
        Assert.Equal($"loaded {adType}", m_listener.Last);
        return connector;
    }

    /// <summary>Has pages where the real server has films.</summary>
    private sealed class PageSeller() : RestController(new BaseRestController())
    {
        public int Sold { get; private set; }

        public bool IsPageWanted { get; private set; }

        /// <summary>
        /// Answers before it returns. The id of the request must be repeated, since an answer with
        /// another id is refused, and "bid" comes back as the last word of the listener's line when
        /// a show completes.
        /// </summary>
        public override void SendRtbRequest(RtbRequestData data, bool isMeta, bool useSsp, Action<RtbResponse> success, Action<ErrorResponse> error)
        {
            Sold++;
            IsPageWanted = data.m_hasBanner;
            var bid = new RtbResponse.Bid { adm = "<html><body>Buy</body></html>", ext = RtbResponse.Ext.Default };
            success(new RtbResponse { id = data.m_id, bidid = "bid", seatbid = [new RtbResponse.Seatbid { bid = [bid] }] });
        }

        /// <summary>
        /// Sends nothing and calls neither callback, so no pixel of these ads leaves the test.
        /// </summary>
        public override void SendPixelRequest(string url, bool isMeta, Action<SuccessResponse>? success = null, Action<ErrorResponse>? error = null) { }
    }

    /// <summary>
    /// Does nothing by itself: it records what the SDK asks of it, and the tests raise its events
    /// through Say, Load, Fail and Click. An event without a subscriber is ignored.
    /// </summary>
    private sealed class View : IWebView
    {
        public event Action<string>? MessageReceived;

        public event Action? PageLoaded;

        public event Action? Failed;

        public event Action? Clicked;

        public bool IsVisible { get; set; }

        public bool IsClosed { get; private set; }

        public string Url { get; private set; } = "";

        public List<string> Scripts { get; } = [];

        public void Say(string message) => MessageReceived?.Invoke(message);

        public void Load() => PageLoaded?.Invoke();

        public void Fail() => Failed?.Invoke();

        public void Click() => Clicked?.Invoke();

        public (int Left, int Top, int Right, int Bottom) Margins { get; private set; }

        public void SetMargins(int left, int top, int right, int bottom) => Margins = (left, top, right, bottom);

        public void LoadUrl(string url) => Url = url;

        /// <summary>
        /// Goes to the same property as an address, so Url holds whatever was loaded last.
        /// </summary>
        public void LoadHtml(string html) => Url = html;

        public void Run(string script) => Scripts.Add(script);

        public void Close() => IsClosed = true;
    }
}
