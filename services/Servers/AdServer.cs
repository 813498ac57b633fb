using System.Text.Json.Nodes;

namespace Quarry.Services.Servers;

/// <summary>Orders the game's advertising networks.</summary>
public sealed class AdServer : IServer
{
    public string Name => "ads";

    public IReadOnlyList<string> Hosts { get; } = ["ads.quarry.test", "ssp.quarry.test"];

    public void Map(IEndpointRouteBuilder routes)
    {
        routes.MapPost("/options", SendOrder);
        routes.MapPost("/user", context => context.Response.WriteAsync("{}"));
        routes.MapGet("/chk_app", context => context.Response.WriteAsync(new JsonObject { ["url"] = "", ["isValid"] = context.Request.Query["key"] != "" }.ToJsonString()));
    }

    /// <summary>Our own advertisements first, then whoever else is there.</summary>
    private static Task SendOrder(HttpContext context) =>
        context.Response.WriteAsync(new JsonObject { ["sdk"] = new JsonArray("StravaneSDK", "mediation") }.ToJsonString());
}
