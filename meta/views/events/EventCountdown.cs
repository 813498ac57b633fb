using System.Globalization;
using Ambervale.Lodestar.MVVM.ViewModels;

namespace Ambervale.Lodestar.MVVM.Views.EventViews;

/// <summary>Counts to the start of an event that was announced, and then to its end.</summary>
public static class EventCountdown
{
    /// <returns>None when there is nothing to count to.</returns>
    public static TimeSpan? GetTimeLeft(GameEventData? data, GameEventConfig? config, long now)
    {
        if (data is null or { eventState: EventState.NON_ACTIVE }) return null;
        var target = data.eventState == EventState.STARTING_SOON ? config?.start : data.endTime;
        return target == null ? null : TimeSpan.FromSeconds(Math.Max(0, target.Value - now));
    }

    /// <summary>Only the largest unit.</summary>
    public static string Format(TimeSpan left, ILocalizationService texts)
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
