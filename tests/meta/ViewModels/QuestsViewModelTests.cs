using Ambervale.Lodestar.Constants;
using Ambervale.Lodestar.DataModel;
using Ambervale.Lodestar.DataModel.Commands;
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services.CombineSubscriptionServices;
using R3;

namespace Quarry.Meta.Tests.ViewModels;

public sealed class QuestsViewModelTests : IDisposable
{
    private readonly HubSession m_hub = new();
    private readonly CombineSubscriptionService m_gates = new();
    private readonly QuestsViewModel m_quests;
    private readonly List<string> m_refusals = [];

    public QuestsViewModelTests()
    {
        m_quests = new QuestsViewModel(m_hub.Model, HubConfigs.Read(m_hub.Model), m_hub.Queue, m_hub.Factory, m_hub, m_hub, m_gates);
        m_quests.onExternalQuestUpdateError.Subscribe(error => m_refusals.Add(error.Message));
        m_hub.WaitFor(done => m_hub.Queue.HandleCommand(m_hub.Factory.CreateGetPlayerCommand(), _ => done()));
    }

    public void Dispose() => m_hub.Dispose();

    [Fact]
    public void A_daily_quest_that_the_game_counts_gets_ready_and_brings_its_reward_once()
    {
        var rewards = new List<List<RewardEntity>>();
        m_quests.onDailyQuestRewarded.Subscribe(rewards.Add);
        m_quests.claimDailyQuestReward.Execute("daily_kills");
        Report("daily_kills", 10);
        Assert.Equal((10f, QuestSlotStatus.AVAILABLE), State("daily_kills"));
        Report("daily_kills", 30);
        Assert.Equal((25f, QuestSlotStatus.READY_FOR_REWARD), State("daily_kills"));
        Assert.Empty(rewards);

        var exp = m_quests.currentQuestsExp.CurrentValue;
        m_quests.claimDailyQuestReward.Execute("daily_kills");
        Assert.False(IsOpen(ReactiveFlagConstants.CAN_CHANGE_TICKETS_COUNT));
        m_hub.Run(() => rewards.Count == 1);
        Assert.Contains(rewards[0], r => r.id == "tickets");
        Assert.Equal((25f, QuestSlotStatus.REWARDED), State("daily_kills"));
        Assert.Equal(exp + 20, m_quests.currentQuestsExp.CurrentValue);

        m_quests.claimDailyQuestReward.Execute("daily_kills");
        Assert.True(m_hub.Queue.IsAvailable());
        Assert.Empty(m_refusals);
    }

    [Fact]
    public void What_the_game_may_not_report_is_refused_with_its_reason()
    {
        Report("daily_taps", 5);
        Report("nothing", 5);
        Report("daily_kills", 4);
        Report("daily_kills", 4);
        m_hub.Run(() => m_refusals.Count == 3);
        Assert.Equal(["Cant update self daily quest daily_taps", "Cant find daily quest nothing on model", "Cant update daily quest daily_kills with value 4 because same progress 4"], m_refusals);
    }

    [Fact]
    public void Quests_of_events_stand_apart_and_go_with_them()
    {
        Assert.DoesNotContain("convoy_search", m_quests.singleQuests.Keys);
        Assert.Contains("single_album", m_quests.singleQuests.Keys);
        Assert.Equal(("convoy_days", "quarry"), (m_quests.eventQuests["convoy_search"].eventId, m_quests.eventQuests["convoy_search"].gameId));

        m_quests.updateEventQuestProgress.Execute(("convoy_search", 12));
        m_hub.Run(() => m_quests.eventQuests["convoy_search"].progress == 12);
        m_hub.Model.singleQuestsSlots.AddRange([new("convoy_search", null!), new("single_album", null!)]);
        Assert.DoesNotContain("convoy_search", m_quests.eventQuests.Keys);
        Assert.DoesNotContain("single_album", m_quests.singleQuests.Keys);
    }

    /// <summary>
    /// More enemies fall while the first one is still being reported to the server. They must be reported afterwards.
    /// </summary>
    [Theory]
    [InlineData("convoy_guard")]
    [InlineData("single_errands5")]
    public void What_is_counted_while_a_report_is_under_way_arrives_in_the_end(string id)
    {
        for (var felled = 1; felled <= 4; felled++)
        {
            m_quests.updateEventQuestProgress.Execute((id, felled));
            m_hub.Run(() => true);
        }
        m_hub.Run(() => m_hub.Model.singleQuestsSlots[id].progress == 4);
        for (var i = 0; i < 20; i++) m_hub.Run(m_hub.Queue.IsAvailable);
        Assert.Equal(4, m_hub.Model.singleQuestsSlots[id].progress);
        Assert.Empty(m_refusals);
    }

    /// <summary>
    /// The game often reports the same progress again, such as the house's level. Outdated reports must be dropped without an
    /// error.
    /// </summary>
    [Fact]
    public void What_is_out_of_date_when_its_turn_comes_is_no_mistake()
    {
        for (var i = 0; i < 3; i++) m_quests.updateEventQuestProgress.Execute(("single_house", 2));
        m_hub.Run(() => m_hub.Model.singleQuestsSlots["single_house"].status == QuestSlotStatus.READY_FOR_REWARD);
        for (var i = 0; i < 20; i++) m_hub.Run(m_hub.Queue.IsAvailable);

        // Midnight comes while a report waits.
        m_quests.updateEventQuestProgress.Execute(("convoy_guard", 1));
        m_quests.updateDailyQuestProgress.Execute(("daily_kills", 1));
        m_hub.Model.dailyQuestsSlots.AddRange([new("daily_kills", null!)]);
        for (var i = 0; i < 20; i++) m_hub.Run(m_hub.Queue.IsAvailable);
        Assert.Empty(m_refusals);
    }

    [Fact]
    public void A_claim_that_the_server_refuses_lets_the_counters_go_on()
    {
        m_hub.Model.dailyQuestsSlots["daily_kills"] = new QuestModel { progress = 25, maxProgress = 25, status = QuestSlotStatus.READY_FOR_REWARD };
        var isRefused = false;
        m_quests.onQuestRewardError.Subscribe(_ => isRefused = true);
        m_quests.claimDailyQuestReward.Execute("daily_kills");
        m_hub.Run(() => isRefused);
        Assert.True(IsOpen(ReactiveFlagConstants.CAN_CHANGE_TICKETS_COUNT));
        Assert.IsType<ClaimDailyQuestRewardCommand>(Assert.Single(m_hub.ErrorPopups));
    }

    [Theory]
    [InlineData(10, 19, false)]
    [InlineData(0, 25, true)]
    [InlineData(100, 100, false)]
    public void The_experience_line_pays_from_its_next_point_on(int rewarded, int exp, bool isSent)
    {
        (m_hub.Model.lastRewardedQuestsExp.Value, m_hub.Model.currentQuestsExp.Value) = (rewarded, exp);
        m_quests.claimQuestExperienceReward.Execute();
        Assert.Equal(isSent, !m_hub.Queue.IsAvailable());
        m_hub.Run(m_hub.Queue.IsAvailable);
    }

    private (float?, QuestSlotStatus?) State(string id) => (m_quests.dailyQuests[id].progress, m_quests.dailyQuests[id].status);

    private bool IsOpen(string gate)
    {
        var isOpen = false;
        using var subscription = m_gates.CombinedProperty(Observable.Return(0), gate, true).Subscribe(_ => isOpen = true);
        return isOpen;
    }

    private void Report(string id, float value)
    {
        m_quests.updateDailyQuestProgress.Execute((id, value));
        m_hub.Run(m_hub.Queue.IsAvailable);
    }
}
