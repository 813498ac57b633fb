using System.Globalization;

namespace Ambervale.AdNetworkSDK.Mraid;

// Names of constants in the page's own script.

public static class MraidStates
{
    public const string LOADING = "mraid.STATES.LOADING";
    public const string DEFAULT = "mraid.STATES.DEFAULT";
    public const string EXPANDED = "mraid.STATES.EXPANDED";
    public const string HIDDEN = "mraid.STATES.HIDDEN";
    public const string RESIZED = "mraid.STATES.RESIZED";
}

public static class MraidPlacementTypes
{
    public const string UNKNOWN = "mraid.PLACEMENT_TYPES.UNKNOWN";
    public const string INLINE = "mraid.PLACEMENT_TYPES.INLINE";
    public const string INTERSTITIAL = "mraid.PLACEMENT_TYPES.INTERSTITIAL";
}

public static class MraidOrientations
{
    public const string LANDSCAPE = "landscape";
    public const string PORTRAIT = "portrait";
    public const string NONE = "none";
}

/// <summary>Scripts by which a page hears what its container is like.</summary>
internal static class MraidEvents
{
    public const string Ready = "bridge.notifyReadyEvent();";

    public const string Supports = "bridge.fireChangeEvent({supports: { sms:false,tel:true,calendar:false,storePicture:true,"
        + "inlineVideo:false,sdk:true}});";

    public static string State(string state) => Change($"state: {state}");

    public static string PlacementType(string type) => Change($"placementType: {type}");

    public static string Orientation(string orientation, bool isLocked) =>
        Change($"currentAppOrientation: {{ orientation: '{orientation}', locked: {Text(isLocked)} }} ");

    public static string CurrentPosition(int x, int y, int width, int height) => Change($"currentPosition: {Area(x, y, width, height)}");

    public static string DefaultPosition(int x, int y, int width, int height) => Change($"defaultPosition: {Area(x, y, width, height)}");

    public static string Expand(JsExpandProperties to) =>
        Change($"expandProperties: {{ width: {to.m_width}, height: {to.m_height}, "
            + $"useCustomClose: {Text(to.m_isUseCustomClose)}, isModal: {Text(to.m_isModal)}}}");

    public static string MaxSize(int width, int height) => Change($"maxSize: {{ width: {width}, height: {height}}}");

    public static string ScreenSize(int width, int height) => Change($"screenSize: {{ width: {width}, height: {height}}}");

    public static string Viewable(bool isViewable) => Change($"viewable: {Text(isViewable)}");

    public static string Rewarded(bool isRewarded) => Change($"rewarded: {Text(isRewarded)}");

    /// <param name="age">Seconds since the position was taken.</param>
    public static string Geolocation(Rest.Geo geo, double age) => Change(string.Create(
        CultureInfo.InvariantCulture,
        $"geoLocation: {{ lat: {geo.lat:F2}, lon: {geo.lon:F2}, type: 1, accuracy: {geo.accuracy:F2}, lastfix: {age:F2}, ipservice: \"unknown\"}}"));

    private static string Change(string what) => $"bridge.fireChangeEvent({{{what}}});";

    private static string Area(int x, int y, int width, int height) => $"{{ x: {x}, y: {y}, width: {width}, height: {height}}}";

    private static string Text(bool value) => value ? "true" : "false";
}
