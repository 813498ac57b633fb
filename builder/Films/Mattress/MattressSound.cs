/*
 * Mixes the soundtrack of the mattress film out of short takes, each added to a silent take of the
 * film's length at its own time and loudness. The march runs until MattressAd.Stop, while the
 * later sounds are placed by the Unfold and Fall marks, so they move along when the picture's
 * timing changes. FilmMaker.Level turns the finished mix into the samples.
 */
using Quarry.Builder.Sounds;

namespace Quarry.Builder.Films.Mattress;

/// <summary>A march that becomes a lullaby.</summary>
internal static class MattressSound
{
    public const int Rate = 32000;

    private const float Beat = 0.26f;

    // Steps above the ground note.
    private static readonly int[] s_march = [0, 7, 3, 7, 0, 7, 5, 3];
    private static readonly int[] s_lullaby = [16, 12, 7, 12, 14, 11, 7, 11, 12, 7, 4, 7, 12];

    /// <summary>Left and right in turn.</summary>
    public static short[] Make()
    {
        var made = Take.Silence(MattressAd.Length, Rate);
        for (var (i, at) = (0, 0f); at < MattressAd.Stop; i++, at += Beat)
        {
            made.Add(Note(s_march[i % 8] - 12, 0.5f).Low(900), at, 0.8f);
            if (i % 2 == 1) made.Add(Take.Noise(0.08f, i, Rate).High(3000).Decay(0.02f), at, 0.2f);
        }
        foreach (var at in (float[])[0.7f, 2.1f, 3.3f, 6.1f]) made.Add(Voices.Groan((int)(at * 10), Rate), at, 0.4f);
        // The parcel flies, opens with a spring, and is fallen upon.
        made.Add(Take.Noise(0.5f, 3, Rate).Middle(t => 500 + 1500 * t, 1.5f).Swell(0.7f), MattressAd.Unfold - 0.55f, 0.5f);
        made.Add(Take.Tone(0.9f, t => 190 + 130 * MathF.Sin(t * 52) * MathF.Exp(-t * 4) + 120 * t, null, Rate).Decay(0.28f).Attack(0.005f), MattressAd.Unfold, 0.45f);
        made.Add(Take.Tone(0.5f, t => 46 + 70 * MathF.Exp(-t * 30), null, Rate).Decay(0.12f).Attack(0.004f), MattressAd.Fall + 0.36f, 1.3f);
        // Slower than the march: notes come 0.26 * 1.6 = 0.416 apart, so the 13 of them start from
        // 1 to about 6 after the fall.
        for (var i = 0; i < s_lullaby.Length; i++) made.Add(Note(s_lullaby[i], 1.6f).Low(2600), MattressAd.Fall + 1 + i * Beat * 1.6f, 0.5f);
        for (var at = MattressAd.Fall + 1.3f; at < MattressAd.Length - 1.4f; at += 1.7f) made.Add(Snore(), at, 0.45f);
        return FilmMaker.Level(MattressAd.Length, made);
    }

    /// <summary>
    /// Step 0 gives 196, and every 12 steps double it; the march's - 12 thus sounds an octave
    /// lower.
    /// </summary>
    private static Take Note(int step, float seconds) => InterfaceSounds.Pluck(196 * MathF.Pow(2, step / 12f), seconds, Rate);

    /// <summary>
    /// The last sine is 0 at both ends of the 1.1 seconds, so a snore neither starts nor stops with
    /// a click.
    /// </summary>
    private static Take Snore() =>
        Take.Noise(1.1f, 8, Rate).Middle(t => 190 + 80 * t, 2.4f).Shape(t => (0.6f + 0.4f * MathF.Sin(t * 170)) * MathF.Sin(MathF.PI * Math.Clamp(t / 1.1f, 0, 1))).Volume(3);
}
