/*
 * Looks up buffs in two configs, read when an instance is made: the kinds of bonus and the buffs
 * themselves. Views call Read for a fresh instance on each refresh, passing a name under which
 * failed lookups are logged. A missing config counts as an empty list, so lookups then log an
 * error and give null.
 */
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Logger;

namespace Ambervale.Lodestar.MVVM.Views.Avatar;

/// <summary>What the configs say about a buff: the bonus that it belongs to, and how much of it it gives.</summary>
internal sealed class BuffConfigs(IConfigService configs, string sender)
{
    private readonly List<BuffStatisticUIConfig> m_statistics = configs.GetConfig<List<BuffStatisticUIConfig>>(ConfigsNames.BUFF_STATISTIC_UI) ?? [];

    public List<BuffConfig> buffs { get; } = configs.GetConfig<List<BuffConfig>>(ConfigsNames.PROPERTY_BUFFS) ?? [];

    public static BuffConfigs Read(string sender) => new(ServiceLocator.Get<IConfigService>(), sender);

    public BuffStatisticUIConfig? FindStatistic(string buffId)
    {
        // Matches by prefix, and the first in config order wins: with "speed" listed before
        // "speed_run", the buff "speed_run_1" finds "speed".
        var found = m_statistics.Find(s => buffId.StartsWith(s.id, StringComparison.Ordinal));
        if (found == null) LogService.LogError("Cant find buff statistic config for buff " + buffId, sender);
        return found;
    }

    /// <summary>None for a buff that nobody knows.</summary>
    public ComplexValueData? GetValue(string buffId)
    {
        if (FindStatistic(buffId) is not { } statistic) return null;
        if (buffs.Find(b => b.id == buffId) is not { } buff)
        {
            LogService.LogError("Cant find " + buffId + " in property__buffs", sender);
            return null;
        }
        var value = BuffCalculateHelper.CalculateBuff(buff, statistic).ToString();
        return new ComplexValueData(value, statistic.prefixLocaleId, statistic.postfixLocaleId);
    }
}
