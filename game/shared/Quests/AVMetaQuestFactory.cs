/*
 * Translates a quest of the hub, which names its goal by a text, into the game's own QuestConfig.
 * TryCreate calls CreateConfig, which asks CreateStepConfig for the single step and wraps it. An
 * unknown goal gives null all the way up, so a new one needs only another arm in the switch there.
 */
namespace AV.Q4.Server.AVMeta;

/// <summary>Turns quests of the hub into ordinary ones with a single step.</summary>
public static class AVMetaQuestFactory
{
    /// <summary>The house among the objects at home.</summary>
    public const int HOUSE_SERVER_ID = 171;
    /// <summary>
    /// The ids and the name here must agree with the game's configs; nothing in this class checks
    /// them.
    /// </summary>
    public const int BOSS_CHARACTER_ID = 52;
    public const int GRENADE_ABILITY_CONFIG_ID = 3;
    public const string BANDAGE_ITEM_CONFIG_NAME = "Bandage";
    /// <summary>
    /// Put where a step wants a numeric id, to say that it isn't bound to one; ANY_NAME does the
    /// same for a text id.
    /// </summary>
    public const int ANY_ID = -1;
    public const string ANY_NAME = "any";

    /// <summary>False for goals that this game doesn't know.</summary>
    public static bool TryCreate(MetaQuestModel model, out QuestConfig? config) => (config = CreateConfig(model)) != null;

    /// <summary>
    /// Only the exact text "daily" makes a daily quest; any other type becomes a main one.
    /// </summary>
    public static QuestConfig? CreateConfig(MetaQuestModel model) => CreateStepConfig(model) is { } step
        ? new QuestConfig(model.id, model.type == "daily" ? QuestType.AV_META_DAILY : QuestType.AV_META_MAIN, step)
        : null;

    /// <summary>
    /// The goal must match to the letter, capitals included. For example, "killBoss" with a
    /// maxProgress of 2 gives a kill step for character 52 with a requiredCount of 2.
    /// </summary>
    public static IQuestStepConfig? CreateStepConfig(MetaQuestModel model)
    {
        // One number serves all goals, but it doesn't mean the same in each: for "upgradeHouse" it
        // is the level to reach, so 3 means level 3 and not three upgrades.
        var count = (int)model.maxProgress;
        // "completeQuests" lists only MAIN and DAILY, so the hub quests made here, which have
        // types of their own, aren't in its list.
        return model.mechanics switch
        {
            "completeLocations" => Pass(LocationDifficultType.NONE),
            "completeLocationsEasy" => Pass(LocationDifficultType.EASY),
            "completeLocationsMedium" => Pass(LocationDifficultType.NORMAL),
            "completeLocationsHard" => Pass(LocationDifficultType.HARD),
            "killZombies" => new KillEnemiesStepConfig { characterIds = [ANY_ID], requiredCount = count },
            "killBoss" => new KillEnemiesStepConfig { characterIds = [BOSS_CHARACTER_ID], requiredCount = count },
            "useGrenade" => new UseAbilityStepConfig { abilityId = GRENADE_ABILITY_CONFIG_ID, requiredCount = count },
            "useBandage" => new UseItemStepConfig { itemId = BANDAGE_ITEM_CONFIG_NAME, requiredCount = count },
            "upgradeHouse" => new UpgradeEnvironmentStepConfig { serverId = HOUSE_SERVER_ID, requiredLevel = count },
            "completeCraft" => new CraftItemsStepConfig { itemId = ANY_NAME, requiredCount = count },
            "gatherResources" => Gather(ItemGatheringType.ALL),
            "gatherResourcesReward" => Gather(ItemGatheringType.LOCATION_GUARANTEE_REWARD),
            "gatherResourcesZombie" => Gather(ItemGatheringType.ENEMY_DROP),
            "anyPurchase" => new IapPurchaseStepConfig { requiredCount = count },
            "watchAds" => new WatchAdsStepConfig { requiredCount = count },
            "completeQuests" => new CompleteAnyQuestsStepConfig { requiredQuestTypes = [QuestType.MAIN, QuestType.DAILY], requiredCount = count },
            _ => null,
        };

        // Shared by the four location goals, which differ only in the difficulty. It takes count
        // from the method around it, as Gather does.
        LocationPassStepConfig Pass(LocationDifficultType difficult) =>
            new() { locationId = ANY_ID, difficultPassType = DifficultPassType.EQUAL, difficult = difficult, requiredPassCount = count };

        // Shared by the three gathering goals: the item type is RESOURCE in each, and only the
        // source differs.
        GatherAnyItemsByTypeStepConfig Gather(ItemGatheringType from) =>
            new() { itemType = [ItemType.RESOURCE], itemGatheringType = from, requiredCount = count };
    }
}
