/*
 * Runs the client's whole start sequence against the services held by ServicesFixture and checks
 * which config files end up in the client's Configs folder. A test publishes files with Write,
 * calls Start, and reads the outcome through Stored or from the progress values that Start
 * returns. What one Start stores is the starting point of the next, so the order of the calls
 * within a test is part of what it checks.
 */
using AV.Q4.Client.AVMeta;
using AV.Q4.Server.ConfigServer;
using AV.Q4.Server.MetaServerNet;
using KeelDI;
using Quarry.Engine;
using Quarry.Engine.Files;
using Quarry.Services;
using static Quarry.Online.Tests.ProcessMemory;

namespace Quarry.Online.Tests;

public sealed class ConfigUpdateTests : IDisposable
{
    /// <summary>
    /// xUnit creates a new instance for each test and each InlineData row, so every case gets its
    /// own fixture and begins with the two configs written by the constructor.
    /// </summary>
    private readonly ServicesFixture m_services = new();

    public ConfigUpdateTests()
    {
        Write("GameSettings.json", """{"maxEnergy":100}""");
        Write("Locations/Home.json", """{"characters":{}}""");
    }

    public void Dispose() => m_services.Dispose();

    [Fact]
    public void A_changed_config_arrives_with_the_next_start_and_only_that_one()
    {
        // Rounding to the nearest half keeps the check independent of the exact share of the first
        // file: 0.4 becomes 0.8, rounds to 1 and gives 0.5. Two downloads give three reports,
        // while a start with nothing to fetch gives a single 1.
        Assert.Equal([0.5f, 1f, 1f], Start().Select(p => MathF.Round(p * 2) / 2));
        Assert.Equal("{\n  \"maxEnergy\": 100\n}", Stored("GameSettings.json.txt"));
        Assert.Equal("{\n  \"characters\": {}\n}", Stored("Locations/Home.json.txt"));
        Assert.Equal([1f], Start());

        // A marker that no download could produce: if the unchanged file were fetched again, this
        // text would be lost.
        File.WriteAllText(StoredPath("Locations/Home.json.txt"), "untouched");
        // The value that looks like a date must come through as the same text, with only the
        // layout of the JSON changed.
        Write("GameSettings.json", """{"maxEnergy":7,"day":"2026-01-01T00:00:00Z"}""");
        Assert.Equal([1f, 1f], Start());
        Assert.Equal("{\n  \"maxEnergy\": 7,\n  \"day\": \"2026-01-01T00:00:00Z\"\n}", Stored("GameSettings.json.txt"));
        Assert.Equal("untouched", Stored("Locations/Home.json.txt"));
    }

    /// <summary>
    /// The 15 is the length of {"maxEnergy":5}, which the test publishes. The other two messages
    /// are compared only up to the config's name, as the cause after it may vary.
    /// </summary>
    [Theory]
    [InlineData("wrong-size", "Can't download \"GameSettings\": expected size is 15 but was 12")]
    [InlineData("refuse", "Can't downloading \"GameSettings\": ")]
    [InlineData("cut", "Can't downloading \"GameSettings\": ")]
    public void A_damaged_download_replaces_nothing(string fault, string message)
    {
        Start();
        var before = Stored("manifest.json.txt");
        Write("GameSettings.json", """{"maxEnergy":5}""");
        Write("Locations/Home.json", """{"characters":{"1":{}}}""");
        m_services.Services.SetFault("configs", Fault.Parse(fault));

        Assert.StartsWith(message, Assert.Throws<ConfigDownloadException>(() => Start()).Message);
        Assert.Equal(before, Stored("manifest.json.txt"));
        Assert.Equal("{\n  \"maxEnergy\": 100\n}", Stored("GameSettings.json.txt"));

        // Once the fault is gone, the same configs must arrive, which shows that the failed
        // attempt was not recorded as done.
        m_services.Services.SetFault("configs", Fault.None);
        Start();
        Assert.Equal("{\n  \"maxEnergy\": 5\n}", Stored("GameSettings.json.txt"));
    }

    [Fact]
    public void A_text_that_is_no_json_replaces_nothing()
    {
        Start();
        var before = Stored("manifest.json.txt");
        // This file is valid and the next is not. The valid one must not be stored alone, since
        // configs are replaced together or not at all.
        Write("GameSettings.json", """{"maxEnergy":5}""");
        Write("Locations/Home.json", "{ half a layout");

        Assert.ThrowsAny<Newtonsoft.Json.JsonException>(() => Start());
        Assert.Equal(before, Stored("manifest.json.txt"));
        Assert.Equal("{\n  \"maxEnergy\": 100\n}", Stored("GameSettings.json.txt"));
    }

    /// <summary>The update doesn't download files that it has stored before. One that broke later must be the exception.</summary>
    [Fact]
    public void Files_that_are_put_aside_are_downloaded_anew()
    {
        Start();
        // The second round shows that files fetched after being put aside can be put aside and
        // fetched once more.
        for (var time = 0; time < 2; time++)
        {
            File.WriteAllText(StoredPath("GameSettings.json.txt"), "");
            new RuntimeConfigStorage().PutAside();
            Start();
            Assert.Equal("{\n  \"maxEnergy\": 100\n}", Stored("GameSettings.json.txt"));
        }
    }

    [Fact]
    public void Configs_with_which_no_game_starts_are_left_until_newer_ones_come()
    {
        Start();
        Write("GameSettings.json", """{"maxEnergy":-5}""");
        Write("Locations/Home.json", """{"characters":{"1":{}}}""");
        // The update succeeds here, and putting the configs aside afterwards brings back the
        // former ones with 100.
        Start(canLoad: false);
        Assert.Equal("{\n  \"maxEnergy\": 100\n}", Stored("GameSettings.json.txt"));
        // The lone 1 shows that the rejected configs, still offered by the server, are not
        // downloaded again.
        Assert.Equal([1f], Start());
        Assert.Equal("{\n  \"maxEnergy\": 100\n}", Stored("GameSettings.json.txt"));

        // Only this file changes, yet the layout with "1" that was rejected earlier must now
        // arrive along with it.
        Write("GameSettings.json", """{"maxEnergy":5}""");
        Start();
        Assert.Equal("{\n  \"maxEnergy\": 5\n}", Stored("GameSettings.json.txt"));
        Assert.Contains("\"1\"", Stored("Locations/Home.json.txt"));
    }

    [Fact]
    public void Whoever_cannot_store_configs_plays_with_those_he_has()
    {
        Start();
        Write("GameSettings.json", """{"maxEnergy":5}""");
        var inTheWay = Path.Combine(Application.DataPath, "Configs.next");
        // A plain file under this name keeps the update from storing. Start must still return
        // normally and leave the old configs in use.
        File.WriteAllText(inTheWay, "");
        Start();
        Assert.Equal("{\n  \"maxEnergy\": 100\n}", Stored("GameSettings.json.txt"));

        File.Delete(inTheWay);
        File.Delete(StoredPath("manifest.json.txt"));
        // A folder in place of the manifest can't be read as a file. The update has to get past it
        // and leave a usable manifest, so that the last start downloads nothing.
        Directory.CreateDirectory(StoredPath("manifest.json.txt"));
        Start();
        Assert.Equal("{\n  \"maxEnergy\": 5\n}", Stored("GameSettings.json.txt"));
        Assert.Equal([1f], Start());
    }

    /// <summary>
    /// The backslash has its own row because on Unix it is an ordinary character in file names and
    /// not a separator.
    /// </summary>
    [Theory]
    [InlineData("../escaped")]
    [InlineData("Locations_../../escaped")]
    [InlineData("a/b")]
    [InlineData("a\\b")]
    [InlineData("/etc/passwd")]
    [InlineData("")]
    [InlineData("..")]
    public void Names_from_the_server_never_leave_the_folder(string name) =>
        Assert.Throws<ArgumentException>(() => ConfigStorageUtils.GetFilePath(m_services.Folder, name));

    [Fact]
    public void Published_configs_reach_the_players_once_they_are_exported()
    {
        var network = new NetworkService(new NetworkSettings("https://game.quarry.test"), ServicesFixture.ApiToken);
        // Setting a config alone changes nothing for players, who still get 100 until the export
        // command below has run.
        ServicesFixture.Run(() => network.ExecuteCommand(new SetConfigCommand("GameSettings", """{"maxEnergy":9}""", "1.0")));
        Start();
        Assert.Contains("100", Stored("GameSettings.json.txt"));

        ServicesFixture.Run(() => network.ExecuteCommand(new SetConfigsToCdnCommand("1.0")));
        Start();
        Assert.Contains("9", Stored("GameSettings.json.txt"));

        var stranger = new NetworkService(new NetworkSettings("https://game.quarry.test"), (string?)null);
        Assert.Throws<AuthorizationException>(() => ServicesFixture.Run(() => stranger.ExecuteCommand(new SetConfigsToCdnCommand("1.0"))));
    }

    [Fact]
    public void The_account_survives_restarts_and_a_server_that_forgot_it()
    {
        Start();
        var account = new PlayerIdentityStorage().Load();
        // The token must not be readable as plain text in the preferences.
        Assert.DoesNotContain(account!.mainToken!, File.ReadAllText(Path.Combine(m_services.Folder, "preferences.json")));
        Start();
        Assert.Equal(account.playerId, new PlayerIdentityStorage().Load()!.playerId);

        // The database is closed before the next start, which then finds its token unknown and
        // must end with a new account instead of an error.
        using (var database = new Database(Path.Combine(m_services.Folder, "services.db"))) database.Execute("DELETE FROM game_tokens");
        Start();
        Assert.NotEqual(account.playerId, new PlayerIdentityStorage().Load()!.playerId);
    }

    /// <summary>Signs in and updates as the game does when it starts; gives the reported progress.</summary>
    /// <param name="canLoad">Whether the game could load what came.</param>
    private static List<float> Start(bool canLoad = true)
    {
        using var client = new KeelContainer();
        client.RegisterSingleton<AVAuth>();
        // All starts of a test share one process, so this must come before signing in for the call
        // to count as a fresh launch.
        ForgetProcess();
        ServicesFixture.Run(client.Resolve<AVAuth>().AuthAsync);
        // Declared after the container, so it is disposed before the container it was given in
        // Init.
        using var servers = new MetaServerMain();
        var progress = new Steps();
        servers.Init(client, useRemoteConfigs: true);
        ServicesFixture.Run(async () =>
        {
            await servers.ConnectAsync();
            await servers.UpdateConfigsAsync(progress);
        });
        if (!canLoad) servers.PutConfigsAside();
        // Checked on every start: the sign-in and the meta server must agree on the player.
        Assert.Equal(Ambervale.CloudStorage.AvCloudStorage.authId, servers.playerIdentity!.playerId);
        return progress.Values;
    }

    /// <summary>
    /// Writes on the publishing side, whereas Stored and StoredPath look at the client's own copy.
    /// </summary>
    private void Write(string name, string text) => AtomicFile.Write(Path.Combine(m_services.ConfigPath, name), text);

    private string Stored(string name) => File.ReadAllText(StoredPath(name));

    private static string StoredPath(string name) => Path.Combine(Application.DataPath, "Configs", name);

    /// <summary>
    /// Progress&lt;T&gt; would pass reports on through a synchronization context or the thread
    /// pool, so they could come late or out of order. This one adds each value during the call.
    /// </summary>
    private sealed class Steps : IProgress<float>
    {
        public List<float> Values { get; } = [];

        public void Report(float value) => Values.Add(value);
    }
}
