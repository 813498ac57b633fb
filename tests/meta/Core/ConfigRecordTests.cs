/*
 * Checks how config records are read from JSON and what their small helper methods derive from
 * them. Read turns a text into a record through JsonLibraryProxy, and the assertions look at
 * converted values, defaults and lookups. The rules for reward kinds and table names are tested on
 * plain values, without JSON.
 */
using Ambervale;
using Ambervale.Lodestar;
using Ambervale.Lodestar.Constants;
using Ambervale.Lodestar.DataModel;
using Ambervale.Lodestar.DataModel.Configs;
using Ambervale.Lodestar.Helpers;

namespace Quarry.Meta.Tests.Core;

// Within the namespace, because outside it "Windows" is the namespace of a library.
using Windows = Ambervale.Lodestar.Services.ScreenService.Windows;

public class ConfigRecordTests
{
    private readonly JsonLibraryProxy m_json = new();

    [Fact]
    public void Names_and_numbers_both_lead_to_a_window()
    {
        // The two quests write the same target in opposite ways, one with a number for the
        // controller and the other with a number for the window, and must read alike.
        var quests = Read<QuestUIConfigs>("""
            { "v1_2_1": [
                { "id": "a", "redirect": { "controller": 13, "window": "GACHA_SCREEN" } },
                { "id": "b", "redirect": { "controller": "GACHA_CONTROLLER", "window": 11 } }
            ] }
            """).v1_2_1;

        Assert.All(quests, q => Assert.Equal((Controllers.GACHA_CONTROLLER, Windows.GACHA_SCREEN), (q.redirect!.controller, q.redirect.window)));
    }

    /// <summary>
    /// The first condition with a type decides: "level" in front means no event quest, while a
    /// blank type is passed over. GetEventId gives a numeric 7 as text, and null for an empty id or
    /// when a blank condition stands first.
    /// </summary>
    [Theory]
    [InlineData("null", false, null)]
    [InlineData("[]", false, null)]
    [InlineData("""[{ "type": "isActiveGameEvent", "params": { "id": 7 } }]""", true, "7")]
    [InlineData("""[{ "type": "isActiveGameEvent", "params": { "id": "" } }]""", true, null)]
    [InlineData("""[{ "type": " " }, { "type": "isActiveGameEvent", "params": { "id": "e" } }]""", true, null)]
    [InlineData("""[{ "type": "level" }, { "type": "isActiveGameEvent", "params": { "id": "e" } }]""", false, null)]
    public void A_quest_knows_its_event(string conditions, bool isEvent, string? id)
    {
        // The params are a list of mixed kinds here, which reading must accept.
        var quest = Read<QuestConfig>($$"""{ "params": [1, { "any": true }], "availabilityConditions": {{conditions}} }""");
        Assert.Equal((isEvent, id), (quest.IsEventQuest(), quest.GetEventId()));
    }

    [Fact]
    public void What_a_config_leaves_out_has_its_default()
    {
        Assert.Equal(6, Read<InboxScreenSettingsConfig>("{}").v125.maxRewardsCount);
        Assert.Equal("FFFFFF", Read<PromoCodeItemsUIConfig>("{}").inventoryButtonColor);
        Assert.Equal("crystal", Read<GachaUiConfig>("{}").chestKey);
        // Only the version that the config names is filled; the other stays null.
        Assert.Null(Read<AvatarNftUISettingsConfig>("""{ "v1_2_13": {} }""").v1_2_12);
        Assert.Equal(DateTime.UnixEpoch.ToLocalTime(), new GameEventConfig().GetStartTime());
    }

    /// <summary>
    /// Case counts in the type, so "Currency" is unknown. For items the part of the id before "__"
    /// decides: "card__fox" is a card. A missing id gives ITEM_UNKNOWN, but an unlisted prefix such
    /// as "cert" gives UNKNOWN.
    /// </summary>
    [Theory]
    [InlineData("Empty", "", RewardType.EMPTY)]
    [InlineData("currency", "tickets", RewardType.CURRENCY)]
    [InlineData("Currency", "tickets", RewardType.UNKNOWN)]
    [InlineData("item", null, RewardType.ITEM_UNKNOWN)]
    [InlineData("item", "card__fox", RewardType.ITEM_CARD)]
    [InlineData("item", "avatarAppearance__hat", RewardType.ITEM_AVATAR)]
    [InlineData("item", "expPot__small", RewardType.EXP_POT)]
    [InlineData("item", "cert__one", RewardType.UNKNOWN)]
    public void A_reward_tells_its_kind(string type, string? id, RewardType expected) =>
        Assert.Equal(expected, new RewardPosition { type = type, @params = new() { id = id } }.rewardType);

    [Fact]
    public void A_reward_starts_with_the_first_list_that_holds_any()
    {
        // The null and the empty list are passed over, so "a" from the third list wins. With
        // nothing but empty lists the result is null.
        var reward = Read<RewardConfig>("""{ "positions": [null, [], [{ "type": "a" }, { "type": "b" }], [{ "type": "c" }]] }""");
        Assert.Equal("a", reward.GetFirstAvailableReward()!.type);
        Assert.Null(Read<RewardConfig>("""{ "positions": [[], []] }""").GetFirstAvailableReward());
    }

    /// <summary>
    /// The text before the first underscore names the table, whether one or two follow. An id
    /// without any is used whole, and no id gives an empty name.
    /// </summary>
    [Theory]
    [InlineData("quest_12", "quest__rewards")]
    [InlineData("common__start", "common__rewards")]
    [InlineData("solo", "solo__rewards")]
    [InlineData("", "")]
    [InlineData(null, "")]
    public void A_reward_lies_in_the_table_that_its_id_begins_with(string? id, string table) =>
        Assert.Equal(table, ConfigsNames.GetRewardConfigNameByRewardId(id));

    [Fact]
    public void Copies_of_cards_stand_alone()
    {
        var card = Read<CardItemConfig>("""{ "id": "card__fox", "params": { "rarity": "rare", "levels": { "2": { "rewardId": "r" } } } }""");
        var copy = card.Clone();
        // Changing a nested level must not show in the source card, so Clone has to copy the
        // dictionary and its entries too.
        copy.@params!.levels[2].rewardId = "other";
        Assert.Equal("r", card.@params!.levels[2].rewardId);
        Assert.Equal("card__fox", copy.id);
    }

    private T Read<T>(string text) => m_json.DeserializeObject<T>(text)!;
}
