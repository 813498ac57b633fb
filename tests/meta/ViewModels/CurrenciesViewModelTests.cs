/*
 * Checks that balances are read from the model and the exchange rate from polling replies. No
 * server takes part: the nested Polling lets the test hand over replies itself.
 */
using Ambervale.Lodestar.DataModel.Commands;
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services.Network;
using Quarry.Engine.Reactive;
using Quarry.Meta.Tests.Core;
using R3;

namespace Quarry.Meta.Tests.ViewModels;

public class CurrenciesViewModelTests
{
    [Fact]
    public void Balances_follow_the_servers_replies()
    {
        var model = Hub.CreateModel();
        var polling = new Polling();
        var currencies = new CurrenciesViewModel(model, polling);
        var rates = new List<decimal>();
        currencies.avmtUsdtExchangeRate.Subscribe(rates.Add);

        // The shells come without an amount, which has to read as 0, just like a currency that the
        // model does not know.
        model.UpdateCoreModel(Hub.Read("""{"currencies": {"map": {"tickets": {"cId": "tickets", "amount": 7}, "shells": {"cId": "shells"}}}}"""));
        polling.onGetGameStateResponded.Execute(new GetGameStateResponse { avmtUsdtExchangeRate = 0.5m });
        // The same rate a second time must not be published again, so subscribers hear the initial
        // 0 and one 0.5.
        polling.onGetGameStateResponded.Execute(new GetGameStateResponse { avmtUsdtExchangeRate = 0.5m });

        Assert.Equal(7, currencies.ticketsCurrency.CurrentValue?.amount);
        Assert.Equal((7, 0, 0), (currencies.GetCurrencyAmountById("tickets"), currencies.GetCurrencyAmountById("shells"), currencies.GetCurrencyAmountById("unheard of")));
        Assert.Equal([0, 0.5m], rates);
    }

    /// <summary>
    /// Sends nothing by itself; a reply exists only when the test executes onGetGameStateResponded.
    /// </summary>
    private sealed class Polling : ICommandPollingService
    {
        public Command getGameStateCommand { get; } = new();

        public Command<GetGameStateResponse> onGetGameStateResponded { get; } = new();
    }
}
