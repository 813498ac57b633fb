using System.Collections.Concurrent;

namespace Quarry.Engine.Net;

/// <summary>
/// Leads fixed host names to a server on this machine. Code keeps its "https://" addresses; only what is listed here
/// leaves them, so no certificate check is ever weakened for a real host.
/// </summary>
public static class Hosts
{
    private static readonly ConcurrentDictionary<string, int> s_ports = new(StringComparer.OrdinalIgnoreCase);

    public static void MapToLoopback(string host, int port) => s_ports[host] = port;

    public static void Clear() => s_ports.Clear();

    /// <summary>The address to connect to, and the name the server should hear.</summary>
    internal static (Uri Address, string Name) Resolve(Uri url)
    {
        if (!s_ports.TryGetValue(url.Host, out var port)) return (url, url.Authority);
        return (new UriBuilder(url) { Scheme = Uri.UriSchemeHttp, Host = "127.0.0.1", Port = port }.Uri, url.Host);
    }
}
