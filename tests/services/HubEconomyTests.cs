using System.Security.Cryptography;
using System.Text;
using System.Text.Json.Nodes;

namespace Quarry.Services.Tests;

public sealed class HubEconomyTests : IDisposable
{
    private readonly HubClient m_client = new();

    public void Dispose() => m_client.Dispose();

    [Fact]
    public void Taps_fill_the_bar_and_its_marks_pay_before_the_level()
    {
        Tap(0, 10);
        Assert.Equal("WRONG_SIGN", (string?)Tap(5, 10)["error"]);
        Tap(10, 10);
        Assert.Equal([50], m_client.Player["clicker"]!["unclaimedPointsRewards"]!.AsArray().Select(p => (int)p!));
        Assert.Equal("NO_REWARD", m_client.Claim("meta/claim-clicker-level-reward"));
        Tap(20, 25);
        Assert.Equal((30, 1, 45), ((int)Clicker("exp"), (int)Clicker("levelState"), (int)Clicker("totalClicks")));
        Assert.Equal("tickets 2", m_client.Claim("meta/claim-clicker-points-rewards"));
        Assert.Equal("tickets 5, experience 15", m_client.Claim("meta/claim-clicker-level-reward"));
        Assert.Equal((1, 0, 27), ((int)Clicker("level"), (int)Clicker("exp"), m_client.Currency("tickets")));
    }

    [Fact]
    public void Taps_count_on_after_the_clock_was_set_back()
    {
        m_client.Clock.Now += TimeSpan.FromHours(4);
        Tap(0, 10);
        m_client.Clock.Now -= TimeSpan.FromHours(4);
        Tap(10, 8);
        Assert.Equal(18, (int)Clicker("totalClicks"));
    }

    [Fact]
    public void Taps_whose_answer_got_lost_count_once()
    {
        Tap(0, 10);
        Tap(0, 14);
        Assert.Equal(14, (int)Clicker("totalClicks"));
        Tap(14, 1);
        Assert.Equal(15, (int)Clicker("totalClicks"));
    }

    [Fact]
    public void A_purchase_whose_answer_got_lost_is_not_paid_twice()
    {
        var body = new JsonObject
        {
            ["accessToken"] = (string?)m_client.Tokens["accessToken"],
            ["modelVersion"] = m_client.Player["modelVersion"]!.DeepClone(),
            ["data"] = new JsonObject { ["gachaId"] = "chest_regular", ["count"] = 1 },
        };
        var lost = m_client.Post("meta/roll-gacha", body);
        Assert.Equal(lost.ToJsonString(), m_client.Post("meta/roll-gacha", body).ToJsonString());
        // Another call with the old version is refused: the client must fetch the player first.
        Assert.Equal("MODEL_VERSION_MISSMATCH", (string?)m_client.Call("meta/rg-claim-reward")["error"]);
        Assert.Equal(15, (int)m_client.Call("meta/get-player")["data"]!["playerModel"]!["currencies"]!["map"]!["tickets"]!["amount"]!);
    }

    [Fact]
    public void Everybody_begins_with_clothes_that_gain_something_at_the_tailors()
    {
        for (var i = 0; i < 20; i++)
        {
            m_client.Tokens = m_client.Call("account/create-with-player")["data"]!.AsObject();
            m_client.Refresh();
            Assert.Contains(m_client.Player["items"]!["map"]!.AsObject(), item => item.Value!["buffs"] is JsonObject { Count: > 0 });
        }
    }

    [Fact]
    public void The_first_card_belongs_to_the_collection_that_the_lesson_opens()
    {
        for (var i = 0; i < 6; i++)
        {
            using var newcomer = new HubClient();
            newcomer.Call("meta/roll-gacha", new { gachaId = "chest_regular", count = 1 });
            Assert.Equal("quarry", Assert.Single(newcomer.Player["collections"]!["map"]!.AsObject()).Key);
        }
    }

    [Fact]
    public void A_crate_of_clothes_never_holds_what_everybody_wears_from_the_start()
    {
        string?[] worn = ["avatarAppearance__body_shirt", "avatarAppearance__legs_trousers", "avatarAppearance__hair_cap"];
        using var rich = new HubClient("veteran");
        for (var i = 0; i < 20; i++)
        {
            var found = rich.Call("meta/roll-gacha", new { gachaId = "chest_avatar", count = 10 })["data"]!["rewardEntities"]!.AsArray();
            Assert.DoesNotContain(found, r => worn.Contains((string?)r!["id"]));
        }
    }

    [Theory]
    [InlineData("chest_regular", 10, "tickets", 50)]
    [InlineData("chest_rare", 10, "rareTickets", 10)]
    [InlineData("chest_avatar", 1, "tickets", 8)]
    [InlineData("chest_convoy", 10, "convoyTokens", 30)]
    [InlineData("chest_free", 1, "freeGacha", 1)]
    public void A_chest_takes_its_price_and_holds_as_many_things(string chest, int count, string currency, int price)
    {
        Assert.Equal(currency == "tickets" && count == 1 || currency == "freeGacha", m_client.Call("meta/roll-gacha", new { gachaId = chest, count })["success"]!.GetValue<bool>());
        using var rich = new HubClient("veteran");
        var (money, items) = (rich.Currency(currency), rich.Player["items"]!["map"]!.AsObject().Count);
        var paid = rich.Call("meta/roll-gacha", new { gachaId = chest, count })["data"]!["rewardEntities"]!.AsArray();
        Assert.Equal(count, paid.Sum(r => (int)r!["amount"]!));
        Assert.All(paid, r => Assert.Equal((string?)r!["id"], (string?)r["itemModel"]!["cId"]));
        Assert.Equal((money - price, items + count), (rich.Currency(currency), rich.Player["items"]!["map"]!.AsObject().Count));
    }

    [Fact]
    public void Cards_merge_by_the_rules_and_raise_their_album()
    {
        using var rich = new HubClient("veteran");
        var plan = rich.Call("meta/auto-upgrade-road-map")["data"]!["roadMap"]!.AsObject();
        Assert.NotEmpty(plan);
        var used = plan.SelectMany(p => p.Value!.AsArray().Select(d => (string)d!).Append(p.Key)).ToList();
        Assert.Equal(used.Count, used.Distinct().Count());

        var (card, donors) = (plan.First().Key, plan.First().Value!.AsArray().Select(d => (string)d!).ToArray());
        Assert.Equal("WRONG_MERGE", m_client.Claim("meta/update-collection-items", new { roadMap = new Dictionary<string, string[]> { [card] = [donors[0], donors[0]] } }));
        Assert.StartsWith("tickets", rich.Claim("meta/update-collection-items", new { roadMap = new Dictionary<string, string[]> { [card] = donors } }));
        var cards = rich.Player["items"]!["map"]!;
        Assert.Equal((2, null, null), ((int)cards[card]!["level"]!, cards[donors[0]], cards[donors[1]]));

        // A veteran has all cards of the album "quarry" from the start.
        Assert.Equal("tickets 15, experience 30", rich.Claim("meta/collection-claim-level-reward", new { collectionId = "quarry", level = 1 }));
        Assert.Equal("NO_REWARD", rich.Claim("meta/collection-claim-level-reward", new { collectionId = "quarry", level = 1 }));
        Assert.Equal("tickets 1", rich.Claim("meta/collection-item-viewed", new { collectionId = "quarry", itemCId = "card__conveyor" }));
        Assert.Equal("", rich.Claim("meta/collection-item-viewed", new { collectionId = "quarry", itemCId = "card__conveyor" }));
    }

    [Fact]
    public void Merging_all_raises_each_card_before_any_twice_and_leaves_no_album_without_its_card()
    {
        using var rich = new HubClient("veteran");
        for (var i = 0; i < 7; i++) rich.Call("meta/roll-gacha", new { gachaId = "chest_regular", count = 10 });
        var cards = rich.Player["items"]!["map"]!.DeepClone().AsObject();
        var plan = rich.Call("meta/auto-upgrade-road-map")["data"]!["roadMap"]!.AsObject();
        rich.Claim("meta/update-collection-items", new { roadMap = plan });

        Assert.True(plan.Count > 3, "There were too few merges to show anything.");
        var before = rich.Items("card").Select(id => (string?)rich.Player["items"]!["map"]![id]!["cId"]).ToHashSet();
        Assert.All(cards.Where(c => (string?)c.Value!["type"] == "card"), card => Assert.Contains((string?)card.Value!["cId"], before));
        var risen = plan.Select(p => cards[p.Key]!).Where(c => (int)c["level"]! == 1).Select(c => (string?)c["cId"]).ToList();
        var last = risen.FindLastIndex(kind => risen.IndexOf(kind) == risen.LastIndexOf(kind));
        Assert.Equal(last + 1, risen.Take(last + 1).Distinct().Count());
    }

    [Fact]
    public void Income_grows_until_the_generator_is_full()
    {
        m_client.Clock.Now += TimeSpan.FromHours(5);
        Assert.Equal("tickets 10, experience 34, AVMT 0.0693", m_client.Claim("meta/rg-get-reward-plan"));
        m_client.Clock.Now += TimeSpan.FromHours(50);
        Assert.Equal("tickets 16, experience 55, AVMT 0.1108", m_client.Claim("meta/rg-claim-reward"));
        Assert.Equal("", m_client.Claim("meta/rg-get-reward-plan"));

        Assert.Equal("NOT_ENOUGH_CURRENCY", m_client.Claim("meta/rg-claim-ads-fast-rewards"));
        Watch("adsFastRewardsRG");
        Assert.StartsWith("tickets 4", m_client.Claim("meta/rg-claim-ads-fast-rewards"));
        Assert.Equal(2, (int)m_client.Player["rewardsGenerator"]!["fastRewardsAvailableCount"]!);
    }

    [Fact]
    public void Advertisements_strengthen_taps_for_a_while()
    {
        foreach (var factor in new[] { 2, 4, 8 })
        {
            Assert.Equal($"buff__clickerX{factor} 1", Watch("adsClickerBuff"));
            Assert.Equal(factor, (int)Clicker("clickExp"));
            Assert.Equal([$"property__generatorClickExpX{factor}"], m_client.Player["buffs"]!["map"]!.AsObject().Select(b => b.Key));
        }
        m_client.Clock.Now += TimeSpan.FromMinutes(31);
        m_client.Call("meta/get-updates");
        Assert.Equal(1, (int)Clicker("clickExp"));
        Assert.Empty(m_client.Items("buff"));
    }

    [Fact]
    public void An_advertisement_pays_once_and_five_fill_the_bar()
    {
        Assert.Equal("advGacha 1", m_client.Claim("meta/claim-advertising", new { adId = "a", adType = "advGacha" }));
        Assert.Equal("", m_client.Claim("meta/claim-advertising", new { adId = "a", adType = "advGacha" }));
        Assert.Equal(1, m_client.Currency("advGacha"));
        for (var i = 0; i < 5; i++)
        {
            Assert.Equal("NO_REWARD", m_client.Claim("meta/claim-ad-progressbar-reward"));
            Watch("progressbarAd");
            m_client.Clock.Now += TimeSpan.FromMinutes(5);
        }
        Assert.Equal("rareTickets 3, tickets 10", m_client.Claim("meta/claim-ad-progressbar-reward"));
    }

    [Fact]
    public void Quests_are_counted_here_or_told_by_the_game_and_begin_anew_every_day()
    {
        m_client.Call("meta/roll-gacha", new { gachaId = "chest_regular", count = 1 });
        Assert.Equal(1, (int)Daily("daily_crates")["progress"]!);
        Assert.Equal("WRONG_QUEST", (string?)m_client.Call("meta/update-daily-quest-progress", new { questId = "daily_crates", op = "set", value = 3f })["error"]);
        m_client.Call("meta/update-daily-quest-progress", new { questId = "daily_kills", op = "set", value = 24f });
        Assert.Equal("NO_REWARD", m_client.Claim("meta/claim-daily-quest-reward", new { questId = "daily_kills" }));
        m_client.Call("meta/update-daily-quest-progress", new { questId = "daily_kills", op = "set", value = 90f });
        Assert.Equal("tickets 15, dqExp 20", m_client.Claim("meta/claim-daily-quest-reward", new { questId = "daily_kills" }));
        Assert.Equal("NO_REWARD", m_client.Claim("meta/claim-daily-quests-experience-reward"));
        m_client.Call("meta/update-daily-quest-progress", new { questId = "daily_trips", op = "set", value = 2f });
        m_client.Claim("meta/claim-daily-quest-reward", new { questId = "daily_trips" });
        Assert.Equal("tickets 5", m_client.Claim("meta/claim-daily-quests-experience-reward"));
        Assert.Equal("NO_REWARD", m_client.Claim("meta/claim-daily-quests-experience-reward"));

        m_client.Clock.Now += TimeSpan.FromHours(14);
        m_client.Call("meta/get-updates");
        Assert.Equal((0, 0), ((int)Daily("daily_kills")["progress"]!, (int)m_client.Player["dailyQuests"]!["exp"]!));
        Assert.True((long)m_client.Player["dailyQuests"]!["resetTime"]! > m_client.Clock.Now.ToUnixTimeSeconds());
    }

    [Fact]
    public void Clothes_are_worn_improved_and_minted()
    {
        using var rich = new HubClient("veteran");
        var slots = rich.Player["avatar"]!["slots"]!;
        var (worn, coat) = ((string)slots["body"]!, Find("avatarAppearance__body_foremancoat"));
        Assert.Equal("WRONG_SLOT", (string?)rich.Call("meta/set-avatar-slots", new { slots = new[] { new { itemId = coat, slot = "legs" } } })["error"]);
        rich.Call("meta/set-avatar-slots", new { slots = new[] { new { itemId = coat, slot = "body" }, new { itemId = "", slot = "hair" } } });
        Assert.Equal((coat, ""), ((string)rich.Player["avatar"]!["slots"]!["body"]!, (string)rich.Player["avatar"]!["slots"]!["hair"]!));

        Assert.Equal("WRONG_DONOR", (string?)rich.Call("meta/upgrade-aa-item", new { itemId = worn, donorsIds = new[] { coat } })["error"]);
        // 20 + 40 + 60 + 80 lead from level 1 to 5.
        rich.Call("meta/upgrade-aa-item", new { itemId = worn, donorsIds = new[] { Find("expPot__large") } });
        var item = rich.Player["items"]!["map"]![worn]!;
        Assert.Equal((5, 50), ((int)item["level"]!, (int)item["exp"]!));
        Assert.Equal(4, rich.Items("expPot").Count());

        rich.Call("meta/mint-avatar-item-to-nft", new { itemId = worn, image = "PNG", materials = new Dictionary<string, string> { ["1"] = "amber" } });
        Assert.Equal("0x", (string?)rich.Player["items"]!["map"]![worn]!["nft"]!["contractAddress"]);
        rich.Call("meta/get-updates");
        Assert.Equal(42, ((string)rich.Player["items"]!["map"]![worn]!["nft"]!["contractAddress"]!).Length);
        Assert.Equal("WRONG_MINT", (string?)rich.Call("meta/mint-avatar-item-to-nft", new { itemId = worn, image = "PNG" })["error"]);

        string Find(string kind) => rich.Player["items"]!["map"]!.AsObject().Last(i => (string?)i.Value!["cId"] == kind).Key;
    }

    [Fact]
    public void Messages_come_in_pages_and_pay_once()
    {
        Assert.Equal(2, (int)m_client.Player["inbox"]!["unreadCount"]!);
        var messages = m_client.Call("meta/im-get-messages", new { page = 0 })["data"]!["messages"]!.AsArray();
        Assert.Empty(m_client.Call("meta/im-get-messages", new { page = 1 })["data"]!["messages"]!.AsArray());
        var gift = (string)messages.Single(m => (string?)m!["type"] == "reward")!["id"]!;
        Assert.Equal("REWARD_NOT_CLAIMED", (string?)m_client.Call("meta/im-delete", new { messageId = gift })["error"]);
        Assert.Equal("tickets 15, rareTickets 1", m_client.Claim("meta/im-claim-message-reward", new { messageId = gift }));
        Assert.Equal("", m_client.Claim("meta/im-claim-message-reward", new { messageId = gift }));
        m_client.Call("meta/im-clean");
        m_client.Call("account/set-locale", new { locale = "Russian" });
        var left = m_client.Call("meta/im-get-messages", new { page = 0 })["data"]!["messages"]!.AsArray().Single()!;
        Assert.Equal("Добро пожаловать в долину", (string?)left["content"]!["title"]);
        Assert.StartsWith("Поселенец ", (string?)m_client.Player["profile"]!["name"]);
    }

    [Fact]
    public void Levels_pay_from_the_lowest_up_and_double_for_an_advertisement()
    {
        Assert.Equal("NO_REWARD", m_client.Claim("meta/claim-level-reward"));
        m_client.Clock.Now += TimeSpan.FromHours(8);
        m_client.Claim("meta/rg-claim-reward");
        Assert.Equal((2, 35), ((int)m_client.Player["profile"]!["level"]!, (int)m_client.Player["profile"]!["levelExp"]!));
        Assert.Equal("tickets 14", Watch("x2LevelReward"));
        Assert.Equal("NO_REWARD", m_client.Claim("meta/claim-level-reward"));
        Assert.Equal("VISUAL_NOT_OWNED", (string?)m_client.Call("meta/set-avatar", new { avatarId = "icon_crane" })["error"]);
        m_client.Call("meta/set-avatar", new { avatarId = "icon_driver" });
        Assert.Equal("icon_driver", (string?)m_client.Player["profile"]!["visuals"]!["avatarId"]);
    }

    [Fact]
    public void Tutorials_go_step_by_step_or_are_skipped()
    {
        Assert.True((bool)Tutorial("base_1_2_10")["finished"]!);
        Assert.Equal("start", (string?)Tutorial("clicker_tutor_1_2_10")["step"]);
        m_client.Call("meta/tutorial-action", new { tutorialId = "clicker_tutor_1_2_10", action = "defaultClient" });
        Assert.Equal("click_on_avatar_1", (string?)Tutorial("clicker_tutor_1_2_10")["step"]);
        Assert.False((bool)m_client.Call("meta/tutorial-action", new { tutorialId = "clicker_tutor_1_2_10", action = "fly" })["success"]!);
        m_client.Call("meta/tutorial-action", new { tutorialId = "clicker_tutor_1_2_10", action = "skipTutor" });
        Assert.True((bool)Tutorial("clicker_tutor_1_2_10")["finished"]!);
        JsonNode Tutorial(string id) => m_client.Player["tutorials"]!["map"]![id]!;
    }

    [Fact]
    public void An_installed_game_pays_once()
    {
        using var rich = new HubClient("veteran");
        Assert.Equal("tickets 25, experience 30", rich.Claim("meta/claim-app-install-reward", new { hostId = "riverpost" }));
        Assert.Equal("NO_REWARD", rich.Claim("meta/claim-app-install-reward", new { hostId = "riverpost" }));
        Assert.Equal("NO_REWARD", rich.Claim("meta/claim-app-install-reward", new { hostId = "lastlight" }));
    }

    [Fact]
    public void What_clients_merged_is_what_the_server_has()
    {
        using var rich = new HubClient("veteran");
        foreach (var chest in new[] { "chest_regular", "chest_epic", "chest_avatar", "chest_convoy" }) rich.Call("meta/roll-gacha", new { gachaId = chest, count = 10 });
        rich.Call("meta/update-collection-items", new { roadMap = rich.Call("meta/auto-upgrade-road-map")["data"]!["roadMap"] });
        rich.Call("meta/claim-advertising", new { adId = "a", adType = "adsClickerBuff" });
        rich.Call("meta/im-claim-all-rewards");
        rich.Clock.Now += TimeSpan.FromDays(20);
        rich.Call("meta/rg-claim-reward");
        var merged = rich.Player.DeepClone();
        var whole = rich.Call("meta/get-player")["data"]!["playerModel"]!;
        Assert.All(whole.AsObject(), section => Assert.True(JsonNode.DeepEquals(section.Value, merged[section.Key]), section.Key));
    }

    [Theory]
    [InlineData("advGacha", "advGacha")]
    [InlineData("adsFastRewardsRG", "adFR")]
    public void Invented_advertisements_pay_no_sooner_than_real_ones(string type, string currency)
    {
        for (var i = 0; i < 30; i++) Watch(type);
        Assert.Equal(1, m_client.Currency(currency));
        m_client.Clock.Now += TimeSpan.FromHours(1);
        Watch(type);
        Assert.Equal(2, m_client.Currency(currency));
    }

    [Fact]
    public void Nobody_is_paid_for_more_films_than_he_could_watch()
    {
        for (var i = 0; i < 30; i++) Claim("adsClickerBuff");
        Assert.Equal(2, (int)Clicker("clickExp"));
        var second = new { adId = "second", adType = "adsClickerBuff" };
        Assert.Equal("tryLater", (string?)m_client.Call("meta/claim-advertising", second)["data"]!["status"]);
        m_client.Clock.Now += TimeSpan.FromSeconds(11);
        Assert.Equal("buff__clickerX4 1", m_client.Claim("meta/claim-advertising", second));
    }

    [Fact]
    public void Nobody_taps_more_than_fingers_can()
    {
        Tap(0, 10);
        m_client.Clock.Now += TimeSpan.FromHours(2);
        Tap(10, 2_000_000_000);
        Assert.InRange((int)Clicker("totalClicks"), 10, 3700 * 30);
        var total = (int)Clicker("totalClicks");
        for (var i = 0; i < 10; i++) Tap((int)Clicker("totalClicks"), 1000);
        Assert.Equal(total, (int)Clicker("totalClicks"));
    }

    private JsonObject Tap(int total, int clicks)
    {
        var sign = Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes($"{total}.{(string?)m_client.Player["playerId"]}.{clicks}")));
        return m_client.Call("meta/register-clicks", new { clicks, sign });
    }

    /// <summary>Even the shortest film takes its time.</summary>
    private string Watch(string type)
    {
        m_client.Clock.Now += TimeSpan.FromSeconds(11);
        return Claim(type);
    }

    private string Claim(string type) =>
        m_client.Claim("meta/claim-advertising", new { adId = Guid.NewGuid().ToString(), adType = type, vendorId = "StravaneSDK" });

    private JsonNode Clicker(string field) => m_client.Player["clicker"]![field]!;

    private JsonNode Daily(string quest) => m_client.Player["dailyQuests"]!["map"]![quest]!;
}
