using Quarry.Engine;

namespace AV.Q4.Client;

/// <summary>Durations as people read them.</summary>
public static class TimeExtensions
{
    private const string UI_TABLE = "UI";

    private static readonly TimeLocalizationCache s_wait = new();
    private static readonly TimeLocalizationCacheShortest s_lastMinute = new();

    /// <summary>"02:05:03"; of days the hours: "50:00:00".</summary>
    public static string FormatTimeLong(this TimeSpan span) => $"{(int)span.TotalHours:00}:{span.Minutes:00}:{span.Seconds:00}";

    /// <summary>"2:05".</summary>
    public static string FormatTimeShort(this TimeSpan span) => $"{(int)span.TotalHours}:{span.Minutes:00}";

    /// <summary>A waiting time for the player: in hours and minutes, and in seconds during the last minute.</summary>
    public static string FormatWait(this TimeSpan span) =>
        (span.TotalMinutes < 1 ? span.FormatTimeShortestLocalized(s_lastMinute) : span.FormatTimeLocalized(s_wait)).ToString();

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

    /// <summary>Reusable texts for showing one duration. Each widget makes its own; one that shows two durations needs two.</summary>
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
