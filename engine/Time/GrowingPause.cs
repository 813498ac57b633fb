namespace Quarry.Engine;

/// <summary>Between the tries of something that can fail for long: short at first, so that a hiccup costs nothing, then longer.</summary>
/// <param name="shortest">Seconds.</param>
/// <param name="longest">Seconds.</param>
public sealed class GrowingPause(float shortest, float longest)
{
    private int m_failures;

    public Task Wait() => Engine.Wait.RealSeconds(MathF.Min(shortest * MathF.Pow(2, m_failures++), longest));

    /// <summary>Call it after a success: the next failure then begins with a short pause again.</summary>
    public void Reset() => m_failures = 0;
}
