using System.Security.Cryptography;
using System.Text;
using System.Text.Json;

namespace Quarry.Services.Servers;

/// <summary>Anonymous sign-in, and documents that only their user may read and write.</summary>
public sealed class CloudServer : IServer
{
    /// <summary>The only collection that the game uses. It holds each user's save.</summary>
    private const string Collection = "users";

    /// <summary>In bytes. An evening's save has some ten thousand.</summary>
    private const int LargestSave = 256 << 10;

    private readonly Database m_database;
    private readonly DatabaseCopy m_copy;
    private readonly Visitors m_visitors;

    public CloudServer(Database database, DatabaseCopy copy, Visitors visitors)
    {
        (m_database, m_copy, m_visitors) = (database, copy, visitors);
        database.Execute("""
            CREATE TABLE IF NOT EXISTS cloud_users (id TEXT PRIMARY KEY, secret_hash BLOB NOT NULL);
            CREATE TABLE IF NOT EXISTS cloud_documents
                (collection TEXT, id TEXT, revision INTEGER NOT NULL, fields TEXT NOT NULL, PRIMARY KEY (collection, id));
            """);
    }

    public string Name => "cloud";

    public IReadOnlyList<string> Hosts { get; } = ["cloud.quarry.test"];

    public void Map(IEndpointRouteBuilder routes)
    {
        routes.MapPost("/users", SignIn);
        routes.MapDelete("/users/{id}", DeleteUser);
        routes.MapGet($"/documents/{Collection}/{{id}}", Read);
        routes.MapPut($"/documents/{Collection}/{{id}}/{{revision:long}}", Write);
    }

    private Task SignIn(HttpContext context)
    {
        if (!m_visitors.MayJoin(context)) return Refuse(context, StatusCodes.Status429TooManyRequests);
        var id = Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(14));
        var secret = CreateSecret();
        m_database.Execute("INSERT INTO cloud_users VALUES ($1, $2)", id, Hash(secret));
        return context.Response.WriteAsync($$"""{"id":"{{id}}","secret":"{{secret}}"}""");
    }

    /// <summary>
    /// The last user who has a document; null if the game's own user is known. He gets a new secret, since only the hash of the old one
    /// is stored.
    /// </summary>
    public (string Id, string Secret)? Readmit(string ownId, string ownSecret)
    {
        if (IsKnown(ownId, ownSecret)) return null;
        var rows = m_database.Query("SELECT id FROM cloud_users WHERE id IN (SELECT id FROM cloud_documents) ORDER BY rowid DESC LIMIT 1");
        if (rows is not [[string id]]) return null;
        var secret = CreateSecret();
        m_database.Execute("UPDATE cloud_users SET secret_hash = $1 WHERE id = $2", Hash(secret), id);
        return (id, secret);
    }

    private Task DeleteUser(HttpContext context)
    {
        if (!IsOwner(context, out var id)) return Refuse(context, StatusCodes.Status401Unauthorized);
        m_copy.Remove("DELETE FROM cloud_users WHERE id = $1", id);
        m_copy.Remove("DELETE FROM cloud_documents WHERE id = $1", id);
        return Task.CompletedTask;
    }

    private Task Read(HttpContext context)
    {
        if (!IsOwner(context, out var id))
        {
            // "Gone" lets the player begin anew, so it is said only when the database has no save at all: then his own is lost.
            var isEmpty = m_database.Query("SELECT 1 FROM cloud_documents LIMIT 1").Count == 0;
            return Refuse(context, isEmpty ? StatusCodes.Status410Gone : StatusCodes.Status401Unauthorized);
        }
        const string Find = "SELECT revision, fields FROM cloud_documents WHERE collection = $1 AND id = $2 AND json_valid(fields)";
        var rows = m_database.Query(Find, Collection, id);
        // A document that doesn't exist is an answer, not a failure: clients must never mix the two up.
        return context.Response.WriteAsync(rows is [[var revision, var fields]]
            ? $$"""{"exists":true,"revision":{{revision}},"fields":{{fields}}}"""
            : """{"exists":false}""");
    }

    private async Task Write(HttpContext context)
    {
        if (!IsOwner(context, out var id))
        {
            await Refuse(context, StatusCodes.Status401Unauthorized);
            return;
        }
        if (await ReadFields(context) is not { } fields)
        {
            await Refuse(context, StatusCodes.Status400BadRequest);
            return;
        }
        // His first save may have any number: those that follow each other fast are sent as one.
        var isFirst = m_database.Query("SELECT 1 FROM cloud_documents WHERE collection = $1 AND id = $2", Collection, id).Count == 0;
        // An older document that arrives late must not replace a newer one.
        var revision = long.Parse((string)context.Request.RouteValues["revision"]!);
        var changed = m_database.Execute("""
            INSERT INTO cloud_documents VALUES ($1, $2, $3, $4)
            ON CONFLICT DO UPDATE SET revision = excluded.revision, fields = excluded.fields WHERE excluded.revision > revision
            """, Collection, id, revision, fields);
        if (changed > 0)
        {
            // The game deletes its own copy when it gets this answer, so the document must be on the disk by then.
            m_database.Flush();
            // The copy doesn't know a new player yet.
            if (isFirst) _ = m_copy.Renew();
            return;
        }
        context.Response.StatusCode = StatusCodes.Status409Conflict;
        var newest = m_database.Query("SELECT revision FROM cloud_documents WHERE collection = $1 AND id = $2", Collection, id)[0][0];
        await context.Response.WriteAsync($$"""{"revision":{{newest}}}""");
    }

    private static async Task<string?> ReadFields(HttpContext context)
    {
        if (context.Request.ContentLength is not <= LargestSave) return null;
        using var reader = new StreamReader(context.Request.Body, Encoding.UTF8);
        var text = await reader.ReadToEndAsync(context.RequestAborted);
        try
        {
            using var json = JsonDocument.Parse(text);
            var isTextMap = json.RootElement.ValueKind == JsonValueKind.Object
                && json.RootElement.EnumerateObject().All(f => f.Value.ValueKind == JsonValueKind.String);
            return isTextMap ? text : null;
        }
        catch (JsonException)
        {
            return null;
        }
    }

    private bool IsOwner(HttpContext context, out string id)
    {
        id = (string)context.Request.RouteValues["id"]!;
        var header = context.Request.Headers.Authorization.ToString();
        return header.StartsWith("Bearer ", StringComparison.Ordinal) && IsKnown(id, header["Bearer ".Length..]);
    }

    private bool IsKnown(string id, string secret) =>
        m_database.Query("SELECT secret_hash FROM cloud_users WHERE id = $1", id) is [[byte[] hash]]
            && CryptographicOperations.FixedTimeEquals(hash, Hash(secret));

    private static string CreateSecret() => Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(32));

    private static byte[] Hash(string secret) => SHA256.HashData(Encoding.UTF8.GetBytes(secret));

    private static Task Refuse(HttpContext context, int status)
    {
        context.Response.StatusCode = status;
        return Task.CompletedTask;
    }
}
