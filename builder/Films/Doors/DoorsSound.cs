/*
 * Assembles the door film's sound from short takes laid over a low noise, at moments shared with
 * DoorsPicture through DoorsAd. Add changes the take it is called on, so the parts simply pile up
 * in one mix until Level makes the samples.
 */
using Quarry.Builder.Sounds;

namespace Quarry.Builder.Films.Doors;

/// <summary>Steps, a thump, polite knocking, and a tune that a doorbell would play.</summary>
internal static class DoorsSound
{
    public const int Rate = 32000;

    /// <summary>
    /// Semitones above 262 Hz: 3 gives about 312 Hz.
    /// </summary>
    private static readonly int[] s_bell = [12, 8, 10, 3, 3, 10, 12, 8];

    public static short[] Make()
    {
        var made = Take.Noise(DoorsAd.Length, 4, Rate).Low(400).Volume(0.3f);
        // The steps stop by 2.3 s, before the thump.
        for (var (i, at) = (0, 0.1f); at < DoorsAd.Stand - 0.3f; i++, at += 0.31f) made.Add(Take.Noise(0.09f, i, Rate).Low(700).Decay(0.03f), at, 0.9f);
        foreach (var at in (float[])[0.9f, 2, 3.4f]) made.Add(Voices.Groan((int)(at * 10), Rate), at, 0.4f);
        // The pitch drops quickly from 140 towards 60 Hz, which makes a thump. It falls at 2.85 s,
        // while the door is still settling.
        made.Add(Take.Tone(0.4f, t => 60 + 80 * MathF.Exp(-t * 30), null, Rate).Decay(0.1f).Attack(0.003f), DoorsAd.Stand + 0.25f, 0.9f);
        // Seconds after the first knock. The gaps of 0.22 and the second burst at 1.7 match the
        // arm in DrawWalker.
        foreach (var at in (float[])[0, 0.22f, 0.44f, 1.7f, 1.92f])
        {
            made.Add(Take.Tone(0.12f, t => 210 + 90 * MathF.Exp(-t * 60), null, Rate).Decay(0.03f).Attack(0.002f), DoorsAd.Knock + at, 1.1f);
        }
        for (var i = 0; i < s_bell.Length; i++) made.Add(InterfaceSounds.Pluck(262 * MathF.Pow(2, s_bell[i] / 12f), 1.4f, Rate), DoorsAd.Name + 0.2f + i * 0.32f, 0.7f);
        return FilmMaker.Level(DoorsAd.Length, made);
    }
}
