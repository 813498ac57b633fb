using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using Quarry.Services.Hub;

namespace Quarry.Services.Servers;

/// <summary>Accounts, the manifest of the config files, and the calls that publish them. Every call is a POST with JSON.</summary>
public sealed class GameServer : IServer
{
    private const string MainToken = "mainToken";

    /// <summary>Of one kind for an account, and in one question. Games have one, and ask about one.</summary>
    private const int MostTokens = 20;

    private const int LongestType = 40;

    private readonly LocalServicesOptions m_options;
    private readonly Database m_database;
    private readonly Configs m_configs;
    private readonly Visitors m_visitors;

    private readonly Sessions m_sessions = new();

    public GameServer(LocalServicesOptions options, Database database, Configs configs, Visitors visitors)
    {
        (m_options, m_database, m_configs, m_visitors) = (options, database, configs, visitors);
        database.Execute("""
            CREATE TABLE IF NOT EXISTS game_tokens (type TEXT, hash BLOB, account TEXT NOT NULL, PRIMARY KEY (type, hash));
            CREATE INDEX IF NOT EXISTS game_tokens_by_account ON game_tokens (account);
            CREATE TABLE IF NOT EXISTS game_players (id TEXT PRIMARY KEY, account TEXT NOT NULL);
            """);
    }

    public string Name => "game";

    public IReadOnlyList<string> Hosts { get; } = ["game.quarry.test"];

    public void Map(IEndpointRouteBuilder routes)
    {
        AddForNewcomers("account/create", _ => new JsonObject { [MainToken] = CreateAccount().MainToken });
        AddForNewcomers("account/create-with-player", _ =>
        {
            var (account, token) = CreateAccount();
            return new JsonObject { ["playerId"] = CreatePlayer(account), ["accessToken"] = m_sessions.Open(account), [MainToken] = token };
        });
        Add("account/login", body =>
        {
            var account = FindAccount(Text(body, "type"), Text(body, "token"));
            // An account has one main token; other ways to log in get a new one, since only its hash is known here.
            var token = Text(body, "type") == MainToken ? Text(body, "token") : AddToken(account, MainToken, Guid.NewGuid().ToString());
            return new JsonObject { ["accessToken"] = m_sessions.Open(account), [MainToken] = token };
        });
        AddForNewcomers("account/add-player", body =>
        {
            var account = FindAccount(MainToken, Text(body, MainToken));
            return new JsonObject { ["playerId"] = CreatePlayer(account), ["accessToken"] = m_sessions.Open(account) };
        });
        AddForNewcomers("account/add-token", body =>
        {
            var (account, type, token) = (FindAccount(MainToken, Text(body, MainToken)), Text(body, "type"), Text(body, "token"));
            // Some tokens, such as the id of a device, are known to others. They stay with the account that they were tied to first.
            if (type is "" or MainToken || type.Length > LongestType || token == "") throw new Refusal("the token can't be added");
            AddToken(account, type, token);
            return [];
        });
        Add("account/get-accounts", body => new JsonObject { ["accounts"] = FindAccounts(body["tokens"] as JsonArray ?? []) });
        Add("get-settings-manifest", body =>
        {
            if (m_sessions.Find(Text(body, "accessToken")) == null) throw new Refusal("authorization error");
            return ConfigServer.CreateManifest(m_configs);
        });
        Add("api/v1/set-setting", body =>
        {
            var data = OpenPublishing(body);
            m_configs.Publish(Text(data, "version"), Text(data, "setting"), Text(data, "content"));
            return [];
        });
        Add("api/v1/export", body =>
        {
            m_configs.Export(Text(OpenPublishing(body), "version"));
            return [];
        });

        void Add(string path, Func<JsonObject, JsonObject> answer) => routes.MapPost("/" + path, context => Answer(context, answer));

        void AddForNewcomers(string path, Func<JsonObject, JsonObject> answer) => routes.MapPost("/" + path, context =>
            Answer(context, body => m_visitors.MayJoin(context) ? answer(body) : throw new Refusal("too many new players")));
    }

    private static async Task Answer(HttpContext context, Func<JsonObject, JsonObject> answer)
    {
        JsonObject reply;
        try
        {
            var body = await JsonNode.ParseAsync(context.Request.Body, cancellationToken: context.RequestAborted) as JsonObject;
            reply = new JsonObject { ["success"] = true, ["data"] = answer(body ?? throw new Refusal("There is no body")) };
        }
        catch (Exception e) when (e is Refusal or JsonException)
        {
            reply = new JsonObject { ["success"] = false, ["error"] = e.Message };
        }
        await context.Response.WriteAsync(reply.ToJsonString(), context.RequestAborted);
    }

    private (string Account, string MainToken) CreateAccount()
    {
        var account = Guid.NewGuid().ToString("N");
        return (account, AddToken(account, MainToken, Guid.NewGuid().ToString()));
    }

    private string AddToken(string account, string type, string token)
    {
        // Two accounts may add the same token at the same moment, so whose it is shows only afterwards.
        m_database.Execute("INSERT OR IGNORE INTO game_tokens VALUES ($1, $2, $3)", type, Hash(token), account);
        // Anybody may sign in any number of times, so the oldest make room.
        m_database.Execute("""
            DELETE FROM game_tokens WHERE account = $1 AND type = $2 AND rowid NOT IN
                (SELECT rowid FROM game_tokens WHERE account = $1 AND type = $2 ORDER BY rowid DESC LIMIT $3)
            """, account, type, MostTokens);
        return TryFindAccount(type, token) == account ? token : throw new Refusal("the token can't be added");
    }

    private string CreatePlayer(string account)
    {
        var id = Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(12));
        m_database.Execute("INSERT INTO game_players VALUES ($1, $2)", id, account);
        return id;
    }

    private string FindAccount(string type, string token) =>
        TryFindAccount(type, token) ?? throw new Refusal($"could not find account with token of type {type}");

    private string? TryFindAccount(string type, string token) =>
        m_database.Query("SELECT account FROM game_tokens WHERE type = $1 AND hash = $2", type, Hash(token)) is [[string account]] ? account : null;

    private JsonArray FindAccounts(JsonArray tokens) => tokens.Count > MostTokens ? throw new Refusal("too many tokens") :
        [.. tokens.OfType<JsonObject>().Select(t => TryFindAccount(Text(t, "type"), Text(t, "token"))).OfType<string>().Distinct().Select(account =>
        {
            var players = m_database.Query("SELECT id FROM game_players WHERE account = $1", account);
            return new JsonObject
            {
                ["accountId"] = account,
                ["players"] = new JsonObject(players.Select(p => KeyValuePair.Create((string)p[0],
                    (JsonNode?)new JsonObject { ["realm"] = "quarry4" }))),
            };
        })];

    /// <summary>Without a token of its own this server lets nobody publish.</summary>
    private JsonObject OpenPublishing(JsonObject body)
    {
        var isKnown = m_options.ApiToken is { Length: > 0 } token
            && CryptographicOperations.FixedTimeEquals(Hash(token), Hash(Text(body, "apiToken")));
        return isKnown && body["data"] is JsonObject data ? data : throw new Refusal("authorization error");
    }

    private static string Text(JsonObject json, string name) => json[name] is JsonValue value && value.TryGetValue(out string? text) ? text : "";

    private static byte[] Hash(string secret) => SHA256.HashData(Encoding.UTF8.GetBytes(secret));

    private sealed class Refusal(string message) : Exception(message);
}
