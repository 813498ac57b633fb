using System.Text.Encodings.Web;
using System.Text.Json;

namespace Quarry.Services.Servers;

/// <summary>
/// Takes records of events and appends them to "events.log" among its data, each event on a line of its own.
/// </summary>
public sealed class AnalyticsServer(LocalServicesOptions options) : IServer
{
    private static readonly JsonSerializerOptions s_readable = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    /// <summary>While it is read, a record takes up to a hundred times its size, so only one is read at a time.</summary>
    private readonly Lock m_turn = new();

    private readonly BoundedLog m_log = new(options.DataPath, "events");

    public string Name => "analytics";

    public IReadOnlyList<string> Hosts { get; } = ["analytics.quarry.test"];

    public void Map(IEndpointRouteBuilder routes) => routes.MapPost("/events", Take);

    private async Task Take(HttpContext context)
    {
        using var reader = new StreamReader(context.Request.Body);
        var text = await reader.ReadToEndAsync(context.RequestAborted);
        if (!TryKeep(text, out var knownUser))
        {
            context.Response.StatusCode = StatusCodes.Status400BadRequest;
            await context.Response.WriteAsync("""{"error":"This is no record"}""");
            return;
        }
        var user = knownUser is { Length: > 0 } ? knownUser : Guid.NewGuid().ToString("N");
        await context.Response.WriteAsync(new JsonObject { ["user_id"] = user }.ToJsonString());
    }

    /// <summary>False for what is no record. It is logged, too.</summary>
    private bool TryKeep(string text, out string? user)
    {
        lock (m_turn)
        {
            var record = Parse(text);
            m_log.Append((record == null ? text : Format(record)) + "\n");
            user = record?["user_id"]?.ToString();
            return record != null;
        }
    }

    private static JsonObject? Parse(string text)
    {
        try
        {
            return JsonNode.Parse(text) as JsonObject;
        }
        catch (JsonException)
        {
            return null;
        }
    }

    private static string Format(JsonObject record)
    {
        var events = record["events"] as JsonArray ?? [];
        var head = new JsonObject(record.Where(p => p.Key != "events").Select(p => KeyValuePair.Create(p.Key, p.Value?.DeepClone())));
        return $"{head.ToJsonString(s_readable)[..^1]},\"events\":[\n  {string.Join(",\n  ", events.Select(e => e?.ToJsonString(s_readable)))}\n]}}";
    }
}
