/*
 * Has the server refuse a purchase and then accept a smaller one, to show that a refusal does not
 * leave the chests locked.
 */
using Ambervale.Lodestar.MVVM.ViewModels;
using R3;

namespace Quarry.Meta.Tests.ViewModels;

public sealed class GachaViewModelTests
{
    [Fact]
    public void A_chest_that_the_server_refused_can_be_opened_again()
    {
        using var hub = new HubSession();
        hub.LoadConfigs();
        var chests = new GachaViewModel(hub.Model, hub.Configs, hub.Queue, hub.Factory, hub, hub);
        chests.changeGacha.Execute("regular");
        // This is the model's own object, so raising its amount below changes what the client
        // believes it owns. With 100 tickets, tooMany is 105 and the pretended balance 525.
        var purse = hub.Model.currencies["tickets"].Value!;
        // The client believes in more money than the server knows of, so the server refuses the purchase.
        var tooMany = (int)purse.amount! + 5;
        purse.amount = tooMany * 5;
        Assert.Equal(0, Open(tooMany));
        Assert.Single(hub.ErrorPopups);
        Assert.Equal(1, Open(1));
        Assert.NotEmpty(chests.lastRewardedItems);

        // The order of the signals gives the result its meaning: 0 is a refusal, 1 an opened
        // chest.
        int Open(int count) => hub.Await(
            () => chests.openChests.Execute(count), chests.onChestsOpenError.Select(_ => (object?)null), chests.onChestsOpened.Select(r => (object?)r)).Signal;
    }
}
