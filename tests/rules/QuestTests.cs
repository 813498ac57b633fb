using AV.Q4.Server;
using AV.Q4.Shared;
using AV.Q4.Shared.Configs.Items;
using AV.Q4.Shared.Configs.Quest;
using AV.Q4.Shared.Utilities;

namespace Quarry.Rules.Tests;

public sealed class QuestTests : IDisposable
{
    private readonly RulesGame m_game = new();

    private QuestCollection Quests => m_game.State.quests;

    public void Dispose() => m_game.Dispose();

    /// <summary>
    /// The hub answers each report by itself. Enemies that fell meanwhile must not be forgotten when an answer arrives.
    /// </summary>
    [Fact]
    public void A_late_answer_of_the_hub_forgets_nobody_and_a_new_day_begins_at_nothing()
    {
        var reported = new List<float>();
        void Answer(float progress) => Quests.RefreshAVMetaQuests(QuestType.AV_META_MAIN,
            [new() { id = "guard", mechanics = "killZombies", progress = progress, maxProgress = 100, progressReport = (_, value) => reported.Add(value) }]);

        Answer(0);
        for (var i = 0; i < 6; i++) Quests.UpdateKillEnemiesSteps(1);
        Answer(2);
        Quests.UpdateKillEnemiesSteps(1);
        Answer(5);
        Quests.UpdateKillEnemiesSteps(1);
        Assert.Equal([1, 2, 3, 4, 5, 6, 7, 8], reported);

        Answer(0);
        Quests.UpdateKillEnemiesSteps(1);
        Assert.Equal(1, reported[^1]);
    }

    /// <summary>Building spends materials that another open quest collects, and both quests change in the same call.</summary>
    [Fact]
    public void A_quest_that_ends_with_building_counts_as_finished()
    {
        var reported = new List<float>();
        m_game.Api.SetLastVisitedLocation(1, LocationUtils.HOME_LOCATION_ID);
        foreach (var quest in (string[])["Boards", "GlassWindows"]) Quests.TryAddQuest(quest, out _);
        Quests.RefreshAVMetaQuests(QuestType.AV_META_MAIN,
            [new() { id = "errands", mechanics = "completeQuests", maxProgress = 5, progressReport = (_, value) => reported.Add(value) }]);
        Quests.TryFindState("GlassWindows", out QuestState? windows);
        m_game.State.homeLocationState!.TryGetUpgradableLocationEnvironment(171, out UpgradableEnvironment? house);
        while (house!.level < 2)
        {
            foreach (var item in house.upgradeIngredients!) m_game.Api.TryReceiveItem(RulesGame.Item(item.id), item.count, ItemGatheringType.DEFAULT_ITEM);
            Assert.Equal((false, 0), (windows!.isCompleted, reported.Count));
            m_game.Api.UpgradeEntity(house);
        }
        Assert.True(windows!.isCompleted);
        Assert.Equal([1], reported);
    }

    /// <summary>The yard asks for it while it is being loaded, to show the film of the homecoming.</summary>
    [Fact]
    public void A_place_opens_the_next_quest_at_once_also_if_no_quest_wanted_it_passed()
    {
        m_game.State.currentTutorialStep = TutorialStepType.COMPLETE;
        foreach (var (region, place) in ((int, int)[])[(2, 2), (2, 3), (2, 18), (3, 4)])
        {
            m_game.Api.SetLastVisitedLocation(region, place);
            Quests.states.Clear();
            Assert.True(m_game.Api.TrySetMaxPassedLevel());
        }
        Assert.True(Quests.HasQuest("RoadIsOpen"));
    }
}
