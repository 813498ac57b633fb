namespace Quarry.Builder.Sounds;

/// <summary>Everything that is swung, and what it hits.</summary>
internal static class Blows
{
    public static IEnumerable<Recording> All =>
    [
        .. Recording.Several("SwingLight", 4, seed => Swing(seed, 0.22f, 900, 1900)),
        .. Recording.Several("PlayerBlow", 4, seed => Swing(seed, 0.22f, 700, 1500).Add(Voices.Effort(seed), 0.03f, 0.3f)),
        .. Recording.Several("SwingHeavy", 4, seed => Swing(seed, 0.36f, 380, 980)),
        .. Recording.Several("SwingBlade", 4, seed => Swing(seed, 0.24f, 1300, 3000)
            .Add(Take.Struck(0.3f, (3150 + seed % 90, 0.03f, 0.07f), (4720 + seed % 70, 0.02f, 0.05f)), 0.07f)),
        .. Recording.Several("Punch", 4, seed => Late(Flesh(seed, 110, 1500))),
        .. Recording.Several("HitFlesh", 5, seed => Late(Flesh(seed, 85, 1100).Add(Wet(seed), 0.01f, 0.5f))),
        .. Recording.Several("HitBlade", 4, seed => Flesh(seed, 100, 2100).Add(Wet(seed), 0, 0.9f)
            .Add(Take.Noise(0.08f, seed + 3).Middle(3800, 1).Decay(0.014f), 0, 0.5f)),
        .. Recording.Several("HitWood", 4, Wood),
        .. Recording.Several("HitMetal", 4, Metal),
    ];

    internal static Take Wood(int seed)
    {
        var tune = 1 + seed % 11 * 0.015f;
        return Take.Struck(0.35f, (178 * tune, 0.6f, 0.045f), (312 * tune, 0.7f, 0.035f), (587 * tune, 0.6f, 0.02f), (1130 * tune, 0.5f, 0.012f))
            .Add(Take.Noise(0.1f, seed).Middle(1900, 0.6f).Decay(0.012f), 0, 1.8f)
            .Add(Steps.Grains(seed, 10, 0.18f, 900, 3200), 0.03f, 0.35f).Drive(1.5f).Room(0.35f, 0.1f);
    }

    internal static Take Stone(int seed)
    {
        var tune = 1 + seed % 11 * 0.02f;
        return Take.Struck(0.3f, (1480 * tune, 0.6f, 0.018f), (2630 * tune, 0.5f, 0.012f), (3910 * tune, 0.3f, 0.01f), (240 * tune, 0.8f, 0.02f))
            .Add(Take.Noise(0.06f, seed).High(1200).Decay(0.006f), 0, 0.5f).Drive(2.5f)
            .Add(Steps.Grains(seed, 26, 0.4f, 1100, 4200), 0.05f, 0.45f).Room(0.6f, 0.14f);
    }

    internal static Take Metal(int seed)
    {
        var tune = 1 + seed % 11 * 0.018f;
        return Take.Struck(0.9f, (312 * tune, 0.5f, 0.09f), (743 * tune, 0.5f, 0.16f), (1391 * tune, 0.35f, 0.12f), (2217 * tune, 0.25f, 0.09f), (3560 * tune, 0.15f, 0.05f))
            .Add(Take.Noise(0.05f, seed).High(900).Decay(0.005f), 0, 0.9f).Room(0.4f, 0.1f);
    }

    private static Take Swing(int seed, float seconds, float lowest, float highest) =>
        Take.Noise(seconds, seed).Middle(t => lowest + (highest - lowest) * MathF.Sin(MathF.PI * t / seconds), 1.5f).Swell(0.55f, 2.2f);

    private static Take Flesh(int seed, float pitch, float tone)
    {
        var tune = 0.85f + seed % 11 * 0.03f;
        return Take.Tone(0.22f, t => pitch * tune * (0.8f + MathF.Exp(-t * 40))).Decay(0.035f).Volume(0.5f)
            .Add(Take.Noise(0.2f, seed).Middle(tone * tune * 0.5f, 0.6f).Decay(0.022f + seed % 7 * 0.002f), 0, 2.2f)
            .Add(Take.Noise(0.03f, seed + 1).High(1600).Decay(0.003f), 0, 0.5f).Drive(1.8f);
    }

    /// <summary>A bullet arrives in the frame in which it is fired: its hit must come when the crack is over.</summary>
    private static Take Late(Take hit) => Take.Silence(0.04f).Add(hit, 0.04f);

    private static Take Wet(int seed)
    {
        var random = new Random(seed);
        var made = Take.Silence(0.2f);
        for (var i = 0; i < 9; i++)
        {
            var (pitch, at) = (600 + random.NextSingle() * 1300, random.NextSingle() * 0.12f);
            made.Add(Take.Noise(0.04f, random.Next()).Middle(t => pitch * (1 - t * 9), 2).Swell(0.2f), at, 0.7f);
        }
        return made.Add(Take.Noise(0.16f, seed + 5).Middle(1700, 0.9f).Swell(0.25f), 0, 0.5f);
    }
}
