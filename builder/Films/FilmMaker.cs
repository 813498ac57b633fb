using Quarry.Builder.Sounds;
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

    /// <summary>The same sound for both ears, faded at its end and as loud as it may be.</summary>
    public static short[] Level(Take sound, float length)
    {
        var samples = sound.Shape(t => Math.Clamp((length - t) / 0.8f, 0, 1)).Samples;
        var loudest = samples.Max(Math.Abs);
        return [.. Enumerable.Range(0, (int)(length * sound.Rate) * 2).Select(i => (short)(samples[i / 2] / loudest * 27000))];
    }
}
