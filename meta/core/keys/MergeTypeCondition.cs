/*
 * Reads a condition from its name, whatever the case of its letters.
 */
namespace Ambervale.Lodestar.DataModel;

/// <summary>Which cards a slot of the merge screen takes.</summary>
public enum MergeTypeCondition
{
    UNKNOWN = 0,
    SAME = 1,
    ANY = 2,
    SAMECOLLECTION = 3,
}

public static class MergeTypeConditionExtension
{
    /// <summary>
    /// TryParse also accepts digits, so "2" gives ANY, while IsDefined turns "7" into UNKNOWN.
    /// </summary>
    public static MergeTypeCondition GetMergeTypeCondition(this string? name) =>
        Enum.TryParse<MergeTypeCondition>(name, ignoreCase: true, out var condition) && Enum.IsDefined(condition)
            ? condition
            : MergeTypeCondition.UNKNOWN;
}
