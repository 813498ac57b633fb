/*
 * Pins down the JSON that the command factory puts into request bodies, along with some method
 * names and derived fields. The constructor sets the static JSON proxy and then builds a factory
 * over a default model that holds a token. AssertBody serialises a command's requestData and
 * compares the exact text, so the order of keys and the form of numbers count too.
 */
using Ambervale.Lodestar.Constants;
using Ambervale.Lodestar.DataModel;
using Ambervale.Lodestar.DataModel.Commands;
using Ambervale.Lodestar.Helpers;

namespace Quarry.Meta.Tests.Core;

public class CommandFactoryTests
{
    private readonly ICommandFactory m_factory;
    private readonly JsonLibraryProxy m_json = new();

    public CommandFactoryTests()
    {
        JsonStaticProxy.SetupJsonProxy(m_json);
        var model = new Model(((ModelFile)new ModelFile().GetDefaultData()).setupData);
        // The main token login takes no argument, so its token has to come from the model.
        model.mainToken.Value = "token";
        m_factory = new CommandFactory(model);
    }

    [Fact]
    public void Commands_say_what_the_servers_expect()
    {
        AssertBody("""{"type":"mainToken","token":"token"}""", m_factory.CreateMainTokenLoginCommand());
        AssertBody("""{"type":"autorizationCode","token":"code"}""", m_factory.CreateAuthCodeTokenLoginCommand("code"));
        AssertBody("{}", m_factory.CreateGetUpdatesCommand());
        // A missing messageId is sent as null and not left out.
        AssertBody("""{"data":{"messageId":null,"page":2}}""", m_factory.CreateGetInboxMessagesCommand(2));
        AssertBody("""{"data":{"questId":"q","op":"set","value":0.5}}""", m_factory.CreateUpdateQuestProgressCommand("q", 0.5f));
        AssertBody("""{"data":{"questId":"q","op":"inc","value":1.0}}""", m_factory.CreateUpdateDailyQuestProgressCommand("q", 1, QuestConstants.INCREASE_PROGRESS_OPERATOR));
        AssertBody("""{"data":{"slots":[{"itemId":"i","slot":"hair"}]}}""", m_factory.CreateSetAvatarSlotsCommand([new("i", "hair")]));
        // The sign is the hash of "120.p1.5": the last argument, then the first, then the clicks,
        // joined by dots.
        AssertBody($$$"""{"data":{"clicks":5,"sign":"{{{"120.p1.5".GetHash()}}}"}}""", m_factory.CreateSendClicksCommand("p1", 5, 120));
        AssertBody("""{"isAd":true}""", m_factory.CreateBuyFastRewardsCommand(isAd: true));
        Assert.Equal("rg-claim-ads-fast-rewards", m_factory.CreateBuyFastRewardsCommand(isAd: true).method);
        Assert.Equal("rg-claim-fast-rewards", m_factory.CreateBuyFastRewardsCommand(isAd: false).method);
    }

    [Theory]
    [InlineData("StravaneSDK", "StravaneSDK")]
    [InlineData("other", "farmer")]
    [InlineData(null, "farmer")]
    public void Advertisements_of_others_are_claimed_under_one_name(string? vendor, string expected)
    {
        // With null as the first argument, adId becomes "test_" followed by 36 hex digits and
        // dashes.
        var data = m_factory.CreateClaimAdvertisingCommand(null, "advGacha", vendor).request.data;
        Assert.Equal(expected, data.vendorId);
        Assert.Matches("^test_[0-9a-f-]{36}$", data.adId);
    }

    /// <summary>
    /// The part before the @ goes behind the prefix; a text without an @ is used whole.
    /// </summary>
    [Theory]
    [InlineData("ann@mail.test", "SUPPORT_ann")]
    [InlineData("ann", "SUPPORT_ann")]
    public void A_report_names_its_sender(string email, string subject) =>
        Assert.Equal(subject, m_factory.CreateSupportReportCommand(email, "SUPPORT", "", new()).request.data.subject);

    private void AssertBody(string expected, BaseMetaCommand command) => Assert.Equal(expected, m_json.SerializeObject(command.requestData));
}
