namespace Quarry.Services.Hub;

/// <summary>Something that the market sells for tokens. It comes with a letter.</summary>
/// <param name="Letter">One of the "inboxMessageTemplates", which hold the rewards.</param>
/// <param name="Icon">Below "Hub/Icons".</param>
internal sealed record MarketGood(string Letter, string Icon, decimal Price)
{
    public const string Token = "AVMT";

    /// <summary>Pays for what was ordered on the market's page, and hands it over.</summary>
    public static void CatchUp(HubCall call)
    {
        foreach (var order in call.Player.Orders)
        {
            var good = call.Configs.GetEconomy<List<MarketGood>>("market").Find(g => g.Letter == order);
            if (good == null || Purse.Get(call, Purse.Token, Token) < good.Price) continue;
            Purse.Pay(call, Purse.Token, Token, good.Price);
            Inbox.Send(call.Player, good.Letter, call.Now);
        }
        call.Player.Orders.Clear();
    }
}
