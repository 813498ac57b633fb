using Quarry.Engine;

namespace AV.Q4.Client.Content;

/// <summary>Where the content catalog is.</summary>
public static class ContentConst
{
    public const string CATALOG_FILE_NAME = "catalog_default.json";
    public const string ENV = "prod";

    /// <summary>The first one that answers is used for everything.</summary>
    public static readonly IReadOnlyList<string> domains = ["media.quarry.test", "media-fallback.quarry.test"];

    public static string localStoragePath => Application.DataPath;

    public static string domain => domains[1];

    public static string version => Application.Version.Replace('.', '_');

    /// <summary>Part of the address on every platform.</summary>
    public static string platform => "Android";
}

public static class ProjectConst
{
    public static readonly ScreenOrientation defaultOrientation = ScreenOrientation.Landscape;
}
