/*
 * Gives developers actions to log in to a server and download configs by hand. OnWake builds a
 * small container of its own, has it fill the two dependencies and points the meta server at the
 * authored address; the actions then use those services.
 */
using AV.Q4.Server.MetaServerNet;
using Quarry.Engine;

namespace AV.Q4.Server;

/// <summary>For developers: logs in to a game server and updates the configs, apart from the game's own start.</summary>
public sealed class TestServerConnection : Component
{
    [Authored(Meaning = "The game server, without a slash at the end")] private string m_url = "https://game.quarry.test";

    private readonly KeelContainer m_container = new();

    [Dependency] private IMetaServer metaServer { get; set; } = null!;

    [Dependency] private IConfigUpdater configUpdater { get; set; } = null!;

    [AuthoredAction]
    public void Login() => LoginAsync().Forget(this);

    /// <summary>Needs a login before.</summary>
    [AuthoredAction]
    public void DownloadConfigs() => configUpdater.UpdateConfigsAsync(new Progress<float>()).Forget(this);

    [AuthoredAction]
    public void Hack() { }

    /// <summary>
    /// The order matters: the registrations must precede BuildUp, and metaServer is null until
    /// BuildUp has filled it.
    /// </summary>
    protected override void OnWake()
    {
        m_container
            .RegisterSingleton<IMetaServer, MetaServer>()
            .RegisterSingleton<IConfigUpdater, ConfigUpdater>()
            .RegisterSingleton<IConfigStorage, RuntimeConfigStorage>()
            .BuildUp(this);
        metaServer.Init(m_url, null);
    }

    /// <summary>
    /// The container lives and ends with this component.
    /// </summary>
    protected override void OnDestroy() => m_container.Dispose();

    private async Task LoginAsync() => EngineLog.Info("Login result: " + await metaServer.LoginAsync());
}
