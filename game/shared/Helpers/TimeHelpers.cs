/*
 * Gives the current time from one clock and offers small calculations on dates and spans.
 */
namespace AV.Q4.Shared
{
    /// <summary>The device's own clock, which the rules go by.</summary>
    public sealed class BaseTimeProvider : ITimeProvider
    {
        // Scripts and tests drive this clock.
        public DateTime utcTime => Quarry.Engine.Time.SteadyUtcNow;

        /// <summary>
        /// Derived from utcTime, so both move together when that clock is driven.
        /// </summary>
        public DateTime localTime => utcTime.ToLocalTime();

        public DateTime ConvertUtcToLocalTime(DateTime utc) => throw new NotImplementedException();

        public DateTime ConvertLocalToUtcTime(DateTime local) => throw new NotImplementedException();
    }
}

namespace AV.Q4.Shared.Utilities
{
    public static class DateTimeHelper
    {
        /// <summary>
        /// Dates are compared without regard to their Kind, so don't mix local and UTC values here
        /// or below.
        /// </summary>
        public static DateTime Min(DateTime a, DateTime b) => a < b ? a : b;

        public static DateTime Max(DateTime a, DateTime b) => a > b ? a : b;

        public static TimeSpan Min(TimeSpan a, TimeSpan b) => a < b ? a : b;

        public static TimeSpan Max(TimeSpan a, TimeSpan b) => a > b ? a : b;

        /// <summary>Where a moment lies between two others, 0 to 1.</summary>
        public static float InverseLerp(DateTime start, DateTime end, DateTime current)
        {
            if (start > end) throw new ArgumentException("Start date must be less than or equal to end date.");
            if (current <= start) return 0;
            // Equal bounds never get to the division, as one of the two checks has answered by
            // then. From 10:00 to 12:00, 10:30 gives 0.25; without the cast to float, whole ticks
            // would divide to 0.
            return current >= end ? 1 : (float)(current - start).Ticks / (end - start).Ticks;
        }
    }
}
