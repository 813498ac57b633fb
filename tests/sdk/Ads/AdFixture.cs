using System.Diagnostics;
using Ambervale.AdNetworkSDK;
using Ambervale.AdNetworkSDK.Cache;
using Ambervale.AdNetworkSDK.Mraid;
using Ambervale.AdNetworkSDK.Native;
using Quarry.Engine;
using Quarry.Engine.Drawing;
using Quarry.Engine.Files;
using Quarry.Engine.Net;
using Quarry.Engine.Video;
using Quarry.Services;

namespace Quarry.Sdk.Tests.Ads;

/// <summary>The SDK as after a start of the program, with the real servers and an empty data folder.</summary>
public sealed class AdFixture : IDisposable
{
    private readonly string m_dataPath = Application.DataPath;
    private readonly SynchronizationContext? m_context = SynchronizationContext.Current;

    public AdFixture()
    {
        EngineParts.Start();
        Folder = Directory.CreateTempSubdirectory("quarry").FullName;
        Application.DataPath = Folder;
        Services = StartServices();
        Restart();
    }

    public string Folder { get; }

    public string MediaPath => Path.Combine(Folder, "media");

    public LocalServices Services { get; private set; }

    /// <summary>
    /// Call this before a test asks the servers. Otherwise the test runner would wait for ever for answers that arrive after the
    /// last frame.
    /// </summary>
    public static void TakeAnswers() => MainThread.Adopt();

    /// <summary>Forgets what is in memory; what is on disk stays.</summary>
    public static void Restart()
    {
        AdNetworkSDK.Reset();
        CacheService.Reset();
    }

    public void RestartServices()
    {
        Services.DisposeAsync().AsTask().Wait();
        Services = StartServices();
    }

    /// <summary>Puts a short film where the server has its own.</summary>
    public void OfferFilm(int seconds, string name = "Mattress")
    {
        var film = new AviWriter(16, 8, 10);
        for (var i = 0; i < seconds * 10; i++) film.Add(new Picture(16, 8, new byte[16 * 8 * 4]).ToJpeg());
        Directory.CreateDirectory(Path.Combine(MediaPath, "Ads"));
        File.WriteAllBytes(Path.Combine(MediaPath, "Ads", name + ".avi"), film.ToArray());
    }

    public static void Run(float seconds)
    {
        for (var i = 0; i < seconds * 20; i++) GameLoop.RunFrame(0.05f);
    }

    /// <summary>
    /// Runs frames until a condition holds. While a server or another thread works, frames last as long in the game as they really
    /// take. Otherwise time-outs would be over on a busy machine before any answer comes.
    /// </summary>
    public static void RunUntil(Func<bool> condition, float frame = 0.01f)
    {
        var (start, last) = (Stopwatch.GetTimestamp(), Stopwatch.GetTimestamp());
        while (!condition())
        {
            if (Stopwatch.GetElapsedTime(start).TotalSeconds > 60) throw new TimeoutException();
            Thread.Sleep(1);
            var now = Stopwatch.GetTimestamp();
            GameLoop.RunFrame(BackgroundWork.IsPending ? (float)Stopwatch.GetElapsedTime(last, now).TotalSeconds : frame);
            last = now;
        }
    }

    private LocalServices StartServices()
    {
        var services = LocalServices.Start(new LocalServicesOptions { DataPath = Folder, MediaPath = MediaPath, LogPort = 0 }).Result;
        foreach (var host in services.Hosts) HostMap.Set(host, services.Address);
        return services;
    }

    public void Dispose()
    {
        NativeAdSdk.Create = null;
        WebViews.Create = null;
        Restart();
        Services.DisposeAsync().AsTask().Wait();
        GameLoop.Reset();
        Application.DataPath = m_dataPath;
        _ = Preferences.Has("");
        Directory.Delete(Folder, recursive: true);
        SynchronizationContext.SetSynchronizationContext(m_context);
    }
}
