namespace Quarry.Builder.Films.Doors;

/// <summary>An upright advertisement for doors: the sleepers can't use handles, so a door stops them.</summary>
internal static class DoorsAd
{
    public const float Length = 11;

    /// <summary>When the door is put up, when the first one knocks, and when the name is shown.</summary>
    public const float Stand = 2.6f, Knock = 4.3f, Name = 7.6f;

    private const int PerSecond = 16;

    public static byte[] Make(bool isRussian) =>
        FilmMaker.Make(540, 960, PerSecond, Length, DoorsSound.Make(), DoorsSound.Rate, (canvas, time) => new DoorsPicture(canvas, time, isRussian).Draw());
}
