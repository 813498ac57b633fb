/*
 * Makes the background loops of the places and the single calls and noises heard in them. Wide
 * builds the two-channel loops by calling a maker once per side, while the other clips have one
 * channel. A loop must end as it began, which is reached in two ways: AddRound wraps single events
 * past the end, and Round blends the surplus end of a steady noise into its start. Gust is the
 * slow curve that wind, leaves and rain share, so that they swell in a related way.
 */
namespace Quarry.Builder.Sounds;

/// <summary>The air of the places, in loops, and what passes through it now and then.</summary>
internal static class Places
{
    // Wind has no high tones worth their room.
    private const int Rate = 22050;
    /// <summary>
    /// One second more than the loop, because Wide gives that second up in Round. The sines in Gust
    /// have periods of about 20, 6.67, 4 and 1.67 s, which all fit into the remaining 20 s, so the
    /// gusts meet themselves at the seam. Change this length, the overlap and those factors only
    /// together.
    /// </summary>
    private const float Length = 21;

    public static IEnumerable<Recording> All =>
    [
        Wide("Wind", (side, seed) => Wind(side, seed, 240, 420)),
        Wide("Leaves", (side, seed) => Wind(side, seed, 300, 500).Add(Rustle(side, seed), 0, 0.3f)),
        // Without some air above it, small loudspeakers would leave the deep rest out.
        Wide("Hollow", (side, seed) => Wind(side, seed, 130, 190).Add(Wind(side, seed + 50, 500, 700).High(400), 0, 0.3f).Add(Take.Tone(Length, 55 + side * 0.4f, Rate).Shape(t => 0.04f + 0.03f * MathF.Sin(t * 0.6f + side)))),
        Wide("Rain", Rain),
        Recording.Loop("Fire", Fire),
        .. Recording.Several("Bird", 6, Bird),
        .. Recording.Several("Crow", 3, Crow),
        .. Recording.Several("FarMetal", 3, seed => Blows.Metal(seed).Low(900).Room(2, 0.5f, 900)),
        .. Recording.Several("FarStones", 3, seed => Steps.Grains(seed, 40, 1.4f, 500, 1800).Low(1500).Room(2, 0.5f, 1200)),
        Recording.Loop("Crickets", Crickets),
        Recording.Loop("PumpCreak", PumpCreak),
        Recording.Loop("MillWater", MillWater),
        Recording.Loop("RainOnTin", seed => Steps.Grains(seed, 260, 6, 1800, 5200).Add(Take.Noise(6, seed).Middle(900, 0.8f), 0, 0.12f).Round(0.8f)),
        Recording.Single("Siren", Siren),
        Recording.Single("RadioVoice", RadioVoice),
    ];

    /// <summary>
    /// The seed comes from the length of the name: "Wind" gives 400 and 401, "Leaves" 600 and 601.
    /// Separate noise per side makes the air sound wide. Round comes before Level, so the peak is
    /// measured on what remains.
    /// </summary>
    private static Recording Wide(string name, Func<int, int, Take> make) =>
        new(name, () => [.. Enumerable.Range(0, 2).Select(side => make(side, name.Length * 100 + side).Round(1).Level(0.8f))]);

    /// <summary>
    /// Gust moves the cutoff and the volume together, so strong wind is both brighter and louder.
    /// With 240 and 420 the cutoff stays between 240 and 660 Hz. The second side runs 0.35 s ahead,
    /// which lets a gust cross from one ear to the other.
    /// </summary>
    private static Take Wind(int side, int seed, float pitch, float swing) =>
        Take.Noise(Length, seed, Rate).Low(t => pitch + swing * Gust(t + side * 0.35f), 0.9f).High(60)
            .Shape(t => 0.6f + 0.4f * Gust(t + side * 0.35f));

    /// <summary>
    /// Squaring the gust holds the leaves back until the wind is strong: a gust of 0.5 gives a
    /// volume of 0.475, a gust of 1 gives 1.
    /// </summary>
    private static Take Rustle(int side, int seed) =>
        Take.Noise(Length, seed + 50, Rate).Middle(t => 2600 + 900 * Gust(t + side * 0.5f), 0.6f).Shape(t => 0.3f + 0.7f * MathF.Pow(Gust(t + side * 0.5f), 2));

    /// <summary>Drops near by over the hiss of all the others.</summary>
    private static Take Rain(int side, int seed)
    {
        var (made, random) = (Take.Noise(Length, seed, Rate).Middle(3200, 0.4f).Shape(t => 0.24f + 0.06f * Gust(t + side * 0.3f)), new Random(seed));
        made.Add(Take.Noise(Length, seed + 9, Rate).Low(420).High(90), 0, 0.12f);
        for (var i = 0; i < 900; i++)
        {
            // The fourth power keeps most drops quiet: a draw of 0.5 gives about 0.18, and only
            // draws near 1 approach 0.65.
            var (pitch, volume) = (900 + random.NextSingle() * 3800, 0.15f + 0.5f * MathF.Pow(random.NextSingle(), 4));
            // Starting at least 0.1 s before the end keeps a drop inside the take. Otherwise Add
            // would lengthen it, and the loop would no longer last 20 s.
            made.Add(Take.Noise(0.02f, random.Next(), Rate).Middle(pitch, 3).Decay(0.004f), random.NextSingle() * (Length - 0.1f), volume);
        }
        return made;
    }

    /// <summary>Flames that flutter, and wood that cracks in them.</summary>
    private static Take Fire(int seed)
    {
        const float Seconds = 7;
        var (made, random) = (Take.Silence(Seconds, Rate), new Random(seed));
        // The extra half second is what Round uses up, so the bed comes out at exactly the 7 s of
        // the loop.
        made.Add(Take.Noise(Seconds + 0.5f, seed, Rate).Low(t => 260 + 120 * MathF.Sin(t * 9) * MathF.Sin(t * 3.1f)).High(70).Round(0.5f), 0, 0.35f);
        made.Add(Take.Noise(Seconds + 0.5f, seed + 1, Rate).Middle(1500, 0.5f).Round(0.5f), 0, 0.05f);
        for (var i = 0; i < 120; i++)
        {
            // The cube makes loud cracks rare, and loud ones also ring longer: a draw of 0.5 gives
            // volume 0.4 and 2.5 ms, a draw of 1 gives 1.8 and 6 ms.
            var (pitch, loud) = (1100 + random.NextSingle() * 3600, MathF.Pow(random.NextSingle(), 3));
            made.AddRound(Take.Noise(0.03f, random.Next(), Rate).Middle(pitch, 1.4f).Decay(0.002f + 0.004f * loud), random.NextSingle() * Seconds, 0.2f + 1.6f * loud);
        }
        return made;
    }

    /// <summary>0 to 1; never quite the same twice within one loop.</summary>
    private static float Gust(float t) =>
        0.5f + 0.18f * MathF.Sin(t * 0.314f) + 0.14f * MathF.Sin(t * 0.942f + 1.7f) + 0.11f * MathF.Sin(t * 1.571f + 1) + 0.07f * MathF.Sin(t * 3.77f + 2);

    private static Take Bird(int seed)
    {
        var random = new Random(seed);
        var made = Take.Silence(0.2f);
        var (pitch, notes) = (2500 + random.NextSingle() * 1900, 2 + random.Next(5));
        // Drawn once for the whole clip, so its notes share one bend and one length and sound like
        // the same bird. Only the start pitch varies, by up to 7 % from note to note.
        var (bend, length) = (random.NextSingle() * 2 - 1, 0.05f + random.NextSingle() * 0.09f);
        for (var i = 0; i < notes; i++)
        {
            var start = pitch * (1 + (random.NextSingle() - 0.5f) * 0.14f);
            made.Add(Take.Tone(length, t => start * (1 + bend * 2.4f * t + 0.02f * MathF.Sin(t * 190))).Swell(0.35f, 1.2f), i * length * 1.7f, 0.5f);
        }
        return made.Room(1.4f, 0.35f, 3500);
    }

    private static Take Crow(int seed)
    {
        var made = Take.Silence(0.2f);
        // Several raises the seed by an odd number from clip to clip, so two calls and three calls
        // alternate.
        for (var i = 0; i < 2 + seed % 2; i++)
        {
            // The fast 40 Hz wobble, about 62 times a second, roughens the falling tone into a
            // croak.
            made.Add(Take.Tone(0.26f, t => 560 + seed % 9 * 15 - 330 * t + 40 * MathF.Sin(t * 390), x => x * 2 - 1).Middle(1350, 2).Swell(0.25f, 1)
                .Add(Take.Noise(0.26f, seed + i).Middle(1500, 2).Swell(0.25f), 0, 0.5f), i * 0.42f);
        }
        return made.Room(1.6f, 0.4f, 2200);
    }

    /// <summary>Four insects, each with a pitch and a time of its own, that rest now and then.</summary>
    private static Take Crickets(int seed)
    {
        const float Seconds = 13;
        var (made, random) = (Take.Silence(Seconds), new Random(seed));
        for (var insect = 0; insect < 4; insect++)
        {
            var (pitch, pause, volume) = (3700 + random.NextSingle() * 1100, 0.45f + random.NextSingle() * 0.5f, 0.12f + random.NextSingle() * 0.2f);
            var at = random.NextSingle() * pause;
            // The chirps count from 1 so that the first long rest comes after the eighth chirp,
            // not after the first.
            for (var chirp = 1; at < Seconds; chirp++)
            {
                // Three pulses of 0.016 s start 0.024 s apart, with a short gap between them. A
                // chirp begun just before the end wraps to the start.
                for (var pulse = 0; pulse < 3; pulse++)
                    made.AddRound(Take.Tone(0.016f, _ => pitch).Swell(), at + pulse * 0.024f, volume * (0.7f + random.NextSingle() * 0.6f));
                at += pause * (0.9f + random.NextSingle() * 0.2f) + (chirp % 8 == 0 ? 1.2f : 0);
            }
        }
        return made;
    }

    /// <summary>A wheel that nobody has oiled since the spring: two squeaks a turn.</summary>
    private static Take PumpCreak(int seed)
    {
        var made = Take.Silence(3.5f);
        foreach (var (at, pitch) in new[] { (0.2f, 690f), (0.55f, 820f), (1.95f, 650f), (2.35f, 760f) })
        {
            made.Add(Take.Tone(0.34f, t => pitch + 260 * t + 18 * MathF.Sin(t * 260), x => x * 2 - 1).Middle(1500, 3).Swell(0.4f, 1.2f), at, 0.4f);
        }
        // Room comes before Round: its echo lengthens the take by a second, and the end of that
        // echo is then blended into the start.
        return made.Add(Blows.Metal(seed).Low(700), 2.8f, 0.1f).Room(1, 0.25f, 2400).Round(0.4f);
    }

    /// <summary>Water that falls from paddle to paddle, and the axle below it.</summary>
    private static Take MillWater(int seed) =>
        Take.Noise(7, seed, Rate).Middle(t => 700 + 260 * MathF.Sin(t * MathF.Tau), 0.5f).Shape(t => 0.6f + 0.4f * MathF.Sin(t * MathF.Tau))
            .Add(Take.Tone(7, t => 74 + 5 * MathF.Sin(t * MathF.Tau), null, Rate).Shape(t => 0.25f * MathF.Max(0, MathF.Sin(t * MathF.Tau))), 0, 0.5f).Round(0.8f);

    /// <summary>Calls the shift, far down in the pit.</summary>
    private static Take Siren(int seed) =>
        Take.Tone(9, t => 210 + 250 * MathF.Sin(MathF.Min(t / 4.5f, 2 - t / 4.5f) * MathF.PI / 2), x => x * 2 - 1).Low(900).Swell(0.35f, 1).Room(2.5f, 0.6f, 1100);

    /// <summary>A man's voice behind static; what he says stands in the bubble.</summary>
    private static Take RadioVoice(int seed)
    {
        var made = Take.Noise(2.4f, seed).Middle(1900, 1.2f).Volume(0.16f);
        var random = new Random(seed);
        // A syllable lasts 0.12 s and the next follows after 0.13 to 0.22 s, so they never
        // overlap. The last ends by 2.12 s and leaves some static alone.
        for (var at = 0.25f; at < 2; at += 0.13f + random.NextSingle() * 0.09f)
        {
            var pitch = 105 + random.NextSingle() * 35;
            // A new band for each syllable changes its colour like a vowel.
            made.Add(Take.Tone(0.12f, _ => pitch, x => x * 2 - 1).Middle(500 + random.NextSingle() * 1300, 3).Swell(0.3f), at, 0.7f);
        }
        // Filtering voice and static together puts both behind the same small loudspeaker.
        return made.High(400).Low(2600);
    }
}
