/*
 * Exposes the model's balances to the views, as whole dictionaries and as single properties for
 * some known currencies. The constructor looks the single ones up once, so they are linked only if
 * the model holds those currencies by then. The exchange rate is kept here rather than in the
 * model and follows each game state reply. GetCurrencyAmountById reads a balance at the moment of
 * the call.
 */
using Ambervale.Lodestar.Services.Logger;
using Ambervale.Lodestar.Services.Network;
using Quarry.Engine.Reactive;
using R3;

namespace Ambervale.Lodestar.MVVM.ViewModels;

/// <summary>What the player owns, and what a token is worth. The balances themselves change only by the server's replies.</summary>
public sealed class CurrenciesViewModel : ViewModel
{
    private const string LOG_SENDER = nameof(CurrenciesViewModel);

    public CurrenciesViewModel(IModel model, ICommandPollingService commandPollingService) : base(model)
    {
        // For a currency in the model, Find returns the model's own property and not a copy, so
        // later changes of the balance reach the views without another lookup.
        freeGachaCurrency = Find(model.currencies, CurrenciesConstants.FREE_GACHA);
        advGachaCurrency = Find(model.currencies, CurrenciesConstants.ADV_GACHA);
        ticketsCurrency = Find(model.currencies, CurrenciesConstants.TICKETS);
        rareTicketsCurrency = Find(model.currencies, CurrenciesConstants.RARE_TICKETS);
        epicTicketsCurrency = Find(model.currencies, CurrenciesConstants.EPIC_TICKETS);
        advFastRewardCurrency = Find(model.currencies, CurrenciesConstants.ADV_FAST_REWARD);
        fiatAvmtCurrency = Find(model.fiatCurrencies, CurrenciesConstants.FIAT_AVMT);
        commandPollingService.onGetGameStateResponded.Subscribe(state => avmtUsdtExchangeRate.Value = state.avmtUsdtExchangeRate);
    }

    /// <summary>
    /// Whoever needs a currency that may appear later has to watch this dictionary, as the single
    /// properties aren't looked up again.
    /// </summary>
    public IReadOnlyReactiveDictionary<string, ReactiveProperty<CurrencyModel?>> currencies => model.currencies;

    public IReadOnlyReactiveDictionary<string, ReactiveProperty<FiatCurrencyModel?>> fiatCurrencies => model.fiatCurrencies;

    public ReadOnlyReactiveProperty<CurrencyModel?> freeGachaCurrency { get; }

    public ReadOnlyReactiveProperty<CurrencyModel?> advGachaCurrency { get; }

    public ReadOnlyReactiveProperty<CurrencyModel?> ticketsCurrency { get; }

    public ReadOnlyReactiveProperty<CurrencyModel?> rareTicketsCurrency { get; }

    public ReadOnlyReactiveProperty<CurrencyModel?> epicTicketsCurrency { get; }

    public ReadOnlyReactiveProperty<CurrencyModel?> advFastRewardCurrency { get; }

    public ReadOnlyReactiveProperty<FiatCurrencyModel?> fiatAvmtCurrency { get; }

    /// <summary>What one AVMT is worth in USDT; 0 until the server says so.</summary>
    public ReactiveProperty<decimal> avmtUsdtExchangeRate { get; } = new(0);

    public int GetCurrencyAmountById(string id)
    {
        // A known currency with no balance yet gives 0 quietly; an unknown id gives 0 as well, but
        // is logged.
        if (currencies.TryGetValue(id, out var currency)) return currency.Value?.amount ?? 0;
        LogService.LogError("Cant find currency with id " + id, LOG_SENDER);
        return 0;
    }

    /// <summary>A currency that the player doesn't have yet stays empty, even when it comes later.</summary>
    private static ReadOnlyReactiveProperty<T?> Find<T>(ReactiveDictionary<string, ReactiveProperty<T?>> balances, string id) where T : class =>
        balances.TryGetValue(id, out var balance) ? balance : new ReactiveProperty<T?>(null);
}
