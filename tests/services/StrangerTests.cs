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
        Assert.InRange(Enumerable.Range(0, 250).Count(_ => Create()), 190, 200);
        m_client.Address = "203.0.113.7";
        Assert.True(Create());

        bool Create() => (bool)m_client.Post("account/create-with-player", [])["success"]!;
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
