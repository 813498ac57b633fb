/*
 * Models the JSON envelope around a reply and tells two kinds of refusal apart by their error
 * text. NetworkService turns those two into exceptions and records other refusals in the command.
 */
using Newtonsoft.Json.Linq;

namespace AV.Q4.Server.MetaServerNet;

/// <summary>Every reply of the game server.</summary>
public sealed class NetResponse
{
    public bool success;
    public JContainer? data;
    public JArray? updates;
    public string? error;
}

public static class NetResponseExtensions
{
    public const string AUTHORIZATION_ERROR = "authorization error";
    public const string TOKEN_NOT_FOUND_ERROR = "could not find account with token";

    public static bool IsAuthorizationError(this NetResponse response) => !response.success && response.error == AUTHORIZATION_ERROR;

    /// <summary>
    /// Compares just the beginning, so the server may add details after it, whereas the
    /// authorization error must match as a whole.
    /// </summary>
    public static bool IsTokenNotFoundError(this NetResponse response) =>
        !response.success && response.error?.StartsWith(TOKEN_NOT_FOUND_ERROR, StringComparison.Ordinal) == true;
}
