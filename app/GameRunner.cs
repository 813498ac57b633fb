using System.Diagnostics;
using System.Runtime.InteropServices;
using Ambervale.Lodestar;
using Ambervale.Lodestar.Services.Logger;
using AV.Q4.Client;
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

    /// <summary>Where the clock of a new player's script begins: a day after the hub's events began, so that they run.</summary>
    private static readonly DateTime s_scriptsBegin = new(2026, 1, 16, 12, 0, 0, DateTimeKind.Utc);

    /// <summary>How long a second start waits for the running game to show itself or to end.</summary>
    private static readonly TimeSpan s_patience = TimeSpan.FromSeconds(10);

    private volatile bool m_isEnding;
    private long m_lastLoading;
    private string? m_failure;
    private (string Files, string How)? m_spoilt;

    private static string ClockFile => Path.Combine(Application.DataPath, ".drive-clock");

    public int Run()
    {
        SetupApplication();
        using var claim = ClaimData() ?? ShowRunningGame();
        if (claim == null) return 1;
        // A run that ends in order empties this file. If there is still something in it, the last run crashed.
        Application.HasCrashed = claim.Length > 0;
        TrySetLength(claim, 1);
        if (options.Script == null) LogFile.Begin(Application.DataPath);
        EngineParts.Start();
        if (options.Script != null) MakeRepeatable();
        var servers = Task.Run(LocalServers.Start);
        // The content is found on another thread while this one opens the window, which takes about as long.
        var content = Task.Run(FindContent);
        Quality.Level = Preferences.GetInt(SettingsController.QUALITY_KEY, Quality.Level);
        OpenWindow();
        content.GetAwaiter().GetResult();
        if (Assets.Load<Texture>("Icons/Quarry") is { } icon) Window.SetIcon(icon.Read());
        if (options.Script == null) ShowToPlayer();
        else ShowToScript();
        // The loading screen and what it may have to ask come long before the settings.
        Localization.Language = Preferences.GetString(SettingsController.LANGUAGE_KEY, Localization.Language);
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
            TrySetLength(claim, 0);
            SoundOutput.Close();
            Window.Close();
            Task.Run(LocalServers.Stop).Wait();
            if (m_spoilt is var (files, how)) Spoil(files, how);
            // Printed last, so that the reason why a script failed is the last line in the console.
            if (m_failure != null) Console.WriteLine(m_failure);
        }
    }

    private void SetupApplication()
    {
        if (options.Program != null)
        {
            Application.Identifier = options.Program == "test"
                ? ExternalLibrariesConstants.TEST_APP_BUNDLE
                : ExternalLibrariesConstants.META_APP_BUNDLE;
            Application.DataPath = Path.Combine(Application.DataPath, "Hub");
        }
        Application.DataPath = options.DataPath ?? Application.DataPath;
        Application.OpeningUrl = options.Link;
    }

    private static void ShowToPlayer()
    {
        Window.ShowInPlace();
        SoundOutput.Open();
        Localization.Language = Device.LanguageCode;
    }

    /// <summary>Without sound, since scripts run faster than it can play, and in English, since they find buttons by their texts.</summary>
    private void ShowToScript()
    {
        Window.Show();
        // Scripts wait for lines that the hub logs as it starts. Its test build logs them anyway.
        if (options.Program != "test") LogService.AddLogger(new EngineConsoleLogger(), true);
        StopWatchService.SetEnabling(true);
    }

    /// <summary>Gives a script the same luck, the same time of day and the same frames for other threads' work in every run.</summary>
    private void MakeRepeatable()
    {
        BackgroundWork.TakesOneFrame = true;
        // Workbenches and weapons wait for a time of day, so the clock must run as fast as the script's frames.
        Time.DriveUtc(FindTime());
        if (options.Seed is not { } seed) return;
        Console.WriteLine($"seed {seed}");
        Luck.Repeat(seed);
    }

    /// <summary>A new player always begins at the same time; one from an earlier run goes on where that ended.</summary>
    private static DateTime FindTime()
    {
        if (FileReader.ReadText(ClockFile) is { } text && long.TryParse(text, out var ticks)) return new DateTime(ticks, DateTimeKind.Utc);
        var hasData = Directory.Exists(Application.DataPath) && Directory.GetFileSystemEntries(Application.DataPath).Length > 1;
        return hasData ? DateTime.UtcNow : s_scriptsBegin;
    }

    /// <summary>
    /// Opens the window, with smooth edges if there is a graphics card: without one they double the time of a frame. Only
    /// an open window tells which card there is, so the game goes by its last start. The very first start opens a plain
    /// window and, if there is a card, a smooth one in its place. The other way round wouldn't work, since the drawing
    /// library would smooth the second window, too.
    /// </summary>
    private void OpenWindow()
    {
        Window.OpeningFailed += () =>
        {
            StartFailure.Show("There is no display to open a window on, or no graphics driver for OpenGL 3.3.", options.Script != null);
            Environment.Exit(1);
        };
        var isSmooth = options.Script == null && Quality.Current.SmoothEdges;
        var last = Preferences.GetString(GraphicsKey);
        Open(isSmooth && last.Length > 0 && !GpuFacts.IsSoftware(last));
        if (isSmooth && !Window.HasSmoothEdges && !Gpu.Current.Facts.DrawsOnProcessor)
        {
            Window.Close();
            Open(true);
        }
        Preferences.Set(GraphicsKey, Gpu.Current.Facts.Name);

        void Open(bool smoothEdges) => Window.Open(StartFailure.Title, options.Width, options.Height, smoothEdges);
    }

    private void FindContent()
    {
        GameClasses.Register();
        Assets.AddFolder(Application.ContentPath);
        // Scenes opened by "scene" may show content of the hub, which otherwise is only fetched when the hub starts.
        if (options.Scene != null) Assets.AddFolder(Path.Combine(Application.ContentPath, "Remote", "Hub"));
        SoundEvents.LoadMasterBank("SFX/Master.bytes");
    }

    /// <summary>
    /// Locks the player's folder, since two running games would overwrite each other's saves. The system releases the
    /// lock even when the game crashes. Null when another game holds it.
    /// </summary>
    private static Stream? ClaimData()
    {
        var file = Path.Combine(Application.DataPath, "running");
        try
        {
            return Claim();
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // The file may belong to another user, who may be playing right now.
            if (IsHeld(file)) return null;
            // Or there is a folder of this name. Either way, move it out of the way and try again.
            if (e is UnauthorizedAccessException && Path.Exists(file) && FileReader.SetAside(file)) return Claim();
            // There is no such folder, or it can't be written to. The game goes on and tells the player in its window.
            return Stream.Null;
        }

        FileStream Claim() => new(file, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
    }

    private static void TrySetLength(Stream claim, int length)
    {
        try
        {
            claim.SetLength(length);
        }
        catch (IOException)
        {
            // The disk is full. The game goes on; only the next start may be wrong about a crash.
        }
    }

    /// <summary>
    /// Brings the running game to the front. If it is just ending, which takes a moment after its window has gone, this waits for that and
    /// returns the folder's lock, so that a new game begins.
    /// </summary>
    private Stream? ShowRunningGame()
    {
        Console.Error.WriteLine("The game is running already.");
        SecondStart.Ask();
        for (var start = Stopwatch.GetTimestamp(); Stopwatch.GetElapsedTime(start) < s_patience; Thread.Sleep(100))
        {
            if (SecondStart.IsAnswered()) return null;
            if (ClaimData() is { } claim) return claim;
        }
        StartFailure.Show("The game is running already, but doesn't answer. End it, and start it again.", options.Script != null);
        return null;
    }

    /// <summary>Whether a running game has locked this file. Reading it is allowed where writing isn't, and tells that, too.</summary>
    private static bool IsHeld(string file)
    {
        try
        {
            using var trial = new FileStream(file, FileMode.Open, FileAccess.Read, FileShare.Read);
            return false;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return e is IOException and not (FileNotFoundException or DirectoryNotFoundException);
        }
    }

    private void EndInOrder(PosixSignalContext signal)
    {
        // Keeps the system from killing the process at once: the main thread sees the flag, saves and closes.
        signal.Cancel = true;
        m_isEnding = true;
    }

    private static void Open(string address)
    {
        if (Assets.Load<SceneContent>(address) is { } scene) Scenes.Replace(scene.Name, scene.Roots);
    }

    private int Play()
    {
        using var secondStart = new SecondStart();
        var last = Stopwatch.GetTimestamp();
        while (!GameLoop.IsQuitting && !Window.WantsToClose && !m_isEnding)
        {
            if (secondStart.HasAsked()) Window.BringToFront();
            // A minimised game pauses, but not while it is still loading: the player expects it to be ready when he comes back.
            if (Window.IsMinimised && !IsLoading())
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

    /// <summary>
    /// True while the program starts or a trip's loading screen is up, and for a moment after that: then the settings can open over
    /// the new place, so that the game waits for a player who is elsewhere.
    /// </summary>
    private bool IsLoading()
    {
        if (Graphics.DrawsRarely || (Scenes.Find<FaderWithStatus>() is { } screen && screen.IsOpened())) m_lastLoading = Stopwatch.GetTimestamp();
        return m_lastLoading != 0 && Stopwatch.GetElapsedTime(m_lastLoading).TotalSeconds < 1;
    }

    private int Drive(IEnumerable<ScriptLine> lines)
    {
        Graphics.ReadsInput = false;
        if (options.FramesPerSecond is { } frames) ScriptRunner.FrameTime = 1f / frames;
        var host = new Host(options.PicturePath);
        var runner = new ScriptRunner(lines, host, options.IsLive);
        GameVerbs.Add(runner);
        PlayerVerbs.Add(runner);
        ErrandVerbs.Add(runner);
        HubVerbs.Add(runner);
        WindowVerbs.Add(runner, host, options.SparesPictures);
        SoundVerbs.Add(runner, options.PicturePath);
        using var trace = new RunTrace(options.TracePath);
        foreach (var _ in runner.Steps())
        {
            if (m_isEnding) return 1;
            Graphics.IsDrawing = !runner.IsFast;
            var start = Stopwatch.GetTimestamp();
            BackgroundWork.Finish();
            trace.Note();
            GameLoop.RunFrame(ScriptRunner.FrameTime);
            // Downloads and work on other threads take real time. Without this pause a fast script would reach their
            // time-outs, which count game time.
            if (runner.IsFast && BackgroundWork.IsPending) WaitFor(start);
        }
        Console.WriteLine(trace.Fingerprint);
        m_failure = runner.Failure;
        m_spoilt = runner.Spoilt;
        AtomicFile.TryWrite(ClockFile, Time.UtcNow.Ticks.ToString());
        if (runner.RestartFrom == 0) return m_failure == null ? 0 : 1;
        File.WriteAllText(Path.Combine(Application.DataPath, ".drive-line"), runner.RestartFrom.ToString());
        if (runner.IsPowerCut) Process.GetCurrentProcess().Kill();
        return Options.RestartCode;
    }

    /// <summary>
    /// Damages the player's files on behalf of a script: deletes them, fills them with junk, or puts a folder in their
    /// place.
    /// </summary>
    private static void Spoil(string files, string how)
    {
        foreach (var file in files.Split(',').SelectMany(Find))
        {
            File.Delete(file);
            if (how == "folder") Directory.CreateDirectory(file);
            if (how == "junk") File.WriteAllBytes(file, [.. Enumerable.Repeat((byte)7, 32)]);
        }

        static string[] Find(string pattern) =>
            Directory.GetFiles(Path.Combine(Application.DataPath, Path.GetDirectoryName(pattern)!), Path.GetFileName(pattern));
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
