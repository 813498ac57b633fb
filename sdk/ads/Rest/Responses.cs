/*
 * Holds the answers and the way each is read from a reply. RestClient calls CreateResponse of the
 * type that the request names, then hands the result to the success callback. DeferredResponse
 * stands apart, as it sums up many replies.
 */
using Quarry.Engine.Net;

namespace Ambervale.AdNetworkSDK.Rest;

/// <summary>An answer that can read itself from the reply.</summary>
public interface IResponseCreator<out TSelf>
{
    /// <summary>
    /// Runs only for replies without an error and with a status other than 204. It may throw:
    /// RestClient catches that and reports DATA_PROCESSING_ERROR.
    /// </summary>
    static abstract TSelf CreateResponse(string url, HttpReply reply);
}

/// <summary>The server has heard; what it says doesn't matter.</summary>
public sealed class SuccessResponse(string url) : IResponseCreator<SuccessResponse>
{
    public string m_url = url;

    /// <summary>
    /// The body isn't read, so its content can't make the call fail.
    /// </summary>
    public static SuccessResponse CreateResponse(string url, HttpReply reply) => new(url);
}

public sealed class SortedSdkListResponse : IResponseCreator<SortedSdkListResponse>
{
    public string m_url = "";
    public ConnectorIds m_connectorIds = new();

    public static SortedSdkListResponse CreateResponse(string url, HttpReply reply) =>
        new() { m_url = url, m_connectorIds = Json.Read<ConnectorIds>(reply.Text) };
}

public sealed class CheckAppKeyResponse : IResponseCreator<CheckAppKeyResponse>
{
    public string url = "";
    public bool isValid;

    public static CheckAppKeyResponse CreateResponse(string url, HttpReply reply)
    {
        var response = Json.Read<CheckAppKeyResponse>(reply.Text);
        // Set after reading, so it replaces any url that the reply itself contained.
        response.url = url;
        return response;
    }
}

public sealed class VideoResponse(byte[] bytes) : IResponseCreator<VideoResponse>
{
    public byte[] m_bytes = bytes;

    public static VideoResponse CreateResponse(string url, HttpReply reply) => new(reply.Body);
}

public sealed class ImageResponse(byte[] bytes) : IResponseCreator<ImageResponse>
{
    public byte[] m_bytes = bytes;

    /// <summary>
    /// The bytes pass on undecoded; a broken picture isn't noticed here.
    /// </summary>
    public static ImageResponse CreateResponse(string url, HttpReply reply) => new(reply.Body);
}

/// <summary>Which of the repeated tracking calls succeeded.</summary>
public sealed class DeferredResponse
{
    /// <summary>
    /// In the order in which the calls ended, not that of the request.
    /// </summary>
    public List<string> m_successPixels = [];
    public List<string> m_errorPixels = [];
}
