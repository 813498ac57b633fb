namespace Ambervale.Lodestar.Services;

/// <summary>Links that lead into the hub and out of it, with the player's credentials in them.</summary>
public interface IDeeplinkService
{
    /// <summary>Whether whoever delivers links has been heard yet.</summary>
    bool IsServiceReady();

    /// <param name="authType">One of <see cref="DeeplinkAuthTypes"/>, or null where the link doesn't say.</param>
    string? GetDeeplinkCredentials(SOURCE_TYPE source, out string? authType);

    /// <summary>Where the player comes from, if that source knows.</summary>
    bool GetAttributionAttributionParams(SOURCE_TYPE type, out string? source, out string? campaign);

    void OpenHostDeeplink(string hostId, string? authCode);

    string? GetMetaInviteLink();
}

/// <summary>Where a link can come from, in the order in which they count.</summary>
public enum SOURCE_TYPE
{
    DEEP_LINK,
    CONVERSION_DATA,
    APP_OPEN_ATTRIBUTION,
    APP_URL,
}

public static class DeeplinkAuthTypes
{
    public const string MAIN_TOKEN = "mainToken";
    public const string AUTHORIZATION_CODE = "autorizationCode";
    public const string INVITE = "invite";
}
