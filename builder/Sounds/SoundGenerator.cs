using Quarry.Builder.Packing;
using Quarry.Engine.Sound;

namespace Quarry.Builder.Sounds;

/// <summary>Everything that is heard, until somebody records it. The banks in content/Sounds say what plays when.</summary>
public sealed class SoundGenerator : IGenerator
{
    private static readonly IEnumerable<Recording>[] s_all =
    [
        Steps.All, Guns.All, Blows.All, Voices.All, Things.All, Blasts.All, InterfaceSounds.All, Places.All, Music.All,
    ];

    public IEnumerable<ContentFile> Make() =>
        s_all.SelectMany(a => a).AsParallel().AsOrdered().Select(r => new ContentFile("Sounds/" + r.Name, ".wav", r.Write()));
}

/// <summary>One clip and how it is made: one channel, or left and right.</summary>
internal sealed record Recording(string Name, Func<Take[]> Make)
{
    public byte[] Write()
    {
        var channels = Make();
        var samples = new float[channels.Min(c => c.Samples.Length) * channels.Length];
        for (var i = 0; i < samples.Length; i++) samples[i] = channels[i % channels.Length].Samples[i / channels.Length];
        return WaveFile.Write(samples, channels.Length, channels[0].Rate);
    }

    /// <summary>Several clips of the same thing, numbered from 1, each with a seed of its own.</summary>
    public static IEnumerable<Recording> Several(string name, int count, Func<int, Take> make) =>
        Enumerable.Range(1, count).Select(i => new Recording(name + i, () => [make(Seed(name) + i * 7919).Finish()]));

    public static Recording Single(string name, Func<int, Take> make) => new(name, () => [make(Seed(name)).Finish()]);

    /// <summary>A clip that loops. Its ends are neither cut nor faded, or each round would have a gap.</summary>
    public static Recording Loop(string name, Func<int, Take> make) => new(name, () => [make(Seed(name)).Level()]);

    private static int Seed(string name) => name.Aggregate(17, (seed, letter) => unchecked(seed * 31 + letter) & 0xFFFFFF);
}
