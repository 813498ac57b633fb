namespace Quarry.App.Pages;

/// <summary>Finds a browser of this machine that can draw without a window. QUARRY_BROWSER names another one.</summary>
internal static class InstalledBrowser
{
    private static readonly string[] s_linux =
        ["chromium-headless-shell", "chromium", "chromium-browser", "google-chrome", "google-chrome-stable", "microsoft-edge"];

    private static readonly string[] s_windows = ["Microsoft/Edge/Application/msedge.exe", "Google/Chrome/Application/chrome.exe"];

    private static readonly string[] s_mac =
    [
        "/Applications/Google Chrome.app/Contents/MacOS/Google Chrome",
        "/Applications/Microsoft Edge.app/Contents/MacOS/Microsoft Edge",
        "/Applications/Chromium.app/Contents/MacOS/Chromium",
    ];

    /// <summary>Null where there is none.</summary>
    public static string? Find()
    {
        var named = Environment.GetEnvironmentVariable("QUARRY_BROWSER");
        return (string.IsNullOrEmpty(named) ? Candidates() : Named(named)).FirstOrDefault(File.Exists);
    }

    private static IEnumerable<string> Candidates()
    {
        if (OperatingSystem.IsMacOS()) return s_mac;
        if (!OperatingSystem.IsWindows()) return s_linux.SelectMany(Named);
        Environment.SpecialFolder[] programs =
            [Environment.SpecialFolder.ProgramFilesX86, Environment.SpecialFolder.ProgramFiles, Environment.SpecialFolder.LocalApplicationData];
        return from browser in s_windows from folder in programs select Path.Combine(Environment.GetFolderPath(folder), browser);
    }

    /// <summary>A path, or a name that the system's own search finds.</summary>
    private static IEnumerable<string> Named(string name) =>
        (Environment.GetEnvironmentVariable("PATH") ?? "").Split(Path.PathSeparator).Select(folder => Path.Combine(folder, name));
}
