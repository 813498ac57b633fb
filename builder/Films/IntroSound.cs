/*
 * Mixes the intro's sound for each ear from noise, engine, heartbeats and groans, then has
 * FilmMaker.Level fade, level and interleave the two. Storm, engine and heartbeats hang on the
 * marks in Intro that the picture uses too.
 */
using Quarry.Builder.Sounds;

namespace Quarry.Builder.Films;

/// <summary>What is heard in the intro: the bus, the dust, and then too little.</summary>
internal static class IntroSound
{
    /// <summary>
    /// Has to be a multiple of the pictures per second: 32000 / 16 gives 2000 samples a side for
    /// each picture, while a remainder would be dropped and the sound would drift.
    /// </summary>
    public const int Rate = 32000;

    public static short[] Make() => FilmMaker.Level(Intro.Length, MakeSide(0), MakeSide(1));

    private static Take MakeSide(int side)
    {
        var made = Take.Noise(Intro.Length, 5 + side, Rate).Low(t => 260 + 120 * MathF.Sin(t * 0.8f + side)).Volume(0.25f);
        made.Add(Take.Noise(Intro.Length, 9 + side, Rate).Low(t => 120 + 900 * Storm(t), 0.9f).Shape(t => 0.8f * Storm(t)));
        made.Add(Engine().Shape(t => t < Intro.Silence ? Math.Min(1, t / 2) * 0.45f : 0.45f * Math.Max(0, 1 - (t - Intro.Silence) / 0.7f)));
        for (var beat = 0; beat < 6; beat++)
        {
            var at = Intro.Silence + 1.2f + beat * 1.05f;
            made.Add(Beat(), at, 0.7f).Add(Beat(), at + 0.26f, 0.5f);
        }
        foreach (var (at, place) in ((float, float)[])[(10.9f, 0.8f), (12.6f, 0.3f), (13.9f, 0.9f), (14.8f, 0.5f)])
        {
            // The place runs from 0, left, to 1, right: 0.8 gives 0.44 on the left and 0.86 on the
            // right, before the 0.4.
            made.Add(Voices.Groan((int)(at * 10), Rate), at, 0.4f * (side == 0 ? 1 - place * 0.7f : 0.3f + place * 0.7f));
        }
        return made;
    }

    /// <summary>
    /// Rises as a square from 3 s to 7.5 s, then sinks from 1 towards 0.12. Both halves are 1 at
    /// the silence, so nothing clicks.
    /// </summary>
    private static float Storm(float time) => time < Intro.Silence
        ? MathF.Pow(Math.Clamp((time - Intro.Dust + 2.5f) / 4.5f, 0, 1), 2)
        : 0.12f + 0.88f * MathF.Exp(-(time - Intro.Silence) * 0.9f);

    private static Take Engine() => Take.Tone(Intro.Length, t => 31 * Speed(t), x => MathF.Exp(-x * 5) * MathF.Sin(x * 40), Rate).Low(420);

    private static float Speed(float time) => time < Intro.Silence ? 1 + 0.05f * MathF.Sin(time) : Math.Max(0.3f, 1 - (time - Intro.Silence));

    private static Take Beat() => Take.Tone(0.3f, t => 44 + 30 * MathF.Exp(-t * 30), null, Rate).Decay(0.07f).Attack(0.01f);
}
