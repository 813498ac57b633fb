using Ambervale.Net.Auth;
using Ambervale.Net.Auth.Command;
using Ambervale.Net.Auth.Profile;
using Ambervale.Net.Manifest;
using Ambervale.Net.Manifest.Model;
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
        NetworkService.TraceRawRequestDataProxy = trace;
        Authentication = authentication ?? new AuthenticationService(NetworkService, AuthenticationProfile, Logger);
    }

    /// <summary>Signs in as the test user of the chosen server, if it has one.</summary>
    public static NetworkManagerContext DefaultContext
    {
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

public interface INetworkManager
{
    IAuthenticationApi Authentication { get; }

    IAuthenticationProfile AuthenticationProfile { get; }

    INetworkSettings NetworkSettings { get; }

    /// <summary>Null without a login, or when the server refuses.</summary>
    Task<SettingsManifestModel?> LoadSettingsManifest(string consumer, string compression);

    Task ExecuteCommand(BaseCommand command);
}

/// <summary>The way into the library: log in through <see cref="Authentication"/>, then run commands.</summary>
public sealed class NetworkManager(NetworkManagerContext context) : INetworkManager
{
    public NetworkManager() : this(NetworkManagerContext.DefaultContext) { }

    public NetworkManager(bool isRelease) : this(isRelease ? NetworkManagerContext.ReleaseContext : NetworkManagerContext.DefaultContext) { }

    public IAuthenticationApi Authentication => context.Authentication;

    public IAuthenticationProfile AuthenticationProfile => context.AuthenticationProfile;

    public INetworkSettings NetworkSettings => context.NetworkSettings;

    public async Task<SettingsManifestModel?> LoadSettingsManifest(string consumer, string compression)
    {
        var command = new LoadSettingsManifestCommand(consumer, compression);
        await ExecuteCommand(command);
        return command.SettingsManifest;
    }

    public Task ExecuteCommand(BaseCommand command)
    {
        if (Authentication.Authenticated) return context.NetworkService.ExecuteCommand(command);
        context.Logger.LogError("Network manager is not authenticated, must execute Authentication.Login() first.");
        return Task.CompletedTask;
    }
}

/// <summary>One manager for the whole program, made when it is first asked for.</summary>
public static class NetworkManagerSingleton
{
    public static INetworkManager Instance => field ??= new NetworkManager();

    public static IAuthenticationApi Authentication => Instance.Authentication;

    public static IAuthenticationProfile AuthenticationProfile => Instance.AuthenticationProfile;

    public static INetworkSettings NetworkSettings => Instance.NetworkSettings;

    public static Task ExecuteCommand(BaseCommand command) => Instance.ExecuteCommand(command);

    public static Task<SettingsManifestModel?> LoadSettingsManifest(string consumer, string compression) =>
        Instance.LoadSettingsManifest(consumer, compression);
}
