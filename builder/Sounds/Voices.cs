/*
 * Makes the cries, groans and roars of people and monsters without any recorded voice. Nearly
 * everything goes through Speak, which builds a buzz with a sliding pitch, roughens it, adds
 * breath and sends it through three moving resonances. All lists the named sounds with their
 * settings, and Horde mixes many such voices into one loop. The seed settles all chance, so a
 * voice can be made again exactly.
 */
namespace Quarry.Builder.Sounds;

/// <summary>
/// Throats: a buzzing source, formed by a mouth that moves from one vowel to the next. The dusted are low and torn,
/// people are clear and short.
/// </summary>
internal static class Voices
{
    private static readonly Vowel s_ah = new(730, 1090, 2440);
    private static readonly Vowel s_oh = new(430, 820, 2300);
    private static readonly Vowel s_uh = new(520, 1190, 2390);
    private static readonly Vowel s_eh = new(560, 1750, 2500);
    private static readonly Vowel s_mm = new(260, 900, 2100);

    /// <summary>
    /// PlayerPain varies length, first and last pitch by remainders of 7, 11 and 5, which share no
    /// factor, so the same combination returns only after 385 seeds. Horde takes no seed and is
    /// therefore built directly.
    /// </summary>
    public static IEnumerable<Recording> All =>
    [
        .. Recording.Several("PlayerPain", 6, seed => Speak(seed, 0.24f + seed % 7 * 0.03f, 172 + seed % 11 * 4, 108 + seed % 5 * 8, s_ah, s_uh, rough: 0.25f, breath: 0.35f)),
        .. Recording.Several("PlayerDeath", 2, seed => Speak(seed, 1.1f, 185, 78, s_ah, s_mm, rough: 0.35f, breath: 0.5f)),
        .. Recording.Several("ManEffort", 3, seed => Speak(seed, 0.26f, 135, 105, s_oh, s_ah, rough: 0.25f, breath: 0.4f)),
        .. Recording.Several("ManDeath", 2, seed => Speak(seed, 0.9f, 165, 70, s_ah, s_oh, rough: 0.4f, breath: 0.4f)),
        .. Recording.Several("Groan", 5, seed => Groan(seed)),
        .. Recording.Several("Snarl", 4, seed => Speak(seed, 0.55f, 108, 150, s_uh, s_eh, rough: 0.9f, breath: 0.6f)),
        .. Recording.Several("Shriek", 3, seed => Speak(seed, 0.7f, 240, 330, s_eh, s_ah, rough: 0.7f, breath: 0.8f)),
        .. Recording.Several("DustedDeath", 4, seed => Speak(seed, 1.2f, 120, 48, s_ah, s_mm, rough: 0.85f, breath: 0.7f)),
        .. Recording.Several("BruteRoar", 3, seed => Speak(seed, 1.3f, 62, 50, s_oh, s_ah, rough: 1, breath: 0.7f).Drive(2.2f).Room(0.8f, 0.12f)),
        .. Recording.Several("BruteDeath", 2, seed => Speak(seed, 2, 70, 30, s_ah, s_mm, rough: 1, breath: 0.7f).Drive(2).Room(0.8f, 0.12f)),
        .. Recording.Several("Spit", 3, Spit),
        new("Horde", () => [Horde().Level(0.8f)]),
        .. Recording.Several("Hop", 2, seed => Speak(seed, 0.24f, 190, 280, s_mm, s_eh, rough: 0.8f, breath: 0.7f).Add(Steps.Grains(seed, 20, 0.2f, 800, 2600), 0, 0.5f)),
    ];

    /// <summary>The breath that goes with a blow.</summary>
    public static Take Effort(int seed) => Speak(seed, 0.2f, 155, 120, s_uh, s_ah, rough: 0.15f, breath: 0.5f);

    /// <summary>
    /// Lasts 1.1 to 1.58 seconds. The rate is open so that Horde can ask for its own; because of
    /// that optional parameter All needs a lambda here.
    /// </summary>
    public static Take Groan(int seed, int rate = Take.Standard) =>
        Speak(seed, 1.1f + seed % 5 * 0.12f, 92, 66, s_mm, s_oh, rough: 0.75f, breath: 0.5f, rate);

    /// <summary>Hundreds of throats from afar, without a beginning or an end.</summary>
    private static Take Horde()
    {
        const float Length = 9;
        const int Rate = 22050;
        // The fixed seed gives the same crowd in each build. Every voice below is made at the rate
        // of this take.
        var (all, random) = (Take.Silence(Length, Rate), new Random(61));
        for (var i = 0; i < 90; i++)
        {
            // Every fourth voice is a short snarl, 22 of the 90. Together they keep about twelve
            // voices sounding at any moment of the 9 seconds.
            var voice = i % 4 == 3 ? Speak(i, 0.8f, 130, 190, s_uh, s_eh, rough: 0.9f, breath: 0.7f, Rate) : Groan(i, Rate);
            all.AddRound(voice.Low(500 + random.NextSingle() * 1500), random.NextSingle() * Length, 0.15f + random.NextSingle() * 0.6f);
        }
        return all;
    }

    private static Take Speak(
        int seed, float seconds, float from, float to, Vowel first, Vowel last, float rough, float breath, int rate = Take.Standard)
    {
        var random = new Random(seed);
        var (tune, drift, phase) = (0.94f + random.NextSingle() * 0.12f, 0f, random.NextSingle() * 9);
        // The pitch function remembers drift from call to call, so it relies on being asked once
        // per sample, in order. Drift is a random walk with a slight pull back to 0, which keeps
        // it mostly within about 0.2; rough scales how much of that is heard.
        var source = Take.Tone(seconds, t =>
        {
            // A torn throat can't hold its pitch.
            drift += (random.NextSingle() - 0.5f - drift * 0.02f) * 0.02f;
            // Slides evenly, so a groan from 92 to 66 is at 79 halfway, with a tremble of 2
            // percent about five times a second.
            return tune * (from + (to - from) * t / seconds) * (1 + drift * rough + MathF.Sin(t * 31 + phase) * 0.02f);
        }, x => (x < 0.6f ? x / 0.6f : (1 - x) / 0.4f) * 2 - 1, rate);
        // Half the folds swing only every second time: that is what makes it a growl.
        source.Shape(t => 1 - rough * 0.6f * (0.5f + 0.5f * MathF.Sin(t * MathF.Tau * (from + to) * 0.25f * tune)));
        // Breath comes after the growl, which must not chop it, and before the resonances, which
        // must form it too.
        source.Add(Take.Noise(seconds, seed, rate).Middle(1500, 0.5f), 0, breath * 0.7f);
        var made = Take.Silence(seconds, rate);
        for (var i = 0; i < 3; i++)
        {
            // A copy for the lambda, since a captured i would be shared by all passes.
            var formant = i;
            // Shape and Add change a take in place, so each resonance filters its own copy and the
            // source stays whole for the next.
            var part = Take.Silence(seconds, rate).Add(source);
            // The mouth arrives at the last vowel after 1 / 1.6 of the time, 62.5 percent, and
            // then holds it. Higher resonances are weaker: 1.6, 0.76, 0.5.
            made.Add(part.Middle(t => first[formant] + (last[formant] - first[formant]) * MathF.Min(1, t / seconds * 1.6f), 5 + i * 2), 0, 1.6f / (1 + i * 1.1f));
        }
        // Short cries get a relatively longer onset, up to 0.3: 0.2 seconds would give 0.38 and is
        // capped, 1.2 seconds gives 0.13.
        return made.Add(source.Low(240), 0, 0.1f).Swell(Math.Min(0.3f, 0.06f / seconds + 0.08f), 1.1f).Drive(1.5f);
    }

    /// <summary>
    /// The hiss starts at 0.24 and outlasts the voice by 0.05 seconds.
    /// </summary>
    private static Take Spit(int seed) => Speak(seed, 0.35f, 100, 170, s_mm, s_eh, rough: 0.9f, breath: 0.9f)
        .Add(Take.Noise(0.16f, seed).Middle(t => 2600 - t * 6000, 1).Swell(0.1f), 0.24f, 0.9f);

    /// <summary>The three resonances of a mouth.</summary>
    private readonly record struct Vowel(float First, float Second, float Third)
    {
        public float this[int index] => index switch { 0 => First, 1 => Second, _ => Third };
    }
}
