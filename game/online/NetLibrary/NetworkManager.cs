/*
 * Fronts the library with one object that checks for a login before it sends a command. The
 * context supplies the authentication API, the settings, the credentials and the service, and the
 * manager forwards to them. ExecuteCommand is the gate, and LoadSettingsManifest goes through it
 * too, so neither sends anything before a login.
 */
using Ambervale.Net.Auth;
using Ambervale.Net.Auth.Command;
using Ambervale.Net.Auth.Profile;
using Ambervale.Net.Manifest;
using Ambervale.Net.Manifest.Model;
using Ambervale.Net.Settings;

namespace Ambervale.Net;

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
        // The command carries its own result, so it can be read only after the await.
        return command.SettingsManifest;
    }

    public Task ExecuteCommand(BaseCommand command)
    {
        // A missing login neither throws nor touches the command: Success keeps its default false,
        // ErrorMessage stays null, and the reason is found only in the log.
        if (Authentication.Authenticated) return context.NetworkService.ExecuteCommand(command);
        context.Logger.LogError("Network manager is not authenticated, must execute Authentication.Login() first.");
        return Task.CompletedTask;
    }
}
