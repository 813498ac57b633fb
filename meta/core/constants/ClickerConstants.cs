/*
 * Names the clicker's experience buffs and turns a buff id into its multiplier. A buff has two
 * ids, a property and an item, and GetClickerBuffMultiplier accepts either. A second class holds
 * the id of the fast rewards timer.
 */
namespace Ambervale.Lodestar.Constants;

public static class ClickerConstants
{
    public const string X2_BUFF = "property__generatorClickExpX2";
    public const string X4_BUFF = "property__generatorClickExpX4";
    public const string X8_BUFF = "property__generatorClickExpX8";
    public const string X2_BUFF_ITEM = "buff__clickerX2";
    public const string X4_BUFF_ITEM = "buff__clickerX4";
    public const string X8_BUFF_ITEM = "buff__clickerX8";

    /// <summary>
    /// Matching is exact and case-sensitive: "buff__clickerX4" and "property__generatorClickExpX4"
    /// both give X4, while "buff__clickerx4" gives X1. Null and unknown ids also end at X1, so the
    /// method never throws, and a new buff counts as X1 until it gets its own arm.
    /// </summary>
    public static ClickerBuffMultiplier GetClickerBuffMultiplier(string? buffId) => buffId switch
    {
        X2_BUFF or X2_BUFF_ITEM => ClickerBuffMultiplier.X2,
        X4_BUFF or X4_BUFF_ITEM => ClickerBuffMultiplier.X4,
        X8_BUFF or X8_BUFF_ITEM => ClickerBuffMultiplier.X8,
        _ => ClickerBuffMultiplier.X1,
    };
}

public static class GeneratorConstants
{
    public const string FAST_REWARDS_RESET_TIMER = "fastRewardsTimer";
}
