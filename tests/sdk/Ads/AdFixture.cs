using Ambervale.AdNetworkSDK;
using Ambervale.AdNetworkSDK.Cache;
using Ambervale.AdNetworkSDK.Native;
using Quarry.Engine;
using Quarry.Engine.Files;
using Quarry.Engine.Net;
using Quarry.Services;

namespace Quarry.Sdk.Tests.Ads;

/// <summary>The SDK as after a start of the program, with the real servers and an empty data folder.</summary>
public sealed class AdFixture : IDisposable
{
    private readonly string m_dataPath = Application.DataPath;
    private readonly SynchronizationContext? m_context = SynchronizationContext.Current;

    public AdFixture()
    {
        GameLoop.Reset();
        MainThread.Adopt();
        Folder = Directory.CreateTempSubdirectory("quarry").FullName;
        Application.DataPath = Folder;
        Services = LocalServices.Start(new LocalServicesOptions { DataPath = Folder, LogPort = 0 }).Result;
        foreach (var host in Services.Hosts) HostMap.Set(host, Services.Address);
        Restart();
    }

    public string Folder { get; }

    public LocalServices Services { get; }

    /// <summary>Forgets what is in memory; what is on disk stays.</summary>
    public static void Restart()
    {
        AdNetworkSDK.Reset();
        CacheService.Reset();
    }

    /// <summary>Runs frames until something is so.</summary>
    public static void RunUntil(Func<bool> condition, float frame = 0.01f)
    {
        var end = DateTime.UtcNow.AddSeconds(20);
        while (!condition())
        {
            if (DateTime.UtcNow > end) throw new TimeoutException();
            GameLoop.RunFrame(frame);
            Thread.Sleep(1);
        }
    }

    public void Dispose()
    {
        NativeAdSdk.Replacement = null;
        Restart();
        Services.DisposeAsync().AsTask().Wait();
        GameLoop.Reset();
        Application.DataPath = m_dataPath;
        _ = Preferences.Has("");
        Directory.Delete(Folder, recursive: true);
        SynchronizationContext.SetSynchronizationContext(m_context);
    }
}
