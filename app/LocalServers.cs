using Ambervale.Lodestar;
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

    private static readonly TimeSpan s_pause = TimeSpan.FromSeconds(2);
    private static readonly CancellationTokenSource s_end = new();
    private static Task<LocalServices?> s_running = Task.FromResult<LocalServices?>(null);

    /// <summary>Works beside the main thread, which may wait for the first attempt. Further ones follow until one succeeds.</summary>
    public static async Task Start()
    {
        if (FindElsewhere()) return;
        var first = await Task.Run(TryStart);
        s_running = first != null ? Task.FromResult<LocalServices?>(first) : Task.Run(StartLater);
    }

    /// <summary>Whether the servers run outside this process.</summary>
    public static bool FindElsewhere()
    {
        var elsewhere = Environment.GetEnvironmentVariable("QUARRY_SERVERS");
        if (string.IsNullOrEmpty(elsewhere)) return false;
        if (elsewhere == "internet") return true;
        HostMap.Set(AllHosts, new Uri(elsewhere));
        HostMap.Set(LogHost, new Uri("tcp://127.0.0.1:13000"));
        return true;
    }

    public static async Task Stop()
    {
        await s_end.CancelAsync();
        if (await s_running is { } services) await services.DisposeAsync();
    }

    /// <summary>The player may help, such as by unlocking a folder, and then press "Try again".</summary>
    private static async Task<LocalServices?> StartLater()
    {
        while (!s_end.IsCancellationRequested)
        {
            await Task.Delay(s_pause);
            if (await TryStart() is { } services) return services;
        }
        return null;
    }

    private static async Task<LocalServices?> TryStart()
    {
        try
        {
            var remote = Path.Combine(Application.ContentPath, "Remote");
            var services = await LocalServices.Start(new LocalServicesOptions
            {
                DataPath = Application.ServersPath,
                MediaPath = remote,
                ConfigPath = Path.Combine(remote, "Configs"),
                HubPath = Path.Combine(Application.ContentPath, "Hub"),
                OnMail = MailNotice.Receive,
                Clock = new GameClock(),
                Luck = Luck.Apart(),
            });
            foreach (var host in services.Hosts) HostMap.Set(host, services.Address);
            var user = CloudUsers.Default.Current;
            if (services.ReadmitPlayer(user?.Id ?? "", user?.Secret ?? "") is var (id, secret)) CloudUsers.Default.Readmit(id, secret);
            LodestarAPI.readmitPlayer = services.ReadmitHubPlayer;
            if (services.Logs is { } logs) HostMap.Set(LogHost, new Uri($"tcp://127.0.0.1:{logs.Port}"));
            // The first request of a process takes a third of a second. Made here, beside the main thread, it delays nothing.
            _ = Http.Get($"https://{services.Hosts.First()}/");
            return services;
        }
        catch (Exception e)
        {
            // The game finds no servers, and shows the player that it can't connect.
            EngineLog.Exception(e);
            return null;
        }
    }

    /// <summary>Gives the servers the game's clock, which a script may have set to another day.</summary>
    private sealed class GameClock : TimeProvider
    {
        public override DateTimeOffset GetUtcNow() => new(Time.UtcNow, TimeSpan.Zero);
    }
}
