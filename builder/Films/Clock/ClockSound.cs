/*
 * Builds the clock film's sound by laying short takes over a faint noise, at moments shared with
 * ClockPicture through ClockAd. The ticking ends with the throw, the bell takes over at the ring,
 * and the tune begins with the name.
 */
using Quarry.Builder.Sounds;

namespace Quarry.Builder.Films.Clock;

/// <summary>Ticking, a throw, a bell far away, and then at last nothing but a lullaby.</summary>
internal static class ClockSound
{
    public const int Rate = 32000;

    /// <summary>
    /// Semitones above 330 Hz.
    /// </summary>
    private static readonly int[] s_lullaby = [7, 4, 7, 4, 9, 7, 4, 2, 0];

    public static short[] Make()
    {
        var made = Take.Noise(ClockAd.Length, 4, Rate).Low(300).Volume(0.1f);
        // Odd and even ticks differ in pitch, 1900 and 1500 Hz, which gives tick and tock.
        for (var (i, at) = (0, 0.1f); at < ClockAd.Throw; i++, at += 0.4f) made.Add(Take.Tone(0.05f, i % 2 == 0 ? 1900 : 1500, Rate).Decay(0.008f), at, 0.5f);
        foreach (var at in (float[])[0.8f, 1.9f, 4.2f, 5]) made.Add(Voices.Groan((int)(at * 10), Rate), at, 0.4f);
        made.Add(Take.Noise(0.6f, 3, Rate).Middle(t => 500 + 1500 * t, 1.5f).Swell(0.5f), ClockAd.Throw, 0.5f);
        // A stroke lasts 0.2 s but the next follows after 0.055 s, so about four sound at once.
        // That is why each is mixed in at only 0.05.
        for (var at = ClockAd.Ring; at < ClockAd.Gone; at += 0.055f) made.Add(Take.Tone(0.2f, 2250, Rate).Add(Take.Tone(0.2f, 2870, Rate)).Decay(0.05f), at, 0.05f);
        for (var i = 0; i < s_lullaby.Length; i++) made.Add(InterfaceSounds.Pluck(330 * MathF.Pow(2, s_lullaby[i] / 12f), 1.6f, Rate).Low(2400), ClockAd.Name + 0.1f + i * 0.33f, 0.6f);
        return FilmMaker.Level(ClockAd.Length, made);
    }
}
