/*
 * Makes the interface clips and lends its building blocks to the hub sounds and the music. Tap
 * gives a short struck knock, Pluck simulates a string, and Play strings plucks into a small tune
 * with some room around it. The methods keep no state, and their noise is seeded by the clip or by
 * the pitch, so the results repeat.
 */
namespace Quarry.Builder.Sounds;

/// <summary>Short and dry: small pieces of wood and felt for what is touched, plucked strings for what is won.</summary>
internal static class InterfaceSounds
{
    /// <summary>
    /// Adding 0.9 s of silence to the heartbeat changes no sample but pads the clip to 0.9 s, which
    /// sets the loop to about 67 beats a minute.
    /// </summary>
    public static IEnumerable<Recording> All =>
    [
        Recording.Single("Click", seed => Tap(seed, 720, 0.014f)),
        Recording.Single("ClickSoft", seed => Tap(seed, 520, 0.01f)),
        Recording.Single("Deny", seed => Tap(seed, 330, 0.025f).Add(Tap(seed + 1, 277, 0.03f), 0.09f)),
        Recording.Single("Open", seed => Take.Noise(0.2f, seed).Middle(t => 700 + t * 4200, 1).Swell(0.4f).Volume(0.5f).Add(Tap(seed, 620, 0.012f), 0.02f, 0.6f)),
        Recording.Single("Close", seed => Take.Noise(0.17f, seed).Middle(t => 1500 - t * 5000, 1).Swell(0.3f).Volume(0.5f).Add(Tap(seed, 430, 0.014f), 0.03f, 0.6f)),
        Recording.Single("Drag", seed => Take.Noise(0.07f, seed).Middle(1300, 1).Swell(0.3f).Volume(0.5f).Add(Tap(seed, 480, 0.008f), 0, 0.7f)),
        Recording.Single("Drop", seed => Tap(seed, 290, 0.02f).Add(Take.Noise(0.07f, seed).Low(900).Swell(0.1f), 0, 0.5f)),
        Recording.Loop("Heartbeat", _ => Beat(92).Add(Beat(74), 0.24f, 0.75f).Drive(3).Add(Take.Silence(0.9f))),
        Recording.Single("Reward", _ => Play((0, 440), (0.09f, 554.4f), (0.18f, 659.3f))),
        Recording.Single("Level", _ => Play((0, 293.7f), (0.12f, 440), (0.24f, 587.3f), (0.36f, 740), (0.36f, 370))),
        Recording.Single("Quest", _ => Play((0, 392), (0.14f, 587.3f))),
        Recording.Single("Failure", _ => Play((0, 311.1f), (0.2f, 233.1f), (0.42f, 174.6f))),
    ];

    /// <summary>A string that was plucked: noise that runs in a circle and loses its sharpness on the way.</summary>
    internal static Take Pluck(float pitch, float seconds, int rate = Take.Standard)
    {
        var made = Take.Silence(seconds, rate);
        var random = new Random((int)pitch);
        // The length of the circle sets the pitch: 44100 / 440 gives 100 samples. A pitch above
        // the rate would leave it empty, and Average would throw.
        var line = new float[(int)(rate / pitch)];
        for (var i = 0; i < line.Length; i++) line[i] = random.NextSingle() * 2 - 1;
        // A constant offset would pass through the averaging below almost unharmed and outlast the
        // tone, so it is taken out first.
        var middle = line.Average();
        for (var i = 0; i < line.Length; i++) line[i] -= middle;
        for (var round = 0; round < 3; round++)
        {
            for (var i = 0; i < line.Length; i++) line[i] = (line[i] + line[(i + 1) % line.Length]) * 0.5f;
        }
        for (var i = 0; i < made.Samples.Length; i++)
        {
            var at = i % line.Length;
            made.Samples[i] = line[at];
            // Averaging neighbours wears down high overtones first. Twice 0.4985 is 0.997, so even
            // the slowest part loses 0.3 % a round, and high strings, which go round more often,
            // die sooner.
            line[at] = (line[at] + line[(at + 1) % line.Length]) * 0.4985f;
        }
        return made.Attack(0.002f);
    }

    /// <summary>
    /// Higher parts are quieter and shorter: 720 Hz with 0.014 s also rings at 1987 Hz for 0.007 s.
    /// </summary>
    internal static Take Tap(int seed, float pitch, float decay) =>
        Take.Struck(0.12f, (pitch, 1, decay), (pitch * 2.76f, 0.35f, decay * 0.5f), (pitch * 5.4f, 0.12f, decay * 0.3f))
            .Add(Take.Noise(0.012f, seed).Middle(2600, 1).Decay(0.002f), 0, 0.35f);

    /// <summary>A laptop plays only the knock, so that has to be there, too.</summary>
    private static Take Beat(float pitch) => Take.Tone(0.3f, t => pitch * (0.8f + 0.5f * MathF.Exp(-t * 30))).Decay(0.06f).Attack(0.01f).Volume(0.35f)
        .Add(Take.Noise(0.2f, (int)pitch).Middle(pitch * 5, 1).Decay(0.035f).Attack(0.006f), 0, 3);

    internal static Take Play(params (float At, float Pitch)[] notes)
    {
        var made = Take.Silence(0.1f);
        // Notes with the same start time sound as a chord, and their order doesn't matter, since
        // Add mixes. The sum may exceed 1 until Finish levels it.
        foreach (var (at, pitch) in notes) made.Add(Pluck(pitch, 1.2f).Decay(0.45f), at, 0.6f);
        return made.Room(0.9f, 0.14f, 3000);
    }
}
