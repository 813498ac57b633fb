namespace Quarry.Services.Servers;

/// <summary>Hands out the config files, and to whoever asks here also their manifest.</summary>
public sealed class ConfigServer(Configs configs) : IServer
{
    private const string Host = "configs.quarry.test";

    public string Name => "configs";

    public IReadOnlyList<string> Hosts { get; } = [Host];

    public static JsonObject CreateManifest(Configs configs)
    {
        var files = configs.GetAll();
        return new JsonObject
        {
            ["etag"] = ConfigFile.GetTag(files),
            ["contentUrl"] = $"https://{Host}/",
            ["cdnUrl"] = $"https://{Host}/",
            ["manifest"] = new JsonArray([.. files.Select(f => new JsonObject { ["name"] = f.Name, ["key"] = f.Key,
                ["size"] = f.Size, ["etag"] = f.Etag })]),
        };
    }

    public void Map(IEndpointRouteBuilder routes)
    {
        routes.MapGet("/{key}", SendFile);
        routes.MapPost("/get-settings-manifest", context =>
            context.Response.WriteAsync(new JsonObject { ["success"] = true, ["data"] = CreateManifest(configs) }.ToJsonString()));
    }

    private Task SendFile(HttpContext context)
    {
        if (configs.GetAll().Find(f => f.Key == (string)context.Request.RouteValues["key"]!) is { } file)
            return context.Response.WriteAsync(file.Text);
        context.Response.StatusCode = StatusCodes.Status404NotFound;
        return Task.CompletedTask;
    }
}
