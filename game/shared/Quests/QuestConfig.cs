/*
 * Models the quests and their steps as they stand in the JSON and refuses entries that can't work.
 * A QuestConfig holds a list of step configs; BaseQuestStepConfig has what they share, and the
 * classes below it add the ids and numbers of one kind. Validating a storage checks each quest,
 * then what its steps have in common, and last calls the step's own Validate. The isMeta flag
 * passed along eases some rules for quests of the hub.
 */
using System.Runtime.Serialization;
using Newtonsoft.Json;

namespace AV.Q4.Shared.Configs.Quest;

public enum QuestType
{
    MAIN,
    DAILY,
    AV_META_MAIN,
    AV_META_DAILY,
}

public enum QuestStepType
{
    /// <summary>
    /// What a type has when nothing sets it. It has no name for the JSON, and Validate refuses it.
    /// </summary>
    NONE,
    [EnumMember(Value = "upgradeEnvironment")] UPGRADE_ENVIRONMENT,
    [EnumMember(Value = "craftItems")] CRAFT_ITEMS,
    [EnumMember(Value = "collectItems")] COLLECT_ITEMS,
    [EnumMember(Value = "locationPass")] LOCATION_PASS,
    [EnumMember(Value = "killEnemies")] KILL_ENEMIES,
    [EnumMember(Value = "killLocationEnemies")] KILL_LOCATION_ENEMIES,
    [EnumMember(Value = "completeTutorialStep")] COMPLETE_TUTORIAL_STEP,
    [EnumMember(Value = "invokeTrigger")] INVOKE_TRIGGER,
    [EnumMember(Value = "finishInteraction")] FINISH_INTERACTION,
    [EnumMember(Value = "craftAnyItemsByType")] CRAFT_ANY_ITEMS_BY_TYPE,
    [EnumMember(Value = "gatherAnyItemsByType")] GATHER_ANY_ITEMS_BY_TYPE,
    [EnumMember(Value = "watchAds")] WATCH_ADS,
    [EnumMember(Value = "iapPurchase")] IAP_PURCHASE,
    /// <summary>
    /// The count jumps from 13 to 16 here, which makes USE_ITEM 17 and COMPLETE_ANY_QUESTS 18.
    /// </summary>
    [EnumMember(Value = "useAbility")] USE_ABILITY = 16,
    [EnumMember(Value = "useItem")] USE_ITEM,
    [EnumMember(Value = "completeAnyQuests")] COMPLETE_ANY_QUESTS,
}

/// <summary>How a passed difficulty compares with the one that a step names.</summary>
public enum DifficultPassType
{
    EQUAL,
    NOT_EQUAL,
    LESS,
    LESS_OR_EQUAL,
    GREATER,
    GREATER_OR_EQUAL,
}

public static class QuestExtensions
{
    /// <summary>Quests that mirror those of the hub.</summary>
    public static bool IsMetaAV(this QuestType type) => type is QuestType.AV_META_MAIN or QuestType.AV_META_DAILY;

    /// <summary>
    /// The name links two classes of a kind: QuestsConfigInitializer registers the config class
    /// under it, and QuestState resolves the step class by it.
    /// </summary>
    public static string ToServerString(this QuestStepType type) => EnumStrings.Of(type, "Unsupported quest type: ");
}

public sealed class QuestConfig : IConfig
{
    public QuestConfig() { }

    /// <summary>A quest of the hub: one step, no title, no conditions.</summary>
    public QuestConfig(string id, QuestType questType, IQuestStepConfig step) =>
        (this.id, serverId, this.questType, steps) = (id, -1, questType, [step]);

    /// <summary>
    /// The JSON names are crossed: {"name": "first", "id": 7} gives the id "first" and the serverId
    /// 7. States and lookups go by this string.
    /// </summary>
    [JsonProperty("name")] public string id { get; private set; } = "";
    /// <summary>
    /// At least 1 in the storage, -1 for a quest of the hub made in code. ConditionsHelper finds a
    /// quest's place in the row by it.
    /// </summary>
    [JsonProperty("id")] public int serverId { get; private set; }
    [JsonProperty] public string titleLocKey { get; private set; } = "";
    [JsonProperty] public QuestType questType { get; private set; }
    /// <summary>
    /// May be null after reading. Validate refuses that, and QuestState counts on it.
    /// </summary>
    [JsonProperty] public List<IQuestStepConfig>? steps { get; private set; }
    [JsonProperty] public List<ICondition>? conditions { get; private set; }
    [JsonIgnore] public bool IsMetaAVQuest => questType.IsMetaAV();

    public static void Validate(IConfigStorage<QuestConfig> storage)
    {
        foreach (var quest in storage.GetConfigs()) quest.Validate();
    }

    private void Validate()
    {
        Rules.Refuse(id.IsEmpty(), "Quest config have no id");
        Rules.Refuse(serverId < 1, "Wrong server ID for quest " + id);
        Rules.Refuse(!IsMetaAVQuest && titleLocKey.IsEmpty(), $"Quest {id} have no title");
        // Has to come before the loop, which reads the list without a null check.
        Rules.Refuse(steps is not { Count: > 0 }, $"Quest {id} have no steps");
        for (var i = 0; i < steps!.Count; i++)
        {
            // Steps are counted from 0 in the messages, so the first one reads "Quest first, step
            // 0".
            var (step, name) = (steps[i], $"Quest {id}, step {i}");
            Rules.Refuse(step.type == QuestStepType.NONE, name + " has incorrect type");
            Rules.Refuse(!IsMetaAVQuest && step.descriptionLocKey.IsEmpty(), name + " have no description");
            // A list that is missing is refused while an empty one passes, so "everywhere" has to
            // be written out as an empty list.
            Rules.Refuse(step.availableLocations == null || step.availableLocations.Exists(l => l.IsEmpty()), name + " incorrect availableLocations");
            step.Validate(name, IsMetaAVQuest);
        }
    }
}

public interface IQuestStepConfig
{
    QuestStepType type { get; }
    string descriptionLocKey { get; }

    /// <summary>Where the step is shown: names, "all", and names with "&lt;exclude&gt;"; empty for everywhere.</summary>
    List<string>? availableLocations { get; }

    /// <summary>While the step before is open, this one and all later ones wait.</summary>
    bool isOrdered { get; }

    /// <summary>Where a quest has such steps, only they decide whether it is done.</summary>
    bool isGoalStep { get; }

    void Validate(string name, bool isMeta);
}

/// <summary>
/// Each kind hands its type to the constructor, so the type comes from the class and not from the
/// JSON field, and a fresh instance already knows it.
/// </summary>
public abstract class BaseQuestStepConfig(QuestStepType type) : IQuestStepConfig
{
    [JsonIgnore] public QuestStepType type { get; } = type;
    [JsonProperty] public string descriptionLocKey { get; private set; } = "";
    [JsonProperty] public List<string>? availableLocations { get; private set; }
    [JsonProperty] public bool isOrdered { get; private set; }
    [JsonProperty] public bool isGoalStep { get; private set; }

    /// <summary>
    /// Checks nothing. A kind that derives directly from this class and has fields of its own must
    /// override it to have them checked.
    /// </summary>
    public virtual void Validate(string name, bool isMeta) { }
}

/// <summary>A step that counts up to a number.</summary>
public abstract class CountingStepConfig(QuestStepType type) : BaseQuestStepConfig(type)
{
    [JsonProperty] public int requiredCount { get; init; }

    /// <summary>
    /// Quests of the hub may come without a count. Classes that override this must call it, or
    /// check the count themselves.
    /// </summary>
    public override void Validate(string name, bool isMeta) => Rules.Refuse(!isMeta && requiredCount < 1, name + " wrong requiredCount");
}

public sealed class UpgradeEnvironmentStepConfig() : BaseQuestStepConfig(QuestStepType.UPGRADE_ENVIRONMENT)
{
    [JsonProperty] public int serverId { get; init; }
    [JsonProperty] public int requiredLevel { get; init; }

    /// <summary>
    /// Doesn't look at isMeta, so both numbers are required of hub quests too.
    /// </summary>
    public override void Validate(string name, bool isMeta)
    {
        Rules.Refuse(serverId < 1, name + " wrong environmentId");
        Rules.Refuse(requiredLevel < 1, name + " wrong requiredLevel");
    }
}

public abstract class ItemStepConfig(QuestStepType type) : CountingStepConfig(type)
{
    [JsonProperty] public string itemId { get; init; } = "";

    /// <summary>
    /// The item is required of hub quests as well; isMeta eases only the count in the base class.
    /// </summary>
    public override void Validate(string name, bool isMeta)
    {
        Rules.Refuse(itemId.IsEmpty(), name + " wrong itemId");
        base.Validate(name, isMeta);
    }
}

public sealed class CraftItemsStepConfig() : ItemStepConfig(QuestStepType.CRAFT_ITEMS);

public sealed class CollectItemsStepConfig() : ItemStepConfig(QuestStepType.COLLECT_ITEMS);

public sealed class UseItemStepConfig() : ItemStepConfig(QuestStepType.USE_ITEM);

public sealed class LocationPassStepConfig() : BaseQuestStepConfig(QuestStepType.LOCATION_PASS)
{
    /// <summary>-1 for any.</summary>
    [JsonProperty] public int locationId { get; init; }
    /// <summary>
    /// This class isn't a CountingStepConfig, so the count has its own name and its own check,
    /// which holds for hub quests too.
    /// </summary>
    [JsonProperty] public int requiredPassCount { get; init; }
    [JsonProperty] public DifficultPassType difficultPassType { get; init; }

    /// <summary>NONE for any.</summary>
    [JsonProperty] public LocationDifficultType difficult { get; init; }

    /// <summary>
    /// The location and the difficulty go unchecked; both have a value that stands for any.
    /// </summary>
    public override void Validate(string name, bool isMeta) => Rules.Refuse(requiredPassCount < 1, name + " wrong requiredPassCount");
}

public sealed class KillEnemiesStepConfig() : CountingStepConfig(QuestStepType.KILL_ENEMIES)
{
    /// <summary>Kinds of enemies; -1 at the first place for any, in quests of the hub only.</summary>
    [JsonProperty] public List<int>? characterIds { get; init; }

    public override void Validate(string name, bool isMeta)
    {
        // Must come first, since the next check reads the list without looking for null.
        Rules.Refuse(characterIds is not { Count: > 0 }, name + " wrong characters");
        // Refuses -1 whatever isMeta says, so "any" can stand only in a config that doesn't pass
        // through here.
        Rules.Refuse(characterIds!.Exists(i => i < 1), name + " wrong characterId");
        base.Validate(name, isMeta);
    }
}

public sealed class KillLocationEnemiesStepConfig() : CountingStepConfig(QuestStepType.KILL_LOCATION_ENEMIES)
{
    [JsonProperty] public int locationId { get; init; }
    [JsonProperty] public List<int>? serverIds { get; init; }

    public override void Validate(string name, bool isMeta)
    {
        Rules.Refuse(locationId < 1, name + " wrong locationId");
        Rules.Refuse(serverIds is not { Count: > 0 } || serverIds.Exists(i => i < 1), name + " wrong serverIds");
        // Checked here instead of through the base class, so hub quests get no exception for this
        // kind.
        Rules.Refuse(requiredCount < 1, name + " wrong requiredCount");
    }
}

public sealed class CompleteTutorialStepConfig() : BaseQuestStepConfig(QuestStepType.COMPLETE_TUTORIAL_STEP)
{
    [JsonProperty] public int tutorialStepId { get; init; }

    /// <summary>
    /// Only the upper end is checked, and COMPLETE itself still passes.
    /// </summary>
    public override void Validate(string name, bool isMeta) =>
        Rules.Refuse(tutorialStepId > (int)TutorialStepType.COMPLETE, name + ", 'tutorialStepId' out of range.");
}

/// <summary>A step about one object of a location.</summary>
public abstract class LocationObjectStepConfig(QuestStepType type) : BaseQuestStepConfig(type)
{
    [JsonProperty] public int locationId { get; init; }
    [JsonProperty] public int serverId { get; init; }

    /// <summary>
    /// Both ids are needed, as the serverId is matched together with its location.
    /// </summary>
    public override void Validate(string name, bool isMeta)
    {
        Rules.Refuse(locationId < 1, name + " wrong locationId");
        Rules.Refuse(serverId < 1, name + " wrong serverId");
    }
}

public sealed class InvokeTriggerStepConfig() : LocationObjectStepConfig(QuestStepType.INVOKE_TRIGGER);

public sealed class FinishInteractionStepConfig() : LocationObjectStepConfig(QuestStepType.FINISH_INTERACTION);

public sealed class CraftAnyItemsByTypeConfig() : CountingStepConfig(QuestStepType.CRAFT_ANY_ITEMS_BY_TYPE)
{
    [JsonProperty] public List<ItemType>? itemType { get; init; }
}

public sealed class GatherAnyItemsByTypeStepConfig() : CountingStepConfig(QuestStepType.GATHER_ANY_ITEMS_BY_TYPE)
{
    [JsonProperty] public List<ItemType>? itemType { get; init; }
    [JsonProperty] public ItemGatheringType itemGatheringType { get; init; }

    public override void Validate(string name, bool isMeta)
    {
        Rules.Refuse(itemType is not { Count: > 0 }, name + " wrong itemType");
        base.Validate(name, isMeta);
    }
}

public sealed class WatchAdsStepConfig() : CountingStepConfig(QuestStepType.WATCH_ADS);

public sealed class IapPurchaseStepConfig() : CountingStepConfig(QuestStepType.IAP_PURCHASE);

public sealed class UseAbilityStepConfig() : CountingStepConfig(QuestStepType.USE_ABILITY)
{
    [JsonProperty] public int abilityId { get; init; }

    public override void Validate(string name, bool isMeta)
    {
        // Zero is what a missing field leaves behind. Negative ids pass.
        Rules.Refuse(abilityId == 0, name + " wrong abilityId");
        base.Validate(name, isMeta);
    }
}

/// <summary>For quests of the hub only.</summary>
public sealed class CompleteAnyQuestsStepConfig() : CountingStepConfig(QuestStepType.COMPLETE_ANY_QUESTS)
{
    [JsonProperty] public List<QuestType>? requiredQuestTypes { get; init; }

    /// <summary>
    /// Throws for hub quests too. The class is registered with the others, so such an entry in the
    /// file is read and then stops the loading here. A quest built with the QuestConfig constructor
    /// doesn't call this.
    /// </summary>
    public override void Validate(string name, bool isMeta) => throw new NotImplementedException(name + ": this kind can't stand in the file");
}
