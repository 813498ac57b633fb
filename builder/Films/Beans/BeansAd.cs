namespace Quarry.Builder.Films.Beans;

/// <summary>An upright advertisement for tinned beans: a full stomach doesn't growl, so it attracts nobody.</summary>
internal static class BeansAd
{
    public const float Length = 13;

    /// <summary>When the stomach is heard, when the tin is opened, when it is empty, and when the name is shown.</summary>
    public const float Growl = 2.4f, Open = 4.9f, Full = 7.6f, Name = 9.2f;

    private const int PerSecond = 20;

    public static byte[] Make(bool isRussian) =>
        FilmMaker.Make(540, 960, PerSecond, Length, BeansSound.Make(), BeansSound.Rate, (canvas, time) => new BeansPicture(canvas, time, isRussian).Draw());
}
