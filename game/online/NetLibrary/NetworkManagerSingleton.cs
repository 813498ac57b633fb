/*
 * Offers one shared manager through static members that forward to Instance. It is made by the
 * parameterless constructor and so uses the default context, in which a test user may sign in.
 */
using Ambervale.Net.Auth;
using Ambervale.Net.Auth.Command;
using Ambervale.Net.Auth.Profile;
using Ambervale.Net.Manifest.Model;
using Ambervale.Net.Settings;

namespace Ambervale.Net;

/// <summary>One manager for the whole program, made when it is first asked for.</summary>
public static class NetworkManagerSingleton
{
    /// <summary>
    /// The first read fills the property's backing field; later reads return that manager.
    /// </summary>
    public static INetworkManager Instance => field ??= new NetworkManager();

    public static IAuthenticationApi Authentication => Instance.Authentication;

    public static IAuthenticationProfile AuthenticationProfile => Instance.AuthenticationProfile;

    public static INetworkSettings NetworkSettings => Instance.NetworkSettings;

    public static Task ExecuteCommand(BaseCommand command) => Instance.ExecuteCommand(command);

    public static Task<SettingsManifestModel?> LoadSettingsManifest(string consumer, string compression) =>
        Instance.LoadSettingsManifest(consumer, compression);
}
