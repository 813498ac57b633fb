namespace Ambervale.Analytics;

/// <summary>How files and preferences of the two instances begin.</summary>
internal static class ResourcePaths
{
    public const string DEFAULT_STORAGE_NAME_PREFIX = "default";
    public const string META_STORAGE_NAME_PREFIX = "meta";
}
