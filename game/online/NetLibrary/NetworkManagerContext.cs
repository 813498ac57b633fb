/*
 * Wires together the objects behind a network manager and fills each gap with a default. The
 * constructor works in order of need: logger, settings, credentials, service, authentication, so
 * each later default is built on the parts already chosen. The default context may take its
 * credentials from a test user, while the release context uses the stored profile of the chosen
 * server.
 */
using Ambervale.Net.Auth;
using Ambervale.Net.Auth.Profile;
using Ambervale.Net.Settings;

namespace Ambervale.Net;

/// <summary>What a manager works with. Whatever isn't given is made.</summary>
public sealed class NetworkManagerContext
{
    public NetworkManagerContext(
        Logger? logger = null, IAuthenticationProfile? authenticationProfile = null, INetworkSettings? networkSettings = null,
        IAuthenticationApi? authentication = null, NetworkService? networkService = null, TraceRawRequestDataProxy? trace = null)
    {
        Logger = logger ?? new Logger();
        NetworkSettings = networkSettings ?? new NetworkSettingsManager(Logger);
        AuthenticationProfile = authenticationProfile ?? new AuthenticationStorageProfile(NetworkSettings.NetworkProfile);
        NetworkService = networkService ?? new NetworkService(NetworkSettings, AuthenticationProfile, Logger);
        // Assigned to a service that was passed in as well, so a null trace clears the proxy it
        // had.
        NetworkService.TraceRawRequestDataProxy = trace;
        Authentication = authentication ?? new AuthenticationService(NetworkService, AuthenticationProfile, Logger);
    }

    /// <summary>Signs in as the test user of the chosen server, if it has one.</summary>
    public static NetworkManagerContext DefaultContext
    {
        // Each read builds a new context. The settings come first because their network profile
        // decides which credentials to use, and the same settings object is then passed on.
        get
        {
            var logger = new Logger();
            var settings = new NetworkSettingsManager(logger);
            return new NetworkManagerContext(logger, CreateAuthenticationProfile(settings, logger), settings);
        }
    }

    /// <summary>Never looks at test users.</summary>
    public static NetworkManagerContext ReleaseContext => new();

    public Logger Logger { get; }

    public IAuthenticationProfile AuthenticationProfile { get; }

    public INetworkSettings NetworkSettings { get; }

    public IAuthenticationApi Authentication { get; }

    public NetworkService NetworkService { get; }

    public static IAuthenticationProfile CreateAuthenticationProfile(INetworkSettings settings, Logger logger) =>
        AuthenticationTestUserProfilesManagerUtils.HasActiveTestProfile(settings.NetworkProfile)
            ? new AuthenticationTestUserProfilesManager(logger)
            : new AuthenticationStorageProfile(settings.NetworkProfile);
}
