namespace Ambervale.AdNetworkSDK.Rest;

/// <summary>One request: where to, with what, and whom to tell.</summary>
/// <param name="delay">Seconds to wait before it is sent.</param>
public sealed class RequestHelper<T>(string uri, string method, float delay, object? body, Action<T>? successCallback,
    Action<ErrorResponse>? errorCallback)
    where T : IResponseCreator<T>
{
    public const string Get = "GET";
    public const string Post = "POST";

    public string m_uri = uri;
    public string m_method = method;
    public float m_delay = delay;
    public string? m_bodyString = body == null ? null : Json.Write(body);
    public Action<T>? m_successCallback = successCallback;
    public Action<ErrorResponse>? m_errorCallback = errorCallback;
}
