using Quarry.Engine;

namespace Ambervale.AdNetworkSDK.Player;

/// <summary>Gives the screen back as it was before an advertisement.</summary>
public static class ScreenHelper
{
    private static ScreenOrientation m_orientation;

    public static void LockScreenOrientation() => m_orientation = Screen.Orientation;

    public static void UnlockScreenOrientation() => Screen.Orientation = m_orientation;
}
