/*
 * Turns each call of the interface into a RequestHelper and gives it to RestClient, which reports
 * back through callbacks. Requests that describe the device first wait for the position, then let
 * RequestFactory build the body. The rules on top are here as well: a second try for
 * advertisements, the keeping of failed tracking calls and the gathering of repeated ones.
 */
using Ambervale.AdNetworkSDK.Cache;
using Ambervale.AdNetworkSDK.Model;

namespace Ambervale.AdNetworkSDK.Rest;

/// <summary>The requests as the ad server expects them.</summary>
public sealed class BaseRestController : IRestController
{
    public void SendRtbRequest(RtbRequestData data, bool isMeta, bool useSsp, Action<RtbResponse> success, Action<ErrorResponse> error)
    {
        // The caller's data object itself is changed. The delay goes back to 0 because an object
        // used before may still carry the one of its second try.
        WithPosition(geo =>
        {
            (data.m_geo, data.m_delay) = (geo, 0);
            Send(OnFirstError);
        });

        void OnFirstError(ErrorResponse first)
        {
            // A lost connection or an unreadable answer isn't tried again here, only an empty one.
            if (first.m_errorType != LoadErrorType.NO_CONTENT)
            {
                error(first);
                return;
            }
            // No advertiser wanted the place. The request is sent once more a little later.
            data.m_delay = CacheService.Of(isMeta).m_requestTimeOut;
            // Builds a new request from data, now with the delay. Its failures go to
            // OnSecondError, which never sends, so there are two requests at most.
            Send(OnSecondError);
        }

        // Two answers of 204 in a row reach the caller as AVAILABLE_VIDEO_NOT_FOUND, still with
        // the code 204. Other failures pass unchanged.
        void OnSecondError(ErrorResponse second) => error(second.m_errorType == LoadErrorType.NO_CONTENT
            ? new ErrorResponse(second.m_url, ErrorDescription.AVAILABLE_VIDEO_NOT_FOUND, LoadErrorType.AVAILABLE_VIDEO_NOT_FOUND,
                second.m_responseCode)
            : second);

        void Send(Action<ErrorResponse> onError)
        {
            // Without a body nothing is sent. REQUEST_NOT_CREATED differs from NO_CONTENT, so
            // OnFirstError passes it on without a second try.
            if (RequestFactory.CreateRequestHelper(data, useSsp, success, onError) is { } request) Request(request);
            else onError(NotCreated(Addresses.Rtb(data.m_gameId, useSsp)));
        }
    }

    public void SendVideoRequest(string url, Action<VideoResponse> success, Action<ErrorResponse> error) => Get(url, success, error);

    public void SendImageRequest(string url, Action<ImageResponse> success, Action<ErrorResponse> error) => Get(url, success, error);

    public void SendPixelRequest(string url, bool isMeta, Action<SuccessResponse>? success = null, Action<ErrorResponse>? error = null) =>
        Get<SuccessResponse>(url, response => success?.Invoke(response), failure =>
        {
            // RestClient reports status 204 as an error, but a tracking call needs no content, so
            // here it is a success.
            if (failure.m_errorType == LoadErrorType.NO_CONTENT)
            {
                success?.Invoke(new SuccessResponse(failure.m_url));
                return;
            }
            // Kept before the caller hears of the failure, and kept also when no error callback
            // was given.
            CacheService.Of(isMeta).AddDeferredPixel(url);
            error?.Invoke(failure);
        });

    public void SendGetSortedSdkIdRequest(ConnectorIds ids, string gameId, bool useSsp,
        Action<SortedSdkListResponse> success, Action<ErrorResponse> error) =>
        Request(new RequestHelper<SortedSdkListResponse>(
            Addresses.Options(gameId, useSsp), RequestHelper<SortedSdkListResponse>.Post, 0, ids, success, error));

    public void SendCheckAppKeyRequest(string gameId, bool useSsp, Action<CheckAppKeyResponse> success, Action<ErrorResponse> error) =>
        Get(Addresses.CheckAppKey(gameId, useSsp), success, error);

    public void SendDeferredPixelsRequest(IReadOnlyList<string> urls, Action<DeferredResponse> done)
    {
        var (response, count) = (new DeferredResponse(), urls.Count);
        // RestClient calls back at once for an address it refuses, so done may run while this loop
        // is still on its last address. The copy lets done change the list behind urls.
        foreach (var url in urls.ToList())
        {
            Get<SuccessResponse>(url, _ => Add(response.m_successPixels, url), failure =>
                Add(failure.m_errorType == LoadErrorType.NO_CONTENT ? response.m_successPixels : response.m_errorPixels, url));
        }

        void Add(List<string> pixels, string url)
        {
            pixels.Add(url);
            // Each address lands in exactly one list. With three addresses, two successes and one
            // failure make 3, and the last to end calls done.
            if (response.m_successPixels.Count + response.m_errorPixels.Count == count) done(response);
        }
    }

    public void SendUserInfoRequest(string gameId, bool useSsp, Action<SuccessResponse> success, Action<ErrorResponse> error) => WithPosition(geo =>
    {
        if (RequestFactory.CreateRequestForUserData(gameId, useSsp, geo, success, error) is { } request) Request(request);
        else error(NotCreated(Addresses.UserInfo(gameId, useSsp)));
    });

    public void Request<T>(RequestHelper<T> request) where T : IResponseCreator<T> => RestClient.Request(request);

    private static ErrorResponse NotCreated(string url) => new(url, ErrorDescription.REQUEST_NOT_CREATED, LoadErrorType.REQUEST_NOT_CREATED);

    /// <summary>
    /// A position that can't be had stops nothing: the request goes on with null, which
    /// DeviceFacts.Read replaces by an empty Geo.
    /// </summary>
    private static void WithPosition(Action<Geo?> next) =>
        StaticCoroutine.StartCoroutine(GeolocationPicker.PickGeolocationCoroutine(next, _ => next(null)));

    private void Get<T>(string url, Action<T> success, Action<ErrorResponse> error) where T : IResponseCreator<T> =>
        Request(new RequestHelper<T>(url, RequestHelper<T>.Get, 0, null, success, error));
}
