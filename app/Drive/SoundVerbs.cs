using Quarry.Engine;
using Quarry.Engine.Sound;

namespace Quarry.App.Drive;

/// <summary>Lines that check which sounds were played, and that measure how loud sounds are.</summary>
internal static class SoundVerbs
{
    private const float HighestPeak = -1;

    private static readonly Dictionary<string, int> s_heard = [];

    public static void Add(ScriptRunner runner, string folder)
    {
        SoundOutput.Heard += name => s_heard[name] = s_heard.GetValueOrDefault(name) + 1;
        runner.Add("heard", Heard);
        runner.Add("record", line => Record(line, folder));
        runner.Add("sounds", PrintHeard);
        runner.Add("loudness", PrintLoudness);
    }

    /// <summary>heard SOUND [SECONDS]: since the last line that asked for it, or within so long.</summary>
    private static IEnumerable<bool> Heard(ScriptLine line)
    {
        for (var left = line.Count > 1 ? line.Amount(1) : 0; !s_heard.Remove(line.Value(0)); left -= ScriptRunner.FrameTime)
        {
            if (left <= 0) throw new ScriptFailure("it wasn't heard");
            yield return true;
        }
    }

    /// <summary>
    /// record: from here on; record NAME: up to here, with its loudness; record NAME MIN MAX: and it must be that loud as
    /// a whole, without peaks that clip in players' loudspeakers.
    /// </summary>
    private static IEnumerable<bool> Record(ScriptLine line, string folder)
    {
        if (SoundOutput.Recording is not { } recording)
        {
            SoundOutput.Recording = new SoundRecording();
            return [];
        }
        SoundOutput.Recording = null;
        Directory.CreateDirectory(folder);
        File.WriteAllBytes(Path.Combine(folder, line.Value(0) + ".wav"), WaveFile.Write(recording.Samples, 2, SoundRecording.Rate));
        var (whole, peak) = (Loudness.OfWhole(recording.Samples, 2, SoundRecording.Rate), Loudness.PeakOf(recording.Samples, 2));
        Console.WriteLine($"{line.Value(0)}: {whole:0.0} LUFS, peak {peak:0.0} dB, {recording.Samples.Count(s => Math.Abs(s) >= 1)} samples cut off; "
            + $"loudest moment {Describe(recording.Samples, 2, SoundRecording.Rate)}");
        if (line.Count > 1 && (whole < line.Amount(1) || whole > line.Amount(2))) throw new ScriptFailure($"it was {whole:0.0} LUFS loud");
        if (line.Count > 1 && peak > HighestPeak) throw new ScriptFailure($"its peak was {peak:0.0} dB");
        return [];
    }

    /// <summary>sounds: prints the sounds that were played and that no line "heard" has asked for yet.</summary>
    private static IEnumerable<bool> PrintHeard(ScriptLine line)
    {
        foreach (var (name, count) in s_heard.OrderBy(h => h.Key, StringComparer.Ordinal)) Console.WriteLine($"{count,4} {name}");
        s_heard.Clear();
        return [];
    }

    /// <summary>loudness [START]: of each clip whose name begins so.</summary>
    private static IEnumerable<bool> PrintLoudness(ScriptLine line)
    {
        var start = "Sounds/" + (line.Count > 0 ? line.Value(0) : "");
        foreach (var address in Assets.Catalogs.SelectMany(c => c.Assets).Select(a => a.Address)
            .Where(a => a.StartsWith(start, StringComparison.Ordinal)).Distinct())
        {
            if (Assets.Load<AudioClip>(address) is { } clip)
            {
                Console.WriteLine($"{clip.Name,-16} {clip.Length,5:0.00} s  {Describe(clip.GetSamples(), clip.Channels, clip.Rate)}");
            }
        }
        return [];
    }

    private static string Describe(IReadOnlyList<float> samples, int channels, int rate)
    {
        var (all, small) = (Loudness.Of(samples, channels, rate), Loudness.Of(samples, channels, rate, smallSpeakers: true));
        return $"{all:0.0} LUFS, {small:0.0} from small loudspeakers";
    }
}
