/*
 * Makes the hub's music and effects as labelled wave files. Make is a lazy iterator: it yields the
 * music first and then each effect, and Write computes the samples at the moment a file is asked
 * for. The music comes from Music.Piece with the chords and scale kept here. The effects combine
 * plucks and taps from InterfaceSounds with the local Sweep, Flutter and Glass.
 */
using Quarry.Builder.Packing;

namespace Quarry.Builder.Sounds;

/// <summary>The hub's own sounds: brighter than the game's, since nobody is hunted there. Its config "soundEvents" says when each is played.</summary>
public sealed class HubSoundGenerator : IGenerator
{
    // Calm chords, as steps above the note D.
    private static readonly int[][] s_chords =
    [
        [0, 7, 11, 16], [5, 9, 12, 16], [-3, 4, 7, 12], [-5, 2, 7, 11],
        [0, 7, 11, 16], [-7, 5, 9, 12], [-3, 4, 12, 16], [-5, 2, 9, 14],
        [2, 5, 9, 12], [-5, 2, 7, 11], [-3, 4, 7, 12], [-7, 0, 5, 9],
        [5, 9, 12, 16], [-5, 2, 7, 14], [0, 4, 7, 11], [-5, 2, 9, 12],
    ];
    /// <summary>
    /// Piece picks from these at random without looking at the chord, so each step has to sound
    /// well over all the chords above. Counted from 146.8 Hz, they reach from 293.6 Hz (12) to
    /// about 740 Hz (28).
    /// </summary>
    private static readonly int[] s_scale = [12, 14, 16, 19, 21, 24, 26, 28];

    public IEnumerable<ContentFile> Make()
    {
        // Piece returns two channels that are already levelled and run in a circle, so they go
        // straight into a Recording; Single would trim and fade the ends. Sixteen chords of 4.5 s
        // make 72 s, and bars 7 and 8, counted from 0, have no new notes.
        yield return Write(new Recording("hub_music", () => Music.Piece(s_chords, s_scale, 146.8f, 21, notes: 100, restFrom: 7)), "__meta__music");
        foreach (var sound in Sounds()) yield return Write(sound, "__meta__sounds");
    }

    private static ContentFile Write(Recording recording, string label) =>
        new("Hub/Sounds/" + recording.Name, ".wav", recording.Write(), Labels: [label]);

    /// <summary>
    /// Entries that ignore the seed still come out the same each time, because Pluck takes its seed
    /// from the pitch.
    /// </summary>
    private static IEnumerable<Recording> Sounds() =>
    [
        Recording.Single("hub_open", _ => InterfaceSounds.Play((0, 293.7f), (0.07f, 440), (0.14f, 587.3f), (0.21f, 740), (0.3f, 880))),
        Recording.Single("hub_popup", seed => Sweep(seed, 0.16f, 900, 3800).Add(InterfaceSounds.Tap(seed, 660, 0.012f), 0.03f, 0.7f)),
        Recording.Single("hub_tap", seed => InterfaceSounds.Tap(seed, 840, 0.016f).Add(InterfaceSounds.Pluck(587.3f, 0.4f).Decay(0.07f), 0, 0.5f)),
        Recording.Single("hub_reward", _ => InterfaceSounds.Play((0, 587.3f), (0.07f, 740), (0.14f, 880))),
        Recording.Single("hub_box", _ => InterfaceSounds.Play((0, 440), (0.1f, 659.3f))),
        Recording.Single("hub_level", _ => InterfaceSounds.Play((0, 293.7f), (0.1f, 370), (0.2f, 440), (0.3f, 587.3f), (0.3f, 740), (0.3f, 146.8f))),
        Recording.Single("hub_tickets", Flutter),
        Recording.Single("hub_card", seed => Sweep(seed, 0.11f, 1600, 900)),
        Recording.Single("hub_flip", seed => Sweep(seed, 0.13f, 700, 5200).Add(InterfaceSounds.Tap(seed, 520, 0.01f), 0.1f, 0.8f)),
        Recording.Single("hub_merge", seed => Sweep(seed, 0.4f, 400, 4000).Add(Glass(seed, 587.3f), 0.36f).Add(Glass(seed, 880), 0.4f, 0.7f)),
        Recording.Single("hub_chest", seed => Take.Noise(0.9f, seed).Low(t => 160 + 500 * t).Swell(0.8f).Volume(0.9f)
            .Add(Glass(seed, 440), 0.75f).Add(Glass(seed + 1, 659.3f), 0.79f, 0.8f).Add(Glass(seed + 2, 987.8f), 0.86f, 0.6f)),
        Recording.Single("hub_special", seed => InterfaceSounds.Play((0, 587.3f), (0.09f, 880), (0.18f, 1174.7f)).Add(Glass(seed, 1174.7f), 0.2f, 0.4f)),
    ];

    /// <summary>Air that gets out of something's way.</summary>
    private static Take Sweep(int seed, float seconds, float from, float to) =>
        Take.Noise(seconds, seed).Middle(t => from + (to - from) * t / seconds, 1).Swell(0.4f).Volume(0.55f);

    /// <summary>A handful of paper in flight.</summary>
    private static Take Flutter(int seed)
    {
        var made = Take.Silence(0.1f);
        // Each sweep lasts 0.06 s and the next starts after 0.055 s, so they just touch. The start
        // pitch rises from 1400 to 2680 Hz while the volume falls from 0.9 to 0.34. Add stretches
        // the short silence to about 0.5 s.
        for (var i = 0; i < 9; i++) made.Add(Sweep(seed + i, 0.06f, 1400 + i * 160, 2600), i * 0.055f, 0.9f - i * 0.07f);
        return made;
    }

    /// <summary>A crystal that was struck.</summary>
    private static Take Glass(int seed, float pitch) =>
        Take.Struck(1.1f, (pitch, 1, 0.28f), (pitch * 2.32f, 0.5f, 0.16f), (pitch * 4.25f, 0.3f, 0.09f), (pitch * 6.63f, 0.15f, 0.05f))
            .Add(Take.Noise(0.03f, seed).Middle(5200, 1).Decay(0.006f), 0, 0.5f);
}
