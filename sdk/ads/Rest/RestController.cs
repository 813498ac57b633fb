/*
 * Implements the interface by handing each call with its callbacks to the inner controller. A
 * derived class overrides the call it cares for and uses base to send it on. To learn how a
 * request ended, it has to wrap the callbacks, since they go through untouched. Such objects can
 * be nested, and the outermost sees a call first.
 */
using Ambervale.AdNetworkSDK.Model;

namespace Ambervale.AdNetworkSDK.Rest;

/// <summary>Passes all requests on. Derived classes change or watch single ones.</summary>
public class RestController(IRestController inner) : IRestController
{
    /// <summary>
    /// With BaseRestController inside, one call here may mean two requests, and data comes back
    /// with another position and delay.
    /// </summary>
    public virtual void SendRtbRequest(RtbRequestData data, bool isMeta, bool useSsp, Action<RtbResponse> success, Action<ErrorResponse> error) =>
        inner.SendRtbRequest(data, isMeta, useSsp, success, error);

    public virtual void SendVideoRequest(string url, Action<VideoResponse> success, Action<ErrorResponse> error) =>
        inner.SendVideoRequest(url, success, error);

    public virtual void SendImageRequest(string url, Action<ImageResponse> success, Action<ErrorResponse> error) =>
        inner.SendImageRequest(url, success, error);

    /// <summary>
    /// C# takes default values from the type the caller holds, so an override should repeat both
    /// nulls.
    /// </summary>
    public virtual void SendPixelRequest(string url, bool isMeta, Action<SuccessResponse>? success = null, Action<ErrorResponse>? error = null) =>
        inner.SendPixelRequest(url, isMeta, success, error);

    public virtual void SendGetSortedSdkIdRequest(
        ConnectorIds ids, string gameId, bool useSsp, Action<SortedSdkListResponse> success, Action<ErrorResponse> error) =>
        inner.SendGetSortedSdkIdRequest(ids, gameId, useSsp, success, error);

    public virtual void SendCheckAppKeyRequest(string gameId, bool useSsp, Action<CheckAppKeyResponse> success, Action<ErrorResponse> error) =>
        inner.SendCheckAppKeyRequest(gameId, useSsp, success, error);

    /// <summary>
    /// BaseRestController repeats these calls without SendPixelRequest, so an override of that
    /// method doesn't see them.
    /// </summary>
    public virtual void SendDeferredPixelsRequest(IReadOnlyList<string> urls, Action<DeferredResponse> done) =>
        inner.SendDeferredPixelsRequest(urls, done);

    public virtual void SendUserInfoRequest(string gameId, bool useSsp, Action<SuccessResponse> success, Action<ErrorResponse> error) =>
        inner.SendUserInfoRequest(gameId, useSsp, success, error);
}
