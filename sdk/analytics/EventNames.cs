namespace Ambervale.Analytics;

/// <summary>Events that the library itself understands, whoever logs them.</summary>
public static class SystemEventTypes
{
    public const string APP_LAUNCH = "app_launch";
    public const string APP_DISABLE = "app_disable";
    public const string APP_ENABLE = "app_enable";
    public const string APP_EXIT = "app_exit";
    public const string APP_CRASH = "app_crash";
    public const string APP_IAP = "app_iap";
    public const string INSTALL = "install";
    public const string PROPERTIES = "properties";

    internal static readonly HashSet<string> All = [APP_LAUNCH, APP_DISABLE, APP_ENABLE, APP_EXIT, APP_CRASH, APP_IAP, INSTALL, PROPERTIES];
}

/// <summary>Messages for the attribution connector that travel as events and are never stored.</summary>
internal static class AVAnalyticsAttributionInternalMessageType
{
    public const string INIT_ATTRIBUTION = "INIT_ATTRIBUTION";
    public const string ATTRIBUTION_CONVERSION_DATA_RECEIVED = "ATTRIBUTION_CONVERSION_DATA_RECEIVED";
    public const string ATTRIBUTION_CONVERSION_DATA_FAIL = "ATTRIBUTION_CONVERSION_DATA_FAIL";
    public const string ATTRIBUTION_APP_OPEN_ATTRIBUTION_DATA_RECEIVED = "ATTRIBUTION_APP_OPEN_ATTRIBUTION_DATA_RECEIVED";
    public const string ATTRIBUTION_APP_OPEN_ATTRIBUTION_DATA_FAIL = "ATTRIBUTION_APP_OPEN_ATTRIBUTION_DATA_FAIL";

    public static readonly HashSet<string> All =
    [
        INIT_ATTRIBUTION, ATTRIBUTION_CONVERSION_DATA_RECEIVED, ATTRIBUTION_CONVERSION_DATA_FAIL,
        ATTRIBUTION_APP_OPEN_ATTRIBUTION_DATA_RECEIVED, ATTRIBUTION_APP_OPEN_ATTRIBUTION_DATA_FAIL,
    ];
}
