/*
 * Builds footsteps and the body movements that contain them. Foot supplies the heel and sole, and
 * the ground methods lay noise, ringing wood or Grains over it; Heavy has a deeper thump of its
 * own instead. Falls, rolls and climbs then combine finished steps with cloth or voice. Variation
 * comes from remainders of the seed, so the numbered clips differ and still repeat exactly.
 */
namespace Quarry.Builder.Sounds;

/// <summary>Feet on the grounds of the game: first the heel, a moment later the sole.</summary>
internal static class Steps
{
    public static IEnumerable<Recording> All =>
    [
        .. Recording.Several("StepDirt", 5, Dirt),
        .. Recording.Several("StepGravel", 5, Gravel),
        .. Recording.Several("StepRoad", 4, Road),
        .. Recording.Several("StepWood", 4, Wood),
        .. Recording.Several("StepHeavy", 4, Heavy),
        .. Recording.Several("StepDrag", 4, Drag),
        .. Recording.Several("Fall", 3, seed => Heavy(seed).Volume(0.5f).Add(Things.Cloth(seed, 0.4f, 2), 0.15f, 0.6f)),
        .. Recording.Several("Roll", 3, seed => Things.Cloth(seed, 0.42f, 3).Add(Dirt(seed), 0.1f, 0.7f).Add(Dirt(seed + 1), 0.38f, 0.9f)),
        .. Recording.Several("Climb", 3, seed => Wood(seed).Add(Voices.Effort(seed), 0.1f, 0.35f).Add(Wood(seed + 3), 0.42f, 0.8f)),
    ];

    private static Take Dirt(int seed) => Foot(seed, 0.07f)
        .Add(Grains(seed, 18, 0.13f, 900, 2600), 0.01f, 0.7f)
        .Add(Take.Noise(0.16f, seed + 1).Middle(430 + seed % 9 * 25, 0.7f).Decay(0.028f), 0, 1.4f);

    /// <summary>
    /// The foot is turned down before the stones are added, so that they lead.
    /// </summary>
    private static Take Gravel(int seed) => Foot(seed, 0.05f).Volume(0.6f)
        .Add(Grains(seed, 42, 0.2f, 1700, 5200), 0, 0.9f)
        .Add(Take.Noise(0.2f, seed + 1).Middle(1300, 0.8f).Swell(0.2f), 0, 0.12f);

    private static Take Road(int seed) => Foot(seed, 0.05f)
        .Add(Take.Noise(0.05f, seed + 1).Middle(1900 + seed % 300, 1.2f).Decay(0.009f), 0, 0.9f)
        .Add(Take.Noise(0.11f, seed + 2).Middle(2600, 0.7f).Swell(0.3f), 0.05f, 0.22f).Drive(2);

    private static Take Wood(int seed)
    {
        // Scales the four parts of the board together, by up to 14.4 %, so their ratios and with
        // them the sound of wood stay.
        var tune = 1 + seed % 13 * 0.012f;
        return Foot(seed, 0.06f)
            .Add(Take.Struck(0.3f, (142 * tune, 0.4f, 0.05f), (233 * tune, 0.6f, 0.035f), (391 * tune, 0.6f, 0.02f), (760 * tune, 0.35f, 0.01f)))
            .Add(Take.Noise(0.04f, seed + 1).Middle(1200, 1).Decay(0.007f), 0, 0.4f);
    }

    internal static Take Heavy(int seed) => Take.Tone(0.35f, t => 52 + 60 * MathF.Exp(-t * 30)).Decay(0.07f)
        .Add(Take.Noise(0.3f, seed).Middle(480 + seed % 9 * 20, 0.6f).Decay(0.05f), 0, 2.4f)
        .Add(Grains(seed, 24, 0.25f, 700, 2400), 0.02f).Drive(1.4f);

    /// <summary>
    /// The band rises to 1200 Hz at about 0.17 s and sinks again, and at 0.33 s the foot is set
    /// down.
    /// </summary>
    private static Take Drag(int seed) => Take.Noise(0.42f, seed).Middle(t => 700 + 500 * MathF.Sin(t * 9), 0.8f).Swell(0.55f, 1.3f)
        .Add(Grains(seed, 30, 0.4f, 900, 3000), 0, 0.5f)
        .Add(Foot(seed, 0.06f), 0.33f, 0.6f);

    /// <summary>
    /// Length is the time from heel to sole, plus up to 0.016 s by seed, and also sets how long the
    /// heel's thump lasts: 0.07 gives a decay of 0.021 s.
    /// </summary>
    private static Take Foot(int seed, float length) => Take.Tone(0.14f, t => 85 + 70 * MathF.Exp(-t * 60)).Decay(length * 0.3f).Volume(0.2f + seed % 5 * 0.03f)
        .Add(Take.Noise(0.1f, seed + 9).Low(1500 + seed % 7 * 120).High(160).Decay(0.012f))
        .Add(Take.Noise(0.1f, seed + 8).Low(1300).Decay(0.015f), length + seed % 5 * 0.004f, 0.35f);

    /// <summary>Small stones that give way, most of them right at the beginning.</summary>
    internal static Take Grains(int seed, int count, float seconds, float lowest, float highest)
    {
        var random = new Random(seed);
        var made = Take.Silence(seconds);
        for (var i = 0; i < count; i++)
        {
            // The power pulls the stones towards the start: half of them fall into the first 31 %
            // of the time.
            var at = seconds * MathF.Pow(random.NextSingle(), 1.7f);
            var pitch = lowest + (highest - lowest) * random.NextSingle();
            // The draws come from one generator in a fixed order, so an extra draw anywhere in
            // this loop changes the stones that follow.
            made.Add(Take.Noise(0.012f, random.Next()).Middle(pitch, 2.5f).Decay(0.0025f), at, 0.2f + random.NextSingle() * 0.8f);
        }
        return made;
    }
}
