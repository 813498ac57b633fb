using Ambervale.Lodestar.MVVM.Views.ProfileViews;
using Quarry.Engine;
using Quarry.Engine.Net;
using Quarry.Engine.Net.Cloud;
using Quarry.Services;

namespace Quarry.App;

/// <summary>
/// Runs the game's servers in this process and leads the requests for their hosts there. The environment variable
/// QUARRY_SERVERS names the address of servers that were started alone, or "internet" for the real hosts.
/// </summary>
internal static class LocalServers
{
    private const string AllHosts = "*.quarry.test";
    private const string LogHost = "logs.quarry.test";

    /// <summary>Works beside the main thread, which may wait for it.</summary>
    public static Task<IAsyncDisposable?> Start() => Task.Run(StartServers);

    private static async Task<IAsyncDisposable?> StartServers()
    {
        var elsewhere = Environment.GetEnvironmentVariable("QUARRY_SERVERS");
        if (!string.IsNullOrEmpty(elsewhere))
        {
            if (elsewhere == "internet") return null;
            HostMap.Set(AllHosts, new Uri(elsewhere));
            HostMap.Set(LogHost, new Uri("tcp://127.0.0.1:13000"));
            return null;
        }
        try
        {
            var remote = Path.Combine(Application.ContentPath, "Remote");
            var services = await LocalServices.Start(new LocalServicesOptions
            {
                DataPath = Path.Combine(Application.DataPath, "Servers"),
                MediaPath = remote,
                ConfigPath = Path.Combine(remote, "Configs"),
                HubPath = Path.Combine(Application.ContentPath, "Hub"),
                OnMail = MailNotice.Receive,
                Clock = new GameClock(),
            });
            foreach (var host in services.Hosts) HostMap.Set(host, services.Address);
            if (CloudUsers.Default.Current == null && services.ReadmitPlayer() is var (id, secret)) CloudUsers.Default.Readmit(id, secret);
            if (services.Logs is { } logs) HostMap.Set(LogHost, new Uri($"tcp://127.0.0.1:{logs.Port}"));
            // The first request takes a third of a second, which nobody notices now.
            _ = Http.Get($"https://{services.Hosts.First()}/");
            return services;
        }
        catch (Exception e)
        {
            // The game then tells the player that it can't connect.
            EngineLog.Exception(e);
            return null;
        }
    }

    /// <summary>Servers and game live on the same day, also when a script moves it.</summary>
    private sealed class GameClock : TimeProvider
    {
        public override DateTimeOffset GetUtcNow() => new(Time.UtcNow, TimeSpan.Zero);
    }
}
