namespace Ambervale.Analytics;

/// <summary>How the names of files and preferences begin, for each of the two instances.</summary>
internal static class ResourcePaths
{
    public const string DEFAULT_STORAGE_NAME_PREFIX = "default";
    public const string META_STORAGE_NAME_PREFIX = "meta";
}
