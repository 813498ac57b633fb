namespace Quarry.Services.Servers;

/// <summary>A place on a screen that wants an advertisement.</summary>
/// <param name="IsInHub">Whether the hub asks, or the game.</param>
internal sealed record AdPlace(bool IsInHub, PageKind Kind, bool IsUpright, bool TakesFilms, bool TakesPages)
{
    private const string HUB_KEY = "quarry-hub";
    private const int Rewarded = 1;

    public static AdPlace Read(JsonNode? request)
    {
        var (isInHub, place) = ((string?)request?["app"]?["id"] == HUB_KEY, request?["imp"]?[0]);
        var (film, page) = (place?["video"], place?["banner"]);
        var kind = (int?)place?["instl"] != 1 ? PageKind.Banner
            : (int?)(page ?? film)?["ext"]?["rewarded"] == Rewarded ? PageKind.Rewarded
            : PageKind.Interstitial;
        // The hub's requests come before it turns its screen upright, so their sizes are still those of a wide one.
        var isUpright = isInHub || (int?)(film ?? page)?["h"] > (int?)(film ?? page)?["w"];
        return new AdPlace(isInHub, kind, isUpright, film != null, page != null);
    }
}
