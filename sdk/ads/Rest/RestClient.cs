using System.Collections;
using System.Text;
using Ambervale.AdNetworkSDK.Mraid;
using Quarry.Engine;
using Quarry.Engine.Net;

namespace Ambervale.AdNetworkSDK.Rest;

/// <summary>Sends requests and tells how they ended, always on the main thread.</summary>
public static class RestClient
{
    private const int MostAtOnce = 100;
    private const int NoContent = 204;
    private const double DownloadSeconds = 120;
    private const long MostBytes = 1 << 20;
    private const long MostDownloadBytes = 100 << 20;

    private static int s_open;

    /// <summary>Seconds without an answer after which a server counts as unreachable.</summary>
    internal static double Seconds { get; set; } = 10;

    public static void Request<T>(RequestHelper<T> request) where T : IResponseCreator<T>
    {
        if (CreateWebRequest(request.m_uri, request.m_method, request.m_bodyString) is { } web)
        {
            // Advertisers name these addresses, so time and size are limited: neither silence nor an endless answer may hold the player up.
            var isDownload = typeof(T) == typeof(VideoResponse) || typeof(T) == typeof(ImageResponse);
            (web.TimeoutSeconds, web.MostBytes) = isDownload ? (DownloadSeconds, MostDownloadBytes) : (Seconds, MostBytes);
            StaticCoroutine.StartCoroutine(SendWebRequest(request, web));
        }
        else request.m_errorCallback?.Invoke(new ErrorResponse(request.m_uri, ErrorDescription.REQUEST_NOT_CREATED,
            LoadErrorType.REQUEST_NOT_CREATED));
    }

    private static HttpRequest? CreateWebRequest(string url, string method, string? body)
    {
        // Most addresses come from advertisers, who could name programs of this machine or devices in the house.
        if (!WebAddress.IsPublic(url)) return null;
        if (method == RequestHelper<SuccessResponse>.Get) return new HttpRequest(HttpMethod.Get, url);
        if (method != RequestHelper<SuccessResponse>.Post) return null;
        var request = new HttpRequest(HttpMethod.Post, url, Encoding.UTF8.GetBytes(body ?? ""));
        request.Headers["Content-Type"] = "application/json";
        request.Headers["Accept-Language"] = Localization.Language;
        return request;
    }

    private static IEnumerator SendWebRequest<T>(RequestHelper<T> request, HttpRequest web) where T : IResponseCreator<T>
    {
        // In real time: the game stands still while its player waits for an advertisement.
        var start = Time.RealNow + request.m_delay;
        while (Time.RealNow < start || s_open >= MostAtOnce) yield return null;
        s_open++;
        web.Start();
        while (!web.IsDone) yield return null;
        s_open--;
        Finish(request, web.Reply!);
    }

    private static void Finish<T>(RequestHelper<T> request, HttpReply reply) where T : IResponseCreator<T>
    {
        var error = reply.Outcome switch
        {
            HttpOutcome.ConnectionError => Error(LoadErrorType.CONNECTION_ERROR, reply.Error),
            HttpOutcome.ProtocolError => Error(LoadErrorType.PROTOCOL_ERROR, reply.Error),
            HttpOutcome.DataError => Error(LoadErrorType.DATA_PROCESSING_ERROR, reply.Error),
            _ when reply.Status == NoContent => Error(LoadErrorType.NO_CONTENT, ErrorDescription.NO_CONTENT),
            _ => null,
        };
        T? response = default;
        try
        {
            if (error == null) response = T.CreateResponse(request.m_uri, reply);
        }
        catch (Exception e)
        {
            error = Error(LoadErrorType.DATA_PROCESSING_ERROR, e.Message, e);
        }
        if (error != null) request.m_errorCallback?.Invoke(error);
        else request.m_successCallback?.Invoke(response!);

        ErrorResponse Error(LoadErrorType type, string message, Exception? inner = null) => new(request.m_uri, message, type, reply.Status, inner);
    }
}
