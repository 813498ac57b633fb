/*
 * Holds the authored ids and keys by which outside services recognise the game, and picks the
 * right one of a platform pair. The mediation and adPlacement properties and CreateDMPConfig make
 * that choice at the moment they are asked; the two stravane keys have no such chooser, so their
 * reader must decide. AnalyticsMediator starts AVAnalytics with CreateDMPConfig, and the
 * attribution adapter reads attributionDevKey, which is one for all platforms.
 */
using Ambervale.Analytics;
using Quarry.Engine;

namespace AV.Q4.Client;

/// <summary>How the services outside know this game. Phones of the one maker have ids of their own; everything else uses the others.</summary>
public sealed class ExternalServicesConfig : DataAsset
{
    [Authored] public MetaSettings metaSettings { get; private set; } = new();

    [Authored(Meaning = "The game's key at the ad server")] public string stravaneAndroidKey { get; private set; } = "";

    [Authored] public string stravaneIosKey { get; private set; } = "";

    [Authored] public MediationSettings mediationAndroid { get; private set; } = new();

    [Authored] public MediationSettings mediationIOS { get; private set; } = new();

    [Authored] public string appStoreId { get; private set; } = "";

    [Authored(Meaning = "The game's key at the analytics server")] public string dmpAnalyticsAndroid { get; private set; } = "";

    [Authored] public string dmpAnalyticsIos { get; private set; } = "";

    [Authored(Meaning = "22 letters and digits")] public string attributionDevKey { get; private set; } = "";

    /// <summary>
    /// A desktop run is not iOS either, so it gets mediationAndroid.
    /// </summary>
    public MediationSettings mediation => OperatingSystem.IsIOS() ? mediationIOS : mediationAndroid;

    /// <summary>
    /// Builds a new object at each call, with the service's own logging turned off.
    /// </summary>
    public AVAnalyticsConfig CreateDMPConfig() => new()
    {
        LogLevel = LogLevel.OFF,
        ApiKey = OperatingSystem.IsIOS() ? dmpAnalyticsIos : dmpAnalyticsAndroid,
    };
}

/// <summary>How the hub knows this game.</summary>
public sealed class MetaSettings : IAuthoredRecord
{
    [Authored] public string gameId { get; private set; } = "";

    [Authored] public string adPlacementAndroid { get; private set; } = "";

    [Authored] public string adPlacementIOS { get; private set; } = "";

    public string adPlacement => OperatingSystem.IsIOS() ? adPlacementIOS : adPlacementAndroid;
}

/// <summary>Where the game shows advertisements that pay the player.</summary>
public sealed class MediationSettings : IAuthoredRecord
{
    /// <summary>
    /// Empty rather than null until authored, so a check for a missing id has to look for an empty
    /// string.
    /// </summary>
    [Authored] public string rewardedPlacementName { get; private set; } = "";

    [Authored] public string rewardedPlacementId { get; private set; } = "";
}
