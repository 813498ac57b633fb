using System.Numerics;
using AV.Q4.Client.Core;
using AV.Q4.Client.Core.Craft;
using AV.Q4.Client.Core.Tutorial;
using AV.Q4.Client.Core.UI;
using AV.Q4.Server;
using AV.Q4.Shared;
using AV.Q4.Shared.Configs;
using AV.Q4.Shared.Configs.Items;
using AV.Q4.Shared.Configs.Quest;
using AV.Q4.Shared.Craft;
using AV.Q4.Shared.Tutorial;
using KeelDI;
using Quarry.Client.Tests.Player;
using Quarry.Engine;

namespace Quarry.Client.Tests.Hud;

/// <summary>The arrow on the ground.</summary>
public class QuestPointerTests
{
    private readonly Yard m_yard = new();
    private readonly Access m_access;
    private readonly GameState m_state;
    private readonly QuestPointer m_pointer;
    private readonly TutorialVisuals m_visuals;

    public QuestPointerTests()
    {
        var scene = new SceneReader("Pointer").ReadScene("""
            <scene name="Pointer">
              <use template="Ui/Tutorial/Direction" id="direction"/>
              <use template="Ui/Tutorial/Visuals"><TutorialVisuals direction="#direction"/></use>
              <object name="WayOut" id="way" at="0 0 -4">
                <LocationCompleteInteractiveObject><interactivity highlightParent="#way"/></LocationCompleteInteractiveObject>
              </object>
              <object name="Hatch" at="0 0 -9"><EnterSubLocationTrigger idLocation="Cellar" size="0.1 1 0.1" center="0 50 0"/></object>
              <object name="Pointer"><QuestPointer/></object>
              <object name="Signs" id="signs"><CraftMachineRegistry canvasObjects="#signs"/></object>
              <use template="World/Workbench" at="-9 0 0"><SynchronizableObjectId serverId="181"/></use>
              <use template="World/Stove" at="0 0 9"><SynchronizableObjectId serverId="182"/></use>
              <use template="World/MapTable" at="9 0 0"/>
            </scene>
            """);
        foreach (var root in scene.Roots) Scenes.Active.Add(root);
        m_access = new SceneObject("Access").AddComponent<Access>();
        m_state = (GameState)m_access.State;
        m_pointer = Scenes.Find<QuestPointer>()!;
        m_visuals = Scenes.Find<TutorialVisuals>()!;
        m_yard.Run(0.2f);
    }

    private bool IsShown => m_visuals.direction.Object.ActiveInHierarchy;

    /// <summary>Whoever takes the road before the lessons are over finds the motorbike like everybody else.</summary>
    [Theory]
    [InlineData(TutorialStepType.FIRST_OPEN_MAP)]
    [InlineData(TutorialStepType.FIRST_START_LOCATION)]
    [InlineData(TutorialStepType.COMPLETE)]
    public void On_a_trip_the_quest_points_whatever_the_lessons_are_at(TutorialStepType lesson)
    {
        (m_state.currentLocationId, m_state.currentTutorialStep) = (2, lesson);
        m_pointer.PointTo(Step("StreetRun", 0));
        m_yard.Run(0.1f);
        Assert.True(IsShown);
    }

    [Fact]
    public void Whoever_comes_up_from_the_cellar_is_shown_the_way_back_once_he_walks_off()
    {
        (m_state.currentLocationId, m_state.currentTutorialStep) = (1, TutorialStepType.COMPLETE);
        m_pointer.PointTo(Step("WhatKnocks", 1));
        m_yard.Run(0.1f);
        Assert.False(IsShown);
        m_yard.Player.TeleportTo(new Vector3(0, 0, -16), 0);
        m_yard.Run(0.1f);
        Assert.True(IsShown);
        m_yard.Player.TeleportTo(new Vector3(0, 0, -10), 0);
        m_yard.Run(0.1f);
        Assert.False(IsShown);
    }

    /// <summary>The stove takes 6 scrap metal and 8 nails. 10 nails are made of 2 scrap metal.</summary>
    [Theory]
    [InlineData(6, 8, "Stove")]
    [InlineData(7, 4, "Workbench")]
    [InlineData(1, 4, "MapTable")]
    [InlineData(1, 8, "MapTable")]
    public void Whoever_lacks_materials_is_led_to_where_he_gets_them(int scrapMetal, int nails, string target)
    {
        m_access.Rules.SetLastVisitedLocation(1, 1);
        m_state.currentTutorialStep = TutorialStepType.COMPLETE;
        var home = m_state.GetReadOnlyHomeLocationState()!;
        ((CraftMachine)m_state.FindUpgradable(181)!).SetValues(1);
        foreach (var bench in Scenes.FindAll<CraftMachineView>())
            bench.RestoreStateFrom(bench.GetComponent<SynchronizableObjectId>()!.serverId, home);
        m_access.Rules.TryReceiveItem(m_access.Items.GetConfig("ScrapMetal")!, scrapMetal, ItemGatheringType.DEFAULT_ITEM);
        m_access.Rules.TryReceiveItem(m_access.Items.GetConfig("Nails")!, nails, ItemGatheringType.DEFAULT_ITEM);
        m_pointer.PointTo(Step("WarmHearth", 0));
        m_yard.Run(0.1f);
        Assert.True(IsShown);
        var way = Scenes.FindAll<Transform>().First(t => t.Object.Name == target).Position - m_yard.Position;
        Assert.True(Vector3.Dot(Vector3.Normalize(way), m_visuals.direction.Transform.Forward) > 0.95f);
    }

    private IReadOnlyQuestStep Step(string quest, int step)
    {
        m_state.quests.TryAddQuest(quest, out _);
        return m_state.quests.states.Find(s => s.questId == quest)!.steps[step];
    }

    private sealed class Access : KeelBehaviour
    {
        [Dependency] public IReadOnlyGameState State { get; private set; } = null!;
        [Dependency] public IServerApi Rules { get; private set; } = null!;
        [Dependency] public IConfigStorage<ItemConfig> Items { get; private set; } = null!;
    }
}
