/*
 * Runs a statistic's start value through one buff or a list of them and turns the outcome into a
 * whole percentage. Both public methods let Apply do the sums and GetPercentage compare the result
 * with the start value. The operation belongs to the statistic, so one call uses the same one for
 * every buff.
 */
using System.Globalization;
using Ambervale.Lodestar.Services.Logger;

namespace Ambervale.Lodestar.Helpers;

/// <summary>How much better buffs make a value, in percent: larger, or for a time or a price, smaller.</summary>
public static class BuffCalculateHelper
{
    private const string ADD = "add";
    private const string SUBTRACT = "subtract";
    private const string MULTIPLY = "multiply";
    private const string DIVIDE = "divide";

    public static int CalculateBuff(BuffConfig buff, BuffStatisticUIConfig statistic) =>
        GetPercentage(Apply(statistic.startValue, buff, statistic), statistic);

    /// <summary>
    /// Each buff works on the result of the one before. An id without a config is logged and
    /// skipped, and an empty list gives 0.
    /// </summary>
    public static int CalculateBuffs(IEnumerable<BuffModel> activeBuffs, IReadOnlyCollection<BuffConfig> configs, BuffStatisticUIConfig statistic)
    {
        var value = statistic.startValue;
        foreach (var active in activeBuffs)
        {
            if (configs.FirstOrDefault(c => c.id == active.id) is { } buff) value = Apply(value, buff, statistic);
            else LogService.LogError($"Cant find buff config with id {active.id}", nameof(BuffCalculateHelper));
        }
        return GetPercentage(value, statistic);
    }

    private static decimal Apply(decimal value, BuffConfig buff, BuffStatisticUIConfig statistic)
    {
        _ = int.TryParse(buff.@params?.GetValueOrDefault(statistic.keyInParams), NumberStyles.Integer, CultureInfo.InvariantCulture, out var number);
        switch (statistic.operation)
        {
            case ADD: return value + number;
            case SUBTRACT: return value - number;
            // A product with 0 would stay 0, so the factor itself takes its place.
            case MULTIPLY: return value == 0 ? number : value * number;
            case DIVIDE: return number == 0 ? value : value / number;
            default:
                LogService.LogError("Unknown operation", nameof(BuffCalculateHelper));
                return value;
        }
    }

    private static int GetPercentage(decimal value, BuffStatisticUIConfig statistic)
    {
        // Dividing the better by the worse makes gains positive: 10 grown to 15 gives 150 - 100 =
        // 50, and 100 cut to 80 gives 125 - 100 = 25.
        var (better, worse) = statistic.isGrown ? (value, statistic.startValue) : (statistic.startValue, value);
        // The lower bound lies 100 above the smallest int, so that the subtraction can't overflow.
        // The cast drops fractions.
        return worse == 0 ? 0 : (int)Math.Clamp(better * 100 / worse, int.MinValue + 100, int.MaxValue) - 100;
    }
}
