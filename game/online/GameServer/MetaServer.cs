/*
 * Signs a player in to the game server and then fetches the config manifest over the same
 * connection. Init has to come first, since it builds the network and account services around one
 * shared profile. LoginAsync then creates a player or logs in with the main token, and
 * DownloadManifestAsync throws until somebody is signed in. A refused login is tried again after a
 * delay, while other failures reach the caller as exceptions.
 */
using Ambervale.Net.Auth.Command;
using Ambervale.Net.Manifest;
using Ambervale.Net.Manifest.Model;
using Quarry.Engine;

namespace AV.Q4.Server.MetaServerNet;

/// <summary>The signed-in connection to the game server.</summary>
public interface IMetaServer
{
    /// <summary>Null until it is given or a first login has made one.</summary>
    PlayerIdentity? playerIdentity { get; }

    void Init(string url, PlayerIdentity? identity);

    Task<PlayerIdentity?> LoginAsync();

    Task<PlayerIdentity?> LoginAsync(CancellationToken token);

    /// <summary>Null when the server refuses it.</summary>
    Task<SettingsManifestModel?> DownloadManifestAsync();
}

/// <param name="consumer">For whom the manifest is.</param>
public sealed class MetaServer(string consumer) : IMetaServer
{
    private const string COMPRESSION = "json";

    private static readonly ILog m_log = new Log<MetaServer>();

    private AuthenticationProfile m_profile = null!;
    private NetworkService m_network = null!;
    private AuthenticationService m_authentication = null!;

    public MetaServer() : this("client") { }

    /// <summary>Taken over by the next <see cref="Init"/>.</summary>
    public int requestTimeoutSec { get; set; } = 5;

    /// <summary>
    /// Read anew at each failed try, so unlike the timeout a change counts from the next wait on,
    /// without another Init.
    /// </summary>
    public float retryDelaySec { get; set; } = 3;

    public PlayerIdentity? playerIdentity { get; private set; }

    /// <summary>
    /// Builds everything afresh. The new profile has no access token, so a login must follow. With
    /// a null identity both credentials are null, and the next login creates a player.
    /// </summary>
    public void Init(string url, PlayerIdentity? identity)
    {
        playerIdentity = identity;
        m_profile = new AuthenticationProfile { MainToken = identity?.mainToken, PlayerId = identity?.playerId };
        m_network = new NetworkService(new NetworkSettings(url), m_profile) { timeout = requestTimeoutSec };
        m_authentication = new AuthenticationService(m_network, m_profile);
    }

    public Task<PlayerIdentity?> LoginAsync() => LoginAsync(CancellationToken.None);

    /// <summary>Tries for as long as the server refuses; every other failure ends it.</summary>
    public async Task<PlayerIdentity?> LoginAsync(CancellationToken token)
    {
        while (!await TryLogin())
        {
            m_log.Error("Authorization failed");
            m_log.Info($"Will try again in {retryDelaySec} sec");
            await Wait.Seconds(retryDelaySec, token: token);
            // The token is looked at only after a failed try and its wait. One that is cancelled
            // from the start still gets one login try, and a login that succeeds after the
            // cancellation still returns its identity.
            if (!token.IsCancellationRequested) continue;
            m_log.Info("Cancellation requested");
            return null;
        }
        return playerIdentity;
    }

    public async Task<SettingsManifestModel?> DownloadManifestAsync()
    {
        var command = new LoadSettingsManifestCommand(consumer, COMPRESSION);
        await ExecuteCommand(command);
        // Stays null after an ordinary refusal or a reply without data, because ApplyResponse,
        // which fills it, runs only for a successful reply that has data.
        return command.SettingsManifest;
    }

    /// <exception cref="AuthorizationException">Nobody is signed in; nothing was sent.</exception>
    public Task ExecuteCommand(BaseCommand command) =>
        m_authentication?.authenticated == true ? m_network.ExecuteCommand(command) : Task.FromException(new AuthorizationException());

    private async Task<bool> TryLogin()
    {
        try
        {
            // Without an identity a player is created. CreatePlayer then sets the identity, so a
            // later login uses the main token and makes no second account; if the creation was
            // refused, the identity stays null and the next try creates again.
            return playerIdentity == null ? await CreatePlayer() : await m_authentication.LoginWithMainToken();
        }
        catch (AuthorizationException)
        {
            // Becomes a plain refusal, which sends LoginAsync into its wait and another try.
            return false;
        }
        catch (TokenNotFoundException)
        {
            m_log.Fatal("Token not found");
            // Leaves the loop in LoginAsync, since the next try would send the same token again.
            throw;
        }
    }

    private async Task<bool> CreatePlayer()
    {
        if (await m_authentication.CreateWithPlayer() is not { } created) return false;
        // The network and account services hold this very profile object, so the new credentials
        // must be copied into it; a new profile would not reach them.
        m_profile.CopyFrom(created);
        playerIdentity = new PlayerIdentity(created.mainToken!, created.playerId!);
        return true;
    }
}
