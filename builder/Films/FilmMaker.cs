using Quarry.Builder.Sounds;
using Quarry.Engine.Sound;
using Quarry.Engine.Video;
using SkiaSharp;

namespace Quarry.Builder.Films;

/// <summary>Turns a drawing that moves, and its sound, into a film.</summary>
internal static class FilmMaker
{
    private const int Quality = 82;
    private const float FadeTime = 0.8f;

    /// <summary>In LUFS; the game lies between -23 and -17.</summary>
    private const float Volume = -21;

    /// <summary>The highest sample that a film may have, however quiet the rest of it is.</summary>
    private const float Highest = 0.8f;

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

    /// <summary>Fades at its end, and is as loud as the game around it.</summary>
    /// <param name="sides">Left and right, or one for both.</param>
    /// <returns>Left and right in turn.</returns>
    public static short[] Level(float length, params Take[] sides)
    {
        foreach (var side in sides) side.Shape(t => Math.Clamp((length - t) / FadeTime, 0, 1));
        var samples = new float[(int)(length * sides[0].Rate) * 2];
        for (var i = 0; i < samples.Length; i++) samples[i] = sides[i % sides.Length].Samples[i / 2];
        var volume = Math.Min(MathF.Pow(10, (Volume - Loudness.OfWhole(samples, 2, sides[0].Rate)) / 20), Highest / samples.Max(Math.Abs));
        return [.. samples.Select(s => (short)(s * volume * short.MaxValue))];
    }
}
