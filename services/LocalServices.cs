using System.Collections.Concurrent;
using System.Net;
using Microsoft.AspNetCore.Hosting.Server.Features;
using Microsoft.AspNetCore.HttpOverrides;
using Quarry.Services.Hub;
using Quarry.Services.Servers;

namespace Quarry.Services;

public sealed record LocalServicesOptions
{
    /// <summary>Where the servers remember things.</summary>
    public required string DataPath { get; init; }

    /// <summary>The packed content that the media hosts serve: "catalog.json" and the bundles beside it.</summary>
    public string? MediaPath { get; init; }

    /// <summary>Config files that games download when they differ from their own; null for none.</summary>
    public string? ConfigPath { get; init; }

    /// <summary>The secret that allows publishing configs.</summary>
    public string? ApiToken { get; init; } = Environment.GetEnvironmentVariable("QUARRY_API_TOKEN");

    /// <summary>The hub's data: "Configs" for clients, "Economy" for its gateway.</summary>
    public string? HubPath { get; init; }

    /// <summary>How new players of the hub begin: "newPlayer", or "veteran" for developers.</summary>
    public string HubStart { get; init; } = Environment.GetEnvironmentVariable("QUARRY_HUB_START") is { Length: > 0 } start ? start : "newPlayer";

    /// <summary>Hears subject and text of each mail to a player, for a program that stands in for the mailbox.</summary>
    public Action<string, string>? OnMail { get; init; }

    public TimeProvider Clock { get; init; } = TimeProvider.System;

    /// <summary>Decides what players win; drawn from by one thread at a time.</summary>
    public Random Luck { get; init; } = Random.Shared;

    /// <summary>Whether the system's signals end the servers; inside the game they are the game's.</summary>
    public bool EndsBySignal { get; init; }

    /// <summary>Whether players of several games meet here. Where each game has servers of its own, nobody can invite a friend.</summary>
    public bool IsShared { get; init; }

    /// <summary>0 takes a free port.</summary>
    public int Port { get; init; }

    /// <summary>Where logs are sent to; 0 takes a free port.</summary>
    public int LogPort { get; init; }

    /// <summary>What the game says first when it sends a log. Scenes with a log sender carry the same two texts.</summary>
    public string LogHandshake { get; init; } = "5d0c7a1e-93b4-4f26-a8e1-6c2f0b9d4e73";

    public string LogHandshakeReply { get; init; } = "b81f42c6-0e5d-47a9-9c3b-f27d5a6e1084";
}

/// <summary>All servers behind one port of this machine, told apart by the host name of the request.</summary>
public sealed class LocalServices : IAsyncDisposable
{
    /// <summary>Most of what is sent stays on the disk. Routes that need more say so.</summary>
    private const int MaxRequestBytes = 1 << 20;

    private readonly WebApplication m_app;
    private readonly Database m_database;
    private readonly DatabaseCopy m_copy;
    private readonly ConcurrentDictionary<string, Fault> m_faults = new(StringComparer.OrdinalIgnoreCase);

    private LocalServices(WebApplication app, Database database, DatabaseCopy copy, IReadOnlyList<IServer> servers)
    {
        m_app = app;
        m_database = database;
        m_copy = copy;
        Servers = servers;
    }

    public IReadOnlyList<IServer> Servers { get; }

    public LogServer? Logs { get; private init; }

    public int Port { get; private set; }

    public Uri Address => new($"http://127.0.0.1:{Port}");

    public IEnumerable<string> Hosts => Servers.SelectMany(s => s.Hosts);

    /// <summary>Starts the servers. Start and end run on other threads, so that the game's main thread may block on them.</summary>
    public static Task<LocalServices> Start(LocalServicesOptions options) => Task.Run(() => StartServers(options));

    /// <summary>Switches faults for a server or one of its hosts; <see cref="Fault.None"/> mends it.</summary>
    public void SetFault(string serverOrHost, Fault fault)
    {
        if (!Servers.Any(s => s.Name == serverOrHost || s.Hosts.Contains(serverOrHost))) throw new ArgumentException($"No server {serverOrHost}");
        m_faults[serverOrHost] = fault;
    }

    /// <summary>
    /// Who played here last, for a game on this machine that has lost its own record of him, or has one that these servers don't know.
    /// It isn't asked for over the network, where anybody could.
    /// </summary>
    public (string Id, string Secret)? ReadmitPlayer(string ownId = "", string ownSecret = "") =>
        Servers.OfType<CloudServer>().Single().Readmit(ownId, ownSecret);

    /// <summary>The same for the hub: a code that signs its last player in. It works once, within five minutes.</summary>
    public string? ReadmitHubPlayer()
    {
        var store = m_app.Services.GetRequiredService<HubStore>();
        var now = m_app.Services.GetRequiredService<TimeProvider>().GetUtcNow();
        return store.FindLast() is { } player ? store.CreateCode(player, now.ToUnixTimeSeconds()) : null;
    }

    public Task WaitForEnd() => m_app.WaitForShutdownAsync();

    public ValueTask DisposeAsync() => new(Task.Run(async () =>
    {
        using var patience = new CancellationTokenSource(TimeSpan.FromSeconds(1));
        Logs?.Dispose();
        await m_app.StopAsync(patience.Token);
        await m_app.DisposeAsync();
        await m_copy.Renew();
        m_database.Dispose();
    }));

    private static async Task<LocalServices> StartServers(LocalServicesOptions options)
    {
        CreateFolder(options.DataPath);
        var file = Path.Combine(options.DataPath, "services.db");
        var database = DatabaseFile.Open(file);
        // Readers never wait for a writer, and a killed process leaves the last finished change.
        database.Query("PRAGMA journal_mode = WAL");

        var builder = WebApplication.CreateEmptyBuilder(new WebApplicationOptions());
        builder.WebHost.UseKestrelCore().ConfigureKestrel(kestrel =>
        {
            kestrel.Listen(IPAddress.Loopback, options.Port);
            kestrel.Limits.MaxRequestBodySize = MaxRequestBytes;
        });
        builder.Services.AddRoutingCore();
        builder.Services.AddSingleton(options);
        var copy = new DatabaseCopy(database, file, options.Clock);
        builder.Services.AddSingleton(database);
        builder.Services.AddSingleton(copy);
        builder.Services.AddSingleton<Configs>();
        builder.Services.AddSingleton(options.Clock);
        builder.Services.AddSingleton(new HubConfigs(options.HubPath, options.Clock, options.IsShared));
        builder.Services.AddSingleton<HubStore>();
        builder.Services.AddSingleton<Sessions>();
        builder.Services.AddSingleton<Visitors>();
        if (!options.EndsBySignal) builder.Services.AddSingleton<IHostLifetime, GuestLifetime>();
        var app = builder.Build();

        var services = new LocalServices(app, database, copy, CreateServers(app.Services)) { Logs = LogServer.TryStart(options) };
        // On the internet a proxy stands before the servers, and names the caller.
        app.UseForwardedHeaders(new ForwardedHeadersOptions { ForwardedHeaders = ForwardedHeaders.XForwardedFor });
        app.Use(services.Guard);
        app.UseRouting();
        foreach (var server in services.Servers) server.Map(app.MapGroup("").RequireHost([.. server.Hosts]));
        await app.StartAsync();
        var web = app.Services.GetRequiredService<Microsoft.AspNetCore.Hosting.Server.IServer>();
        services.Port = new Uri(web.Features.Get<IServerAddressesFeature>()!.Addresses.First()).Port;
        copy.Begin();
        return services;
    }

    /// <summary>Readable for this user alone, since it holds accounts and mailed codes. The rights of an existing folder aren't changed.</summary>
    private static void CreateFolder(string path)
    {
        if (OperatingSystem.IsWindows()) Directory.CreateDirectory(path);
        else Directory.CreateDirectory(path, UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute);
    }

    private static List<IServer> CreateServers(IServiceProvider provider) =>
        [.. typeof(LocalServices).Assembly.GetTypes()
            .Where(t => t is { IsClass: true, IsAbstract: false } && t.IsAssignableTo(typeof(IServer)))
            .OrderBy(t => t.Name, StringComparer.Ordinal)
            .Select(t => (IServer)ActivatorUtilities.CreateInstance(provider, t))];

    private async Task Guard(HttpContext context, RequestDelegate next)
    {
        var host = context.Request.Host.Host;
        var server = Servers.FirstOrDefault(s => s.Hosts.Contains(host));
        try
        {
            if (server == null) await next(context);
            else await FaultyReplies.Run(context, server, TakeFault(context, host) ?? TakeFault(context, server.Name) ?? Fault.None, next);
        }
        catch (OperationCanceledException) when (context.RequestAborted.IsCancellationRequested)
        {
        }
        m_copy.RenewIfOld();
    }

    private Fault? TakeFault(HttpContext context, string name)
    {
        if (!m_faults.TryGetValue(name, out var fault) || fault.Answer == null) return fault;
        if (!HttpMethods.IsPost(context.Request.Method)) return fault with { Answer = null };
        m_faults[name] = fault with { Answer = null };
        return fault;
    }

    /// <summary>Keeps the servers from listening to the system's signals: they end with the game that runs them.</summary>
    private sealed class GuestLifetime : IHostLifetime
    {
        public Task WaitForStartAsync(CancellationToken cancellationToken) => Task.CompletedTask;

        public Task StopAsync(CancellationToken cancellationToken) => Task.CompletedTask;
    }
}
