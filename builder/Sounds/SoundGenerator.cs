using Quarry.Builder.Packing;

namespace Quarry.Builder.Sounds;

/// <summary>Everything that is heard, until somebody records it. The banks in content/Sounds say what plays when.</summary>
public sealed class SoundGenerator : IGenerator
{
    private static readonly IEnumerable<Recording>[] s_all =
    [
        Steps.All, Guns.All, Blows.All, Voices.All, Things.All, Blasts.All, InterfaceSounds.All, Places.All, Music.All,
    ];

    public IEnumerable<ContentFile> Make() =>
        s_all.SelectMany(a => a).AsParallel().AsOrdered().Select(r => new ContentFile("Sounds/" + r.Name, ".wav", WaveFile.Write(r.Make())));
}

/// <summary>One clip and how it is made: one channel, or left and right.</summary>
internal sealed record Recording(string Name, Func<Take[]> Make)
{
    /// <summary>Several clips of the same thing, numbered from 1, each with a seed of its own.</summary>
    public static IEnumerable<Recording> Several(string name, int count, Func<int, Take> make) =>
        Enumerable.Range(1, count).Select(i => new Recording(name + i, () => [make(Seed(name) + i * 7919).Finish()]));

    public static Recording Single(string name, Func<int, Take> make) => new(name, () => [make(Seed(name)).Finish()]);

    private static int Seed(string name) => name.Aggregate(17, (seed, letter) => unchecked(seed * 31 + letter) & 0xFFFFFF);
}
