using System.Diagnostics;
using System.Globalization;
using PuppeteerSharp;
using PuppeteerSharp.Transport;
using Quarry.Engine;
using Quarry.Engine.Drawing;

namespace Quarry.App.Pages;

/// <summary>
/// The one browser that draws pages for the game. It starts for the first page and ends with the last; it also ends by itself when
/// the game is gone, since it is led through a pipe. All calls are good for any thread.
/// </summary>
internal static class Browser
{
    /// <summary>Bytes for one process of the browser. Usual pages take a tenth of it.</summary>
    private const long MostMemory = 1 << 30;

    private static readonly TimeSpan s_patience = TimeSpan.FromSeconds(10);
    private static readonly TimeSpan s_betweenLooks = TimeSpan.FromSeconds(3);

    private static readonly Lock s_lock = new();

    private static Task<Run>? s_run;
    private static Task s_ending = Task.CompletedTask;
    private static int s_pages;

    /// <summary>
    /// Starts the browser if necessary and opens a context in it. The caller must pass that to <see cref="Close"/> in the
    /// end.
    /// </summary>
    public static async Task<IBrowserContext> Open(string program)
    {
        Task<Run> run;
        lock (s_lock)
        {
            s_pages++;
            if (s_run is { IsCompletedSuccessfully: true, Result.Browser.IsConnected: false }) End();
            run = s_run ??= Start(program);
        }
        try
        {
            return await (await run).Browser.CreateBrowserContextAsync();
        }
        catch
        {
            await Close(null);
            throw;
        }
    }

    public static async Task Close(IBrowserContext? context)
    {
        try
        {
            if (context != null) await context.CloseAsync();
        }
        catch (Exception)
        {
            // The browser has ended already, which the library reports by many kinds of exceptions.
        }
        lock (s_lock)
        {
            // A browser that didn't start wouldn't the next time either. The failure is kept, so that nobody waits for it again.
            if (--s_pages == 0 && s_run is not { IsFaulted: true }) End();
        }
    }

    /// <summary>Called when the game ends: stops the browser and deletes its folder.</summary>
    public static void Shutdown()
    {
        Task ended;
        lock (s_lock) ended = End();
        // Without this wait the browser would end all the same, but the game couldn't delete the browser's folder before the next start.
        ended.Wait(TimeSpan.FromSeconds(2));
    }

    /// <summary>Kills the browser as if it had crashed, for scripts that test what the game does then.</summary>
    public static void Kill()
    {
        lock (s_lock)
        {
            if (s_run is { IsCompletedSuccessfully: true, Result.Pipe: { } pipe }) pipe.Kill();
        }
    }

    /// <summary>Deletes the browser folders of earlier runs that were killed before they could do so.</summary>
    public static void DeleteOldProfiles() => Delete(Profiles);

    private static string Profiles => Path.Combine(Application.DataPath, "browser");

    /// <summary>
    /// The browser draws each picture as large as the virtual screen, and shrinks it for a smaller window. Where that takes the game's
    /// processor, it draws them in the size of the window that it was started in. Rounded down, or each would have a row too many.
    /// </summary>
    private static string[] Size => Gpu.Current.Facts.DrawsOnProcessor && Screen.PixelsPerUnit < 1
        ? [string.Create(CultureInfo.InvariantCulture, $"--force-device-scale-factor={Math.Floor(Screen.PixelsPerUnit * 1000) / 1000}")] : [];

    private static async Task<Run> Start(string program)
    {
        var profile = Path.Combine(Profiles, Path.GetRandomFileName());
        // The browser refuses to run its sandbox for root, as which tests run.
        string[] walls = OperatingSystem.IsLinux() && Environment.IsPrivilegedProcess ? ["--no-sandbox"] : [];
        var gate = new WebGate();
        var pipe = new BrowserPipe(program, [.. Puppeteer.GetDefaultArgs(new LaunchOptions { Browser = SupportedBrowser.Chrome }),
            $"--user-data-dir={profile}", "--block-new-web-contents", "--deny-permission-prompts", .. Size, .. gate.Arguments, .. walls]);
        try
        {
            var browser = await Puppeteer.ConnectAsync(new ConnectOptions
            {
                // The library asks for an address, though the pipe needs none.
                BrowserWSEndpoint = "ws://pipe",
                TransportFactory = (_, _, _) => Task.FromResult<IConnectionTransport>(pipe),
                DefaultViewport = null,
                // This also ends the wait for a browser that doesn't start.
                ProtocolTimeout = (int)s_patience.TotalMilliseconds,
            });
            var run = new Run(browser, pipe, gate, profile);
            WatchMemory(run).Forget();
            return run;
        }
        catch
        {
            pipe.Kill();
            gate.Dispose();
            throw;
        }
    }

    /// <summary>Ends the browser when a page takes too much memory. It could keep that until its turn comes, for a day.</summary>
    private static async Task WatchMemory(Run run)
    {
        try
        {
            var session = await run.Browser.Target.CreateCDPSessionAsync().ConfigureAwait(false);
            while (true)
            {
                var reply = await session.SendAsync("SystemInfo.getProcessInfo").ConfigureAwait(false);
                var processes = reply!.Value.GetProperty("processInfo").EnumerateArray().Select(p => p.GetProperty("id").GetInt32());
                if (processes.Any(id => GetMemory(id) > MostMemory)) break;
                await Task.Delay(s_betweenLooks).ConfigureAwait(false);
            }
            EngineLog.Warning("A page took too much memory, so the browser was ended.");
            run.Pipe.Kill();
        }
        catch (Exception)
        {
            // The browser has ended, which the library reports by many kinds of exceptions.
        }
    }

    private static long GetMemory(int process)
    {
        try
        {
            using var found = Process.GetProcessById(process);
            return found.WorkingSet64;
        }
        catch (Exception e) when (e is ArgumentException or InvalidOperationException)
        {
            // It has ended meanwhile.
            return 0;
        }
    }

    private static Task End()
    {
        var run = s_run;
        s_run = null;
        return run == null ? s_ending : s_ending = Task.Run(() => End(run));
    }

    private static async Task End(Task<Run> run)
    {
        try
        {
            await (await run).Browser.CloseAsync();
            await (await run).Pipe.WaitForEnd(s_patience);
        }
        catch (Exception e)
        {
            EngineLog.Info("The browser ended by itself: " + e.Message);
        }
        if (!run.IsCompletedSuccessfully) return;
        run.Result.Gate.Dispose();
        Delete(run.Result.Profile);
    }

    private static void Delete(string folder)
    {
        try
        {
            if (Directory.Exists(folder)) Directory.Delete(folder, recursive: true);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // The folder stays for now; the next start of the game deletes it.
            EngineLog.Info("The browser's folder is still in use: " + e.Message);
        }
    }

    private sealed record Run(IBrowser Browser, BrowserPipe Pipe, WebGate Gate, string Profile);
}
