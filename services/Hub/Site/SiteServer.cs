namespace Quarry.Services.Hub;

/// <summary>
/// The pages that links of the hub lead to: the market, the other games, the privacy policy. Whoever comes from the hub
/// brings a code that says who it is. What they do here reaches the hub with its next call.
/// </summary>
public sealed class SiteServer(LocalServicesOptions options, HubStore store, HubConfigs configs, Sessions sessions, TimeProvider clock)
    : IServer
{
    private const string Code = "code";

    /// <summary>The numbers of all forms that were ordered with. Pages from before a restart order nothing any more: their code is gone.</summary>
    private readonly HashSet<Guid> m_ordered = [];

    public string Name => "site";

    public IReadOnlyList<string> Hosts { get; } = ["market.quarry.test", "games.quarry.test"];

    public void Map(IEndpointRouteBuilder routes)
    {
        // The player's browser knows nothing of the game's host names.
        var pages = routes.MapGroup("").RequireHost([.. Hosts, "127.0.0.1", "localhost"]);
        pages.MapGet("/privacy", context => Show(context, "privacy", (_, page) => page.Text("privacy_text").Text("privacy_leave")));
        pages.MapGet("/invite", context => Show(context, "invite", (_, page) => page.Picture("Pictures/game_quarry_banner").Text("invite_text")));
        pages.MapGet("/convoy", context => Show(context, "convoy", (_, page) => page.Text("convoy_text")));
        pages.MapGet("/market", context => Show(context, "market", ShowMarket));
        pages.MapPost("/market", context => Do(context, Order));
        pages.MapGet("/games/{game}", context => Show(context, GetGame(context) + "_title",
            (player, page) => ShowGame(GetGame(context), player, page)));
        pages.MapPost("/games/{game}", context => Do(context, (player, _) => Install(player, GetGame(context))));
    }

    private void ShowMarket(HubPlayer? player, SitePage page)
    {
        if (player == null)
        {
            page.Text("market_stranger");
            return;
        }
        var left = GetTokens(player);
        page.Text("market_text").Strong("market_balance", left.ToString("0.####"));
        foreach (var good in configs.GetEconomy<List<MarketGood>>("market"))
        {
            var letter = Inbox.ReadLetter(configs, good.Letter, player.Account.Locale);
            page.Offer($"Icons/{good.Icon}", letter.Title, letter.Text, "market_buy", $"{good.Price:0.####} AVMT", good.Letter, left >= good.Price);
        }
        if (player.Orders.Count > 0) page.Text("market_ordered");
    }

    private void Order(HubPlayer player, IFormCollection form)
    {
        var good = configs.GetEconomy<List<MarketGood>>("market").Find(g => g.Letter == form["item"]);
        if (good == null || GetTokens(player) < good.Price) return;
        if (Guid.TryParse(form["number"], out var number) && m_ordered.Add(number)) player.Orders.Add(good.Letter);
    }

    /// <summary>The player's tokens, less the price of what he has ordered and not paid for yet.</summary>
    private decimal GetTokens(HubPlayer player)
    {
        var goods = configs.GetEconomy<List<MarketGood>>("market");
        return (player.Model.FiatCurrencies.Entries.GetValueOrDefault(MarketGood.Token)?.Amount ?? 0)
            - player.Orders.Sum(o => goods.Find(g => g.Letter == o)?.Price ?? 0);
    }

    private static void ShowGame(string game, HubPlayer? player, SitePage page)
    {
        page.Picture($"Pictures/game_{game}_banner").Text(game + "_text");
        if (player == null) page.Text("game_stranger");
        else if (player.Installs.Contains(game) || player.Model.Hosts.Entries.ContainsKey(game)) page.Strong("game_installed");
        else page.Button("game_install", game);
    }

    private static void Install(HubPlayer player, string game)
    {
        if (!player.Installs.Contains(game)) player.Installs.Add(game);
    }

    private string GetGame(HttpContext context)
    {
        var wanted = (string?)context.Request.RouteValues["game"];
        return configs.Get<List<Game>>("gamesUI").Find(g => g.GameId == wanted)?.GameId ?? "";
    }

    private Task Show(HttpContext context, string title, Action<HubPlayer?, SitePage> fill)
    {
        // Links to the pages of games carry the player's code under another name.
        var code = (string?)context.Request.Query[Code] ?? context.Request.Query["deep_link_sub2"];
        if (Exchange(code) is { } own)
        {
            Redirect(context, own);
            return Task.CompletedTask;
        }
        var player = Find(code);
        var page = SitePage.Create(configs, options.MediaPath, player?.Account.Locale ?? GuessLanguage(context), code, title);
        if (page == null)
        {
            context.Response.StatusCode = StatusCodes.Status404NotFound;
            return Task.CompletedTask;
        }
        fill(player, page);
        context.Response.ContentType = "text/html; charset=utf-8";
        // The page's address holds the player's code, so the browser must not tell it to other sites.
        context.Response.Headers["Referrer-Policy"] = "no-referrer";
        return context.Response.WriteAsync(page.Write());
    }

    /// <summary>Changes something for the player, and shows the page again.</summary>
    private async Task Do(HttpContext context, Action<HubPlayer, IFormCollection> act)
    {
        var form = await context.Request.ReadFormAsync(context.RequestAborted);
        lock (store.Turn)
        {
            if (Find(form[Code]) is { } player)
            {
                act(player, form);
                store.Save(player);
            }
        }
        Redirect(context, form[Code].ToString());
    }

    /// <summary>
    /// A link from the hub brings a code that opens the whole account, and others of the machine may read it in the browser's command
    /// line. So it is forgotten at once, and the pages go on with one that only they take.
    /// </summary>
    private string? Exchange(string? code)
    {
        lock (store.Turn)
        {
            if (string.IsNullOrEmpty(code) || store.FindByCode(code, clock.GetUtcNow().ToUnixTimeSeconds()) is not { } player) return null;
            store.Forget(code);
            return sessions.Open(player.Model.PlayerId, isPage: true);
        }
    }

    private static void Redirect(HttpContext context, string code) =>
        context.Response.Redirect($"{context.Request.Path}?{Code}={Uri.EscapeDataString(code)}");

    private HubPlayer? Find(string? code) => sessions.Find(code, isPage: true) is { } id ? store.Find(id) : null;

    private static string GuessLanguage(HttpContext context) => context.Request.Headers.AcceptLanguage.ToString().Split('-', ',', ';')[0] switch
    {
        "ru" => "Russian",
        "es" => "Spanish",
        "pt" => "Portuguese",
        _ => "English",
    };

    private sealed record Game(string GameId);
}
