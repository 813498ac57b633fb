using Quarry.Engine.Video;
using SkiaSharp;

namespace Quarry.Builder.Films;

/// <summary>Turns a drawing that moves, and its sound, into a film.</summary>
internal static class FilmMaker
{
    private const int Quality = 82;

    /// <param name="sound">Left and right in turn, as long as the film.</param>
    public static byte[] Make(int width, int height, int perSecond, float length, short[] sound, int rate, Action<SKCanvas, float> draw)
    {
        var film = new AviWriter(width, height, perSecond, rate, 2);
        var pictures = ParallelEnumerable.Range(0, (int)(length * perSecond)).AsOrdered().Select(i => Encode((float)i / perSecond));
        var (frame, size) = (0, rate / perSecond * 2);
        foreach (var picture in pictures) film.Add(picture, sound.AsSpan(frame++ * size, size));
        return film.ToArray();

        byte[] Encode(float time)
        {
            using var bitmap = new SKBitmap(width, height);
            using (var canvas = new SKCanvas(bitmap)) draw(canvas, time);
            using var encoded = bitmap.Encode(SKEncodedImageFormat.Jpeg, Quality);
            return encoded.ToArray();
        }
    }
}
