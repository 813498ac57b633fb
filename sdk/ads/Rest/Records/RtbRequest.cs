/*
 * Shapes the bodies that RequestFactory fills and RequestHelper writes as JSON. The type parameter
 * of RtbRequest picks the kind of place, so a request for a banner alone has no video field at all
 * instead of an empty one.
 */
using Newtonsoft.Json;

namespace Ambervale.AdNetworkSDK.Rest;

/// <summary>Offers places for advertisements to whoever bids most.</summary>
public sealed class RtbRequest<TImp> where TImp : Imp
{
    public string id = "";
    public List<TImp> imp = [];
    public App app = new();
    public Device device = new();
    public User user = new();
    public int test;
}

public sealed class App
{
    public string id = "";
    public string name = "";
    public string bundle = "";
}

/// <summary>One place for an advertisement. What it can show follows behind.</summary>
public class Imp
{
    /// <summary>
    /// Json.NET writes low orders first and treats members without one as -1. At -4 these fields
    /// therefore come before the video and banner of the derived classes.
    /// </summary>
    [JsonProperty(Order = -4)] public string id = "";
    /// <summary>
    /// 0 for a banner, 1 for the other kinds.
    /// </summary>
    [JsonProperty(Order = -4)] public int instl;
    [JsonProperty(Order = -4)] public string displaymanager = "";
    [JsonProperty(Order = -4)] public string displaymanagerver = "";
}

public sealed class ImpBanner : Imp
{
    public Banner banner = new();
}

public sealed class ImpVideo : Imp
{
    public Video video = new();
}

public sealed class ImpVideoBanner : Imp
{
    public Video video = new();
    public Banner banner = new();
}

public sealed class Video
{
    public List<string> mimes = [];
    public int w;
    public int h;
    public Ext ext = new();
}

public sealed class Banner
{
    public List<string> mimes = [];
    public List<int> api = [];
    public int w;
    public int h;
    public Ext ext = new();
}

public sealed class Ext
{
    public int rewarded;
}

/// <summary>Introduces the device and its user.</summary>
public sealed class UserInfoRequest
{
    public Device device = new();
    public User user = new();
}
