using AV.Q4.Client.Core.UI;
using AV.Q4.Server;
using AV.Q4.Shared.Configs;
using AV.Q4.Shared.Configs.Items;
using AV.Q4.Shared.Configs.Quest;
using AV.Q4.Shared;
using AV.Q4.Shared.Core.Location;
using KeelDI;
using Quarry.Client.Tests.Player;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Quarry.Client.Tests.Hud;

public class QuestWidgetTests
{
    private readonly Yard m_yard = new();
    private readonly QuestCollection m_quests;
    private readonly QuestWidget m_widget;
    private readonly Access m_access;
    private readonly IServerApi m_rules;
    private IReadOnlyQuestStep? m_next;

    public QuestWidgetTests()
    {
        var scene = new SceneReader("Quests").ReadScene("""
            <scene name="Quests">
              <object name="Hud" rect="fill"><Canvas/><use template="Ui/Hud/QuestWidget"/></object>
            </scene>
            """);
        foreach (var root in scene.Roots) Scenes.Active.Add(root);
        m_access = new SceneObject("Access").AddComponent<Access>();
        m_rules = m_access.Rules;
        m_quests = ((GameState)m_rules.gameState).quests;
        m_quests.states.Clear();
        m_widget = Scenes.Find<QuestWidget>()!;
        m_widget.Redrawn += step => m_next = step;
        m_widget.SetExpand(true);
    }

    private int Lines => m_widget.Object.GetComponentsInChildren<QuestGoal>().Count(line => line.isShown);

    [Fact]
    public void What_was_spent_for_a_goal_is_not_asked_for_again()
    {
        m_quests.TryAddQuest("Boards", out var quest);
        m_widget.UpdateView(QuestType.MAIN);
        Assert.Equal((5, quest!.steps[0]), (Lines, m_next));

        quest.steps[2].SetValue(quest.steps[2].requiredValue);
        m_widget.UpdateView(QuestType.MAIN);
        Assert.Equal((3, quest.steps[3]), (Lines, m_next));
        m_yard.Run(0.1f);
    }

    /// <summary>
    /// A player who beats the boss early still has quests open that go on by themselves. He must read the end of the story all
    /// the same.
    /// </summary>
    [Fact]
    public void The_quest_of_the_place_comes_first_and_its_end_is_seen()
    {
        foreach (var id in (string[])["QuietStreet", "GlassWindows", "LastShift"]) m_quests.TryAddQuest(id, out _);
        Assert.Equal("GlassWindows", Look(1));
        Assert.Equal("LastShift", Look(4));
        Assert.Equal("QuietStreet", Look(2));

        m_quests.TryFindState("LastShift", out QuestState? boss);
        foreach (var step in boss!.steps) step.SetValue(step.requiredValue);
        m_widget.UpdateView(QuestType.MAIN);
        Assert.Equal((5, null), (Lines, m_next));
        m_yard.Run(5);
        Assert.Contains(m_next, m_quests.states[0].steps);

        string Look(int place)
        {
            m_rules.SetLastVisitedLocation(1, place);
            m_quests.states.RemoveAll(s => s.questId is not ("QuietStreet" or "GlassWindows" or "LastShift"));
            m_widget.UpdateView(QuestType.MAIN);
            return m_quests.states.Find(s => s.steps.Contains(m_next))!.questId;
        }
    }

    [Fact]
    public void What_comes_later_in_a_quest_doesnt_hide_what_can_be_done_here()
    {
        // The post bag lies elsewhere, and only then does anybody want the radio that stands here.
        m_quests.TryAddQuest("LostPost", out _);
        m_quests.TryAddQuest("DepotRun", out var depot);
        depot!.steps[0].SetValue(1);
        m_rules.SetLastVisitedLocation(2, 3);
        m_quests.states.RemoveAll(s => s.questId is not ("LostPost" or "DepotRun"));
        m_widget.UpdateView(QuestType.MAIN);
        Assert.Same(depot.steps[1], m_next);
    }

    /// <summary>Nobody knows by heart who lives where. Whoever is there needs no telling.</summary>
    [Theory]
    [InlineData("LoudOnes", 1, 1, "Put down: <b>Hopper</b> (Mill Street, normal)")]
    [InlineData("QuietStreet", 0, 1, "Put down: <b>Sleeper</b> (Mill Street)")]
    [InlineData("DepotRun", 1, 1, "Put down: <b>Marauder</b> (Truck depot)")]
    [InlineData("DepotRun", 1, 3, "Put down: <b>Marauder</b>")]
    public void A_kind_of_enemy_is_named_with_the_place_where_it_lives(string quest, int step, int from, string task)
    {
        m_rules.SetLastVisitedLocation(from == 1 ? 1 : 2, from);
        m_quests.TryAddQuest(quest, out var state);
        Assert.Equal(task, state!.steps[step].GetTask());
    }

    /// <summary>What he chooses on the map meanwhile is for his next trip, and brings nobody else here.</summary>
    [Fact]
    public void Whoever_is_elsewhere_at_another_difficulty_is_still_named_with_it()
    {
        m_rules.SetLastVisitedLocation(1, 2);
        ((GameState)m_rules.gameState).locationsPassing.SetDifficultSelection(2, LocationDifficultType.NORMAL);
        m_quests.TryAddQuest("LoudOnes", out var state);
        Assert.Equal("Put down: <b>Hopper</b> (Mill Street, normal)", state!.steps[1].GetTask());
    }

    [Fact]
    public void An_errand_that_nobody_cares_for_doesnt_hide_those_of_today()
    {
        m_quests.TryAddQuest("DailyHunt", out _);
        m_quests.TryAddQuest("DailyStreet", out var today);
        m_quests.TryAddQuest("DailyGrenades", out var done);
        foreach (var step in done!.steps) step.SetValue(step.requiredValue);
        m_widget.UpdateView(QuestType.DAILY);
        Assert.Contains(m_next, today!.steps);
    }

    [Fact]
    public void All_errands_of_a_day_are_read_together()
    {
        foreach (var id in (string[])["DailyForage", "DailyHunt", "DailyStreet", "DailyGrenades"]) m_quests.TryAddQuest(id, out _);
        m_widget.UpdateView(QuestType.DAILY);
        Assert.Equal(3 * 2, Lines);
    }

    [Theory]
    [InlineData(1, "Done_today")]
    [InlineData(int.MaxValue, "Done_DAILY")]
    public void Nobody_is_promised_errands_that_never_come(int given, string words)
    {
        var errands = m_access.Quests.GetConfigs().Where(q => q.questType == QuestType.DAILY);
        foreach (var config in errands.Take(given)) m_quests.TryAddQuest(config, out _);
        foreach (var step in m_quests.states.SelectMany(q => q.steps)) step.SetValue(step.requiredValue);
        m_widget.UpdateView(QuestType.DAILY);
        var line = m_widget.Object.GetComponentsInChildren<QuestGoal>().Single(l => l.isShown);
        Assert.Equal(new LocalizedString("Quests", words).ToString(), line.GetComponentInChildren<Label>()!.Text);
    }

    /// <summary>Materials for a bench lie ready at home, and yet the flag comes first.</summary>
    [Fact]
    public void The_end_of_the_story_comes_before_all_building()
    {
        m_rules.SetLastVisitedLocation(1, 1);
        m_quests.states.Clear();
        foreach (var id in (string[])["Boards", "WhatKnocks", "RoadIsOpen"]) m_quests.TryAddQuest(id, out _);
        m_quests.TryFindState("Boards", out QuestState? boards);
        foreach (var step in boards!.steps.Take(2)) step.SetValue(step.requiredValue);
        m_widget.UpdateView(QuestType.MAIN);
        Assert.Equal("RoadIsOpen", m_quests.states.Find(s => s.steps.Contains(m_next))!.questId);
    }

    [Fact]
    public void Whoever_is_there_at_midnight_hears_of_the_new_day()
    {
        OpenPanel();
        var before = m_quests.states.Count(q => q.type == QuestType.DAILY);
        Time.ShiftUtc(TimeSpan.FromDays(1));
        m_yard.Run(0.2f);
        Assert.True(m_quests.states.Count(q => q.type == QuestType.DAILY) > before);
    }

    [Fact]
    public void What_is_missing_for_a_building_is_named_until_the_player_has_it()
    {
        m_rules.SetLastVisitedLocation(1, 1);
        var panel = OpenPanel();
        m_quests.states.Clear();
        m_quests.TryAddQuest("WarmHearth", out _);
        Receive("ScrapMetal", 6);
        Receive("Nails", 4);
        Assert.Contains("Mend the stove (0/1)<br>Still missing: Nails (4)", Read());
        Receive("Nails", 4);
        Assert.Contains("Mend the stove (0/1)\n", Read());

        void Receive(string item, int count) => m_rules.TryReceiveItem(m_access.Items.GetConfig(item)!, count, ItemGatheringType.DEFAULT_ITEM);

        string Read() => string.Join('\n', panel.GetComponentsInChildren<QuestGoal>().Where(l => l.isShown)
            .Select(l => l.GetComponentInChildren<Label>()!.Text));
    }

    private SceneObject OpenPanel()
    {
        var scene = new SceneReader("Panel").ReadScene("""
            <scene name="Panel">
              <object name="Hud" rect="fill"><Canvas/><use template="Ui/Hud/QuestPanel"/></object>
            </scene>
            """);
        foreach (var root in scene.Roots) Scenes.Active.Add(root);
        m_yard.Run(0.2f);
        return scene.Roots[0];
    }

    private sealed class Access : KeelBehaviour
    {
        [Dependency] public IServerApi Rules { get; private set; } = null!;
        [Dependency] public IConfigStorage<QuestConfig> Quests { get; private set; } = null!;
        [Dependency] public IConfigStorage<ItemConfig> Items { get; private set; } = null!;
    }
}
