namespace Ambervale.AdNetworkSDK;

public static class AdNetworkConnectorConstants
{
    /// <summary>The id of the SDK's own connectors, by which every channel knows its first one.</summary>
    public const string SDK_ID = "StravaneSDK";

    /// <summary>What the SDK's own connectors can show.</summary>
    public static readonly IReadOnlyList<AdType> AVAILABLE_AD_TYPES = [AdType.INTERSTITIAL, AdType.REWARDED, AdType.BANNER];
}
