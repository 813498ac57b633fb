using System.Globalization;
using Ambervale.Lodestar.MVVM.ViewModels;

namespace Ambervale.Lodestar.MVVM.Views.Engine;

/// <summary>How the hub writes the time that is left. What is over is left at zero.</summary>
internal static class Countdown
{
    public static string Hours(long seconds) => TimeSpan.FromSeconds(Math.Max(0, seconds)).ToString(@"hh\:mm\:ss");

    public static string Minutes(long seconds) => TimeSpan.FromSeconds(Math.Max(0, seconds)).ToString(@"mm\:ss");

    /// <summary>Only the largest unit, with its name.</summary>
    public static string Shortly(TimeSpan left, ILocalizationService texts)
    {
        var (count, unit) = left switch
        {
            { TotalDays: >= 1 } => (left.TotalDays, "ui_time_days"),
            { TotalHours: >= 1 } => (left.TotalHours, "ui_time_hour"),
            _ => (left.TotalMinutes, "ui_time_min"),
        };
        return ((int)count).ToString(CultureInfo.InvariantCulture) + texts.GetStringById(unit);
    }
}
