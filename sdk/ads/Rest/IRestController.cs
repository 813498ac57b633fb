using Ambervale.AdNetworkSDK.Model;

namespace Ambervale.AdNetworkSDK.Rest;

/// <summary>Everything that the SDK asks of the network. Each call ends with one callback on the main thread.</summary>
public interface IRestController
{
    /// <summary>Asks for an advertisement to buy.</summary>
    void SendRtbRequest(RtbRequestData data, bool isMeta, bool useSsp, Action<RtbResponse> success, Action<ErrorResponse> error);

    void SendVideoRequest(string url, Action<VideoResponse> success, Action<ErrorResponse> error);

    void SendImageRequest(string url, Action<ImageResponse> success, Action<ErrorResponse> error);

    /// <summary>Calls an advertiser's tracking address. Calls that fail are kept and repeated later.</summary>
    void SendPixelRequest(string url, bool isMeta, Action<SuccessResponse>? success = null, Action<ErrorResponse>? error = null);

    /// <summary>Asks in which order the connectors shall serve.</summary>
    void SendGetSortedSdkIdRequest(ConnectorIds ids, string gameId, bool useSsp, Action<SortedSdkListResponse> success, Action<ErrorResponse> error);

    void SendCheckAppKeyRequest(string gameId, bool useSsp, Action<CheckAppKeyResponse> success, Action<ErrorResponse> error);

    /// <summary>Repeats kept tracking calls, and answers when all of them have ended.</summary>
    void SendDeferredPixelsRequest(IReadOnlyList<string> urls, Action<DeferredResponse> done);

    void SendUserInfoRequest(string gameId, bool useSsp, Action<SuccessResponse> success, Action<ErrorResponse> error);
}
