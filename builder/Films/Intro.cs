using SkiaSharp;

namespace Quarry.Builder.Films;

/// <summary>
/// How it began: a bus on the valley road at dusk, the dust that comes over the hill from the quarry, and what stands
/// in it when the engine has died.
/// </summary>
internal static class Intro
{
    public const float Length = 17;

    /// <summary>When the dust reaches the bus, when its engine dies, and when the first of them can be seen.</summary>
    public const float Dust = 5.5f, Silence = 8.5f, Figures = 10.5f;

    private const int PerSecond = 16;

    /// <summary>One moment of it, fine enough to fill a screen.</summary>
    public static byte[] MakeStill(float time)
    {
        using var bitmap = new SKBitmap(1920, 1080);
        using (var canvas = new SKCanvas(bitmap))
        {
            canvas.Scale(2);
            new IntroPicture(canvas, time).DrawScene();
        }
        using var encoded = bitmap.Encode(SKEncodedImageFormat.Png, 100);
        return encoded.ToArray();
    }

    public static byte[] Make() =>
        FilmMaker.Make(960, 540, PerSecond, Length, IntroSound.Make(), IntroSound.Rate, (canvas, time) => new IntroPicture(canvas, time).Draw());
}
