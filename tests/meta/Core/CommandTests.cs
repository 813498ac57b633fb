/*
 * Checks what commands make of a server's reply, how a command is copied, and how inbox messages
 * sort. The reply tests parse a JSON text and hand it to the command's responseFactory, which
 * writes the outcome into the command itself: two success flags, the error, the updates and the
 * typed response. The constructor sets the static JSON proxy before any of this.
 */
using Ambervale.Lodestar.DataModel;
using Ambervale.Lodestar.DataModel.Commands;
using Ambervale.Lodestar.Helpers;
using Newtonsoft.Json.Linq;

namespace Quarry.Meta.Tests.Core;

public class CommandTests
{
    /// <summary>
    /// The id stands only inside params, which the test of rewards without an id relies on.
    /// </summary>
    private const string Gift = """{ "rewardEntities": [{ "type": "item", "amount": 1.5, "params": { "id": "card__fox" } }] }""";

    public CommandTests() => JsonStaticProxy.SetupJsonProxy(new JsonLibraryProxy());

    /// <summary>
    /// The status may be a name or a number, with 3 read as MANIFEST_EXPIRED. Updates count only
    /// when the reply says success. Data of the wrong kind, such as 5, leaves the command
    /// successful but with an error message, while a reply that is a list fails it.
    /// </summary>
    [Theory]
    [InlineData("""{ "success": true, "data": GIFT, "updates": { "playerId": "p" } }""", true, true, null, null, true)]
    [InlineData("""{ "success": true, "status": "RETRY", "updates": {} }""", true, true, ResponseErrorStatus.RETRY, null, true)]
    [InlineData("""{ "success": false, "error": "NO_MONEY", "updates": {} }""", true, false, null, "NO_MONEY", false)]
    [InlineData("""{ "success": false, "status": 3, "error": "old", "updates": {} }""", true, false, ResponseErrorStatus.MANIFEST_EXPIRED, "old", false)]
    [InlineData("""{ "success": true, "data": 5, "updates": {} }""", true, true, null, "Cant apply response of rg-claim-reward", true)]
    [InlineData("[]", true, false, null, "Cant apply response of rg-claim-reward", false)]
    public void A_reply_tells_what_came_of_a_command(
        string reply, bool processed, bool succeeded, ResponseErrorStatus? status, string? error, bool hasUpdates)
    {
        // The old message must be gone afterwards, as the first row expects no error.
        var command = new ClaimGeneratorRewardsCommand { errorMessage = "from an earlier try" };

        command.responseFactory.CreateSuccessResponse(command, JToken.Parse(reply.Replace("GIFT", Gift)));

        Assert.Equal((processed, succeeded, status, error), (command.commandProcessSuccess, command.restSuccess, command.errorStatus, command.errorMessage));
        Assert.Equal(hasUpdates, command.modelUpdates != null);
        // Even when no data could be read, the rewards are a list and not null.
        Assert.NotNull(command.response.rewardEntities);
    }

    [Fact]
    public void A_code_for_another_game_is_asked_for_again_when_it_cant_be_read()
    {
        var command = new CreateAuthorizationCodeCommand();
        // For this command data that can't be read counts as unprocessed, unlike the claim above,
        // which stays processed.
        command.responseFactory.CreateSuccessResponse(command, JToken.Parse("""{ "success": true, "data": [] }"""));
        Assert.False(command.commandProcessSuccess);
    }

    /// <summary>
    /// A refusal is a valid answer, but a success must bring something usable. The third reply
    /// holds both a token and a player, so that it suits all three commands.
    /// </summary>
    [Theory]
    [InlineData("""{ "success": true, "data": 5 }""", false)]
    [InlineData("""{ "success": true, "data": { "mainToken": "" } }""", false)]
    [InlineData("""{ "success": true, "data": { "mainToken": "m", "playerModel": {} } }""", true)]
    [InlineData("""{ "success": false, "error": "WRONG_CREDENTIALS" }""", true)]
    public void Signing_in_without_tokens_or_a_player_is_no_answer(string reply, bool isAnswer)
    {
        foreach (var command in (BaseMetaCommand[])[new LoginCommand(new("mainToken", "t")), new CreateWithPlayerCommand(new()), new GetPlayerCommand()])
        {
            command.responseFactory.CreateSuccessResponse(command, JToken.Parse(reply));
            // The text holds "true" just when the reply says success, so restSuccess is expected
            // for the third row alone.
            Assert.Equal((isAnswer, isAnswer && reply.Contains("true")), (command.commandProcessSuccess, command.restSuccess));
        }
    }

    [Fact]
    public void The_whole_player_counts_as_what_changed()
    {
        var command = new GetPlayerCommand();
        // The reply has both a whole player and a partial update, with different ids to show which
        // one wins.
        command.responseFactory.CreateSuccessResponse(
            command, JToken.Parse("""{ "success": true, "data": { "playerModel": { "playerId": "whole" } }, "updates": { "playerId": "part" } }"""));
        Assert.Equal("whole", command.modelUpdates!.playerId);
    }

    [Fact]
    public void A_config_is_kept_as_it_came()
    {
        var command = new ConfigCommand(new ConfigRequest("https://configs/a.json"));
        // Read through the proxy and not with JToken.Parse, which by default turns such text into
        // a date and could lose the +03:00.
        var reply = new JsonLibraryProxy().DeserializeObject<JToken>("""[ { "until": "2026-01-01T00:00:00+03:00" } ]""")!;
        command.responseFactory.CreateSuccessResponse(command, reply);
        Assert.Equal("""[{"until":"2026-01-01T00:00:00+03:00"}]""", command.response.m_config);
        Assert.True(command.restSuccess && command.commandProcessSuccess);
    }

    [Fact]
    public void A_reward_without_an_id_takes_that_of_its_params()
    {
        var command = new ClaimGeneratorRewardsCommand();
        command.responseFactory.CreateSuccessResponse(command, JToken.Parse($$"""{ "success": true, "data": {{Gift}} }"""));
        var reward = Assert.Single(command.response.rewardEntities);
        Assert.Equal(("card__fox", RewardType.ITEM_CARD, 1.5m), (reward.id, reward.rewardType, reward.amount));
    }

    [Fact]
    public void The_queue_gets_a_copy_of_its_own()
    {
        // serverTime and stringResponse start empty in the copy, while errorMessage and retryCount
        // go along. The changes made to the copy must not reach the original, so the dictionary
        // and the nested list have to be copied as well.
        var command = new MarkItemsViewedStatusCommand(new() { itemsIds = ["a"] }) { serverTime = 5, stringResponse = "{}", errorMessage = "e", retryCount = 2 };

        var copy = (MarkItemsViewedStatusCommand)command.Clone();
        copy.requestData["gameId"] = "g";
        copy.request.data.itemsIds.Add("b");

        Assert.Equal(["data"], command.requestData.Keys);
        Assert.Equal(["a"], command.request.data.itemsIds);
        Assert.Equal((0, null, "e", 2), (copy.serverTime, copy.stringResponse, copy.errorMessage, copy.retryCount));
    }

    [Fact]
    public void Messages_come_unread_first_then_by_age()
    {
        // The read message is the oldest and still comes last. The two created at 3 go by id;
        // without that their order would be open, since List.Sort doesn't keep the order of
        // equals.
        List<InboxMessage> messages =
        [
            new() { id = "read", isViewed = true, createdAt = 1 }, new() { id = "new", createdAt = 9 },
            new() { id = "old2", createdAt = 3 }, new() { id = "old1", createdAt = 3 },
        ];
        messages.Sort();
        Assert.Equal(["old1", "old2", "new", "read"], messages.Select(m => m.id));
    }
}
