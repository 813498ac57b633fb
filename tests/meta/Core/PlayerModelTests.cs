using Ambervale.Lodestar.DataModel;
using Newtonsoft.Json.Linq;
using R3;

namespace Quarry.Meta.Tests.Core;

public class PlayerModelTests
{
    private readonly Model m_model = Hub.CreateModel();

    [Fact]
    public void A_change_touches_only_what_it_names()
    {
        Merge("""
            { "modelVersion": 7, "profile": { "name": "Ann", "level": 3, "unclaimedLevelRewards": { "2": true, "3": true } },
              "items": { "map": { "a": { "cId": "card__1", "level": 1, "stars": 2, "rarity": "rare" }, "b": { "cId": "card__1" }, "c": { "cId": "card__2" } } },
              "collections": { "map": { "robots": { "level": 1, "viewed": true, "existingItems": { "card__1": { "level": 1 } }, "unclaimedLevelRewards": [1, 2] } } },
              "currencies": { "map": { "tickets": { "amount": 5 }, "gold": { "cId": "gold", "amount": 1 } } },
              "quests": { "map": { "q1": { "progress": 1, "maxProgress": 4, "status": "AVAILABLE" }, "q2": { "progress": 1 } } },
              "buffs": { "map": { "x2": "100", "x4": "200" } }, "timers": { "map": { "adsFRRGTimer": 9, "unknown": 1 } },
              "avatar": { "slots": { "handles": "glove", "tail": "none" } },
              "clicker": { "exp": 10, "unclaimedPointsRewards": [25, 50] }, "rewardsGenerator": { "startTime": 5, "isActive": true } }
            """);
        var robots = m_model.collections["robots"];
        Merge("""
            { "items": { "map": { "a": { "level": 2 }, "b": null, "never": null } },
              "collections": { "map": { "robots": { "viewed": true, "existingItems": { "card__2": { "level": 1 } }, "unclaimedLevelRewards": [2] } } },
              "currencies": { "map": { "tickets": { "amount": 4 }, "gold": null } },
              "quests": { "map": { "q1": { "progress": 2 }, "q2": null } },
              "buffs": { "map": { "x8": "300" } }, "clicker": { "unclaimedPointsRewards": [] }, "rewardsGenerator": { "finishTime": 6 } }
            """);

        Assert.Equal((7ul, "Ann", 3), (m_model.modelVersion.Value, m_model.name.Value, m_model.level.Value));
        Assert.Equal(["2", "3"], m_model.unclaimedLevelRewards.Keys);
        Assert.Equal(["a", "c"], m_model.items.Keys);
        var card = m_model.items["a"];
        Assert.Equal(("card__1", 2, 2, "rare"), (card.cId, card.level, card.stars, card.rarity));
        Assert.Equal(["card__1", "card__2"], m_model.reachedItems);
        Assert.Same(robots, m_model.collections["robots"]);
        Assert.Equal((1, false, 2), (robots.level, robots.viewed, robots.existingItems!.Count));
        Assert.Equal([2], robots.unclaimedLevelRewards!);
        Assert.Equal(("tickets", 4, 1), (m_model.currencies["tickets"].Value!.cId, m_model.currencies["tickets"].Value!.amount, m_model.currencies["gold"].Value!.amount));
        Assert.Equal((2, 4), (m_model.singleQuestsSlots["q1"].progress, m_model.singleQuestsSlots["q1"].maxProgress));
        Assert.False(m_model.singleQuestsSlots.ContainsKey("q2"));
        Assert.Equal(["x8 300"], m_model.buffs.Select(b => $"{b.id} {b.addTime}"));
        Assert.Equal(9, m_model.advFastRewardsTimer.Value);
        Assert.Equal(("glove", ""), (m_model.avatarSelectedItems[BodyPart.ARM], m_model.avatarSelectedItems[BodyPart.HAIR]));
        Assert.Equal(10, m_model.clickerExp.Value);
        Assert.Empty(m_model.clickerUnclaimedPointsRewards);
        var generator = m_model.generator.Value;
        Assert.Equal((5, 6, true), (generator.startTime, generator.finishTime, generator.isActive));
    }

    /// <summary>One change for each value that a server can send: all others must stay as they are.</summary>
    [Fact]
    public void Each_part_of_a_player_changes_alone()
    {
        const string before = """
            { "playerId": "p", "modelVersion": 1, "profile": { "name": "Ann", "level": 1, "levelExp": 1, "totalExp": 1, "unclaimedLevelRewards": { "2": true }, "visuals": { "avatarId": "a", "frameId": "f", "map": { "a": true } } },
              "items": { "map": { "i": { "cId": "card__1", "type": "card", "level": 1, "code": "c", "inFavorites": false, "isViewed": false, "rarity": "rare", "exp": 1, "stars": 1, "killTime": 1 }, "j": { "cId": "card__2", "level": 1 } } },
              "collections": { "map": { "k": { "level": 1, "unclaimedLevelRewards": [1] }, "l": { "level": 1 } } },
              "currencies": { "map": { "gold": { "cId": "gold", "amount": 1 }, "tickets": { "cId": "tickets", "amount": 1 } } }, "fiatCurrencies": { "map": { "AVMT": { "cId": "AVMT", "amount": 1 } } },
              "dailyRewards": { "resetTime": 1, "slots": { "1": { "status": 0 }, "2": { "status": 0 } } }, "dailyQuests": { "resetTime": 1, "exp": 1, "rewardedExp": 1, "map": { "d": { "progress": 1, "maxProgress": 9, "status": 0 } } },
              "quests": { "map": { "q": { "progress": 1, "maxProgress": 9, "status": 0 }, "r": { "progress": 1, "maxProgress": 9, "status": 0 } } },
              "flags": { "common": { "regStatus": 0, "ws": 0 }, "adProgressbar": { "max": 1, "progress": 0 } }, "timers": { "map": { "adsFRRGTimer": 1 } }, "buffs": { "map": { "x2": "1" } }, "hosts": { "map": { "h": { "rewarded": false } } },
              "avatar": { "slots": { "hair": "wig", "handles": "glove" } }, "tutorials": { "map": { "t": { "finished": false, "step": "s" } } },
              "clicker": { "level": 1, "levelState": 0, "exp": 1, "clickExp": 1, "unclaimedPointsRewards": [25] },
              "rewardsGenerator": { "startTime": 1, "finishTime": 1, "isActive": false, "fastRewardsAvailableCount": 1 }, "inbox": { "unreadCount": 1 } }
            """;
        const string after = """
            { "playerId": "P", "modelVersion": 2, "profile": { "name": "Ben", "level": 2, "levelExp": 2, "totalExp": 2, "unclaimedLevelRewards": { "2": false }, "visuals": { "avatarId": "A", "frameId": "F", "map": { "a": false } } },
              "items": { "map": { "i": { "level": 2, "code": "C", "inFavorites": true, "isViewed": true, "rarity": "epic", "exp": 2, "stars": 2, "killTime": 2 } } },
              "collections": { "map": { "k": { "level": 2, "unclaimedLevelRewards": [2] } } },
              "currencies": { "map": { "gold": { "amount": 2 } } }, "fiatCurrencies": { "map": { "AVMT": { "amount": 2 } } },
              "dailyRewards": { "resetTime": 2, "slots": { "1": { "status": 1 } } }, "dailyQuests": { "resetTime": 2, "exp": 2, "rewardedExp": 2, "map": { "d": { "progress": 2, "maxProgress": 8, "status": 1 } } },
              "quests": { "map": { "q": { "progress": 2, "maxProgress": 8, "status": 1 } } },
              "flags": { "common": { "regStatus": 1, "ws": 1 }, "adProgressbar": { "max": 2, "progress": 1 } }, "timers": { "map": { "adsFRRGTimer": 2 } }, "buffs": { "map": { "x2": "2" } }, "hosts": { "map": { "h": { "rewarded": true } } },
              "avatar": { "slots": { "hair": "hat" } }, "tutorials": { "map": { "t": { "finished": true, "step": "n" } } },
              "clicker": { "level": 2, "levelState": 1, "exp": 2, "clickExp": 2, "unclaimedPointsRewards": [50] },
              "rewardsGenerator": { "startTime": 2, "finishTime": 2, "isActive": true, "fastRewardsAvailableCount": 2 }, "inbox": { "unreadCount": 2 } }
            """;
        foreach (var value in JObject.Parse(after).Descendants().OfType<JValue>())
        {
            var model = Hub.CreateModel();
            model.UpdateModel(Hub.Read(before), 0);
            var old = Values(model);
            model.UpdateModel(Hub.Read(Alone(value).ToString()), 0);
            var changed = Values(model);
            Assert.Equal([value.Path], changed.Where(v => old.GetValueOrDefault(v.Key) != v.Value).Select(v => v.Key));
            Assert.Equal(old.Keys, changed.Keys);
        }

        static Dictionary<string, string> Values(Model model) =>
            JObject.Parse(Ambervale.Lodestar.Helpers.JsonStaticProxy.SerializeObject(model.GetModelSnapshot())!)
                .Descendants().OfType<JValue>().ToDictionary(v => v.Path, v => v.ToString());

        static JToken Alone(JToken value)
        {
            var made = value.DeepClone();
            for (var at = value.Parent; at != null; at = at.Parent)
            {
                if (at is JProperty property) made = new JObject(new JProperty(property.Name, made));
                else if (at is JArray) made = new JArray(made);
            }
            return made;
        }
    }

    [Fact]
    public void A_buff_without_a_time_costs_nothing_but_itself()
    {
        Merge("""{ "buffs": { "map": { "x2": "soon", "x4": "200" } }, "inbox": { "unreadCount": 3 } }""");
        Assert.Equal(["x4"], m_model.buffs.Select(b => b.id));
        Assert.Equal(3, m_model.inbox.Value.unreadCount);
    }

    [Fact]
    public void Observers_hear_of_items_once_for_each_reply_and_of_scalars_only_when_they_change()
    {
        Merge("""{ "profile": { "level": 3 }, "items": { "map": { "a": { "cId": "card__1" } } } }""");
        var heard = new List<string>();
        m_model.items.ObserveAddRange().Subscribe(b => heard.Add(string.Join(",", b.Items.Select(i => i.Key + (i.Value == null ? "-" : "+")))));
        m_model.level.Skip(1).Subscribe(l => heard.Add("level " + l));
        Merge("""{ "profile": { "level": 3 }, "items": { "map": { "a": null, "b": { "cId": "card__1" } } } }""");
        Merge("""{ "profile": { "level": 4 } }""");
        Assert.Equal(["a-,b+", "level 4", ""], heard);
    }

    [Fact]
    public void The_servers_clock_comes_with_a_change_or_not_at_all()
    {
        m_model.UpdateModel(new PlayerResponse(), 50);
        m_model.UpdateModel(new PlayerResponse(), 0);
        m_model.UpdateModel(null, 60);
        Assert.Equal(50, m_model.serverTime.Value);
    }

    [Theory]
    [InlineData("""{ "clicker_tutor": { "finished": true } }""", "clicker_tutor_1_2_10", true, "finish")]
    [InlineData("""{ "clicker_tutor": { "finished": false } }""", "clicker_tutor_1_2_10", false, "start")]
    [InlineData("""{ "clicker_tutor_1_2_10": { "step": "merge" } }""", "clicker_tutor_1_2_10", false, "merge")]
    [InlineData("""{ "new": { } }""", "new", true, "finish")]
    [InlineData("""{ "new": { "finished": false, "step": "start" } }""", "new", false, "start")]
    public void Tutorials_finished_in_their_older_form_need_not_be_repeated(string delta, string id, bool isFinished, string step)
    {
        Merge("""{ "tutorials": { "map": { "clicker_tutor_1_2_10": { "finished": false, "step": "start" } } } }""");
        Merge($$"""{ "tutorials": { "map": {{delta}} } }""");
        Assert.Equal((isFinished, step), (m_model.tutorialsFinishStates[id].Value, m_model.tutorialsSteps[id].Value));
    }

    [Fact]
    public void A_snapshot_is_the_same_player_again_and_shares_nothing()
    {
        Merge("""
            { "playerId": "p", "items": { "map": { "a": { "cId": "card__1", "stars": 2 } } }, "currencies": { "map": { "tickets": { "amount": 5 } } },
              "buffs": { "map": { "x2": "100" } }, "avatar": { "slots": { "hair": "wig" } }, "tutorials": { "map": { "t": { "finished": false, "step": "s" } } } }
            """);
        m_model.ApplyTokens("access", "main", "session");
        var snapshot = m_model.GetModelSnapshot();
        var other = (Model)m_model.RestoreModelFromSnapshot(snapshot);
        Assert.Equal(
            Ambervale.Lodestar.Helpers.JsonStaticProxy.SerializeObject(m_model.GetModelSnapshot()),
            Ambervale.Lodestar.Helpers.JsonStaticProxy.SerializeObject(other.GetModelSnapshot()));
        Assert.Null(other.accessToken.Value);
        snapshot.items!.map!["a"]!.cId = "changed";
        Assert.Equal("card__1", m_model.items["a"].cId);
    }

    [Fact]
    public void Forgetting_the_player_keeps_what_is_known_by_id()
    {
        Merge("""{ "playerId": "p", "modelVersion": 3, "items": { "map": { "a": { "cId": "card__1" } } }, "currencies": { "map": { "gold": { "cId": "gold", "amount": 5 } } }, "tutorials": { "map": { "t": { "finished": false, "step": "s" } } } }""");
        m_model.ApplyTokens("access", "main", "session");
        var badges = m_model.baseTreeIndicator.Value!;
        badges.GetChildById(["hub_node"])!.SetSelfIndicatorStatus(true);
        m_model.ClearCorePlayerModel();
        Assert.Equal((null, 0ul, 0), (m_model.playerId.Value, m_model.modelVersion.Value, m_model.items.Count));
        Assert.Equal(("gold", 0), (m_model.currencies["gold"].Value!.cId, m_model.currencies["gold"].Value!.amount));
        Assert.Equal((true, "finish"), (m_model.tutorialsFinishStates["t"].Value, m_model.tutorialsSteps["t"].Value));
        Assert.False(m_model.baseTreeIndicator.Value!.isIndicatorActive.CurrentValue);
        Assert.Equal("main", m_model.mainToken.Value);
        m_model.ClearModelData();
        Assert.Equal((null, "English"), (m_model.mainToken.Value, m_model.locale.Value));
    }

    private void Merge(string delta) => m_model.UpdateModel(Hub.Read(delta), 0);
}
