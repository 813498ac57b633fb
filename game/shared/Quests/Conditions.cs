/*
 * Describes, as plain data, what must hold before a region, a location or a quest opens. Every
 * condition class returns a fixed type, kept out of the JSON, and has at most one id to compare
 * with. RegisterTypes puts the classes into the container under the names that ToServerString
 * gives. The checks themselves are made in ConditionsHelper, which picks them by class.
 */
using System.Runtime.Serialization;
using Newtonsoft.Json;
using Newtonsoft.Json.Converters;

namespace AV.Q4.Shared.Configs.Conditions;

[JsonConverter(typeof(StringEnumConverter))]
public enum ConditionType
{
    [EnumMember(Value = "orderedPass")] ORDERED_PASS,
    [EnumMember(Value = "locationPass")] LOCATION_PASS,
    [EnumMember(Value = "regionPass")] REGION_PASS,
    [EnumMember(Value = "completeTutorial")] COMPLETE_TUTORIAL,
}

/// <summary>Something that must hold before a region, a location or a quest opens.</summary>
public interface ICondition
{
    ConditionType type { get; }
}

/// <summary>The one before it in its row is done.</summary>
public sealed class OrderedCondition : ICondition
{
    [JsonIgnore] public ConditionType type => ConditionType.ORDERED_PASS;
}

public sealed class LocationPassCondition : ICondition
{
    [JsonIgnore] public ConditionType type => ConditionType.LOCATION_PASS;

    /// <summary>
    /// Zero makes the condition hold at once, see ConditionsHelper.IsMetLocationPass.
    /// </summary>
    [JsonProperty] public int locationId { get; private set; }
}

public sealed class RegionPassCondition : ICondition
{
    [JsonIgnore] public ConditionType type => ConditionType.REGION_PASS;

    [JsonProperty] public int regionId { get; private set; }
}

public sealed class CompleteTutorialCondition : ICondition
{
    [JsonIgnore] public ConditionType type => ConditionType.COMPLETE_TUTORIAL;

    /// <summary>
    /// Compared as a number, so a player at this step or a later one meets the condition.
    /// </summary>
    [JsonProperty] public int tutorialStepId { get; private set; }
}

public static class ConditionExtensions
{
    public static string ToServerString(this ConditionType type) => EnumStrings.Of(type, "Unsupported condition type: ");

    /// <summary>
    /// A new kind needs a line here, a member in ConditionType and a case in
    /// ConditionsHelper.IsMet, which throws for a class it doesn't know.
    /// </summary>
    public static void RegisterTypes(KeelContainer container)
    {
        container.RegisterType<ICondition, OrderedCondition>(ConditionType.ORDERED_PASS.ToServerString());
        container.RegisterType<ICondition, LocationPassCondition>(ConditionType.LOCATION_PASS.ToServerString());
        container.RegisterType<ICondition, RegionPassCondition>(ConditionType.REGION_PASS.ToServerString());
        container.RegisterType<ICondition, CompleteTutorialCondition>(ConditionType.COMPLETE_TUTORIAL.ToServerString());
    }
}
