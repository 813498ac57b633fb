using AV.Q4.Client.Core.UI;
using AV.Q4.Server;
using AV.Q4.Shared.Configs.Quest;
using AV.Q4.Shared;
using KeelDI;
using Quarry.Client.Tests.Player;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Quarry.Client.Tests.Hud;

public class QuestWidgetTests
{
    [Fact]
    public void WhatWasSpentForAGoalIsNotAskedForAgain()
    {
        var yard = new Yard();
        var scene = new SceneReader("Quests").ReadScene("""
            <scene name="Quests">
              <object name="Hud" rect="fill"><Canvas/><use template="Ui/Hud/QuestWidget"/></object>
            </scene>
            """);
        foreach (var root in scene.Roots) Scenes.Active.Add(root);
        var quests = ((GameState)new SceneObject("Access").AddComponent<Access>().State).quests;
        quests.states.Clear();
        quests.TryAddQuest("Boards", out var quest);
        var widget = Scenes.Find<QuestWidget>()!;
        IReadOnlyQuestStep? next = null;
        widget.Redrawn += step => next = step;

        widget.UpdateView(QuestType.MAIN);
        Assert.Equal((5, quest!.steps[0]), (Lines(), next));

        quest.steps[2].SetValue(quest.steps[2].requiredValue);
        widget.UpdateView(QuestType.MAIN);
        Assert.Equal((3, quest.steps[3]), (Lines(), next));
        yard.Run(0.1f);

        int Lines() => widget.Object.GetComponentsInChildren<QuestGoal>().Count(line => line.isShown);
    }

    private sealed class Access : KeelBehaviour
    {
        [Dependency] public IReadOnlyGameState State { get; private set; } = null!;
    }
}
