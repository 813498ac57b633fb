namespace Quarry.Services;

/// <summary>
/// One server that the game talks to. A class in `Servers/` is all it takes: it is found, gets its own host names and
/// routes, and the fault switches work on it.
/// </summary>
public interface IServer
{
    /// <summary>What people call it in the fault switches.</summary>
    string Name { get; }

    IReadOnlyList<string> Hosts { get; }

    /// <summary>Adds the routes. They hear only requests to <see cref="Hosts"/>.</summary>
    void Map(IEndpointRouteBuilder routes);

    /// <summary>How this server says that it's closed for maintenance.</summary>
    Task ReplyMaintenance(HttpContext context)
    {
        context.Response.StatusCode = StatusCodes.Status503ServiceUnavailable;
        return context.Response.WriteAsync("maintenance");
    }

    /// <summary>Refuses one call with a status that only this server's clients know.</summary>
    Task ReplyRefusal(HttpContext context, string status) => ReplyMaintenance(context);
}
