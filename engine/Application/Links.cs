using System.ComponentModel;
using System.Diagnostics;

namespace Quarry.Engine;

public static partial class Application
{
    /// <summary>
    /// Hides the output of the system's launcher: where there is no browser it prints the address, which may let its
    /// reader into the player's account.
    /// </summary>
    private const string QuietLauncher = "exec xdg-open \"$0\" >/dev/null 2>&1";

    private static readonly TimeSpan s_launcherPatience = TimeSpan.FromSeconds(3);

    /// <summary>The link that the program was opened with; null when the player just started it.</summary>
    public static string? OpeningUrl { get; set; }

    /// <summary>
    /// Opens a web page in the player's browser. Links also come from servers and advertisements, so only web addresses
    /// are handed to the system. The log names only their host, since some links sign their reader in to the player's
    /// account. False if this is no web address, or if there is no browser.
    /// </summary>
    public static bool OpenUrl(string url)
    {
        var isOpened = Start(url, out var launcher);
        launcher?.Dispose();
        return isOpened;
    }

    /// <summary>As <see cref="OpenUrl"/>, but also returns false if the system's launcher starts and then finds no browser.</summary>
    public static async Task<bool> TryOpenUrl(string url)
    {
        if (!Start(url, out var launcher)) return false;
        if (launcher == null) return true;
        using (launcher)
        {
            // A launcher without a browser says so soon; others may stay as long as their browser does.
            await Task.WhenAny(launcher.WaitForExitAsync(), Task.Delay(s_launcherPatience));
            return !launcher.HasExited || launcher.ExitCode == 0;
        }
    }

    private static bool Start(string url, out Process? launcher)
    {
        launcher = null;
        if (!Uri.TryCreate(url, UriKind.Absolute, out var uri) || uri.Scheme is not ("http" or "https"))
        {
            EngineLog.Warning($"A link that begins with \"{uri?.Scheme}\" is no web address.");
            return false;
        }
        EngineLog.Info($"Opens a page of {uri.Host}");
        try
        {
            // Pages of the game's own hosts are opened at the address of the local servers.
            var address = Net.HostMap.Resolve(uri).Uri.AbsoluteUri;
            launcher = Process.Start(OperatingSystem.IsLinux()
                ? new ProcessStartInfo("/bin/sh", ["-c", QuietLauncher, address])
                : new ProcessStartInfo(address) { UseShellExecute = true });
            return true;
        }
        catch (Exception e) when (e is Win32Exception or InvalidOperationException)
        {
            EngineLog.Warning($"There is no browser to show a page of {uri.Host}");
            return false;
        }
    }
}
