using System.Text.Json.Nodes;

namespace Quarry.Services.Servers;

/// <summary>
/// Orders the game's advertising networks, and bids for its places with advertisements of our own. What is heard of them is
/// written to "ads.log".
/// </summary>
public sealed class AdServer(LocalServicesOptions options) : IServer
{
    private const string HUB_KEY = "quarry-hub";

    private static readonly string[] s_moments = ["win", "impression", "start", "firstQuartile", "midpoint", "thirdQuartile", "complete", "close", "skip", "click"];

    private readonly Lock m_lock = new();

    public string Name => "ads";

    public IReadOnlyList<string> Hosts { get; } = [HouseAd.Host, "ssp.quarry.test"];

    public void Map(IEndpointRouteBuilder routes)
    {
        routes.MapPost("/options", SendOrder);
        routes.MapPost("/user", context => context.Response.WriteAsync("{}"));
        routes.MapGet("/chk_app", context => context.Response.WriteAsync(new JsonObject { ["url"] = "", ["isValid"] = context.Request.Query["key"] != "" }.ToJsonString()));
        routes.MapPost("/rtb", Bid);
        routes.MapPost("/bid/app", Bid);
        routes.MapGet("/pixel/{ad}/{moment}", Note);
        // The player's browser knows nothing of the game's host names.
        routes.MapGet("/shop/{ad}", SendShop).RequireHost(HouseAd.Host, "127.0.0.1", "localhost");
    }

    /// <summary>Our own advertisements first, then whoever else is there.</summary>
    private static Task SendOrder(HttpContext context) =>
        context.Response.WriteAsync(new JsonObject { ["sdk"] = new JsonArray("StravaneSDK", "mediation") }.ToJsonString());

    /// <summary>Bids for full-screen videos; nobody here has banners.</summary>
    private async Task Bid(HttpContext context)
    {
        var request = await JsonNode.ParseAsync(context.Request.Body);
        var place = request?["imp"]?[0];
        // The hub asks before it turns the screen.
        var isUpright = (string?)request?["app"]?["id"] == HUB_KEY || (int?)place?["video"]?["h"] > (int?)place?["video"]?["w"];
        var language = context.Request.Headers.AcceptLanguage.ToString().StartsWith("ru", StringComparison.Ordinal) ? "ru" : "en";
        var ad = HouseAd.All.First(a => a.IsUpright == isUpright && a.Language == language);
        if (place?["video"] == null || (int?)place["instl"] != 1 || !File.Exists(Path.Combine(options.MediaPath ?? "", ad.File)))
        {
            context.Response.StatusCode = StatusCodes.Status204NoContent;
            return;
        }
        await context.Response.WriteAsync(ad.CreateBid((string?)request!["id"] ?? "").ToJsonString());
    }

    private Task Note(HttpContext context)
    {
        var (ad, moment) = (FindAd(context), (string?)context.Request.RouteValues["moment"]);
        context.Response.StatusCode = ad != null && s_moments.Contains(moment) ? StatusCodes.Status204NoContent : StatusCodes.Status404NotFound;
        if (context.Response.StatusCode == StatusCodes.Status404NotFound) return Task.CompletedTask;
        lock (m_lock) File.AppendAllText(Path.Combine(options.DataPath, "ads.log"), $"{DateTime.UtcNow:yyyy-MM-dd HH:mm:ss} {ad!.Name} {moment}\n");
        return Task.CompletedTask;
    }

    private static Task SendShop(HttpContext context)
    {
        context.Response.ContentType = "text/html; charset=utf-8";
        if (FindAd(context) is { } ad) return context.Response.WriteAsync(ad.ShopPage);
        context.Response.StatusCode = StatusCodes.Status404NotFound;
        return Task.CompletedTask;
    }

    private static HouseAd? FindAd(HttpContext context) => HouseAd.All.FirstOrDefault(a => a.Name == (string?)context.Request.RouteValues["ad"]);
}
