using Quarry.Engine;
using Quarry.Engine.Files;
using Quarry.Engine.Net;
using Quarry.Services;

namespace Quarry.Online.Tests;

/// <summary>The real servers on a free port, with an empty folder that is gone afterwards.</summary>
public sealed class ServicesFixture : IDisposable
{
    public const string ApiToken = "a developer's token";

    private readonly string m_dataPath = Application.DataPath;
    private readonly SynchronizationContext? m_context = SynchronizationContext.Current;

    public ServicesFixture()
    {
        GameLoop.Reset();
        Folder = Directory.CreateTempSubdirectory("quarry").FullName;
        Directory.CreateDirectory(MediaPath);
        Application.DataPath = Folder;
        Start();
    }

    public string Folder { get; }

    public string MediaPath => Path.Combine(Folder, "media");

    public string ConfigPath => Path.Combine(Folder, "offered");

    public LocalServices Services { get; private set; } = null!;

    /// <summary>How far the servers' clock is ahead.</summary>
    public TimeSpan Ahead { get; set; }

    /// <summary>Runs frames until the task is over.</summary>
    public static T Run<T>(Func<Task<T>> work, float frame = 0.001f)
    {
        // The test runner's own context would wait for every task that the test leaves open.
        MainThread.Adopt();
        var task = work();
        var end = DateTime.UtcNow.AddSeconds(60);
        while (!task.IsCompleted)
        {
            if (DateTime.UtcNow > end) throw new TimeoutException();
            GameLoop.RunFrame(frame);
            Thread.Sleep(1);
        }
        return task.GetAwaiter().GetResult();
    }

    public static void Run(Func<Task> work, float frame = 0.001f) => Run(async () =>
    {
        await work();
        return true;
    }, frame);

    /// <summary>The servers end, and others begin with the same folder.</summary>
    public void Restart(Action meanwhile)
    {
        Stop();
        meanwhile();
        Start();
    }

    public void Stop() => Services.DisposeAsync().AsTask().Wait();

    public void Start()
    {
        Services = LocalServices.Start(new LocalServicesOptions
        {
            DataPath = Folder,
            MediaPath = MediaPath,
            ConfigPath = ConfigPath,
            ApiToken = ApiToken,
            LogPort = 0,
            Clock = new Clock(this),
        }).Result;
        foreach (var host in Services.Hosts) HostMap.Set(host, Services.Address);
    }

    public void Dispose()
    {
        Stop();
        GameLoop.Reset();
        Application.DataPath = m_dataPath;
        _ = Preferences.Has("");
        Directory.Delete(Folder, recursive: true);
        SynchronizationContext.SetSynchronizationContext(m_context);
    }

    private sealed class Clock(ServicesFixture services) : TimeProvider
    {
        public override DateTimeOffset GetUtcNow() => base.GetUtcNow() + services.Ahead;
    }
}
