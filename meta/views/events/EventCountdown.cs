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
}
