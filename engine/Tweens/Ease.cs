namespace Quarry.Engine;

/// <summary>How a change gets under way and comes to rest.</summary>
public enum Ease
{
    /// <summary>Starts fast, ends gently.</summary>
    Out,
    Linear,
    In,
    InOut,

    /// <summary>Goes a little too far and comes back.</summary>
    OutBack,
    InBack,
}

public static class Eases
{
    private const float Overshoot = 1.70158f;

    public static float At(this Ease ease, float t) => ease switch
    {
        Ease.Linear => t,
        Ease.In => t * t,
        Ease.InOut => t < 0.5f ? 2 * t * t : 1 - 2 * (1 - t) * (1 - t),
        Ease.OutBack => 1 - Back(1 - t),
        Ease.InBack => Back(t),
        _ => 1 - (1 - t) * (1 - t),
    };

    private static float Back(float t) => t * t * ((Overshoot + 1) * t - Overshoot);
}
