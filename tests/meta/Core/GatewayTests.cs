using Ambervale.Lodestar;
using Ambervale.Lodestar.Constants;
using Ambervale.Lodestar.DataModel;
using Ambervale.Lodestar.DataModel.Commands;
using Ambervale.Lodestar.Helpers;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Network;
using Newtonsoft.Json.Linq;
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
    private readonly ICommandFactory m_factory;

    public GatewayTests()
    {
        m_services = LocalServices.Start(new LocalServicesOptions { DataPath = m_folder, HubPath = HubFiles.Folder, HubStart = "veteran", LogPort = 0 }).GetAwaiter().GetResult();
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
        Wait(login.Login());
        Wait(login.GetPlayerInfo());
        Assert.False(string.IsNullOrEmpty(m_model.mainToken.Value));
        Assert.False(string.IsNullOrEmpty(m_model.accountId.Value));
        Assert.NotEqual(0, m_model.serverTime.Value);
        var version = m_model.modelVersion.Value;

        Assert.Null(Send(m_factory.CreateUpdatePlayerNameCommand("Ann")).errorMessage);
        Assert.Equal(("Ann", version + 1), (m_model.name.Value, m_model.modelVersion.Value));

        // A second start on the same device finds the same player.
        var (player, access) = (m_model.playerId.Value, m_model.accessToken.Value);
        Wait(login.Login());
        Assert.Equal(player, m_model.playerId.Value);
        Assert.NotEqual(access, m_model.accessToken.Value);
    }

    /// <summary>He has copied the servers' folder to a machine on which he had started the game once.</summary>
    [Fact]
    public void Servers_from_another_machine_bring_their_player_along()
    {
        var login = new LoginHelper(m_model, m_queue, m_factory);
        Wait(login.Login());
        Wait(login.GetPlayerInfo());
        var player = m_model.playerId.Value;
        m_model.mainToken.Value = "of this machine's own player";
        StartAgain(login);
        Assert.Equal(player, m_model.playerId.Value);
    }

    /// <summary>Somebody else has signed out on this machine. He deletes his own account, and ends the game before he goes on as a guest.</summary>
    [Fact]
    public void Whoever_deletes_his_account_doesnt_get_into_another()
    {
        var login = new LoginHelper(m_model, m_queue, m_factory);
        Wait(login.Login());
        Wait(login.GetPlayerInfo());
        var other = m_model.playerId.Value;
        m_model.ApplyTokens(null, null, null);
        Wait(login.Login());
        Wait(login.GetPlayerInfo());
        Assert.True(Send(m_factory.CreateDeleteAccountCommand()).restSuccess);
        StartAgain(login);
        Assert.NotEqual(other, m_model.playerId.Value);
    }

    [Fact]
    public void Lost_sessions_busy_gateways_and_redirects_go_unnoticed()
    {
        var login = new LoginHelper(m_model, m_queue, m_factory);
        Wait(login.Login());
        Wait(login.GetPlayerInfo());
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

    [Fact]
    public void After_a_bad_evening_on_the_net_everything_is_there_again()
    {
        var login = new LoginHelper(m_model, m_queue, m_factory);
        Wait(login.Login());
        Wait(login.GetPlayerInfo());

        // The gateway goes away and comes back.
        m_services.SetFault("hub", new Fault { Refuse = true });
        Assert.Equal(ErrorType.CONNECTION_PROBLEMS, Send(m_factory.CreateUpdatePlayerNameCommand("Ann")).metaErrorStatus);
        Assert.True(m_model.isOfflineMode.Value);
        m_services.SetFault("hub", Fault.None);
        Assert.True(Send(m_factory.CreateUpdatePlayerNameCommand("Ben")).restSuccess);
        Assert.Equal((false, "Ben"), (m_model.isOfflineMode.Value, m_model.name.Value));

        // One of the hosts says nothing.
        var silent = NetworkPaths.currentHost;
        m_services.SetFault(new Uri(silent).Host, new Fault { Delay = TimeSpan.FromSeconds(30) });
        // On a busy machine, none of the others may answer within a second either. Then they get more time.
        for (var limit = 1000; limit < 20_000 && NetworkPaths.currentHost == silent; limit *= 2) Wait(SortHosts(limit));
        Assert.NotEqual(silent, NetworkPaths.currentHost);
        Assert.True(Send(m_factory.CreateUpdatePlayerNameCommand("Cat")).restSuccess);
        m_services.SetFault(new Uri(silent).Host, Fault.None);

        // The server has lost the account.
        var player = m_model.playerId.Value;
        m_model.mainToken.Value = "of an account that is gone";
        Wait(login.Login());
        Assert.NotEqual(player, m_model.playerId.Value);
        Assert.True(Send(m_factory.CreateUpdatePlayerNameCommand("Dan")).restSuccess);

        static async Task SortHosts(int limit) =>
            NetworkPaths.SetNewSortedHosts(await new NetworkMonitor().CheckHostsConnectionTime(NetworkPaths.hosts, NetworkPaths.PING_ENDPOINT, limit));
    }

    [Fact]
    public void Configs_that_were_fetched_once_arent_fetched_at_the_next_start()
    {
        var counter = new ConfigCounter(m_queue);
        foreach (var isFirst in (bool[])[true, false])
        {
            var configs = new ConfigService(Consumers.CLIENT, Compressions.GZIP, m_model);
            var helper = new ConfigHelper(configs, m_factory, m_model);
            helper.SetCommandHandler(counter);
            counter.Count = 0;
            Wait(helper.UpdateManifest());
            Wait(helper.UpdateAllConfigs());
            Assert.Equal(isFirst, counter.Count > 0);
            Assert.NotEmpty(configs.GetConfigKeys());
        }
    }

    /// <summary>Everything that the hub offers in one session.</summary>
    [Fact]
    public void A_player_that_grew_by_changes_is_the_one_that_the_server_has()
    {
        var login = new LoginHelper(m_model, m_queue, m_factory);
        Wait(login.Login());
        Wait(login.GetPlayerInfo());

        foreach (var clicks in (int[])[12, 30]) Do(m_factory.CreateSendClicksCommand(m_model.playerId.Value, clicks, m_model.clickerTotalClicks.Value));
        Do(m_factory.CreateClaimClickerPointsRewardsCommand());
        Do(m_factory.CreateClaimClickerLevelRewardCommand());
        foreach (var chest in (string[])["chest_epic", "chest_avatar", "chest_convoy"]) Do(m_factory.CreateOpenChestCommand(chest, 10));
        var plan = (AutoUpgradeRoadMapCommand)Do(m_factory.CreateCollectionAutoUpgradeRoadMapCommand());
        Assert.NotEmpty(plan.response.roadMap!);
        Do(m_factory.CreateUpdateCollectionItemsCommand(plan.response));
        Do(m_factory.CreateClaimCollectionRewardCommand("quarry", 1));
        Do(m_factory.CreateClaimGeneratorRewardsCommand());
        Do(m_factory.CreateClaimAdvertisingCommand("a", AdConstants.ADS_CLICKER_BUFF_AD_TYPE, AdConstants.AVAD_VENDOR));
        Do(m_factory.CreateUpdateDailyQuestProgressCommand("daily_kills", 25, QuestConstants.SET_PROGRESS_OPERATOR));
        Do(m_factory.CreateClaimDailyQuestRewardCommand("daily_kills"));
        Do(m_factory.CreateClaimAllInboxMessagesRewardsCommand());
        Do(m_factory.CreateClaimLevelRewardCommand());

        var grown = JsonStaticProxy.SerializeObject(m_model.GetModelSnapshot())!;
        var answer = (GetPlayerCommand)Do(m_factory.CreateGetPlayerCommand());
        var whole = Hub.CreateModel();
        whole.UpdateCoreModel(answer.response.playerModel);
        AssertSame(JObject.Parse(JsonStaticProxy.SerializeObject(whole.GetModelSnapshot())!), JObject.Parse(grown));

        BaseMetaCommand Do(BaseMetaCommand command)
        {
            var finished = Send(command);
            Assert.True(finished.restSuccess, $"{command.method}: {finished.errorMessage}");
            return finished;
        }
    }

    private sealed class ConfigCounter(ICommandHandler queue) : ICommandHandler
    {
        public int Count { get; set; }

        public bool IsAvailable() => queue.IsAvailable();

        public void HandleCommand(BaseMetaCommand _command, Action<BaseMetaCommand>? _callback)
        {
            if (_command is ConfigCommand) Count++;
            queue.HandleCommand(_command, _callback);
        }
    }

    /// <summary>Maps may have grown in another order.</summary>
    private static void AssertSame(JObject expected, JObject actual)
    {
        foreach (var section in expected.Properties()) Assert.Equal(Sort(section.Value).ToString(), Sort(actual[section.Name]!).ToString());

        static JToken Sort(JToken token)
        {
            if (token is not JObject map) return token;
            return new JObject(map.Properties().OrderBy(p => p.Name, StringComparer.Ordinal).Select(p => new JProperty(p.Name, Sort(p.Value))));
        }
    }

    private static void Wait(Task task)
    {
        var end = DateTime.UtcNow.AddSeconds(30);
        while (!task.IsCompleted && DateTime.UtcNow < end)
        {
            GameLoop.RunFrame(0.02f);
            Thread.Sleep(2);
        }
        Assert.True(task.IsCompleted);
        task.GetAwaiter().GetResult();
    }

    /// <summary>As the game does it, where the servers know who played last.</summary>
    private void StartAgain(LoginHelper login)
    {
        LodestarAPI.readmitPlayer = m_services.ReadmitHubPlayer;
        try
        {
            Wait(login.Login());
            Wait(login.GetPlayerInfo());
        }
        finally
        {
            LodestarAPI.readmitPlayer = null;
        }
    }

    private BaseMetaCommand Send(BaseMetaCommand command)
    {
        var answer = m_queue.Send(command);
        Wait(answer);
        return answer.Result;
    }
}
