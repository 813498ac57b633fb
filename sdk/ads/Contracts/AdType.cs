namespace Ambervale.AdNetworkSDK;

/// <summary>What kind of advertisement is asked for. Servers and connectors know the numbers.</summary>
public enum AdType
{
    INTERSTITIAL = 0,
    REWARDED = 1,
    BANNER = 2,
    MREC = 3,
}

public enum BannerPosition
{
    TOP_LEFT = 0,
    TOP_CENTER = 1,
    TOP_RIGHT = 2,
    CENTERED = 3,
    CENTER_LEFT = 4,
    CENTER_RIGHT = 5,
    BOTTOM_LEFT = 6,
    BOTTOM_CENTER = 7,
    BOTTOM_RIGHT = 8,
}

/// <summary>How a shown advertisement ended. Only the close button pays.</summary>
public enum ShowCompletionState
{
    SHOW_COMPLETE_BY_CLOSE_BUTTON = 0,
    SHOW_COMPLETE_BY_SKIP_BUTTON = 1,
}
