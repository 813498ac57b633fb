/*
 * Reads and changes two kinds of balance: whole currencies and decimal tokens. The type Token
 * selects the second, any other type the first. Pay checks the balance and then adds the negative
 * amount, so both directions share one calculation.
 */
namespace Quarry.Services.Hub;

/// <summary>Currencies and tokens.</summary>
internal static class Purse
{
    public const string Currency = "currency";
    public const string Tickets = "tickets";
    public const string Token = "fiatCurrency";

    /// <summary>
    /// An id without an entry counts as 0.
    /// </summary>
    public static decimal Get(HubCall call, string type, string id) => type == Token
        ? call.Model.FiatCurrencies.Entries.GetValueOrDefault(id)?.Amount ?? 0
        : call.Model.Currencies.Entries.GetValueOrDefault(id)?.Amount ?? 0;

    public static void Set(HubCall call, string id, int amount) =>
        call.Model.Currencies.Entries[id] = new CurrencyModel { CId = id, Amount = amount };

    /// <summary>
    /// Currencies lose any fraction: 5 plus 0.5 stays 5. The cap comes before the cast, which would
    /// throw on a larger sum. A sum below zero isn't stopped here, only in Pay.
    /// </summary>
    public static void Add(HubCall call, string type, string id, decimal amount)
    {
        var sum = Get(call, type, id) + amount;
        if (type == Token) call.Model.FiatCurrencies.Entries[id] = new FiatCurrencyModel { CId = id, Amount = sum };
        else Set(call, id, (int)Math.Min(sum, int.MaxValue));
    }

    public static void Pay(HubCall call, string type, string id, decimal amount)
    {
        // A negative price is refused, because taking it off would raise the balance.
        if (amount < 0 || Get(call, type, id) < amount) throw new Refusal("NOT_ENOUGH_CURRENCY");
        Add(call, type, id, -amount);
    }

    public static void Pay(HubCall call, Price price) => Pay(call, price.Type, price.Params.Id, price.Params.Amount);
}

public sealed record Price(string Type, PriceParams Params);

public sealed record PriceParams(string Id, decimal Amount);
