using Quarry.Engine.Video;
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

    private const int Width = 960;
    private const int Height = 540;
    private const int PerSecond = 16;
    private const int Quality = 82;

    public static byte[] Make()
    {
        var sound = IntroSound.Make();
        var film = new AviWriter(Width, Height, PerSecond, IntroSound.Rate, 2);
        var pictures = ParallelEnumerable.Range(0, (int)(Length * PerSecond)).AsOrdered().Select(i => Draw((float)i / PerSecond));
        var (frame, size) = (0, IntroSound.Rate / PerSecond * 2);
        foreach (var picture in pictures) film.Add(picture, sound.AsSpan(frame++ * size, size));
        return film.ToArray();
    }

    internal static byte[] Draw(float time)
    {
        using var bitmap = new SKBitmap(Width, Height);
        using (var canvas = new SKCanvas(bitmap)) new IntroPicture(canvas, time).Draw();
        using var encoded = bitmap.Encode(SKEncodedImageFormat.Jpeg, Quality);
        return encoded.ToArray();
    }
}
