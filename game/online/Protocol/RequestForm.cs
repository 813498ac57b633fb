/*
 * Turns a command into the URL and JSON body of a request. CreateBody reads the marks on the
 * command's class to see which credentials it wants, lets the caller add members, and then appends
 * the command's own parameters and data.
 */
using System.Reflection;
using Ambervale.Net.Auth.Command;
using Ambervale.Net.Auth.Profile;
using Ambervale.Net.Settings;
using Newtonsoft.Json;

namespace Ambervale.Net.Utils;

/// <summary>How a command looks on the wire, for both transports.</summary>
public static class RequestForm
{
    private static readonly JsonSerializerSettings s_settings = new() { NullValueHandling = NullValueHandling.Ignore };

    /// <summary>
    /// Service api/v1 with method export gives the path /api/v1/export; a null service drops its
    /// segment together with the slash.
    /// </summary>
    public static string CreateUrl(INetworkSettings settings, BaseCommand command) =>
        command.Service == null ? $"{settings.URL}/{command.Method}" : $"{settings.URL}/{command.Service}/{command.Method}";

    /// <exception cref="ArgumentException">A parameter has the name of a member that is already there.</exception>
    public static string CreateBody(BaseCommand command, IAuthenticationProfile? profile, Action<Dictionary<string, object?>>? addOwnMembers = null)
    {
        var body = new Dictionary<string, object?>();
        // A credential that isn't known yet is left out, not reported, even if the mark requires
        // it.
        if (profile?.MainToken != null && Has<MainTokenRequiredAttribute>(command)) body.Add("mainToken", profile.MainToken);
        if (profile?.AccessToken != null && Has<AccessTokenRequiredAttribute>(command)) body.Add("accessToken", profile.AccessToken);
        addOwnMembers?.Invoke(body);
        if (profile?.PlayerId != null && (Has<PlayerIdRequiredAttribute>(command) || Has<PlayerIdOptionalAttribute>(command)))
        {
            body.Add("playerId", profile.PlayerId);
        }
        // Add, unlike the indexer, keeps a parameter from silently replacing a credential.
        foreach (var (name, value) in command.RequestParams ?? new Dictionary<string, object?>()) body.Add(name, value);
        if (command.RequestData != null) body.Add("data", command.RequestData);
        return JsonConvert.SerializeObject(body, s_settings);
    }

    public static bool Has<T>(BaseCommand command) where T : Attribute => command.GetType().GetCustomAttribute<T>(inherit: false) != null;
}
