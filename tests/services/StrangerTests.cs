using System.Net;
using System.Net.Sockets;
using System.Text.Json.Nodes;

namespace Quarry.Services.Tests;

/// <summary>What anybody may send without an account takes only so much of the servers' machine.</summary>
public sealed class StrangerTests : IDisposable
{
    private readonly HubClient m_client = new();

    public void Dispose() => m_client.Dispose();

    [Fact]
    public void Reports_take_no_more_room_than_they_came_with_and_the_oldest_go()
    {
        var reports = new DirectoryInfo(Path.Combine(m_client.Folder, "reports"));
        // Deep lists, which grow when they are laid out with indents.
        var deep = string.Concat(Enumerable.Repeat('[', 50)) + string.Join(',', Enumerable.Repeat('0', 490_000)) + string.Concat(Enumerable.Repeat(']', 50));
        for (var i = 0; i < 55; i++)
        {
            var report = m_client.Post("support-request", new JsonObject { ["data"] = new JsonObject { ["number"] = i, ["deep"] = JsonNode.Parse(deep) } });
            Assert.True((bool)report["success"]!);
        }
        Assert.InRange(reports.GetFiles().Sum(f => f.Length), 40_000_000, 50_000_000);
        Assert.StartsWith("{\"number\":54,", File.ReadAllText(reports.GetFiles().MaxBy(f => f.Name)!.FullName));
    }

    [Fact]
    public void One_caller_makes_only_so_many_players()
    {
        Assert.InRange(Enumerable.Range(0, 2050).Count(_ => Create()), 1990, 2000);
        m_client.Address = "203.0.113.7";
        Assert.True(Create());

        bool Create() => (bool)m_client.Post("account/create-with-player", [])["success"]!;
    }

    [Theory]
    [InlineData(200_000, true)]
    [InlineData(300_000, false)]
    public void Nobody_saves_more_than_a_game_needs(int size, bool isTaken)
    {
        var user = m_client.Post("users", [], "cloud.quarry.test");
        using var http = new HttpClient();
        using var request = new HttpRequestMessage(HttpMethod.Put, $"{m_client.Services.Address}documents/users/{user["id"]}/1")
        {
            Content = new StringContent(new JsonObject { ["save"] = new string('x', size) }.ToJsonString()),
            Headers = { Host = "cloud.quarry.test" },
        };
        request.Headers.Add("Authorization", $"Bearer {user["secret"]}");
        Assert.Equal(isTaken, http.Send(request).IsSuccessStatusCode);
    }

    /// <summary>Names that callers choose, and signing in, once lengthened the database without end.</summary>
    [Fact]
    public void Nobody_fills_the_database_by_asking_again_and_again()
    {
        var file = new FileInfo(Path.Combine(m_client.Folder, "services.db"));
        var token = (string?)Ask("game", "account/create", [])["data"]!["mainToken"];
        Assert.True((bool)Ask("game", "account/add-token", Sign("device"))["success"]!);
        for (var i = 0; i < 300; i++)
        {
            var name = i + new string('x', 100_000);
            Ask("ads", "rtb", new JsonObject { ["app"] = new JsonObject { ["id"] = name }, ["imp"] = new JsonArray(new JsonObject { ["banner"] = new JsonObject() }) });
            Assert.False((bool)Ask("game", "account/add-token", Sign(name))["success"]!);
            Ask("game", "account/login", new JsonObject { ["type"] = "device", ["token"] = "ID" });
            var code = (string?)m_client.Call("account/create-autorization-code")["data"]!["code"];
            m_client.Tokens = m_client.Post("account/login", new JsonObject { ["type"] = "code", ["token"] = code })["data"]!.AsObject();
        }
        using var database = new Database(file.FullName);
        database.Flush();
        file.Refresh();
        Assert.InRange(file.Length, 0, 4_000_000);
        foreach (var table in (string[])["game_tokens", "hub_tokens"])
            Assert.InRange((long)database.Query($"SELECT count(*) FROM {table}")[0][0], 1, 30);

        JsonObject Sign(string type) => new() { ["mainToken"] = token, ["type"] = type, ["token"] = "ID" };
        JsonObject Ask(string server, string method, JsonObject body) => m_client.Post(method, body, server + ".quarry.test");
    }

    [Fact]
    public async Task Servers_that_run_alone_do_not_leave_the_logs_to_another_program()
    {
        using var other = new TcpListener(IPAddress.Loopback, 0);
        other.Start();
        var port = ((IPEndPoint)other.LocalEndpoint).Port;
        var run = Program.Main(["--port", "0", "--log-port", $"{port}", "--data", Path.Combine(m_client.Folder, "alone")]);
        Assert.Equal(1, await run.WaitAsync(TimeSpan.FromSeconds(60)));
    }
}
