/*
 * Finds the player's credentials and the campaign in incoming links, and opens or builds outgoing
 * ones. Incoming data passes through GetLinkParams, which picks the text for a source and has
 * LinkParameters parse it; a link nested under "deepLink" then takes the place of the parameters
 * around it. Outgoing links come from templates in the configs, whose gaps LinkTemplate fills. The
 * three SDK responses are fixed at construction, so a later response needs a new instance.
 */
using Ambervale.Lodestar.Services.Logger;
using Quarry.Engine;

namespace Ambervale.Lodestar.Services;

/// <summary>Reads links from what the attribution library told the host, and from the address that opened the program.</summary>
public sealed class AttributionDeeplinkService(
    string? deepLinkResponse, string? conversionDataResponse, string? applicationOpenDataResponse, IModel model, IConfigService configService)
    : IDeeplinkService
{
    /// <summary>
    /// The value under this name is itself JSON in a string, so it needs a second parse.
    /// </summary>
    private const string NESTED_LINK = "deepLink";
    /// <summary>
    /// Used here only to keep the value out of the log; LinkParameters reads the credential under
    /// the same name.
    /// </summary>
    private const string CREDENTIAL = "deep_link_sub2";

    public bool IsServiceReady() => Analytics.AttributionSdk.Current != null;

    public string? GetDeeplinkCredentials(SOURCE_TYPE source, out string? authType)
    {
        authType = null;
        var parameters = GetLinkParams(source);
        if (parameters?.ContainsKey(NESTED_LINK) == true)
        {
            Log("[S_INFO] has deeplink param in credentials");
            // The nested link replaces the outer parameters, and nothing is merged. If it is empty
            // or not text, this becomes null and the result is null, even if the outer parameters
            // held a credential.
            parameters = OpenNestedLink(parameters);
        }
        return parameters == null ? null : LinkParameters.GetCredsFromDictionary(parameters, out authType);
    }

    public bool GetAttributionAttributionParams(SOURCE_TYPE type, out string? source, out string? campaign)
    {
        source = campaign = null;
        var parameters = GetLinkParams(type);
        if (parameters == null) return false;
        Log($"[S_INFO] Attribution response  params found. Total count: {parameters.Count}");
        LogParameters(parameters);
        if (parameters.ContainsKey(NESTED_LINK))
        {
            Log("[S_INFO] has deeplink param in attribution");
            // An empty set instead of null lets the lookups below run and log that nothing was
            // found. An outer media_source no longer counts once a nested link is present.
            parameters = OpenNestedLink(parameters) ?? [];
        }
        if (parameters.Count == 0) Log("No params found in Attribution response");
        source = Find("media_source", "Found media_source: ");
        if (source == null) Log("media_source not found in params");
        // The short name is tried only when "campaign" is missing or not text. An empty "campaign"
        // is still text, so it stops the search: with campaign "" and c "x" the result is "".
        campaign = Find("campaign", "Found campaign: ") ?? Find("c", "Found campaign (from 'c' param): ");
        if (campaign == null) Log("campaign not found in params");
        // One of the two is enough. Empty text doesn't count, so the method can return false while
        // an out value is "" and not null.
        var isFound = !string.IsNullOrEmpty(source) || !string.IsNullOrEmpty(campaign);
        Log(isFound
            ? $"Attribution deeplink detected via SDK response. Source: {source ?? "null"}, Campaign: {campaign ?? "null"}"
            : "No Attribution deeplink detected");
        return isFound;

        // Reads the parameters as they stand when it is called, which is after a nested link has
        // taken their place.
        string? Find(string name, string message)
        {
            var value = LinkParameters.Text(parameters, name);
            if (value != null) Log(message + value);
            return value;
        }
    }

    public void OpenHostDeeplink(string hostId, string? authCode)
    {
        var host = configService.FindGame(hostId);
        if (host == null)
        {
            LogError("Cant find host config with id " + hostId);
            return;
        }
        if (string.IsNullOrEmpty(host.androidLink))
        {
            LogError($"Cant find link template for host {hostId} on current platform");
            return;
        }
        // Browsers remember their pages, so a link may carry the code, which works once,
        // but never the main token. Without a code the player signs in there.
        var (user, authType) = host.isAuthCodeSupported && !string.IsNullOrEmpty(authCode)
            ? (authCode, DeeplinkAuthTypes.AUTHORIZATION_CODE)
            : ("", "");
        // Without a code both gaps are filled with empty text and the page still opens. Only a
        // template that lacks the gap for the player yields null, and then no page opens.
        if (LinkTemplate.Fill(host.androidLink, "Link template for host " + hostId, user, authType, model.gameId.Value) is { } link)
            WebPage.Open(link).Forget();
    }

    public string? GetMetaInviteLink()
    {
        if (configService.GetConfig<GameSettingsConfig>(ConfigsNames.GAME_SETTINGS) is not { } settings)
        {
            LogError("Cant find gameSettings config");
            return null;
        }
        if (string.IsNullOrEmpty(settings.metaInviteLinks?.android))
        {
            LogError("Cant find link template on current platform");
            return null;
        }
        return LinkTemplate.Fill(settings.metaInviteLinks.android, "Link template", model.playerId.Value,
            DeeplinkAuthTypes.INVITE, model.gameId.Value);
    }

    /// <summary>
    /// Parses anew on each call. The last arm serves APP_URL and also any value outside the enum,
    /// and it reads the opening address at the time of the call.
    /// </summary>
    private Dictionary<string, object?>? GetLinkParams(SOURCE_TYPE source) => source switch
    {
        SOURCE_TYPE.DEEP_LINK => LinkParameters.GetLinkParamsFromAttribution(deepLinkResponse),
        SOURCE_TYPE.CONVERSION_DATA => LinkParameters.GetLinkParamsFromAttribution(conversionDataResponse),
        SOURCE_TYPE.APP_OPEN_ATTRIBUTION => LinkParameters.GetLinkParamsFromAttribution(applicationOpenDataResponse),
        _ => LinkParameters.GetLinkParamsFromAppUrl(Application.OpeningUrl),
    };

    private static Dictionary<string, object?>? OpenNestedLink(Dictionary<string, object?> parameters)
    {
        // Text gives null for a value that isn't a string, and the parser turns null or empty text
        // into null, so a malformed type ends as "no link" here.
        var nested = LinkParameters.GetLinkParamsFromAttribution(LinkParameters.Text(parameters, NESTED_LINK));
        if (nested != null) LogParameters(nested);
        return nested;
    }

    private static void LogParameters(Dictionary<string, object?> parameters)
    {
        foreach (var (name, value) in parameters)
        {
            // The first may be a credential, the second a link that holds one.
            if (name is not (CREDENTIAL or NESTED_LINK)) Log($"[S_INFO] Attribution param: {name} = {value ?? "null"}");
        }
    }

    private static void Log(string message) => LogService.LogMessage(message, nameof(AttributionDeeplinkService));

    private static void LogError(string message) => LogService.LogError(message, nameof(AttributionDeeplinkService));
}
