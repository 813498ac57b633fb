/*
 * Gathers what is known of game, device and user into a request body and wraps it in a
 * RequestHelper with address and callbacks. The facts are read when the request is made, so a
 * second try gets fresh ones. Failures to read or write them end as null, which BaseRestController
 * reports as REQUEST_NOT_CREATED.
 */
using Ambervale.AdNetworkSDK.Cache;
using Ambervale.AdNetworkSDK.Model;
using Quarry.Engine;

namespace Ambervale.AdNetworkSDK.Rest;

/// <summary>Makes the bodies that the ad server wants to read.</summary>
public static class RequestFactory
{
    private const string ProductName = "Quarry";
    private const int MraidApi1 = 5;

    private static readonly string s_version = AdNetworkSDK.Version.ToString(3);

    /// <summary>The request for an advertisement. Null when something that belongs into it can't be read.</summary>
    public static RequestHelper<RtbResponse>? CreateRequestHelper(
        RtbRequestData data, bool useSsp, Action<RtbResponse> success, Action<ErrorResponse> error) =>
        Try(() => new RequestHelper<RtbResponse>(
            Addresses.Rtb(data.m_gameId, useSsp), RequestHelper<RtbResponse>.Post, data.m_delay, CreateBody(data), success, error));

    public static RequestHelper<SuccessResponse>? CreateRequestForUserData(
        string gameId, bool useSsp, Geo? geo, Action<SuccessResponse> success, Action<ErrorResponse> error) =>
        Try(() => new RequestHelper<SuccessResponse>(
            Addresses.UserInfo(gameId, useSsp), RequestHelper<SuccessResponse>.Post, 0,
            new UserInfoRequest { device = GetDeviceInfo(geo), user = CacheService.GetUserData() }, success, error));

    public static Device GetDeviceInfo(Geo? geo) => DeviceFacts.Read(geo);

    /// <summary>
    /// Returns object because the four kinds of RtbRequest share no base class. With neither video
    /// nor banner, a plain Imp goes out that names no medium.
    /// </summary>
    internal static object CreateBody(RtbRequestData data) => (data.m_hasVideo, data.m_hasBanner) switch
    {
        (true, true) => CreateRequest(data, new ImpVideoBanner { video = CreateVideo(data.m_adType), banner = CreateBanner(data.m_adType) }),
        (false, true) => CreateRequest(data, new ImpBanner { banner = CreateBanner(data.m_adType) }),
        (true, false) => CreateRequest(data, new ImpVideo { video = CreateVideo(data.m_adType) }),
        _ => CreateRequest(data, new Imp()),
    };

    /// <summary>
    /// The place can have the fixed id "1" because each request holds just one. The fields common
    /// to all kinds are set here, so the callers fill in only video and banner.
    /// </summary>
    private static RtbRequest<TImp> CreateRequest<TImp>(RtbRequestData data, TImp place) where TImp : Imp
    {
        (place.id, place.instl) = ("1", data.m_adType == AdType.BANNER ? 0 : 1);
        (place.displaymanager, place.displaymanagerver) = (AdNetworkConnectorConstants.SDK_ID, s_version);
        return new RtbRequest<TImp>
        {
            id = data.m_id,
            imp = [place],
            app = new App { id = data.m_gameId, name = ProductName, bundle = data.m_bundle },
            device = GetDeviceInfo(data.m_geo),
            user = CacheService.GetUserData(),
            test = data.m_isTest ? 1 : 0,
        };
    }

    /// <summary>
    /// "rewarded" holds the number of the kind here, but only yes or no in <see cref="CreateBanner"/>: so the server expects it.
    /// </summary>
    private static Video CreateVideo(AdType adType) => new()
    {
        mimes = ["video/mp4"],
        w = (int)Screen.Width,
        h = (int)Screen.Height,
        ext = new Ext { rewarded = (int)adType },
    };

    /// <summary>
    /// A banner asks for 320 by 50 whatever the screen; other kinds take the screen, such as 1080
    /// by 2340. CreateVideo uses the screen for every kind.
    /// </summary>
    private static Banner CreateBanner(AdType adType) => new()
    {
        mimes = ["application/javascript"],
        api = [MraidApi1],
        w = adType == AdType.BANNER ? 320 : (int)Screen.Width,
        h = adType == AdType.BANNER ? 50 : (int)Screen.Height,
        ext = new Ext { rewarded = adType == AdType.REWARDED ? 1 : 0 },
    };

    /// <summary>
    /// Takes a function so that the work happens inside the try. That includes the JSON, which
    /// RequestHelper writes while it is constructed. Exceptions of other types than those listed go
    /// up to the caller.
    /// </summary>
    private static T? Try<T>(Func<T> make) where T : class
    {
        try
        {
            return make();
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or Newtonsoft.Json.JsonException)
        {
            // The reason is logged here because the null that follows can't carry it.
            LogService.LogWarning(e.Message, AdNetworkSDK.SetPrefix(nameof(RequestFactory)));
            return null;
        }
    }
}
