namespace Quarry.Builder.Sounds;

/// <summary>Explosions, charges and what announces them.</summary>
internal static class Blasts
{
    public static IEnumerable<Recording> All =>
    [
        .. Recording.Several("Explosion", 3, seed => Explosion(seed, 1)),
        .. Recording.Several("Burst", 3, seed => Explosion(seed, 0.45f).Add(Take.Noise(0.5f, seed).Middle(1500, 0.7f).Swell(0.15f), 0.02f, 0.6f)),
        Recording.Single("Fuse", Fuse),
        .. Recording.Several("Rising", 3, Rising),
        Recording.Single("Charge", seed => Take.Noise(1, seed).Middle(t => 180 + t * 900, 2).Shape(t => t * t).Add(Take.Tone(1, t => 50 + t * 55).Shape(t => t * t), 0, 0.8f)),
        .. Recording.Several("Rush", 2, seed => Take.Noise(0.7f, seed).Middle(t => 500 + 700 * MathF.Sin(t * 4.4f), 0.9f).Swell(0.3f).Add(Take.Tone(0.5f, 55).Decay(0.12f), 0, 0.6f)),
        .. Recording.Several("Slam", 3, seed => Explosion(seed, 0.3f).Add(Steps.Grains(seed, 50, 0.6f, 600, 2800), 0.04f, 0.5f)),
    ];

    private static Take Explosion(int seed, float size) =>
        Take.Noise(1 + 1.4f * size, seed).Low(t => 420 + 3800 * MathF.Exp(-t * (9 - 4 * size))).Decay(0.16f + 0.22f * size)
            .Add(Take.Tone(0.9f + 1.2f * size, t => (0.9f + seed % 9 * 0.025f) * (30 + 75 * MathF.Exp(-t * 11))).Decay(0.12f + 0.18f * size), 0, 0.8f)
            .Add(Take.Noise(0.05f, seed + 1).High(1500).Decay(0.006f), 0, 0.8f).Drive(2.6f).Low(12000)
            .Add(Steps.Grains(seed, (int)(90 * size), 1.3f, 700, 3400), 0.25f, 0.18f)
            .Room(0.8f + size, 0.18f, 900);

    private static Take Fuse(int seed) => Take.Noise(1.5f, seed).Middle(3400, 0.7f).Low(7000).Shape(t => 0.5f + 0.3f * MathF.Sin(t * 71) + t * 0.3f)
        .Add(Take.Tone(1.5f, t => 300 + 420 * t * t).Shape(t => 0.12f * t));

    /// <summary>Something works its way out of the ground.</summary>
    private static Take Rising(int seed) => Take.Noise(1, seed).Low(t => 260 + 500 * t).Swell(0.6f, 1.2f)
        .Add(Steps.Grains(seed, 80, 1, 600, 2600), 0, 0.8f);
}
