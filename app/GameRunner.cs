using System.Diagnostics;
using System.Runtime.InteropServices;
using Ambervale.Lodestar;
using Ambervale.Lodestar.Services.Logger;
using AV.Q4.Client.Settings;
using Keel.UI;
using Quarry.App.Drive;
using Quarry.App.Pages;
using Quarry.Engine;
using Quarry.Engine.Logs;
using Quarry.Engine.Drawing;
using Quarry.Engine.Files;
using Quarry.Engine.Sound;

namespace Quarry.App;

/// <summary>Opens the window and runs frame after frame, for players in real time, for scripts in steps.</summary>
internal sealed class GameRunner(Options options)
{
    private const string GraphicsKey = "graphics_device";

    private volatile bool m_isEnding;
    private string? m_failure;
    private (string Files, string How)? m_spoilt;

    public int Run()
    {
        if (options.Program != null)
        {
            Application.Identifier = options.Program == "test" ? ExternalLibrariesConstants.TEST_APP_BUNDLE : ExternalLibrariesConstants.META_APP_BUNDLE;
            Application.DataPath = Path.Combine(Application.DataPath, "Hub");
        }
        Application.DataPath = options.DataPath ?? Application.DataPath;
        Application.OpeningUrl = options.Link;
        using var claim = ClaimData();
        if (claim == null)
        {
            StartFailure.ShowRunningGame();
            return 1;
        }
        // Whoever ends in order empties it again.
        Application.HasCrashed = claim.Length > 0;
        claim.SetLength(1);
        if (options.Script == null) LogFile.Begin(Application.DataPath);
        EngineParts.Start();
        var servers = Task.Run(LocalServers.Start);
        // Meanwhile the window opens, which takes as long.
        var content = Task.Run(FindContent);
        Quality.Level = Preferences.GetInt(SettingsController.QUALITY_KEY, Quality.Level);
        if (!OpenWindow())
        {
            StartFailure.Show("There is no display to open a window on, or no graphics driver for OpenGL 3.3.");
            return 1;
        }
        content.GetAwaiter().GetResult();
        if (Assets.Load<Texture>("Icons/Quarry") is { } icon) Window.SetIcon(icon.Read());
        if (options.Script == null) Window.ShowInPlace();
        else Window.Show();
        if (options.Script == null)
        {
            // Scripts run faster than sound, and find buttons by their English texts on every machine.
            SoundOutput.Open();
            Localization.Language = Device.LanguageCode;
        }
        else
        {
            // Scripts wait for lines that the hub logs as it starts. Its test build logs them anyway.
            if (options.Program != "test") LogService.AddLogger(new EngineConsoleLogger(), true);
            StopWatchService.SetEnabling(true);
        }
        try
        {
            servers.Wait();
            using var terminate = PosixSignalRegistration.Create(PosixSignal.SIGTERM, EndInOrder);
            using var interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, EndInOrder);
            using var logOff = PosixSignalRegistration.Create(PosixSignal.SIGHUP, EndInOrder);
            PageView.Offer();
            Open(options.Program != null ? "Scenes/Hub" : options.Scene ?? "Boot");
            return options.Script == null ? Play() : Drive(options.Script);
        }
        finally
        {
            GameLoop.Shutdown();
            Browser.Shutdown();
            claim.SetLength(0);
            SoundOutput.Close();
            Window.Close();
            Task.Run(LocalServers.Stop).Wait();
            if (m_spoilt is var (files, how)) Spoil(files, how);
            // Nothing may push it off the screen.
            if (m_failure != null) Console.WriteLine(m_failure);
        }
    }

    /// <summary>
    /// Smooth edges double the time of a frame where there is no graphics card, and only an open window tells. So the last
    /// start decides, and the very first one opens a second window if there is a card. The other way round the drawing
    /// library would still smooth the second.
    /// </summary>
    private bool OpenWindow()
    {
        var isSmooth = options.Script == null && Quality.Current.SmoothEdges;
        var last = Preferences.GetString(GraphicsKey);
        if (!Open(isSmooth && last.Length > 0 && !GpuFacts.IsSoftware(last))) return false;
        if (isSmooth && !Window.HasSmoothEdges && !Gpu.Current.Facts.DrawsOnProcessor)
        {
            Window.Close();
            if (!Open(true)) return false;
        }
        Preferences.Set(GraphicsKey, Gpu.Current.Facts.Name);
        return true;

        bool Open(bool smoothEdges) => Window.Open(StartFailure.Title, options.Width, options.Height, smoothEdges);
    }

    private void FindContent()
    {
        GameClasses.Register();
        Assets.AddFolder(Application.ContentPath);
        // Scenes to look at show things of the hub without its start, which fetches them.
        if (options.Scene != null) Assets.AddFolder(Path.Combine(Application.ContentPath, "Remote", "Hub"));
        SoundEvents.LoadMasterBank("SFX/Master.bytes");
    }

    /// <summary>Two games over one folder would write over each other's saves. The system gives it back however this one ends.</summary>
    private static Stream? ClaimData()
    {
        Directory.CreateDirectory(Application.DataPath);
        var file = Path.Combine(Application.DataPath, "running");
        try
        {
            return Claim();
        }
        catch (IOException)
        {
            return null;
        }
        catch (UnauthorizedAccessException)
        {
            // A folder lies in its place, or another user wrote it.
            if (FileReader.SetAside(file)) return Claim();
            // The whole folder can't be written to. The game goes on and tells the player in its window.
            return Stream.Null;
        }

        FileStream Claim() => new(file, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
    }

    private void EndInOrder(PosixSignalContext signal)
    {
        // The main thread saves and closes; the system waits for that.
        signal.Cancel = true;
        m_isEnding = true;
    }

    private static void Open(string address)
    {
        if (Assets.Load<SceneContent>(address) is { } scene) Scenes.Replace(scene.Name, scene.Roots);
    }

    private int Play()
    {
        var last = Stopwatch.GetTimestamp();
        while (!GameLoop.IsQuitting && !Window.WantsToClose && !m_isEnding)
        {
            // Whoever minimises the game while it starts wants to find it ready.
            if (Window.IsMinimised && !Graphics.DrawsRarely)
            {
                Window.WaitMinimised();
                last = Stopwatch.GetTimestamp();
                continue;
            }
            var now = Stopwatch.GetTimestamp();
            GameLoop.RunFrame((float)((now - last) / (double)Stopwatch.Frequency));
            last = now;
        }
        return 0;
    }

    private int Drive(IEnumerable<ScriptLine> lines)
    {
        Graphics.ReadsInput = false;
        // Guns load and machines work by the time of day: it must go as fast as the game.
        Time.DriveUtc(DateTime.UtcNow);
        var host = new Host(options.PicturePath);
        var runner = new ScriptRunner(lines, host, options.IsLive);
        GameVerbs.Add(runner);
        PlayerVerbs.Add(runner);
        HubVerbs.Add(runner);
        WindowVerbs.Add(runner, host);
        SoundVerbs.Add(runner, options.PicturePath);
        foreach (var _ in runner.Steps())
        {
            if (m_isEnding) return 1;
            Graphics.IsDrawing = !runner.IsFast;
            var start = Stopwatch.GetTimestamp();
            GameLoop.RunFrame(ScriptRunner.FrameTime);
            // What others do for us takes real time, and time-outs count game time.
            if (runner.IsFast && BackgroundWork.IsPending) WaitFor(start);
        }
        m_failure = runner.Failure;
        m_spoilt = runner.Spoilt;
        if (runner.RestartFrom == 0) return m_failure == null ? 0 : 1;
        File.WriteAllText(Path.Combine(Application.DataPath, ".drive-line"), runner.RestartFrom.ToString());
        return Options.RestartCode;
    }

    /// <summary>As a bad day leaves them: gone, full of junk, or with a folder in their place, which nobody can read either.</summary>
    private static void Spoil(string files, string how)
    {
        var folder = Path.Combine(Application.DataPath, Path.GetDirectoryName(files)!);
        foreach (var file in Directory.GetFiles(folder, Path.GetFileName(files)))
        {
            File.Delete(file);
            if (how == "folder") Directory.CreateDirectory(file);
            if (how == "junk") File.WriteAllBytes(file, [.. Enumerable.Repeat((byte)7, 32)]);
        }
    }

    private static void WaitFor(long start)
    {
        var left = ScriptRunner.FrameTime - Stopwatch.GetElapsedTime(start).TotalSeconds;
        if (left > 0) Thread.Sleep(TimeSpan.FromSeconds(left));
    }

    private sealed class Host(string folder) : ScriptHost
    {
        public override void RequestPicture(string fileName)
        {
            Directory.CreateDirectory(folder);
            Graphics.TakePicture(picture => File.WriteAllBytes(Path.Combine(folder, fileName), picture.ToPng()));
        }

        public override bool IsWindowOpen(string name) => GameVerbs.Windows().Any(w => w.state == WindowState.Opened && NameOf(w) == name);

        public override void PrintWindows()
        {
            foreach (var window in GameVerbs.Windows()) Console.WriteLine($"{NameOf(window)}: {window.state}");
        }

        private static string NameOf(IWindow window) => ((Component)window).Object.Name;
    }
}
