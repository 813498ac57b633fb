namespace Ambervale.AdNetworkSDK.Rest;

public enum DeviceType
{
    MOBILE_TABLET = 1,
    PERSONAL_COMPUTER = 2,
    CONNECTED_TV = 3,
    PHONE = 4,
    TABLET = 5,
}

public enum ConnectionType
{
    UNKNOWN = 0,
    ETHERNET = 1,
    WIFI = 2,
    CN_UNKNOWN_GENERATION = 3,
    CN_2G = 4,
    CN_3G = 5,
    CN_4G = 6,
}

/// <summary>What the ad server learns about the device. Keys and numbers are those of its protocol.</summary>
public sealed class Device
{
    public Geo geo = new();
    public DeviceType devicetype;
    public string make = "";
    public string model = "";
    public string os = "";
    public string osv = "";
    public int w;
    public int h;
    public string carrier = "";
    public ConnectionType connectiontype;
    public string ifa = "";
}

/// <summary>All zero where the position isn't known.</summary>
public sealed class Geo
{
    public double lat;
    public double lon;
    public double accuracy;
    public double lastFix;
}
