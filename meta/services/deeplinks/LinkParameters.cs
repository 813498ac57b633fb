/*
 * Turns a link's JSON or query string into a dictionary and reads the hub's credential from it.
 * Both parsers return null where there is nothing to parse, and values are read through Text,
 * which yields null for anything but a string.
 */
using Newtonsoft.Json.Linq;

namespace Ambervale.Lodestar.Services;

/// <summary>What a link brought along, by name.</summary>
internal static class LinkParameters
{
    /// <summary>From what the attribution library handed over: a flat JSON object.</summary>
    public static Dictionary<string, object?>? GetLinkParamsFromAttribution(string? response) =>
        string.IsNullOrEmpty(response) ? null : JsonStaticProxy.DeserializeObject<Dictionary<string, object?>>(response);

    public static Dictionary<string, object?>? GetLinkParamsFromAppUrl(string? address)
    {
        // Query includes its question mark, so a length below 2 means no parameters.
        if (!Uri.TryCreate(address, UriKind.Absolute, out var uri) || uri.Query.Length < 2) return null;
        var parameters = new Dictionary<string, object?>();
        foreach (var part in uri.Query[1..].Split('&', StringSplitOptions.RemoveEmptyEntries))
        {
            // Splits at the first "=" only, so a value may contain more of them. "?a=1=2&b" gives
            // a as "1=2" and b as "". A repeated name keeps its last value.
            var pair = part.Split('=', 2);
            parameters[Decode(pair[0])] = pair.Length == 2 ? Decode(pair[1]) : "";
        }
        return parameters;
    }

    /// <summary>The hub's credential among them; anything may stand in a link, so it must say that it is meant for the hub.</summary>
    public static string? GetCredsFromDictionary(Dictionary<string, object?> parameters, out string? authType)
    {
        authType = null;
        if (Text(parameters, "deep_link_sub1") != "av_meta" || !parameters.ContainsKey("deep_link_sub2")) return null;
        if (parameters.ContainsKey("deep_link_sub3"))
        {
            // An unfilled gap of the template counts as the main token. An unknown type gives
            // null, but the credential is still returned.
            authType = Text(parameters, "deep_link_sub3") switch
            {
                null or "" or DeeplinkAuthTypes.MAIN_TOKEN or LinkTemplate.AUTH_TYPE => DeeplinkAuthTypes.MAIN_TOKEN,
                DeeplinkAuthTypes.AUTHORIZATION_CODE => DeeplinkAuthTypes.AUTHORIZATION_CODE,
                DeeplinkAuthTypes.INVITE => DeeplinkAuthTypes.INVITE,
                _ => null,
            };
        }
        return Text(parameters, "deep_link_sub2") is { Length: > 0 } credential ? credential : null;
    }

    public static string? Text(Dictionary<string, object?> parameters, string name) => parameters.GetValueOrDefault(name) switch
    {
        string text => text,
        JValue { Value: string text } => text,
        _ => null,
    };

    /// <summary>
    /// The plus is replaced first, so that an encoded one, "%2B", survives as a plus.
    /// </summary>
    private static string Decode(string text) => Uri.UnescapeDataString(text.Replace('+', ' '));
}
