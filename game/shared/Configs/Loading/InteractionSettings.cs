/*
 * Describes how the player's interactions are set up in the game settings: one InteractionSettings
 * value for each entry of the list, with its kind as an InteractionType and optional conditions.
 * GameSettings reads the list and checks distances, noise and durations; the types here carry
 * data, apart from one test on InteractionType.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Converters;

namespace AV.Q4.Shared.Configs;

/// <summary>
/// InteractionSettings reads these by name, so renaming a member breaks entries that use the old
/// name. NO_INTERACTION has the value 0 and is what an entry without an interactionType gets.
/// </summary>
public enum InteractionType
{
    NO_INTERACTION,
    BREAK_DOOR,
    PICKUP_ITEM,
    OPEN_CONTAINER,
    USE_LADDER,
    STAY_TO_STATIC_WEAPON,
    TELEPORT_TO_LOCATION,
    CHECK_CORPSE,
    CRAFT_ITEM,
    EXPLORE_POINT,
    CHOP_TREE,
    MINE_RESOURCE,
    OPEN_HOOD,
    CHOP_AXE_DOOR,
    UPGRADE_ENVIRONMENT,
    COMPLETE_LEVEL,
    START_LEVEL,
    USE_QUEST_ITEM,
    USE_LADDER_DOWN,
    GLIDE_FROM_PANDUS,
    JUMP_OVER_PIT,
    CROUCH_INTO_HOLE,
    CLIMB_ON_WALL,
    JUMP_FROM_WALL,
    DESTROY_HIVE,
    OPEN_DOOR,
    DOCTOR,
}

/// <summary>How one kind of interaction feels: reach, noise, durations, conditions.</summary>
public readonly record struct InteractionSettings
{
    [JsonProperty, JsonConverter(typeof(StringEnumConverter))] public InteractionType interactionType { get; init; }
    [JsonProperty] public float highlightDistance { get; init; }
    [JsonProperty] public float interactionAvailableDistance { get; init; }
    [JsonProperty] public float interactionStartDistance { get; init; }
    [JsonProperty] public float noiseRange { get; init; }
    [JsonProperty] public float fastInteractionDuration { get; init; }
    [JsonProperty] public float slowInteractionDuration { get; init; }
    [JsonProperty] public string? resourceAddress { get; init; }
    /// <summary>
    /// Null when the entry has no such key, so check before looping.
    /// </summary>
    [JsonProperty] public BaseInteractionCondition[]? conditions { get; init; }
    [JsonProperty] public bool isConsumesRequiredItem { get; init; }
}

/// <summary>
/// The converter sits on the enum itself, so names are read wherever the type appears, not just in
/// one property.
/// </summary>
[JsonConverter(typeof(StringEnumConverter))]
public enum InteractionConditionType
{
    NONE,
    CONTAINS_ITEM,
    CONSUME_ITEM,
    NO_COMBAT,
    TUTORIAL_STEP_GREATER_THAN,
    TUTORIAL_STEP_LESS_THAN,
    OR,
    AND,
    VICTORY,
    QUEST_TURN,
    NEVER_PASSED,
}

public class BaseInteractionCondition
{
    [JsonProperty] public InteractionConditionType type { get; private set; }

    /// <summary>Shown while the condition doesn't hold.</summary>
    [JsonProperty] public string? unavailableMessage { get; private set; }
}

public sealed class ItemInteractionCondition : BaseInteractionCondition
{
    [JsonProperty] public string requiredItem { get; private set; } = "";
}

public static class InteractionExtensions
{
    /// <summary>
    /// False for every kind not listed, so a new kind that opens a container has to be added here.
    /// </summary>
    public static bool IsInteractionWithContainer(this InteractionType type) =>
        type is InteractionType.OPEN_CONTAINER or InteractionType.CHECK_CORPSE or InteractionType.OPEN_HOOD;
}
