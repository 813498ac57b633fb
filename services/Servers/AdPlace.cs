namespace Quarry.Services.Servers;

/// <summary>A place on a screen that wants an advertisement.</summary>
/// <param name="App">The key of the channel that asks: the game's or the hub's.</param>
internal sealed record AdPlace(string App, PageKind Kind, bool IsUpright, bool TakesFilms, bool TakesPages)
{
    private const string HUB_KEY = "quarry-hub";
    private const int Rewarded = 1;

    public static AdPlace Read(JsonNode? request)
    {
        var (app, place) = ((string?)request?["app"]?["id"] ?? "", request?["imp"]?[0]);
        var (film, page) = (place?["video"], place?["banner"]);
        var kind = (int?)place?["instl"] != 1 ? PageKind.Banner
            : (int?)(page ?? film)?["ext"]?["rewarded"] == Rewarded ? PageKind.Rewarded
            : PageKind.Interstitial;
        // The hub's requests come before it turns its screen upright, so their sizes are still those of a wide one.
        var isUpright = app == HUB_KEY || (int?)(film ?? page)?["h"] > (int?)(film ?? page)?["w"];
        return new AdPlace(app, kind, isUpright, film != null, page != null);
    }
}
