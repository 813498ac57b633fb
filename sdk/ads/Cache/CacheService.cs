namespace Ambervale.AdNetworkSDK.Cache;

/// <summary>What the SDK keeps on disk, one instance for each channel.</summary>
public static class CacheService
{
    public static CacheServiceInstance meta { get; private set; } = new("meta");

    public static CacheServiceInstance avad { get; private set; } = new("default");

    public static CacheServiceInstance Of(bool isMeta) => isMeta ? meta : avad;

    /// <summary>The player is the same on both channels.</summary>
    public static User GetUserData() => avad.GetUserData();

    /// <summary>As after a start of the program: what lies on disk stays.</summary>
    internal static void Reset() => (meta, avad) = (new CacheServiceInstance("meta"), new CacheServiceInstance("default"));
}
