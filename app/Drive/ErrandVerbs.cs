using AV.Q4.Server;
using AV.Q4.Shared.Configs.Quest;
using Quarry.Engine;

namespace Quarry.App.Drive;

/// <summary>Scripts take a quest, do by hand what it asks, and see that it counts.</summary>
internal static class ErrandVerbs
{
    /// <summary>Nothing is sold for money, so nobody ever reports a purchase.</summary>
    private static readonly QuestStepType[] s_neverCounted = [QuestStepType.NONE, QuestStepType.IAP_PURCHASE];

    private static readonly Dictionary<IQuestStep, int> s_values = [];

    private static readonly HashSet<string> s_counted = [];

    public static void Add(ScriptRunner runner)
    {
        runner.Add("errand", line => ScriptedPlayer.Await(Take, line));
        runner.Add("counts", line => ScriptedPlayer.Await(line.Value(0) == "everything" ? HasCountedEverything : Counts, line));
    }

    /// <summary>errand QUEST: he has just got it, whatever it waits for.</summary>
    private static IEnumerable<bool> Take(ScriptLine line)
    {
        var quests = FindQuests(FindGame());
        // The player may have this quest already, perhaps completed, if it is one of today's.
        quests.RemoveQuest(line.Value(0), ignoreIfCompleted: false);
        if (!quests.TryAddQuest(line.Value(0), out var quest)) throw new ScriptException(line, "there is no such quest");
        quests.NotifyUpdate(saveRequired: false);
        foreach (var step in quest!.steps) s_values[step] = step.value;
        return [];
    }

    /// <summary>counts QUEST [STEP]: the step, or the first one, has moved on since the last such line.</summary>
    private static IEnumerable<bool> Counts(ScriptLine line)
    {
        var game = FindGame();
        if (!FindQuests(game).TryFindState(line.Value(0), out QuestState? quest)) throw new ScriptFailure("he hasn't got this quest");
        var index = line.Count > 1 ? (int)line.Amount(1) - 1 : 0;
        var step = quest!.steps[index];
        if (step.value <= s_values.GetValueOrDefault(step)) throw new ScriptFailure($"it stands at {step.value} as before");
        s_values[step] = step.value;
        s_counted.Add($"{step.type}");
        if (game.Quests.GetConfigs().FirstOrDefault(q => q.id == quest.questId)?.steps![index] is { } config) s_counted.Add(Describe(config, game));
        return [];
    }

    /// <summary>counts everything: quests ask for nothing that this script hasn't done.</summary>
    private static IEnumerable<bool> HasCountedEverything(ScriptLine line)
    {
        var game = FindGame();
        var asked = game.Quests.GetConfigs().SelectMany(q => q.steps!).Where(s => !s_neverCounted.Contains(s.type)).Select(s => Describe(s, game));
        var missing = Enum.GetValues<QuestStepType>().Except(s_neverCounted).Select(t => $"{t}").Concat(asked).Except(s_counted).ToList();
        return missing.Count == 0 ? [] : throw new ScriptFailure("nobody has tried whether this counts: " + string.Join(", ", missing));
    }

    /// <summary>Steps with the same description are reported by the same part of the game.</summary>
    private static string Describe(IQuestStepConfig step, GameAccess game) => step switch
    {
        UseAbilityStepConfig use => $"{use.type} {use.abilityId}",
        UseItemStepConfig use => $"{use.type} {game.Items.GetConfig(use.itemId)?.type}",
        GatherAnyItemsByTypeStepConfig gather => $"{gather.type} {gather.itemGatheringType}",
        _ => $"{step.type}",
    };

    private static QuestCollection FindQuests(GameAccess game) => ((GameState)game.Rules.gameState).quests;

    private static GameAccess FindGame()
    {
        var game = new SceneObject("Script").AddComponent<GameAccess>();
        game.Object.Destroy();
        return game;
    }
}
