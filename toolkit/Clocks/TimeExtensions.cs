using Quarry.Engine;

namespace AV.Q4.Client;

/// <summary>Durations as people read them.</summary>
public static class TimeExtensions
{
    private const string UI_TABLE = "UI";

    /// <summary>"02:05:03". Whole days are left out on purpose: nothing that is shown so lasts that long.</summary>
    public static string FormatTimeLong(this TimeSpan span) => $"{span.Hours:00}:{span.Minutes:00}:{span.Seconds:00}";

    /// <summary>Hours and minutes, or only minutes. The text belongs to the cache: the next call with it changes it.</summary>
    public static LocalizedString FormatTimeLocalized(this TimeSpan span, TimeLocalizationCache cache)
    {
        if (span.TotalHours < 1) return Fill(cache.minutes, cache.mArgs, (int)span.TotalMinutes);
        cache.hmArgs[1] = span.Minutes;
        return Fill(cache.hours, cache.hmArgs, (int)span.TotalHours);
    }

    /// <summary>The largest unit alone. The text belongs to the cache: the next call with it changes it.</summary>
    public static LocalizedString FormatTimeShortestLocalized(this TimeSpan span, TimeLocalizationCacheShortest cache) =>
        span.TotalHours >= 1 ? Fill(cache.hours, cache.args, (int)span.TotalHours)
        : span.TotalMinutes >= 1 ? Fill(cache.minutes, cache.args, (int)span.TotalMinutes)
        : Fill(cache.seconds, cache.args, (int)span.TotalSeconds);

    private static LocalizedString Fill(LocalizedString text, object?[] arguments, int first)
    {
        arguments[0] = first;
        text.Arguments = arguments;
        return text;
    }

    /// <summary>Made once by each widget that shows durations. Two durations at once take two.</summary>
    public sealed class TimeLocalizationCache
    {
        internal LocalizedString minutes { get; } = new(UI_TABLE, "timeFormat_m");

        internal LocalizedString hours { get; } = new(UI_TABLE, "timeFormat_hm");

        internal object?[] mArgs { get; } = new object?[1];

        internal object?[] hmArgs { get; } = new object?[2];
    }

    public sealed class TimeLocalizationCacheShortest
    {
        internal LocalizedString seconds { get; } = new(UI_TABLE, "timeFormat_s");

        internal LocalizedString minutes { get; } = new(UI_TABLE, "timeFormat_m");

        internal LocalizedString hours { get; } = new(UI_TABLE, "timeFormat_h");

        internal object?[] args { get; } = new object?[1];
    }
}
