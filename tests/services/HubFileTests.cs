using System.Text.Json.Nodes;

namespace Quarry.Services.Tests;

public sealed class HubFileTests : IDisposable
{
    private readonly HubClient m_client = new();

    public void Dispose() => m_client.Dispose();

    [Fact]
    public void Every_file_of_the_manifest_can_be_fetched_alone_and_in_the_bundle()
    {
        Assert.Equal("pong", m_client.Get("hub-7.quarry.test", "ping"));
        var manifest = m_client.Call("get-settings-manifest", new { consumer = "client", compression = "gzip" })["data"]!;
        var first = m_client.Call("get-settings-manifest", new { consumer = "clientBundle", compression = "gzip" })["data"]!["manifest"]!.AsArray().Single()!;
        var bundle = JsonNode.Parse(m_client.Get("hub-files.quarry.test", (string)first["key"]!))!;
        Assert.All(manifest["manifest"]!.AsArray(), entry =>
        {
            var file = JsonNode.Parse(m_client.Get("hub-files-2.quarry.test", (string)entry!["key"]!))!;
            Assert.True(JsonNode.DeepEquals(file, bundle[(string)entry["name"]!]!["content"]));
        });
        Assert.Equal("404", m_client.Get("hub-files.quarry.test", "newPlayer.json"));
    }

    [Fact]
    public void An_event_always_runs_and_a_new_run_is_a_new_manifest()
    {
        var etag = Etag();
        for (var day = 0; day < 30; day += 10)
        {
            var e = JsonNode.Parse(m_client.Get("hub-files.quarry.test", "gameEvents2.json"))![0]!;
            Assert.InRange(m_client.Clock.Now.ToUnixTimeSeconds(), (long)e["start"]!, (long)e["end"]! - 1);
            Assert.Equal((long)e["end"]!, (long)m_client.Call("meta/get-game-state")["data"]!["events"]![0]!["end"]!);
            m_client.Clock.Now += TimeSpan.FromDays(10);
        }
        Assert.Equal(3, Ask(etag));
        Assert.NotEqual(etag, Etag());
        Assert.Null(Ask(Etag()));

        int? Ask(string known) => (int?)m_client.Post("meta/get-game-state", new JsonObject
        {
            ["accessToken"] = (string)m_client.Tokens["accessToken"]!,
            ["settings"] = new JsonObject { ["manifestEtag"] = known },
        })["status"];
        string Etag() => (string)m_client.Call("get-settings-manifest", new { consumer = "client" })["data"]!["etag"]!;
    }

    [Theory]
    [InlineData("RETRY", 2)]
    [InlineData("UNAUTHORIZED", 1)]
    [InlineData("MANIFEST_EXPIRED", 3)]
    [InlineData("VERSION_MISMATCH", 4)]
    [InlineData("REDIRECT", 5)]
    public void The_next_call_can_be_refused(string status, int number)
    {
        m_client.Services.SetFault("hub", Fault.Parse("answer=" + status));
        Assert.Equal("pong", m_client.Get("hub.quarry.test", "ping"));
        Assert.Equal(number, (int)m_client.Call("meta/get-updates")["status"]!);
        Assert.True((bool)m_client.Call("meta/get-updates")["success"]!);
    }
}
