namespace Ambervale.AdNetworkSDK.Rest;

/// <summary>Why a request failed.</summary>
/// <param name="responseCode">0 where no answer came.</param>
public sealed class ErrorResponse(string url, string message, LoadErrorType errorType, long responseCode = 0, Exception? inner = null)
    : Exception(message, inner)
{
    public LoadErrorType m_errorType = errorType;
    public string m_url = url;
    public long m_responseCode = responseCode;
}
