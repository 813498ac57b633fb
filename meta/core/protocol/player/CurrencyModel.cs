/*
 * Holds currency balances by key, in whole numbers or, for fiat currencies, in decimals.
 */
namespace Ambervale.Lodestar.DataModel;

public sealed class CurrenciesModel : DataRecord
{
    public Dictionary<string, CurrencyModel?>? map;
}

public sealed class CurrencyModel : DataRecord
{
    public string cId = null!;
    /// <summary>
    /// Null means that no amount was given, which differs from 0.
    /// </summary>
    public int? amount;
}

public sealed class FiatCurrenciesModel : DataRecord
{
    public Dictionary<string, FiatCurrencyModel?>? map;
}

/// <summary>Tokens that are worth money, so parts of them count.</summary>
public sealed class FiatCurrencyModel : DataRecord
{
    public string cId = null!;
    public decimal? amount;
}
