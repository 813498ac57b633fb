/*
 * Works out from the player's progress whether a quest, a location or a region is open.
 * IsMetQuestConditions and IsMetPassConditions want all conditions of a list to hold. They answer
 * the ordered condition themselves, since it means something else for quests, locations and
 * regions, and pass the others to IsMet. Initialize has to run first, because the configs sit in
 * static fields that all checks share.
 */
namespace AV.Q4.Server;

/// <summary>Whether regions, locations and quests are open yet.</summary>
public static class ConditionsHelper
{
    private static IConfigStorage<RegionConfig> s_regionConfigs = null!;
    private static IConfigStorage<LocationConfig> s_locationConfigs = null!;
    /// <summary>
    /// A copy made by Initialize. Its order counts: it decides which quests are earlier ones in
    /// IsMetOrderedQuestPass.
    /// </summary>
    private static List<QuestConfig> s_questConfigs = [];

    public static void Initialize(IConfigStorage<RegionConfig> regions, IConfigStorage<LocationConfig> locations,
        IConfigStorage<QuestConfig> quests) =>
        (s_regionConfigs, s_locationConfigs, s_questConfigs) = (regions, locations, [.. quests.GetConfigs()]);

    /// <summary>
    /// No list means no conditions, so the quest is open. The ordered condition holds when no
    /// earlier quest of the same type that the player has is still open; earlier ones that the
    /// player doesn't have don't block.
    /// </summary>
    public static bool IsMetQuestConditions(IReadOnlyGameState state, QuestConfig quest) => (quest.conditions ?? []).TrueForAll(c =>
        c.type == ConditionType.ORDERED_PASS ? IsMetOrderedQuestPass(state, quest) : IsMet(state, c, state.currentLocationId));

    /// <summary>For a region the location is -1.</summary>
    public static bool IsMetPassConditions(IReadOnlyGameState state, ICondition[] conditions, int regionId, int locationId) => Array.TrueForAll(
        conditions, c => c.type == ConditionType.ORDERED_PASS ? IsMetOrderedLocationPass(state, regionId, locationId) : IsMet(state, c, locationId));

    public static bool IsMetCompleteTutorial(IReadOnlyGameState state, CompleteTutorialCondition condition) =>
        (int)state.currentTutorialStep >= condition.tutorialStepId;

    /// <summary>Looked up in the region of the given location; a region's own condition names a location of any region.</summary>
    public static bool IsMetLocationPass(IReadOnlyGameState state, int locationId, LocationPassCondition condition) => condition.locationId == 0
        || (s_locationConfigs.GetConfig(locationId < 0 ? condition.locationId : locationId) is { } location
            && IsPassed(state, location.regionId, condition.locationId));

    /// <summary>
    /// A region without a config counts as not passed.
    /// </summary>
    public static bool IsMetRegionPass(IReadOnlyGameState state, RegionPassCondition condition) =>
        s_regionConfigs.GetConfig(condition.regionId) is { } region && IsPassed(state, region);

    /// <summary>An earlier quest of the kind that the player has is still open.</summary>
    public static bool IsMetOrderedQuestPass(IReadOnlyGameState state, QuestConfig target) => s_questConfigs
        .TakeWhile(q => q.serverId != target.serverId)
        .All(q => q.questType != target.questType || !state.readOnlyQuests.TryFindState(q.id, out var quest) || quest!.isCompleted);

    public static bool IsMetOrderedLocationPass(IReadOnlyGameState state, int regionId, int locationId) =>
        locationId < 0 ? IsAvailableByOrderRegion(state, regionId) : IsAvailableByOrderLocation(state, regionId, locationId);

    /// <summary>
    /// Walks the ordered regions in storage order. With 1 passed and 2 not, region 2 is open, and
    /// region 3 is closed because the walk ends at 2.
    /// </summary>
    public static bool IsAvailableByOrderRegion(IReadOnlyGameState state, int regionId)
    {
        foreach (var region in s_regionConfigs.GetConfigs().Where(r => r.isOrdered))
        {
            if (region.serverId == regionId) return true;
            if (!IsPassed(state, region)) return false;
        }
        // Reached by a region that isn't among the ordered ones.
        return false;
    }

    /// <summary>
    /// The first location of a region has nothing before it and is open. For an id that isn't in
    /// the list TakeWhile runs to the end, so the whole region must be passed.
    /// </summary>
    public static bool IsAvailableByOrderLocation(IReadOnlyGameState state, int regionId, int locationId) =>
        s_regionConfigs.GetConfig(regionId) is { } region
        && region.locations.TakeWhile(l => l != locationId).All(l => IsPassed(state, regionId, l));

    /// <summary>
    /// Callers must sort out the ordered condition before, since it has no case here and would
    /// throw.
    /// </summary>
    private static bool IsMet(IReadOnlyGameState state, ICondition condition, int locationId) => condition switch
    {
        LocationPassCondition pass => IsMetLocationPass(state, locationId, pass),
        RegionPassCondition pass => IsMetRegionPass(state, pass),
        CompleteTutorialCondition tutorial => IsMetCompleteTutorial(state, tutorial),
        _ => throw new ArgumentOutOfRangeException(nameof(condition), condition.type, null),
    };

    private static bool IsPassed(IReadOnlyGameState state, RegionConfig region) =>
        region.locations.All(l => IsPassed(state, region.serverId, l));

    /// <summary>
    /// Location 0 counts as passed, so a 0 in a region's list doesn't hold up what follows.
    /// </summary>
    private static bool IsPassed(IReadOnlyGameState state, int regionId, int locationId) =>
        locationId == 0 || state.readOnlyLocationsPassing.GetLevelPassing(regionId, locationId) >= LocationDifficultType.EASY;
}
