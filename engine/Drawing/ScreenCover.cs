namespace Quarry.Engine.Drawing;

/// <summary>
/// Put this on an object that fills the screen and lets nothing through, such as a film. While there is one, the world
/// behind it isn't drawn.
/// </summary>
public sealed class ScreenCover : Component
{
    private static int s_count;

    internal static bool IsThere => s_count > 0;

    internal static void Reset() => s_count = 0;

    protected override void OnEnable() => s_count++;

    protected override void OnDisable() => s_count--;
}
