/*
 * Composes the looping background pieces and a set of short guitar phrases. Piece lays one Pad per
 * chord under random plucked notes and returns two levelled channels, and Drummed can then beat a
 * drum into those same channels. Whatever is mixed into a loop goes in through AddRound, so that
 * tails re-enter at the start. Phrase stands apart: it makes one channel that ends and is finished
 * like an ordinary clip. Takes mixed here must share one rate, since adding copies sample by
 * sample.
 */
namespace Quarry.Builder.Sounds;

/// <summary>Slow chords under single plucked notes. Each piece loops.</summary>
internal static class Music
{
    // Half of the usual rate is enough, since this music has no high tones.
    private const int Rate = 22050;
    private const float Bar = 4.5f;

    // As steps above the ground note, which is D.
    private static readonly int[][] s_road = [[0, 7, 10, 14], [-4, 3, 8, 15], [-2, 5, 10, 14], [-5, 2, 7, 12]];
    /// <summary>
    /// MusicRing passes 110 Hz as its ground, so there these steps count from A. One chord fills
    /// one bar, which makes sixteen of them 72 s.
    /// </summary>
    private static readonly int[][] s_ring =
    [
        [0, 7, 12, 15], [1, 8, 12, 17], [0, 7, 12, 15], [-4, 3, 8, 12],
        [0, 7, 12, 15], [1, 8, 13, 17], [-2, 5, 10, 13], [-4, 3, 8, 15],
        [5, 8, 12, 17], [5, 8, 13, 17], [3, 7, 10, 15], [-4, 3, 8, 12],
        [1, 8, 13, 17], [1, 8, 12, 17], [-5, 2, 7, 11], [-5, 2, 5, 11],
    ];
    private static readonly int[][] s_hunt = [[0, 7], [0, 8], [0, 7], [-2, 5], [0, 7], [1, 8], [-4, 3], [-2, 5]];
    /// <summary>
    /// Keep this in rising order: Phrase walks along the indexes and relies on neighbours being
    /// close in pitch.
    /// </summary>
    private static readonly int[] s_scale = [12, 15, 17, 19, 22, 24, 27];

    public static IEnumerable<Recording> All =>
    [
        new("MusicRoad", () => Piece(s_road, s_scale, 146.8f, 5, notes: 11)),
        new("MusicRing", () => Drummed(Piece(s_ring, s_scale, 110, 9, notes: 72, restFrom: 6), steps: 8)),
        new("MusicHunt", () => Drummed(Piece(s_hunt, s_scale, 146.8f, 13, notes: 10), steps: 16)),
        .. Recording.Several("Phrase", 6, Phrase),
    ];

    /// <param name="restFrom">The first of two bars without notes: ears tire of what never pauses.</param>
    internal static Take[] Piece(int[][] chords, int[] scale, float ground, int seed, int notes, int restFrom = int.MaxValue)
    {
        Take[] sides = [Take.Silence(chords.Length * Bar, Rate), Take.Silence(chords.Length * Bar, Rate)];
        for (var bar = 0; bar < chords.Length; bar++)
        {
            // A pad lasts 1.6 bars and so overlaps the next one; the last runs on into the first
            // bar.
            for (var side = 0; side < 2; side++) sides[side].AddRound(Pad(chords[bar], ground / 2, side), bar * Bar, 0.2f);
        }
        var random = new Random(seed);
        for (var i = 0; i < notes; i++)
        {
            // Spreads the notes evenly, then lets chance round to an eighth of a bar. With 4
            // chords and 11 notes, note 5 falls at 14.55 eighths: a draw of 0.3 gives 14, a draw
            // of 0.6 gives 15.
            var at = MathF.Floor(i * chords.Length * 8f / notes + random.NextSingle()) * Bar / 8;
            // The default restFrom leaves a large negative difference, so no bar rests.
            if ((int)(at / Bar) - restFrom is 0 or 1) continue;
            var (note, place) = (InterfaceSounds.Pluck(Pitch(ground, scale[random.Next(scale.Length)]), 3, Rate).Decay(0.9f).Low(2600), random.NextSingle());
            for (var side = 0; side < 2; side++)
            {
                // Place 0 gives 0.2 and 0.08, place 1 the reverse, and 0.5 gives 0.14 on both
                // sides.
                var volume = 0.2f * (side == 0 ? 1 - place * 0.6f : 0.4f + place * 0.6f);
                sides[side].AddRound(note, at, volume).AddRound(note, at + Bar / 8 * 1.5f, volume * 0.35f).AddRound(note, at + Bar / 8 * 3, volume * 0.14f);
            }
        }
        // One peak for both sides keeps the balance between them.
        var peak = sides.Max(s => s.Samples.Max(Math.Abs));
        return [.. sides.Select(s => s.Volume(0.85f / peak))];
    }

    /// <summary>A few notes on a guitar: a low string, then a walk up and down the scale.</summary>
    private static Take Phrase(int seed)
    {
        var random = new Random(seed);
        var made = InterfaceSounds.Pluck(73.4f, 3, Rate).Volume(0.35f);
        var (step, at) = (random.Next(s_scale.Length), Bar / 8);
        for (var notes = 5 + random.Next(4); notes > 0; notes--)
        {
            made.Add(InterfaceSounds.Pluck(Pitch(146.8f, s_scale[step]), 3, Rate).Decay(0.9f).Low(2600), at, 0.3f + random.NextSingle() * 0.15f);
            // Moves by up to two places or repeats the note; at the ends of the scale it stays
            // inside.
            step = Math.Clamp(step + random.Next(-2, 3), 0, s_scale.Length - 1);
            at += Bar / 8 * (random.Next(4) == 0 ? 2 : 1);
        }
        return made.Room(2, 0.25f, 2000);
    }

    /// <summary>A drum that walks: two beats and a pause.</summary>
    /// <param name="steps">In each bar.</param>
    private static Take[] Drummed(Take[] sides, int steps)
    {
        var beats = (int)MathF.Round(sides[0].Length / Bar * steps);
        for (var i = 0; i < beats; i++)
        {
            // Of sixteen steps, 0, 1, 4, 5, 8, 9, 12 and 13 sound, and 15 leads into the next
            // round.
            if (i % 4 is 2 or 3 && i % 16 != 15) continue;
            var drum = Take.Tone(0.5f, t => 92 + 70 * MathF.Exp(-t * 30), null, Rate).Decay(0.09f)
                .Add(Take.Noise(0.2f, i, Rate).Middle(520, 0.7f).Decay(0.03f), 0, 0.8f);
            foreach (var side in sides) side.AddRound(drum, i * Bar / steps, i % 4 == 0 ? 0.5f : 0.3f);
        }
        // The drums come on top of music already levelled to 0.85, and nothing levels it later;
        // this keeps the sum below 1.
        foreach (var side in sides) side.Drive(1.2f);
        return sides;
    }

    private static float Pitch(float ground, int step) => ground * MathF.Pow(2, step / 12f);

    /// <summary>Each note on two strings that are not quite in tune, all bowed very slowly.</summary>
    private static Take Pad(int[] chord, float ground, int side)
    {
        var seconds = Bar * 1.6f;
        var made = Take.Silence(seconds, Rate);
        foreach (var step in chord)
        {
            var pitch = Pitch(ground, step);
            // The sides are detuned in opposite directions by 0.25 %, so the slow beating differs
            // from ear to ear.
            made.Add(Take.Tone(seconds, _ => pitch, Saw, Rate)).Add(Take.Tone(seconds, _ => pitch * (side == 0 ? 1.0025f : 0.9975f), Saw, Rate));
        }
        return made.Low(t => 600 + 900 * MathF.Sin(MathF.PI * t / seconds)).High(110).Shape(t => MathF.Pow(MathF.Sin(MathF.PI * Math.Min(1, t / seconds)), 1.4f));
    }

    private static float Saw(float x) => x * 2 - 1;
}
