/*
 * Checks what the SDK sends and how it reads what comes back, from the body of a bid request to
 * pixels and failed answers. Requests go through Rest to the test services of the fixture, which
 * can be told to fail by SetFault. Answers arrive while the game loop runs, so a test starts a
 * request, calls RunUntil until a callback has been heard, and only then compares. What the SDK
 * keeps is read from the two static caches, CacheService.avad and CacheService.meta.
 */
using Ambervale.AdNetworkSDK;
using Ambervale.AdNetworkSDK.Cache;
using Ambervale.AdNetworkSDK.Rest;
using Newtonsoft.Json.Linq;
using Quarry.Services;

namespace Quarry.Sdk.Tests.Ads;

public sealed class RequestTests : IDisposable
{
    private readonly AdFixture m_fixture = new();

    /// <summary>
    /// The initializer runs once, so each use gives the same controller; the getter only adds the
    /// call to TakeAnswers, which has to come before a request.
    /// </summary>
    private BaseRestController Rest
    {
        get
        {
            AdFixture.TakeAnswers();
            return field;
        }
    } = new();

    public void Dispose() => m_fixture.Dispose();

    [Theory]
    [InlineData(AdType.REWARDED, 1, 1, 1, "1920x1080")]
    [InlineData(AdType.INTERSTITIAL, 1, 0, 0, "1920x1080")]
    [InlineData(AdType.BANNER, 0, 2, 0, "320x50")]
    public void A_bid_request_says_what_fits(AdType adType, int fullScreen, int videoKind, int isRewarded, string bannerSize)
    {
        var data = new RtbRequestData { m_id = "7", m_gameId = "game", m_adType = adType, m_hasVideo = true, m_hasBanner = true };
        var body = JObject.Parse(Json.Write(RequestFactory.CreateBody(data)));

        // Compares names and their order, so a field that is added, renamed or moved fails here.
        Assert.Equal(["id", "imp", "app", "device", "user", "test"], Names(body));
        var place = (JObject)body["imp"]!.Single();
        Assert.Equal(["id", "instl", "displaymanager", "displaymanagerver", "video", "banner"], Names(place));
        Assert.Equal((fullScreen, "1.3.7"), ((int)place["instl"]!, (string?)place["displaymanagerver"]));
        Assert.Equal((videoKind, isRewarded), ((int)place["video"]!["ext"]!["rewarded"]!, (int)place["banner"]!["ext"]!["rewarded"]!));
        Assert.Equal(bannerSize, $"{place["banner"]!["w"]}x{place["banner"]!["h"]}");
        Assert.Equal("{\"lat\":0.0,\"lon\":0.0,\"accuracy\":0.0,\"lastFix\":0.0}", body["device"]!["geo"]!.ToString(Newtonsoft.Json.Formatting.None));
        Assert.Equal(CacheService.GetUserData().id, (string?)body["user"]!["id"]);
    }

    [Fact]
    public void The_player_keeps_an_id_until_its_file_is_damaged()
    {
        var id = CacheService.GetUserData().id;
        // The restart makes the id come from the file and not from memory.
        AdFixture.Restart();
        Assert.Equal(id, CacheService.meta.GetUserData().id);
        // Cut off in the middle of the JSON. The player gets a new id, and the second reading
        // shows that the new one is kept and not made afresh each time.
        File.WriteAllText(Path.Combine(m_fixture.Folder, "avad_cache", "user_data.json"), "{\"id");
        var next = CacheService.GetUserData().id;
        Assert.NotEqual(id, next);
        Assert.Equal(next, CacheService.GetUserData().id);
    }

    [Theory]
    [InlineData(2400, 1080, 400, DeviceType.PHONE)]
    [InlineData(2400, 1080, 300, DeviceType.TABLET)]
    [InlineData(1080, 2400, 0, DeviceType.TABLET)]
    public void Phones_and_tablets_differ_in_size(float width, float height, float dpi, DeviceType expected) =>
        Assert.Equal(expected, DeviceFacts.GetDeviceType(width, height, dpi, isPhoneSystem: true));

    [Theory]
    [InlineData("http://192.168.1.1/reboot")]
    [InlineData("https://127.0.0.1:5000/")]
    [InlineData("https://localhost/")]
    public void Advertisers_reach_nothing_in_the_players_house(string address)
    {
        ErrorResponse? error = null;
        // The address is refused before anything is sent, which is why the error says that no
        // request was created.
        Rest.SendPixelRequest(address, isMeta: true, null, e => error = e);
        AdFixture.RunUntil(() => error != null);
        Assert.Equal(LoadErrorType.REQUEST_NOT_CREATED, error!.m_errorType);
    }

    [Fact]
    public void Failed_pixels_are_kept_for_another_time()
    {
        var heard = new List<string>();
        m_fixture.Services.SetFault("ads", Fault.Parse("refuse"));
        Rest.SendPixelRequest("https://ads.quarry.test/user", isMeta: true, _ => heard.Add("sent"), e => heard.Add($"{e.m_errorType} {e.m_responseCode}"));
        AdFixture.RunUntil(() => heard.Count > 0);
        Assert.Equal(["PROTOCOL_ERROR 503"], heard);
        // The pixel was sent with isMeta true, so it must wait in the meta cache and leave the
        // other one empty.
        Assert.Equal(["https://ads.quarry.test/user"], CacheService.meta.GetDeferredPixels().m_pixels);
        Assert.Empty(CacheService.avad.GetDeferredPixels().m_pixels);

        m_fixture.Services.SetFault("ads", Fault.None);
        var (good, bad) = ("https://ads.quarry.test/chk_app?key=1", "https://ads.quarry.test/nothing");
        DeferredResponse? response = null;
        // One answer covers the whole list and sorts each address under success or error.
        Rest.SendDeferredPixelsRequest([good, bad], r => response = r);
        AdFixture.RunUntil(() => response != null);
        Assert.Equal([good], response!.m_successPixels);
        Assert.Equal([bad], response.m_errorPixels);
    }

    [Fact]
    public void An_answer_that_cannot_be_read_is_an_error()
    {
        ErrorResponse? error = null;
        var heard = 0;
        Rest.Request(new RequestHelper<SortedSdkListResponse>("https://ads.quarry.test/user?key=1", "POST", 0, null, _ =>
        {
            heard++;
            // The answer itself was good. What the listener throws is its own affair and must not
            // reach the error callback as well.
            throw new InvalidOperationException("the listener's own fault");
        }, e => error = e));
        AdFixture.RunUntil(() => heard > 0);
        Assert.Null(error);

        m_fixture.Services.SetFault("ads", new Fault { WrongSize = true });
        Rest.SendGetSortedSdkIdRequest(new ConnectorIds { sdk = ["StravaneSDK"] }, "game", false, _ => { }, e => error = e);
        AdFixture.RunUntil(() => error != null);
        Assert.Equal(LoadErrorType.DATA_PROCESSING_ERROR, error!.m_errorType);

        // A method that isn't supported fails inside the call, so there is no waiting, and the
        // code is 0 because no server answered.
        Rest.Request(new RequestHelper<SuccessResponse>("https://ads.quarry.test/", "DELETE", 0, null, null, e => error = e));
        Assert.Equal((LoadErrorType.REQUEST_NOT_CREATED, 0L), (error.m_errorType, error.m_responseCode));
    }

    [Fact]
    public void Silence_is_an_error_too()
    {
        // The limit is static and would hold for later tests too, so it is set back to 10 below.
        // The answer takes 3 seconds, ten times the limit.
        RestClient.Seconds = 0.3;
        m_fixture.Services.SetFault("ads", new Fault { Delay = TimeSpan.FromSeconds(3) });
        ErrorResponse? error = null;
        Rest.SendCheckAppKeyRequest("game", false, _ => { }, e => error = e);
        AdFixture.RunUntil(() => error != null);
        RestClient.Seconds = 10;
        Assert.Equal(LoadErrorType.CONNECTION_ERROR, error!.m_errorType);
    }

    private static IEnumerable<string> Names(JObject record) => record.Properties().Select(p => p.Name);
}
