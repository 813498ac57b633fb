using Ambervale.Lodestar;
using Ambervale.Lodestar.Constants;
using Ambervale.Lodestar.DataModel;
using Ambervale.Lodestar.DataModel.Commands;
using Ambervale.Lodestar.Services.Network;
using Quarry.Engine;
using Quarry.Engine.Net;
using Quarry.Services;

namespace Quarry.Meta.Tests.Core;

/// <summary>The hub's client against the hub's servers.</summary>
public sealed class GatewayTests : IDisposable
{
    private readonly string m_folder = Directory.CreateTempSubdirectory("gateway").FullName;
    private readonly Model m_model = Hub.CreateModel();
    private readonly LocalServices m_services;
    private readonly MainCommandHandler m_queue;
    private readonly CommandFactory m_factory;

    public GatewayTests()
    {
        m_services = LocalServices.Start(new LocalServicesOptions { DataPath = m_folder, HubPath = FindHubData(), LogPort = 0 }).GetAwaiter().GetResult();
        foreach (var host in m_services.Hosts) HostMap.Set(host, m_services.Address);
        m_model.gameId.Value = "quarry";
        m_factory = new CommandFactory(m_model);
        var noHelp = new ScriptedServer("");
        m_queue = new MainCommandHandler(
            new LocalCommandsHandler(), m_model, m_model, new RestClient(m_model, new NoConfigs()), noHelp, m_factory, new NetworkMonitor(), new CommandLocker());
    }

    public void Dispose()
    {
        foreach (var host in m_services.Hosts) HostMap.Remove(host);
        m_services.DisposeAsync().AsTask().Wait();
        Directory.Delete(m_folder, true);
    }

    [Fact]
    public void A_new_player_signs_in_is_loaded_and_changes_by_what_they_do()
    {
        var login = new LoginHelper(m_model, m_queue, m_factory);
        Wait(done => login.Login(done, Fail));
        Wait(done => login.GetPlayerInfo(done, Fail));
        Assert.False(string.IsNullOrEmpty(m_model.mainToken.Value));
        Assert.False(string.IsNullOrEmpty(m_model.accountId.Value));
        Assert.NotEqual(0, m_model.serverTime.Value);
        var version = m_model.modelVersion.Value;

        Assert.Null(Send(m_factory.CreateUpdatePlayerNameCommand("Ann")).errorMessage);
        Assert.Equal(("Ann", version + 1), (m_model.name.Value, m_model.modelVersion.Value));

        // A second start on the same device finds the same player.
        var (player, access) = (m_model.playerId.Value, m_model.accessToken.Value);
        Wait(done => login.Login(done, Fail));
        Assert.Equal(player, m_model.playerId.Value);
        Assert.NotEqual(access, m_model.accessToken.Value);
    }

    [Fact]
    public void Lost_sessions_busy_gateways_and_redirects_go_unnoticed()
    {
        var login = new LoginHelper(m_model, m_queue, m_factory);
        Wait(done => login.Login(done, Fail));
        Wait(done => login.GetPlayerInfo(done, Fail));
        m_model.accessToken.Value = "forgotten";
        Assert.True(Send(m_factory.CreateUpdatePlayerNameCommand("Ben")).restSuccess);
        foreach (var answer in (string[])["RETRY", "REDIRECT"])
        {
            m_services.SetFault("hub", new Fault { Answer = answer });
            Assert.True(Send(m_factory.CreateUpdatePlayerNameCommand(answer)).restSuccess);
            Assert.Equal(answer, m_model.name.Value);
        }
        Assert.Matches(@"^https://hub-\d\.quarry\.test$", NetworkPaths.currentHost);

        m_services.SetFault(new Uri(NetworkPaths.currentHost).Host, new Fault { Refuse = true });
        Assert.True(Send(m_factory.CreateUpdatePlayerNameCommand("Cat")).restSuccess);
        Assert.Equal("Cat", m_model.name.Value);
    }

    private static string FindHubData()
    {
        var folder = new DirectoryInfo(AppContext.BaseDirectory);
        while (!File.Exists(Path.Combine(folder!.FullName, "Quarry.slnx"))) folder = folder.Parent;
        return Path.Combine(folder.FullName, "content", "Hub");
    }

    private static void Fail(AVMetaErrorData error) => Assert.Fail(error.ToString());

    private static void Wait(Action<Action> start)
    {
        var isDone = false;
        start(() => isDone = true);
        var end = DateTime.UtcNow.AddSeconds(30);
        while (!isDone && DateTime.UtcNow < end)
        {
            GameLoop.RunFrame(0.02f);
            Thread.Sleep(2);
        }
        Assert.True(isDone);
    }

    private BaseMetaCommand Send(BaseMetaCommand command)
    {
        BaseMetaCommand? answer = null;
        Wait(done => m_queue.HandleCommand(command, finished =>
        {
            answer = finished;
            done();
        }));
        return answer!;
    }
}
