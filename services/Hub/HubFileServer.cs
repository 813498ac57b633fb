namespace Quarry.Services.Hub;

/// <summary>The hosts from which clients fetch the hub's config files.</summary>
public sealed class HubFileServer(HubConfigs configs) : IServer
{
    public const string MainHost = "hub-files.quarry.test";
    public const string SpareHost = "hub-files-2.quarry.test";

    public string Name => "hub-files";

    public IReadOnlyList<string> Hosts { get; } = [MainHost, SpareHost];

    public void Map(IEndpointRouteBuilder routes) => routes.MapGet("/{key}", context =>
    {
        var key = (string)context.Request.RouteValues["key"]!;
        var file = key == HubManifest.BundleKey ? HubManifest.CreateBundle(configs) : configs.Offered.FirstOrDefault(f => f.Key == key);
        context.Response.StatusCode = file == null ? StatusCodes.Status404NotFound : StatusCodes.Status200OK;
        context.Response.ContentType = "application/json";
        return file == null ? Task.CompletedTask : context.Response.WriteAsync(file.Text);
    });
}
