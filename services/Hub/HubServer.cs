using System.Security.Cryptography;
using System.Text;
using System.Text.Encodings.Web;
using System.Text.Json;

namespace Quarry.Services.Hub;

/// <summary>
/// The hub's gateway: every call is a POST to SERVICE/METHOD, and every answer says what the call changed in the player.
/// </summary>
public sealed class HubServer : IServer
{
    /// <summary>
    /// Calls that a client may make with an outdated player: one brings him up to date, the other notices repetitions by itself.
    /// </summary>
    private static readonly HashSet<string> s_free = ["meta/get-player", "meta/register-clicks"];

    /// <summary>Writes letters such as "Ж" as they are. As numbers they would take six times the room.</summary>
    private static readonly JsonSerializerOptions s_readable = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    private const string NewPlayer = "account/create-with-player";

    private readonly HubConfigs m_configs;
    private readonly HubStore m_store;
    private readonly TimeProvider m_clock;
    private readonly string m_start;
    private readonly Random m_luck;
    private readonly Accounts m_accounts;
    private readonly Outbox m_outbox;
    private readonly BoundedFolder m_reports;
    private readonly Sessions m_sessions;
    private readonly Visitors m_visitors;
    private readonly Dictionary<string, Func<HubCall, object?>> m_methods;
    private readonly Dictionary<string, Func<SignIn, object?>> m_openMethods;

    public HubServer(
        LocalServicesOptions options, HubStore store, HubConfigs configs, Sessions sessions, Visitors visitors, TimeProvider clock)
    {
        (m_configs, m_store, m_sessions, m_visitors, m_clock) = (configs, store, sessions, visitors, clock);
        (m_start, m_luck) = (options.HubStart, options.Luck);
        m_outbox = new Outbox(Path.Combine(options.DataPath, "outbox"), options.OnMail);
        m_reports = new BoundedFolder(Path.Combine(options.DataPath, "reports"));
        m_accounts = new Accounts(m_store, m_sessions, m_outbox, configs);
        m_methods = HubMethods.Create(m_accounts);
        m_openMethods = new()
        {
            [NewPlayer] = CreatePlayer,
            ["account/login"] = m_accounts.Login,
            ["account/login-by-credentials"] = m_accounts.LoginByPassword,
            ["account/send-refresh-password-code-by-email"] = m_accounts.SendRestoreCode,
            ["account/update-password-with-refresh-code-by-email"] = m_accounts.RestorePassword,
            ["account/delete-account"] = Delete,
        };
    }

    public string Name => "hub";

    /// <summary>The main gateway, one of a region, and ten that do the same.</summary>
    public IReadOnlyList<string> Hosts { get; } =
        ["hub.quarry.test", "hub-east.quarry.test", .. Enumerable.Range(0, 10).Select(i => $"hub-{i}.quarry.test")];

    public void Map(IEndpointRouteBuilder routes)
    {
        routes.MapGet("/ping", context => context.Response.WriteAsync("pong"));
        routes.MapPost("/{**method}", Answer);
    }

    public Task ReplyMaintenance(HttpContext context) =>
        HttpMethods.IsGet(context.Request.Method) ? context.Response.WriteAsync("pong")
            : Write(context, Refuse(new Refusal("MAINTENANCE", RefusalStatus.Reinitialize)));

    public Task ReplyRefusal(HttpContext context, string status)
    {
        var reply = Refuse(new Refusal(status, Enum.Parse<RefusalStatus>(status.Replace("_", ""), ignoreCase: true)));
        if (status == "REDIRECT") reply["data"] = HubJson.ToNode(new { entryPointUrls = Hosts.Skip(2).Select(h => "https://" + h) });
        return Write(context, reply);
    }

    private async Task Answer(HttpContext context)
    {
        JsonObject reply;
        try
        {
            var body = await JsonNode.ParseAsync(context.Request.Body, cancellationToken: context.RequestAborted) as JsonObject
                ?? throw new Refusal("WRONG_REQUEST");
            var method = (string)context.Request.RouteValues["method"]!;
            // These two change no player, so nobody waits for them.
            if (method == "support-request") reply = KeepReport(body);
            else if (method == "get-settings-manifest") reply = Succeed(GetManifest(body));
            else if (method == NewPlayer && !m_visitors.MayJoin(context)) throw new Refusal(Refusal.TooManyTries);
            else
            {
                var call = new SignIn(body, Now, Visitors.Name(context), m_accounts.HashPassword(method, body));
                lock (m_store.Turn) reply = Run(method, call);
            }
        }
        catch (Refusal refusal)
        {
            reply = Refuse(refusal);
        }
        catch (JsonException)
        {
            reply = Refuse(new Refusal("WRONG_REQUEST"));
        }
        catch (Exception e) when (e is not (OperationCanceledException or BadHttpRequestException))
        {
            Console.WriteLine($"The hub's gateway failed: {e}");
            reply = Refuse(new Refusal("INTERNAL_ERROR"));
        }
        await Write(context, reply);
    }

    private JsonObject Run(string method, SignIn caller)
    {
        var body = caller.Body;
        if (m_openMethods.TryGetValue(method, out var open)) return Succeed(open(caller));
        if (!m_methods.TryGetValue(method, out var run)) throw new Refusal("UNKNOWN_METHOD");
        var player = FindPlayer(body);
        if (KnowsOldConfigs(body)) throw new Refusal("MANIFEST_EXPIRED", RefusalStatus.ManifestExpired);
        var asked = $"{player.Account.Id} {method} {body["modelVersion"]?.ToJsonString()} {body["data"]?.ToJsonString()}";
        var request = Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(asked)));
        // The client repeats its request because the answer got lost. It gets that answer again, and nothing is done twice.
        if (player.LastRequest == request && Version(body) < player.Model.ModelVersion) return JsonNode.Parse(player.LastReply!)!.AsObject();
        if (!s_free.Contains(method) && Version(body) is > 0 and var version && version != player.Model.ModelVersion)
        {
            throw new Refusal(Refusal.OldModel, RefusalStatus.Reinitialize);
        }

        var before = HubJson.ToNode(player)!;
        var call = new HubCall(player, m_configs, body, caller.Now, m_luck)
        {
            Visitor = caller.Visitor,
            PasswordHash = caller.PasswordHash,
        };
        NewPlayers.CatchUp(call);
        var data = HubJson.ToNode(run(call));
        Inbox.CatchUp(call);
        var after = HubJson.ToNode(player)!;
        var changes = Changes.Between(before["model"]!.AsObject(), after["model"]!.AsObject());
        if (changes != null) changes["modelVersion"] = ++player.Model.ModelVersion;
        // Written after the new version was set, so that the client gets the player with that version.
        if (method == "meta/get-player")
        {
            data = HubJson.ToNode(new { playerModel = player.Model });
            m_store.SetLast(player);
        }
        var reply = Succeed(data, changes);
        if (JsonNode.DeepEquals(before, after)) return reply;
        (player.LastRequest, player.LastReply) = s_free.Contains(method) ? (null, null) : (request, reply.ToJsonString());
        m_store.Save(player);
        return reply;
    }

    /// <summary>
    /// Whether the client works with older configs than the server's, for example since a new run of an event has begun. It is told to
    /// load the new ones.
    /// </summary>
    private bool KnowsOldConfigs(JsonObject body) =>
        (string?)(body["settings"] as JsonObject)?["manifestEtag"] is { Length: > 0 } known && m_configs.Etag is { } current && known != current;

    private HubPlayer FindPlayer(JsonObject body) =>
        m_sessions.Find((string?)body["accessToken"]) is { } id && m_store.Find(id) is { } player ? player
            : throw new Refusal("UNAUTHORIZED", RefusalStatus.Unauthorized);

    private object CreatePlayer(SignIn call)
    {
        var friend = (string?)(call.Body["data"] as JsonObject)?["refCode"];
        if (friend != null && m_store.Find(friend) == null) friend = null;
        var player = NewPlayers.Create(m_configs, m_start, friend, call.Body, Now, m_luck);
        m_store.Save(player);
        m_store.SetLast(player);
        return m_accounts.Open(player, m_store.CreateToken(player));
    }

    private object? Delete(SignIn call)
    {
        var player = FindPlayer(call.Body);
        m_store.Delete(player);
        if (player.Account.Email is { } address) m_outbox.Forget(address);
        m_sessions.Close(player.Model.PlayerId);
        return null;
    }

    private object GetManifest(JsonObject body)
    {
        m_configs.Reload();
        return HubManifest.Create(m_configs, (string?)(body["data"] as JsonObject)?["consumer"]);
    }

    private JsonObject KeepReport(JsonObject body)
    {
        if (body["data"] is not JsonObject report) throw new Refusal("WRONG_REQUEST");
        Console.WriteLine($"A player's report: {m_reports.Add(".json", Encoding.UTF8.GetBytes(report.ToJsonString(s_readable)))}");
        return Succeed(null);
    }

    private JsonObject Succeed(object? data, JsonObject? updates = null) => new()
    {
        ["url"] = "",
        ["success"] = true,
        ["serverTime"] = Now,
        ["data"] = data as JsonNode ?? HubJson.ToNode(data ?? new object()),
        ["updates"] = updates,
    };

    private JsonObject Refuse(Refusal refusal) => new()
    {
        ["url"] = "",
        ["success"] = false,
        ["status"] = (int?)refusal.Status,
        ["error"] = refusal.Message,
        ["serverTime"] = Now,
    };

    private static ulong? Version(JsonObject body) =>
        body["modelVersion"] is JsonValue value && value.TryGetValue(out ulong version) ? version : null;

    private long Now => m_clock.GetUtcNow().ToUnixTimeSeconds();

    private static Task Write(HttpContext context, JsonObject reply)
    {
        context.Response.ContentType = "application/json";
        return context.Response.WriteAsync(reply.ToJsonString(), context.RequestAborted);
    }
}
