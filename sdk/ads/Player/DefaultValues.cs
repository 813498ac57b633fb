using System.Numerics;

namespace Ambervale.AdNetworkSDK.Player;

/// <summary>The SDK's numbers, and where the two bars of a film lie: corners as shares of the screen.</summary>
internal static class DefaultValues
{
    /// <summary>Advertisements of one kind to keep ready, until a bid says otherwise.</summary>
    public const int CACHE_SIZE_START = 3;

    public const int CACHE_SIZE_MAX = 10;

    /// <summary>Seconds until a kept advertisement is too old.</summary>
    public const int CACHE_TIMEOUT = 86400;

    /// <summary>Seconds to wait before asking again when nobody has bid.</summary>
    public const int REQ_TIMEOUT = 5;

    /// <summary>Seconds until the bars leave the picture.</summary>
    public const float CLOSE_UI_DELAY = 2;

    private const float LEFT = 0.05f;
    private const float RIGHT = 0.95f;

    public static Vector2 BotContainerAnchorMinStart(bool isPortrait) => new(LEFT, isPortrait ? 0 : 0.025f);

    public static Vector2 BotContainerAnchorMaxStart(bool isPortrait) => new(RIGHT, isPortrait ? 0.1f : 0.15f);

    /// <summary>Below the picture.</summary>
    public static Vector2 BotContainerAnchorMinEnd(bool isPortrait) => new(LEFT, isPortrait ? -0.1f : -0.15f);

    public static Vector2 TopContainerAnchorMinStart(bool isPortrait) => new(LEFT, isPortrait ? 0.9f : 0.875f);

    public static Vector2 TopContainerAnchorMaxStart(bool isPortrait) => new(RIGHT, 1);

    /// <summary>Above the picture.</summary>
    public static Vector2 TopContainerAnchorMinEnd(bool isPortrait) => new(LEFT, 1);
}
