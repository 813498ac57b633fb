/*
 * Builds the file names of content bundles from a name, a version and a platform. For example
 * "ui", "3" and Android give the id "ui.3.android", the file "ui.3.android.bundle" and the
 * revision file "ui.3.android.bundle.revision".
 */
namespace AV.BuildUtils;

public enum BuildPlatform
{
    Android,
    IPhonePlayer,
    WindowsPlayer,
    OSXPlayer,
    LinuxPlayer,
    Browser,
}

/// <summary>Names of content bundles for each platform.</summary>
public static class BundlesUtils
{
    private const string Extension = ".bundle";

    /// <summary>
    /// Linux is the fallback: a system that none of the checks recognizes counts as Linux.
    /// </summary>
    private static BuildPlatform Current =>
        OperatingSystem.IsAndroid() ? BuildPlatform.Android
        : OperatingSystem.IsIOS() ? BuildPlatform.IPhonePlayer
        : OperatingSystem.IsWindows() ? BuildPlatform.WindowsPlayer
        : OperatingSystem.IsMacOS() ? BuildPlatform.OSXPlayer
        : OperatingSystem.IsBrowser() ? BuildPlatform.Browser
        : BuildPlatform.LinuxPlayer;

    /// <summary>
    /// The three desktop systems share one name and so the same bundle names. Browser has none and
    /// ends in the exception.
    /// </summary>
    public static string PlatformString(BuildPlatform platform) => platform switch
    {
        BuildPlatform.Android => "android",
        BuildPlatform.IPhonePlayer => "ios",
        BuildPlatform.WindowsPlayer or BuildPlatform.OSXPlayer or BuildPlatform.LinuxPlayer => "pc",
        _ => throw new NotSupportedException($"platform={Current}"),
    };

    public static string MakeBundleFileId(string name, string version, BuildPlatform platform) => $"{name}.{version}.{PlatformString(platform)}";

    public static string MakeBundleFileName(string name, string version, BuildPlatform platform) =>
        MakeBundleFileId(name, version, platform) + Extension;

    public static string MakeRevisionFileName(string bundleFileName) => $"{bundleFileName}.revision";
}
