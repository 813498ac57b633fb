using Ambervale.Lodestar.Services.Logger;

namespace Ambervale.Lodestar.Services;

/// <summary>A link with gaps for who the player is and where the link comes from.</summary>
internal static class LinkTemplate
{
    public const string USER = "*AV_META_USER*";
    public const string AUTH_TYPE = "*AV_META_AUTH_TYPE*";
    public const string HOST = "*AV_META_HOST*";

    /// <param name="name">What log lines call the template.</param>
    /// <returns>Null, and a log line, when the link has no place for the player.</returns>
    public static string? Fill(string template, string name, string? user, string authType, string? host)
    {
        if (!template.Contains(USER))
        {
            LogService.LogError($"{name} incorrect. Cant find \"{USER}\"", nameof(AttributionDeeplinkService));
            return null;
        }
        foreach (var place in new[] { HOST, AUTH_TYPE }.Where(place => !template.Contains(place)))
            LogService.LogWarning($"{name} incorrect. Cant find \"{place}\"", nameof(AttributionDeeplinkService));
        return template.Replace(USER, Uri.EscapeDataString(user ?? "")).Replace(AUTH_TYPE, authType).Replace(HOST, host);
    }
}
