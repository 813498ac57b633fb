using Ambervale.Lodestar.Constants;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Network;

namespace Quarry.Meta.Tests.Core;

public class NetworkPathsTests
{
    [Fact]
    public void Each_switch_goes_to_a_slower_gateway_and_then_round()
    {
        NetworkPaths.SetNewSortedHosts([new("https://a", 120), new("https://b", 120), new("https://c", 300), new("https://d", -1, "gone")]);
        Assert.Equal(3, NetworkPaths.availableHostsCount);
        NetworkPaths.SwitchHostToNext();
        Assert.Equal("https://c", NetworkPaths.currentHost);
        NetworkPaths.SwitchHostToNext();
        Assert.Equal("https://a", NetworkPaths.currentHost);
        NetworkPaths.SetNewSortedHosts([new("https://x", -1)]);
        Assert.Equal("https://a/meta/get-player", NetworkPaths.GenerateUrl("meta", "get-player"));
        Assert.Equal("https://a/support-request", NetworkPaths.GenerateUrl("", "support-request"));
        Assert.Equal("https://cdn/x.json", NetworkPaths.GenerateUrl(null, "https://cdn/x.json"));
    }

    [Theory]
    [InlineData("https://localhost", true)]
    [InlineData("https://nowhere.invalid", false)]
    public async Task A_servers_name_leads_somewhere_or_not(string address, bool isKnown)
    {
        var result = await NetworkMonitor.TryResolveDns(address, 5000);
        Assert.Equal((isKnown, isKnown), (result.m_isSuccess, result.m_error == null));
    }

    [Theory]
    [InlineData("https://hub.elsewhere.test")]
    [InlineData("https://quarry.test.elsewhere.test")]
    [InlineData("https://hub.quarry.test@elsewhere.test")]
    [InlineData("https://notquarry.test")]
    [InlineData("http://hub.quarry.test")]
    [InlineData("file:///etc/passwd")]
    [InlineData("hub.quarry.test")]
    [InlineData(null)]
    public void No_reply_can_send_the_players_tokens_elsewhere(string? address)
    {
        var before = (NetworkPaths.currentHost, NetworkPaths.hosts);
        Assert.True(NetworkPaths.ChangeHost([address!]).IsCompletedSuccessfully);
        Assert.Equal(before, (NetworkPaths.currentHost, NetworkPaths.hosts));
    }

    [Theory]
    [InlineData("ann.lee+1@mail.quarry.test", true)]
    [InlineData("ann@quarry", false)]
    [InlineData(".ann@quarry.test", false)]
    [InlineData("ann@-quarry.test", false)]
    [InlineData("ann--lee@quarry.test", false)]
    [InlineData("ann@quarry.test\n", false)]
    [InlineData("a23456789012345678901234567890123456789012345678901234567890abcde@quarry.test", false)]
    public void Mail_addresses_are_told_from_typing_errors(string text, bool isValid) => Assert.Equal(isValid, EmailValidator.IsValidEmail(text));
}
