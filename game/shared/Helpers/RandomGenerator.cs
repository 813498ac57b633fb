using Quarry.Engine;

namespace AV.Q4.Server;

/// <summary>The random source of the rules.</summary>
public interface IRandomGenerator
{
    float GetRandom01();

    float GetRandom(float min, float max);

    /// <summary>The maximum is practically never drawn.</summary>
    int GetRandom(int min, int max);
}

public sealed class RandomGenerator : IRandomGenerator
{
    // The result is never 1, which rounding a double could give: an index made from it would lie outside its list.
    public float GetRandom01() => Luck.Fate.NextSingle();

    public float GetRandom(float min, float max) => (max - min) * GetRandom01() + min;

    public int GetRandom(int min, int max) => (int)(GetRandom01() * (max - min) + min);
}
