/*
 * Mixes the sound of the beans film into one take, timed by the same moments in BeansAd that
 * BeansPicture uses. Every part is made at the shared Rate and laid over the night's noise at its
 * start in seconds, and Level turns the sum into samples.
 */
using Quarry.Builder.Sounds;

namespace Quarry.Builder.Films.Beans;

/// <summary>A quiet night, one terrible noise, and a cheerful tune.</summary>
internal static class BeansSound
{
    public const int Rate = 32000;

    /// <summary>
    /// Semitones above 262 Hz: 12 doubles it to 524.
    /// </summary>
    private static readonly int[] s_tune = [0, 4, 7, 12, 7, 12, 16, 12, 14, 12, 7, 4, 0];

    public static short[] Make()
    {
        var made = Take.Noise(BeansAd.Length, 4, Rate).Low(300).Volume(0.2f);
        // Gaps vary from 0.07 to 0.37 s without chance. Since i grows first, the second crackle
        // comes 0.19 s after the first, at 0.39 s.
        for (var (i, at) = (0, 0.2f); at < BeansAd.Name; i++, at += 0.07f + i * 37 % 11 * 0.03f)
        {
            made.Add(Take.Noise(0.03f, i, Rate).High(1800).Decay(0.006f), at, 0.2f + i % 4 * 0.1f);
        }
        made.Add(Take.Tone(1.2f, t => 62 + 26 * MathF.Sin(t * 21) + 18 * MathF.Sin(t * 7), x => x * 2 - 1, Rate).Low(420).Swell(0.4f, 1), BeansAd.Growl, 0.35f);
        foreach (var at in (float[])[BeansAd.Growl + 1.2f, BeansAd.Growl + 1.7f]) made.Add(Voices.Groan((int)(at * 10), Rate), at, 0.4f);
        // One tap every 0.7 s while he eats: 4.9, 5.6, 6.3 and 7 s.
        for (var at = BeansAd.Open; at < BeansAd.Full; at += 0.7f) made.Add(Take.Tone(0.3f, 2350, Rate).Add(Take.Tone(0.3f, 3710, Rate)).Decay(0.04f), at, 0.12f);
        // The last of the 13 notes starts at 11.7 s and ends at 12.9 s, just inside the film's 13
        // s.
        for (var i = 0; i < s_tune.Length; i++) made.Add(InterfaceSounds.Pluck(262 * MathF.Pow(2, s_tune[i] / 12f), 1.2f, Rate), BeansAd.Name + 0.1f + i * 0.2f, 0.45f);
        return FilmMaker.Level(BeansAd.Length, made);
    }
}
