using Ambervale.CloudStorage;
using Ambervale.Net.Utils;
using AV.Q4.Client.AVMeta;

namespace AV.Q4.Server.MetaServerNet;

/// <summary>
/// Puts the rules of the game and their servers together, in a container of their own that borrows the loaded configs and
/// the cloud save from the client's. Call <see cref="Init"/>, <see cref="ConnectAsync"/>, <see cref="UpdateConfigsAsync"/>,
/// load the configs, then <see cref="GetServerApi"/>.
/// </summary>
public sealed class MetaServerMain : IDisposable
{
    private const string URL = "https://game.quarry.test";
    private const string CLOUD_TOKEN = "null [avCloudStorage]";
    private const string PLACEHOLDER_TOKEN = "token";

    private static readonly ILog m_log = new Log<MetaServerMain>();

    private KeelContainer? m_container;
    private CancellationTokenSource? m_cancellationTokenSource;
    private bool m_useRemoteConfigs;

    public PlayerIdentity? playerIdentity { get; private set; }

    [Dependency] private IMetaServer metaServer { get; set; } = null!;

    [Dependency] private IConfigUpdater configUpdater { get; set; } = null!;

    [Dependency] private PlayerIdentityStorage playerIdentityStorage { get; set; } = null!;

    public void Init(KeelContainer clientContainer, bool useRemoteConfigs)
    {
        m_useRemoteConfigs = useRemoteConfigs;
        m_container = new KeelContainer()
            .RegisterSingleton<IMetaServer, MetaServer>()
            .RegisterSingleton<IConfigUpdater, ConfigUpdater>()
            .RegisterSingleton<IConfigStorage, RuntimeConfigStorage>()
            .RegisterSingleton<PlayerIdentityStorage>()
            .RegisterSingleton<ICloudSave>(() => clientContainer.Resolve<AVAuth>(), LifeTime.External)
            .RegisterRules(clientContainer);
        m_container.BuildUp(this);
    }

    /// <summary>Finds out who plays. With remote configs this includes a login to the game server, which has the manifest.</summary>
    public async Task ConnectAsync()
    {
        if (AvCloudStorage.authId.Length > 0)
        {
            playerIdentity = new PlayerIdentity(CLOUD_TOKEN, AvCloudStorage.authId);
            LogIdentity();
            if (m_useRemoteConfigs) await LoginForConfigs();
            m_log.Info("Logged in");
            return;
        }

        playerIdentity = LoadAccount();
        if (playerIdentity != null) LogIdentity();
        if (m_useRemoteConfigs)
        {
            await Login(playerIdentity);
            m_log.Info("Logged in");
        }
        if (playerIdentity != null) return;
        playerIdentity = m_useRemoteConfigs ? metaServer.playerIdentity : new PlayerIdentity(PLACEHOLDER_TOKEN, "guid");
        playerIdentityStorage.Save(playerIdentity);
    }

    public async Task UpdateConfigsAsync(IProgress<float>? progress)
    {
        if (!m_useRemoteConfigs) return;
        m_log.Info("Updating configs");
        await configUpdater.UpdateConfigsAsync(progress);
    }

    /// <summary>For configs that can't be loaded: the next try takes those from before.</summary>
    public void PutConfigsAside() => m_container!.Resolve<IConfigStorage>().PutAside();

    /// <summary>The first call loads or creates the game state.</summary>
    public IServerApi GetServerApi() => m_container!.Resolve<IServerApi>();

    public void Dispose()
    {
        m_cancellationTokenSource?.Cancel();
        m_container?.Dispose();
    }

    /// <summary>The account is only a means here, so one that the server has forgotten is replaced.</summary>
    private async Task LoginForConfigs()
    {
        var account = LoadAccount();
        try
        {
            await Login(account);
        }
        catch (TokenNotFoundException)
        {
            await Login(null);
        }
        if (metaServer.playerIdentity != account) playerIdentityStorage.Save(metaServer.playerIdentity);
    }

    private async Task Login(PlayerIdentity? account)
    {
        m_log.Info("Connecting to " + URL);
        metaServer.Init(URL, account);
        m_cancellationTokenSource = new CancellationTokenSource();
        await metaServer.LoginAsync(m_cancellationTokenSource.Token);
        m_cancellationTokenSource = null;
    }

    /// <summary>What was stored while there was no server to ask is no account.</summary>
    private PlayerIdentity? LoadAccount() =>
        playerIdentityStorage.Load() is { } stored && !(m_useRemoteConfigs && stored.mainToken == PLACEHOLDER_TOKEN) ? stored : null;

    private void LogIdentity()
    {
        m_log.Info("Player ID: " + playerIdentity!.playerId);
        m_log.Info("Main token: " + Secrets.MASK);
    }
}
