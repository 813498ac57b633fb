namespace Quarry.Engine;

/// <summary>
/// Where everything that happens by chance is drawn from. Players never get the same game twice; a played script sets a seed,
/// and so repeats itself. Secrets don't come from here: they must not be guessed.
/// </summary>
public static class Luck
{
    private static int? s_seed;
    private static Random? s_fate;
    private static Random? s_looks;

    /// <summary>For what the player gets, and for how everybody moves and fights.</summary>
    public static Random Fate => Of(s_fate);

    /// <summary>For what only decorates, such as sparks and pitches. However often it is drawn from, fights stay the same.</summary>
    public static Random Looks => Of(s_looks);

    /// <summary>From now on, the same seed gives the same draws on the main thread.</summary>
    public static void Repeat(int seed) => (s_seed, s_fate, s_looks) = (seed, new Random(seed), new Random(~seed));

    /// <summary>For work that goes on beside the main thread, such as a server's: it draws from a source of its own.</summary>
    public static Random Apart() => s_seed is { } seed ? new Random(seed) : Random.Shared;

    internal static void Reset() => (s_seed, s_fate, s_looks) = (null, null, null);

    // A source with a seed can't be shared by threads, nor would they come to it in the same order each time.
    private static Random Of(Random? repeated) => repeated != null && MainThread.IsCurrent ? repeated : Random.Shared;
}
