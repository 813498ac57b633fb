namespace Quarry.Services.Servers;

/// <summary>
/// Orders the game's advertising networks, and bids for its places with advertisements of our own. What is heard of them is
/// written to "ads.log".
/// </summary>
public sealed class AdServer : IServer
{
    private static readonly string[] s_moments =
        ["win", "impression", "start", "firstQuartile", "midpoint", "thirdQuartile", "complete", "close", "skip", "click"];

    private readonly LocalServicesOptions m_options;
    private readonly Database m_database;
    private readonly BoundedLog m_log;
    private readonly Lock m_lock = new();

    public AdServer(LocalServicesOptions options, Database database)
    {
        (m_options, m_database, m_log) = (options, database, new BoundedLog(options.DataPath, "ads"));
        // For each advertisement and place, the number of its last sale, to find what was sold longest ago.
        database.Execute("""
            CREATE TABLE IF NOT EXISTS ad_sales (app TEXT, kind TEXT, ad TEXT, number INTEGER NOT NULL, PRIMARY KEY (app, kind, ad))
            """);
    }

    public string Name => "ads";

    public IReadOnlyList<string> Hosts { get; } = [HouseAd.Host, "ssp.quarry.test"];

    public void Map(IEndpointRouteBuilder routes)
    {
        routes.MapPost("/options", SendOrder);
        routes.MapPost("/user", context => context.Response.WriteAsync("{}"));
        routes.MapGet("/chk_app", context => context.Response.WriteAsync(new JsonObject
        {
            ["url"] = "",
            ["isValid"] = context.Request.Query["key"] != ""
        }.ToJsonString()));
        routes.MapPost("/rtb", Bid);
        routes.MapPost("/bid/app", Bid);
        routes.MapGet("/pixel/{ad}/{moment}", Note);
        // The player's browser knows nothing of the game's host names.
        routes.MapGet("/shop/{ad}", SendShop).RequireHost(HouseAd.Host, "127.0.0.1", "localhost");
    }

    /// <summary>The order in which the game asks the networks: ours first, then the others.</summary>
    private static Task SendOrder(HttpContext context) =>
        context.Response.WriteAsync(new JsonObject { ["sdk"] = new JsonArray("StravaneSDK", "mediation") }.ToJsonString());

    private async Task Bid(HttpContext context)
    {
        var request = await JsonNode.ParseAsync(context.Request.Body);
        var language = context.Request.Headers.AcceptLanguage.ToString().StartsWith("ru", StringComparison.Ordinal) ? "ru" : "en";
        if (Choose(AdPlace.Read(request), language) is { } ad)
            await context.Response.WriteAsync(ad.CreateBid((string?)request!["id"] ?? "").ToJsonString());
        else context.Response.StatusCode = StatusCodes.Status204NoContent;
    }

    /// <summary>Films and pages take turns, and what was sold longest ago comes first: nobody likes to see the same one twice.</summary>
    private HouseAd? Choose(AdPlace place, string language)
    {
        var fitting = HouseAd.All.Where(ad => ad.Language == language && ad.Fits(place, m_options.MediaPath ?? "")).ToList();
        var (app, kind) = (place.IsInHub ? "hub" : "game", place.Kind.ToString());
        lock (m_lock)
        {
            var sales = m_database.Query("SELECT ad, number FROM ad_sales WHERE app = $1 AND kind = $2", app, kind)
                .ToDictionary(row => (string)row[0], row => (long)row[1]);
            var last = fitting.Where(ad => sales.ContainsKey(ad.Name)).MaxBy(SoldAt);
            var chosen = fitting.OrderBy(ad => ad.GetType() == last?.GetType()).ThenBy(SoldAt).FirstOrDefault();
            if (chosen == null) return null;
            var number = sales.Values.Append(0).Max() + 1;
            m_database.Execute("INSERT OR REPLACE INTO ad_sales VALUES ($1, $2, $3, $4)", app, kind, chosen.Name, number);
            return chosen;

            long SoldAt(HouseAd ad) => sales.GetValueOrDefault(ad.Name);
        }
    }

    private Task Note(HttpContext context)
    {
        var (ad, moment) = (FindAd(context), (string?)context.Request.RouteValues["moment"]);
        context.Response.StatusCode = ad != null && s_moments.Contains(moment) ? StatusCodes.Status204NoContent : StatusCodes.Status404NotFound;
        if (context.Response.StatusCode == StatusCodes.Status404NotFound) return Task.CompletedTask;
        m_log.Append($"{DateTime.UtcNow:yyyy-MM-dd HH:mm:ss} {ad!.Name} {moment}\n");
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
