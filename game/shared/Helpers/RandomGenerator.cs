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
    // Never 1, which the rounding of a double could give: an index would fall out of its list.
    public float GetRandom01() => Luck.Fate.NextSingle();

    public float GetRandom(float min, float max) => (max - min) * GetRandom01() + min;

    public int GetRandom(int min, int max) => (int)(GetRandom01() * (max - min) + min);
}
