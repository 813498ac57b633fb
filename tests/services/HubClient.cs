using System.Net.Http.Json;
using System.Text.Json.Nodes;
using System.Text.RegularExpressions;

namespace Quarry.Services.Tests;

/// <summary>A signed-in client that keeps its own copy of the player and merges what the answers tell it.</summary>
internal sealed class HubClient : IDisposable
{
    private readonly HttpClient m_http = new();
    private LocalServices m_services;

    /// <param name="hubPath">The hub's data, where it isn't the game's own.</param>
    public HubClient(string start = "newPlayer", string? hubPath = null)
    {
        (Start, HubPath) = (start, hubPath ?? Meta.Tests.HubFiles.Folder);
        m_services = Open();
        Tokens = Call("account/create-with-player")["data"]!.AsObject();
        Refresh();
    }

    public FakeClock Clock { get; } = new();

    public JsonObject Tokens { get; set; }

    /// <summary>The network address from which the client seems to call.</summary>
    public string Address { get; set; } = "198.51.100.1";

    public JsonObject Player { get; private set; } = [];

    public LocalServices Services => m_services;

    public string Folder { get; } = Directory.CreateTempSubdirectory("quarry").FullName;

    public string Outbox => Path.Combine(Folder, "outbox");

    /// <summary>All that the server keeps of its players.</summary>
    public List<string> ReadRecords()
    {
        using var database = new Database(Path.Combine(Folder, "services.db"));
        return [.. database.Query("SELECT record FROM hub_players").Select(r => (string)r[0])];
    }

    private string Start { get; }

    private string HubPath { get; }

    /// <summary>Restarts the servers with the same data. Only the sessions end.</summary>
    public void Restart()
    {
        m_services.DisposeAsync().AsTask().Wait();
        m_services = Open();
    }

    /// <summary>Takes over the player of the current tokens.</summary>
    public void Refresh() => Player = Call("meta/get-player")["data"]!["playerModel"]!.AsObject();

    /// <summary>The whole answer.</summary>
    public JsonObject Call(string method, object? data = null)
    {
        var body = new JsonObject
        {
            ["accessToken"] = (string?)Tokens?["accessToken"],
            ["gameId"] = "quarry",
            ["modelVersion"] = Player["modelVersion"]?.DeepClone(),
            ["data"] = JsonNode.Parse(System.Text.Json.JsonSerializer.Serialize(data)),
        };
        var reply = Post(method, body);
        if ((bool)reply["success"]! && reply["updates"] is JsonObject updates) Merge(Player, updates);
        return reply;
    }

    public JsonObject Post(string method, JsonObject body, string host = "hub.quarry.test")
    {
        using var request = new HttpRequestMessage(HttpMethod.Post, $"{m_services.Address}{method}") { Content = JsonContent.Create(body), Headers = { Host = host } };
        request.Headers.Add("X-Forwarded-For", Address);
        return JsonNode.Parse(m_http.Send(request).Content.ReadAsStringAsync().Result)!.AsObject();
    }

    public string Get(string host, string path)
    {
        using var request = new HttpRequestMessage(HttpMethod.Get, $"{m_services.Address}{path}") { Headers = { Host = host } };
        using var reply = m_http.Send(request);
        return reply.IsSuccessStatusCode ? reply.Content.ReadAsStringAsync().Result : $"{(int)reply.StatusCode}";
    }

    /// <summary>What the button for an item would send.</summary>
    public static Dictionary<string, string> ReadForm(string page, string item) =>
        Regex.Matches(page.Split("<form").Single(f => f.Contains($"value='{item}'")), "name='(.*?)' value='(.*?)'")
            .ToDictionary(m => m.Groups[1].Value, m => m.Groups[2].Value);

    /// <summary>Sends the form of a page, as a browser does.</summary>
    public void Submit(string page, Dictionary<string, string> form)
    {
        using var content = new FormUrlEncodedContent(form);
        m_http.PostAsync($"{m_services.Address}{page}", content).Result.Dispose();
    }

    /// <summary>What a successful call paid, as "id amount" in order.</summary>
    public string Claim(string method, object? data = null)
    {
        var reply = Call(method, data);
        if (reply["data"]?["rewardEntities"] is not JsonArray paid) return (string?)reply["error"] ?? "";
        return string.Join(", ", paid.Select(r => $"{r!["id"]} {(decimal)r["amount"]!:0.####}"));
    }

    public int Currency(string id) => (int)Player["currencies"]!["map"]![id]!["amount"]!;

    public IEnumerable<string> Items(string type) => Player["items"]!["map"]!.AsObject().Where(i => (string?)i.Value!["type"] == type).Select(i => i.Key);

    public void Dispose()
    {
        m_services.DisposeAsync().AsTask().Wait();
        m_http.Dispose();
        Directory.Delete(Folder, recursive: true);
    }

    /// <summary>Merges changes as clients do: null removes a value, and sections are merged recursively.</summary>
    private static void Merge(JsonObject model, JsonObject updates)
    {
        foreach (var (name, value) in updates)
        {
            if (value == null) model.Remove(name);
            else if (value is JsonObject section && model[name] is JsonObject old && name is not ("buffs" or "unclaimedLevelRewards")) Merge(old, section);
            else model[name] = value.DeepClone();
        }
    }

    private LocalServices Open() =>
        LocalServices.Start(new LocalServicesOptions { DataPath = Folder, HubPath = HubPath, HubStart = Start, Clock = Clock, LogPort = 0 }).Result;

    internal sealed class FakeClock : TimeProvider
    {
        public DateTimeOffset Now { get; set; } = new(2026, 12, 23, 10, 0, 0, TimeSpan.Zero);

        public override DateTimeOffset GetUtcNow() => Now;
    }
}
