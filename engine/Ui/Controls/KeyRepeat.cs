namespace Quarry.Engine.Ui;

/// <summary>A held key counts again and again, as people know it from typing.</summary>
internal static class KeyRepeat
{
    private const double FirstWait = 0.4;
    private const double NextWait = 0.035;

    private static Key s_key;
    private static double s_next;

    /// <summary>Stops the repeats of the key that is held now, since the player pressed it for something else.</summary>
    public static void Forget() => s_key = default;

    public static bool Fires(Key key, double every = NextWait)
    {
        if (Input.WentDown(key))
        {
            (s_key, s_next) = (key, Time.RealNow + FirstWait);
            return true;
        }
        if (s_key != key || !Input.IsHeld(key) || Time.RealNow < s_next) return false;
        s_next = Time.RealNow + every;
        return true;
    }
}
