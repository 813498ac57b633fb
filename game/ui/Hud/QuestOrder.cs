namespace AV.Q4.Client.Core.UI;

/// <summary>
/// Which of the open quests the player reads: what belongs to the place he is in, then what he can do there, then the rest.
/// Among equals the order of the game's data decides.
/// </summary>
internal static class QuestOrder
{
    /// <summary>The lower, the sooner.</summary>
    public static int Rank(IReadOnlyQuestState quest, QuestConfig config, IReadOnlyGameState game)
    {
        var open = config.steps!.Where((_, i) => !quest.readOnlySteps[i].isCompleted).ToList();
        var dueSteps = quest.GetDueSteps().ToList();
        var due = config.steps!.Where((_, i) => dueSteps.Contains(quest.readOnlySteps[i])).ToList();
        var isAtHome = game.currentLocationId == LocationUtils.HOME_LOCATION_ID;
        // What waits for its turn counts only if nothing elsewhere comes first.
        var belongsHere = due.Exists(step => BelongsHere(step, game))
            || (due.TrueForAll(IsForAnyFight) && open.Exists(step => BelongsHere(step, game)));
        // The end of the story is one deed in the yard, and comes before all building.
        if (isAtHome ? open.TrueForAll(step => BelongsHere(step, game)) || IsReadyToBuild(open, game) : belongsHere) return 0;
        // Fights are found on a trip; whatever else is open begins at home.
        return isAtHome == open.TrueForAll(IsForAnyFight) ? 2 : 1;
    }

    private static bool IsForAnyFight(IQuestStepConfig step) => step is KillEnemiesStepConfig or UseAbilityStepConfig;

    private static bool BelongsHere(IQuestStepConfig step, IReadOnlyGameState game)
    {
        var difficult = game.readOnlyVisit.difficult;
        return step switch
        {
            FinishInteractionStepConfig use => use.locationId == game.currentLocationId,
            InvokeTriggerStepConfig reach => reach.locationId == game.currentLocationId,
            LocationPassStepConfig pass => pass.locationId == game.currentLocationId && pass.difficult <= difficult,
            // An enemy's number begins with the digit of its difficulty: 101 is easy, 201 normal, 301 hard.
            KillLocationEnemiesStepConfig kill =>
                kill.locationId == game.currentLocationId && kill.serverIds!.Exists(id => id / 100 == (int)difficult + 1),
            _ => false,
        };
    }

    /// <summary>All that the next level costs is there.</summary>
    private static bool IsReadyToBuild(List<IQuestStepConfig> open, IReadOnlyGameState game) => open.OfType<UpgradeEnvironmentStepConfig>()
        .Any(step => game.FindUpgradable(step.serverId)?.upgradeIngredients is { } price && game.HasAll(price));
}
