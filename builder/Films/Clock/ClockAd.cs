namespace Quarry.Builder.Films.Clock;

/// <summary>An upright advertisement for an alarm clock that is thrown away: the sleepers go where it rings.</summary>
internal static class ClockAd
{
    public const float Length = 11;

    /// <summary>When the clock is thrown, when it rings, when everybody has gone there, and when the name is shown.</summary>
    public const float Throw = 2.5f, Ring = 3.5f, Gone = 6.2f, Name = 7.6f;

    private const int PerSecond = 16;

    public static byte[] Make(bool isRussian) =>
        FilmMaker.Make(540, 960, PerSecond, Length, ClockSound.Make(), ClockSound.Rate, (canvas, time) => new ClockPicture(canvas, time, isRussian).Draw());
}
