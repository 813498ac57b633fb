using AV.Q4.Client.AVMeta;
using AV.Q4.Server.MetaServerNet;
using KeelDI;
using Quarry.Engine;
using Quarry.Engine.Net;
using Quarry.Services;
using Quarry.Shared.Tests.Configs;

namespace Quarry.Online.Tests;

/// <summary>
/// The game without a window, as a process of its own: starts like the real one, then changes the state without end and
/// prints every change that it believes to be safe.
/// </summary>
public static class KilledGame
{
    public static int Main(string[] args)
    {
        var client = GameFiles.Load();
        Application.DataPath = args[0];
        var services = LocalServices.Start(new LocalServicesOptions { DataPath = Path.Combine(args[0], "Servers"), LogPort = 0 }).Result;
        foreach (var host in services.Hosts) HostMap.Set(host, services.Address);

        client.RegisterSingleton<AVAuth>();
        ServicesFixture.Run(client.Resolve<AVAuth>().AuthAsync);
        using var servers = new MetaServerMain();
        servers.Init(client, useRemoteConfigs: false);
        ServicesFixture.Run(servers.ConnectAsync);
        var rules = servers.GetServerApi();
        Console.WriteLine($"start {rules.gameState.readOnlyPlayerProfile.energy}");
        while (true)
        {
            // Buying costs nothing while there is more than enough energy, so the energy counts the changes.
            rules.BuyEnergy(1);
            Console.WriteLine($"safe {rules.gameState.readOnlyPlayerProfile.energy}");
            GameLoop.RunFrame(0.02f);
        }
    }
}
