/*
 * Synthesizes the gun clips: shots, a looping burst, an overheating noise and reloads. The list
 * only pairs names with delegates; the samples are computed when Recording.Write runs one. Shot
 * mixes seeded noise and a falling tone into one report, and Mounted lays such reports into a
 * loop. The Reload methods place Latch and Slide sounds on a silent timeline instead, so their
 * rhythm lies in the start times passed to Add.
 */
namespace Quarry.Builder.Sounds;

/// <summary>
/// A shot has four parts: the crack, the blast behind it, the blow in the chest, and what the land gives back.
/// </summary>
internal static class Guns
{
    /// <summary>
    /// The name is also the seed, so renaming a clip changes its noise as well as its file.
    /// </summary>
    public static IEnumerable<Recording> All =>
    [
        .. Recording.Several("Pistol", 4, seed => Shot(seed, crack: 0.9f, blast: 0.05f, tone: 2600, blow: 120, echo: 0.7f)),
        .. Recording.Several("Revolver", 4, seed => Shot(seed, crack: 1, blast: 0.08f, tone: 2100, blow: 95, echo: 1)),
        .. Recording.Several("Shotgun", 4, seed => Shot(seed, crack: 0.7f, blast: 0.13f, tone: 1500, blow: 70, echo: 1.2f)),
        .. Recording.Several("Carbine", 4, seed => Shot(seed, crack: 1.2f, blast: 0.06f, tone: 3200, blow: 105, echo: 1)),
        .. Recording.Several("Rifle", 4, seed => Shot(seed, crack: 1.5f, blast: 0.1f, tone: 2400, blow: 80, echo: 1.6f)),
        Recording.Loop("Mounted", Mounted),
        Recording.Single("Overheated", seed => Latch(seed, 800).Add(Take.Noise(1.3f, seed).Middle(3000, 0.7f).Low(7000).Decay(0.4f).Attack(0.04f), 0.05f, 0.5f)),
        Recording.Single("ReloadMagazine", ReloadMagazine),
        Recording.Single("ReloadShells", ReloadShells),
        Recording.Single("ReloadCylinder", ReloadCylinder),
        Recording.Single("ReloadBolt", ReloadBolt),
    ];

    /// <summary>
    /// Blast is a decay time in seconds, tone and blow are pitches, crack and echo are volumes.
    /// Echo also stretches the room: at 1.6 the rifle gets a tail of 0.9 * 1.6 = 1.44 s.
    /// </summary>
    private static Take Shot(int seed, float crack, float blast, float tone, float blow, float echo)
    {
        // Moves tone and blow together by up to 4.8 % so that numbered clips differ: remainder 0
        // gives 0.952, remainder 16 gives 1.048.
        var differs = 1 + (seed % 17 - 8) * 0.006f;
        // Small loudspeakers play nothing below 200 Hz: the crack has to carry the shot alone there.
        var made = Take.Noise(blast * 7, seed).Low(t => tone * differs * (0.35f + 2 * MathF.Exp(-t * 14))).High(180).Decay(blast)
            .Add(Take.Noise(0.08f, seed + 1).High(1400).Decay(0.009f), 0, crack)
            .Add(Take.Tone(blast * 8, t => blow * differs * (0.7f + MathF.Exp(-t * 24))).Decay(blast), 0, 0.45f)
            .Drive(2.4f).Low(12000);
        // The same blast once more from the edge of the forest, dull and late.
        made.Add(Take.Noise(0.9f, seed + 2).Low(1300).High(200).Swell(0.08f, 1.4f), 0.09f, 0.22f * echo);
        return made.Room(0.9f * echo, 0.16f, 2600);
    }

    /// <summary>The mounted gun. This sound loops for as long as the trigger is held.</summary>
    private static Take Mounted(int seed)
    {
        const int Rounds = 24;
        const float Beat = 0.11f;
        var made = Take.Silence(Rounds * Beat);
        // One shot rings for about 1.5 s, so the last ones run past the 2.64 s of the loop.
        // AddRound folds them into the start, where Add would lengthen the take and break the
        // beat.
        for (var i = 0; i < Rounds; i++) made.AddRound(Shot(seed + i, crack: 1, blast: 0.05f, tone: 2300, blow: 90, echo: 0.6f), i * Beat);
        // Many tails overlap here, and the curve holds their sum below 1. It treats each sample
        // alone, so the seam of the loop stays whole.
        return made.Drive(0.9f);
    }

    private static Take ReloadMagazine(int seed) => Take.Silence(1.1f)
        .Add(Latch(seed, 1900), 0, 0.6f)
        .Add(Slide(seed + 1, 0.12f, 1500), 0.05f, 0.35f)
        .Add(Latch(seed + 2, 1300), 0.52f)
        .Add(Slide(seed + 3, 0.09f, 2300), 0.8f, 0.5f)
        .Add(Latch(seed + 4, 1650), 0.9f, 1.1f);

    private static Take ReloadShells(int seed)
    {
        var made = Take.Silence(1.5f);
        // The latch starts at 0.07 s, just when its slide ends, so both are heard as one movement.
        for (var i = 0; i < 3; i++) made.Add(Slide(seed + i, 0.07f, 1100), i * 0.3f, 0.4f).Add(Latch(seed + 10 + i, 950), i * 0.3f + 0.07f, 0.7f);
        return made.Add(Slide(seed + 5, 0.1f, 1500), 1, 0.7f).Add(Latch(seed + 6, 1150), 1.09f, 1.1f)
            .Add(Slide(seed + 7, 0.09f, 1800), 1.24f, 0.7f).Add(Latch(seed + 8, 1400), 1.32f, 1.2f);
    }

    private static Take ReloadCylinder(int seed)
    {
        var made = Take.Silence(1.4f).Add(Latch(seed, 1700), 0, 0.8f);
        for (var i = 0; i < 6; i++) made.Add(Latch(seed + i, 2300 + i * 60), 0.3f + i * 0.11f, 0.35f);
        return made.Add(Latch(seed + 20, 1250), 1.15f, 1.1f);
    }

    private static Take ReloadBolt(int seed) => Take.Silence(1.1f)
        .Add(Latch(seed, 1500), 0, 0.8f).Add(Slide(seed + 1, 0.14f, 1700), 0.06f, 0.6f).Add(Latch(seed + 2, 1100), 0.2f)
        .Add(Latch(seed + 3, 1900), 0.5f, 0.5f)
        .Add(Slide(seed + 4, 0.13f, 2100), 0.72f, 0.6f).Add(Latch(seed + 5, 1250), 0.86f, 1.2f);

    /// <summary>Small steel parts that fall into place.</summary>
    internal static Take Latch(int seed, float pitch) =>
        Take.Struck(0.14f, (pitch, 0.5f, 0.012f), (pitch * 1.63f, 0.4f, 0.009f), (pitch * 2.71f, 0.3f, 0.006f), (pitch * 0.31f, 0.7f, 0.012f))
            .Add(Take.Noise(0.03f, seed).High(1500).Decay(0.003f), 0, 0.4f).Drive(2);

    /// <summary>
    /// The band climbs by time, not by share of the clip: 0.12 s from 1500 Hz ends near 2040 Hz.
    /// </summary>
    private static Take Slide(int seed, float seconds, float pitch) => Take.Noise(seconds, seed).Middle(t => pitch * (1 + t * 3), 1.6f).Swell(0.6f, 1.2f);
}
