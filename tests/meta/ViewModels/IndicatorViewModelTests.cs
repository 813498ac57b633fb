/*
 * Checks when the badges of the indicator tree light up and go out. There is no server: a test
 * changes the model or the clock and reads the node at a path from the root right afterwards, so
 * badges have to follow without a frame. The constructor leaves all tutorials unfinished, and
 * tests finish the ones that hold a badge back.
 */
using Ambervale.Lodestar.DataModel;
using Ambervale.Lodestar.DataModel.Commands;
using Ambervale.Lodestar.DataModel.Configs;
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services;
using Quarry.Meta.Tests.Core;
using R3;

namespace Quarry.Meta.Tests.ViewModels;

public sealed class IndicatorViewModelTests : ITimeService
{
    private readonly Model m_model = Hub.CreateModel();
    private readonly ReactiveProperty<long> m_clock = new(1000);
    private readonly IndicatorViewModel m_badges;

    public IndicatorViewModelTests()
    {
        var configs = new ConfigService("", "", m_model);
        // Done before the view model is built, so that it starts with no tutorial finished.
        foreach (var state in m_model.tutorialsFinishStates.Values) state.Value = false;
        m_badges = new IndicatorViewModel(m_model, configs, this);
        // The configs come after the view model, which has to take them in on arrival. The regular
        // and the avatar chest share entry "a", so 5 tickets pay for either, while the rare chest
        // costs 5 rareTickets.
        configs.FinishUpdating(new ManifestSettingsResponse
        {
            manifest =
            [
                new Manifest { name = "gameSettings", json = """{"gachas": {"regular": "a", "rare": "b", "avatarRegularGacha": "a"}}""" },
                new Manifest { name = "gachies", json = """[{"id": "a", "opening": {"currencyId": "tickets", "amount": 5}}, {"id": "b", "opening": {"currencyId": "rareTickets", "amount": 5}}]""" },
                new Manifest { name = "quests__daily", json = """[{"id": "q", "gameId": "self", "isShowAtDailyScreen": true}]""" },
                new Manifest { name = "quests__single", json = """[{"id": "s", "gameId": "self"}]""" },
                new Manifest { name = "profileVisuals", json = """[{"id": "horse", "type": "avatar"}]""" },
            ],
        });
    }

    public ReadOnlyReactiveProperty<long> currentTime => m_clock;

    /// <summary>
    /// The regular chest shines from the price of one opening, 5. The rare one shines only from ten
    /// times its price, so 49 is still too little and 50 is enough.
    /// </summary>
    [Theory]
    [InlineData("tickets", 4, "REGULAR_GACHA_NODE", false)]
    [InlineData("tickets", 5, "REGULAR_GACHA_NODE", true)]
    [InlineData("rareTickets", 49, "RARE_GACHA_NODE", false)]
    [InlineData("rareTickets", 50, "RARE_GACHA_NODE", true)]
    public void A_chest_shines_once_it_can_be_paid_for(string currency, int amount, string node, bool shines)
    {
        // There is money enough for any chest here, so only the unfinished tutorial keeps the
        // badge dark. The amount under test is set afterwards, and a low one has to leave the
        // badge unlit despite the 1000 before it.
        Own(currency, 1000);
        Assert.False(IsLit("hub_node", "BASE_GACHA_NODE", node));
        Finish("gacha_tutor");
        Own(currency, amount);
        Assert.Equal(shines, IsLit("hub_node", "BASE_GACHA_NODE", node));
    }

    [Fact]
    public void The_chest_in_sight_stays_as_it_is()
    {
        Finish("gacha_tutor");
        // 100 tickets would pay for both chests that use "a". Only the one being looked at stays
        // dark.
        m_model.currentGacha.Value = new FullGachaData { m_key = "regular" };
        Own("tickets", 100);
        Assert.False(IsLit("hub_node", "BASE_GACHA_NODE", "REGULAR_GACHA_NODE"));
        Assert.True(IsLit("hub_node", "BASE_GACHA_NODE", "AVATAR_GACHA_NODE"));
    }

    [Theory]
    [InlineData(1099, false)]
    [InlineData(1100, true)]
    [InlineData(1700, true)]
    public void The_waiting_time_of_a_chest_is_announced_when_it_ends(long now, bool shines)
    {
        // The timer holds a moment on the same clock, not a length of time. The moment itself
        // counts as the end: 1099 is dark, 1100 lit, and it stays lit later on.
        m_model.advGachaTimer.Value = 1100;
        Finish("gacha_tutor");
        m_clock.Value = now;
        Assert.Equal(shines, IsLit("hub_node", "BASE_GACHA_NODE", "ADV_GACHA_NODE"));
    }

    [Fact]
    public void Quests_of_the_day_shine_before_their_tutorial_and_others_after_it()
    {
        m_model.dailyQuestsSlots.AddRange([new("q", new QuestModel { status = QuestSlotStatus.READY_FOR_REWARD })]);
        m_model.singleQuestsSlots.AddRange([new("s", new QuestModel { status = QuestSlotStatus.READY_FOR_REWARD })]);
        Assert.Equal((true, false), (IsLit("tasks_node", "quest_reward_exp_line_node", "q"), IsLit("tasks_node", "quest_reward_exp_line_node", "s")));
        Finish("task_tutor_1_2_10");
        Assert.True(IsLit("tasks_node", "quest_reward_exp_line_node", "s"));
        // Adding a key that is already there replaces its quest, so this is the update after a
        // claim.
        m_model.dailyQuestsSlots.AddRange([new("q", new QuestModel { status = QuestSlotStatus.REWARDED })]);
        Assert.False(IsLit("tasks_node", "quest_reward_exp_line_node", "q"));
        // When a quest goes with its unclaimed reward, its indicator goes, too.
        m_model.dailyQuestsSlots.AddRange([new("q", new QuestModel { status = QuestSlotStatus.READY_FOR_REWARD })]);
        m_model.dailyQuestsSlots.Remove("q");
        // The check comes after one more update with a different quest, when nothing of the
        // removed one may be left.
        m_model.dailyQuestsSlots.AddRange([new("other", new QuestModel())]);
        Assert.False(IsLit("tasks_node", "quest_reward_exp_line_node", "q"));
    }

    [Fact]
    public void Only_the_present_step_of_the_present_tutorial_has_a_badge()
    {
        // Having a step is not enough; the tutorial must also be the current one before its badge
        // appears.
        m_model.tutorialsSteps["merge_tutor"].Value = "merge";
        Assert.False(IsLit("tutorial_base_node"));
        m_model.currentTutorial.Value = "merge_tutor";
        Assert.True(IsLit("tutorial_base_node", "tutorial_merge_node"));
        // This step has no badge, so the base node goes dark although the tutorial is still
        // current.
        m_model.tutorialsSteps["merge_tutor"].Value = "wait_checkpoint_reward";
        Assert.False(IsLit("tutorial_base_node"));
    }

    [Fact]
    public void Rewards_of_a_collection_shine_until_the_player_has_seen_them()
    {
        m_model.collections["cats"] = new CollectionModel { unclaimedLevelRewards = [3] };
        // The reward is no longer unclaimed, but the badge must stay until it is turned off by its
        // path.
        m_model.collections["cats"] = new CollectionModel { unclaimedLevelRewards = [] };
        Assert.True(IsLit("hub_node"));
        // The path runs from the root's child down to the reward level. Once this last lit leaf is
        // off, the nodes above it go dark too.
        m_badges.turnIndicatorOff.Execute(["hub_node", "collection_node", "cats", "collection_rewards_base_node", "3"]);
        Assert.False(IsLit("hub_node", "collection_node"));
        // An empty path leads to no node; the test passes as long as this does not throw.
        m_badges.turnIndicatorOff.Execute([]);
    }

    [Fact]
    public void A_portrait_shines_when_the_player_gets_it()
    {
        Finish("clicker_tutor_1_2_10");
        // A portrait that is known but not owned stays dark; the change to true is what lights it.
        // Its config type, "avatar", decides the branch it appears in.
        m_model.profileVisuals["horse"] = false;
        Assert.False(IsLit("profile_base_node", "profile_visual"));
        m_model.profileVisuals["horse"] = true;
        Assert.True(IsLit("profile_base_node", "profile_visual", "profile_visuals_avatars", "horse"));
    }

    [Fact]
    public void New_clothes_shine_until_they_are_looked_at_or_used_up()
    {
        m_model.items.AddRange([new("cap", new ItemModel { type = "hair" }), new("coat", new ItemModel { type = "body" }), new("boots", new ItemModel { type = "legs", isViewed = true })]);
        Assert.True(IsLit("hub_node", "avatar_node"));
        // The cap has been looked at and the coat is gone, which null stands for. Both must go
        // out, since one lit leaf would keep avatar_node lit. The boots were viewed from the
        // start.
        m_model.items.AddRange([new("cap", new ItemModel { type = "hair", isViewed = true }), new("coat", null!)]);
        Assert.False(IsLit("hub_node", "avatar_node"));
    }

    [Fact]
    public void Quests_of_events_that_are_over_lose_their_badges()
    {
        var root = m_badges.baseTreeIndicator.CurrentValue!;
        // With true, missing nodes on the path are added, which plants a branch for each of two
        // events.
        root.GetChildById(["event_tasks_node", "old", "quest"], true);
        root.GetChildById(["event_tasks_node", "new", "quest"], true);
        // A change of the ready events prunes the branches: "old" is not among them and goes,
        // "new" stays.
        m_model.readyEvents.Add(new GameEventConfig { id = "new", end = 2000 });
        Assert.Equal("new", Assert.Single(root.GetChildById("event_tasks_node").children).id);
    }

    private void Finish(string tutorial) => m_model.tutorialsFinishStates[tutorial].Value = true;

    /// <summary>
    /// Sets a new object each time, because changing the amount inside the present one would not
    /// make the property publish.
    /// </summary>
    private void Own(string currency, int amount) => m_model.currencies[currency].Value = new CurrencyModel { cId = currency, amount = amount };

    /// <summary>
    /// A parent counts as lit through its descendants, so a short path asks about a whole branch. A
    /// null node is not caught, so false means a node that exists and is dark.
    /// </summary>
    private bool IsLit(params string[] path) => m_badges.baseTreeIndicator.CurrentValue!.GetChildById(path)!.isIndicatorActive.CurrentValue;
}
