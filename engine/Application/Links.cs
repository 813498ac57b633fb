using System.ComponentModel;
using System.Diagnostics;

namespace Quarry.Engine;

public static partial class Application
{
    /// <summary>The link that the program was opened with; null when the player just started it.</summary>
    public static string? OpeningUrl { get; set; }

    /// <summary>
    /// Opens a web page in the player's browser. Links come from servers and advertisements, so nothing but web addresses is
    /// handed to the system. Some let whoever has them into the player's account, so logs name no more than their host.
    /// False where it isn't one, or where there is no browser.
    /// </summary>
    public static bool OpenUrl(string url)
    {
        if (!Uri.TryCreate(url, UriKind.Absolute, out var uri) || uri.Scheme is not ("http" or "https"))
        {
            EngineLog.Warning($"A link that begins with \"{uri?.Scheme}\" is no web address.");
            return false;
        }
        EngineLog.Info($"Opens a page of {uri.Host}");
        try
        {
            // Pages of our own servers are where their other answers come from, too.
            using var browser = Process.Start(new ProcessStartInfo(Net.HostMap.Resolve(uri).Uri.AbsoluteUri) { UseShellExecute = true });
            return true;
        }
        catch (Exception e) when (e is Win32Exception or InvalidOperationException)
        {
            EngineLog.Warning($"There is no browser to show a page of {uri.Host}");
            return false;
        }
    }
}
