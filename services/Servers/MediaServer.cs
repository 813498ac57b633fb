using Microsoft.Extensions.FileProviders;

namespace Quarry.Services.Servers;

/// <summary>The media hosts: content catalogs, bundles and pictures from one folder, whatever release the address names.</summary>
public sealed class MediaServer(LocalServicesOptions options) : IServer
{
    public string Name => "media";

    public IReadOnlyList<string> Hosts { get; } = ["media.quarry.test", "media-fallback.quarry.test"];

    public void Map(IEndpointRouteBuilder routes)
    {
        routes.MapGet("/qry4/prod/{platform}/{version}/{**file}", Send);
        routes.MapGet("/{**file}", Send);
    }

    private async Task Send(HttpContext context)
    {
        var path = context.Request.RouteValues["file"] as string ?? "";
        if (path == "catalog_default.json") path = "catalog.json";
        // Keeps every path inside the folder.
        using var folder = options.MediaPath is { } media && Directory.Exists(media) ? new PhysicalFileProvider(Path.GetFullPath(media)) : null;
        if (folder?.GetFileInfo(path) is not { Exists: true } file)
        {
            context.Response.StatusCode = StatusCodes.Status404NotFound;
            return;
        }
        context.Response.ContentType = path.EndsWith(".json") ? "application/json" : "application/octet-stream";
        context.Response.ContentLength = file.Length;
        await context.Response.SendFileAsync(file, context.RequestAborted);
    }
}
