using Quarry.Engine;

namespace Ambervale.Analytics;

internal static class TimeUtils
{
    /// <summary>Whole seconds since 1970, UTC.</summary>
    public static int Timestamp => (int)(Time.UtcNow - DateTime.UnixEpoch).TotalSeconds;
}
