namespace Quarry.Builder.Films.Mattress;

/// <summary>
/// An advertisement for mattresses: a man who can't outrun the sleepers puts them to bed.
/// </summary>
internal static class MattressAd
{
    public const float Length = 15;

    /// <summary>When the runner stops, when the parcel lands, when the first sleeper falls, and when the name is shown.</summary>
    public const float Stop = 4.2f, Unfold = 5.2f, Fall = 8.3f, Name = 11;

    private const int PerSecond = 20;

    public static byte[] Make(bool isRussian) =>
        FilmMaker.Make(960, 540, PerSecond, Length, MattressSound.Make(), MattressSound.Rate, (canvas, time) => new MattressPicture(canvas, time, isRussian).Draw());
}
