/*
 * Tests how CombineSubscriptionService holds back a counter while its gate is closed and delivers
 * the latest value when it opens. The gate is moved directly by a flag call in one test and by
 * disposable holds in the other; lists record what subscribers got.
 */
using Ambervale.Lodestar.Constants;
using Ambervale.Lodestar.Services.CombineSubscriptionServices;
using R3;

namespace Quarry.Meta.Tests.Screens;

public class CombineSubscriptionTests
{
    [Fact]
    public void A_counter_behind_a_closed_gate_jumps_to_its_latest_value()
    {
        var service = new CombineSubscriptionService();
        var tickets = new ReactiveProperty<int>(1);
        var (shown, held) = (new List<int>(), new List<int>());
        service.CombinedProperty(tickets, ReactiveFlagConstants.CAN_CHANGE_TICKETS_COUNT, true).Subscribe(shown.Add);
        // The last argument is the gate value that lets numbers through, so this list fills while
        // the flag is false. It starts with 2, not 1, because the profile flags leave the ticket
        // gate open.
        service.CombinedProperty(tickets, ReactiveFlagConstants.CAN_CHANGE_TICKETS_COUNT, false).Subscribe(held.Add);
        service.ChangeProfileFlagsValue(false);
        tickets.Value = 2;
        service.ChangeCurrencyFlagsValue(false);
        tickets.Value = 3;
        tickets.Value = 4;
        service.ChangeCurrencyFlagsValue(true);
        Assert.Equal([1, 2, 4], shown);
        Assert.Equal([2, 3, 4], held);
    }

    [Fact]
    public void Counters_go_on_when_the_last_who_holds_them_lets_go()
    {
        var service = new CombineSubscriptionService();
        var tickets = new ReactiveProperty<int>(1);
        var shown = new List<int>();
        service.CombinedProperty(tickets, ReactiveFlagConstants.CAN_CHANGE_TICKETS_COUNT, true).Subscribe(shown.Add);
        var (claim, flight) = (service.HoldCounters(), service.HoldCounters());
        tickets.Value = 2;
        claim.Dispose();
        // Disposing the same hold twice counts once; otherwise the second call would release the
        // flight's hold and 2 would appear too early.
        claim.Dispose();
        Assert.Equal([1], shown);
        flight.Dispose();
        Assert.Equal([1, 2], shown);
    }
}
