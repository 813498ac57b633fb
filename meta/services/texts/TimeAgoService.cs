using Ambervale.Lodestar.MVVM.ViewModels;
using Quarry.Engine;

namespace Ambervale.Lodestar.Services;

public static class TimeAgoService
{
    private const long Minute = 60;
    private const long Hour = 60 * Minute;
    private const long Day = 24 * Hour;

    /// <summary>How long ago one Unix time is at another one, in its largest whole unit, but never less than a minute.</summary>
    public static string GetTimeAgo(long then, long now, ILocalizationService localization)
    {
        var (unit, key) = (now - then) switch
        {
            < Hour => (Minute, "ui_time_min"),
            < Day => (Hour, "ui_time_hour"),
            < 30 * Day => (Day, "ui_time_days"),
            < 365 * Day => (30 * Day, "ui_time_month"),
            _ => (365 * Day, "ui_time_year"),
        };
        return $"{Math.Max((now - then) / unit, 1)} {localization.GetStringById(key)}";
    }
}

public static class TimeUtils
{
    /// <summary>Unix time in whole seconds.</summary>
    public static int timestamp => (int)new DateTimeOffset(Time.UtcNow).ToUnixTimeSeconds();
}
