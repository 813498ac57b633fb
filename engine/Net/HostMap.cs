using System.Collections.Concurrent;

namespace Quarry.Engine.Net;

/// <summary>
/// Sends requests for certain named hosts to an address on this machine. The game's servers are local stand-ins, while its
/// code keeps speaking to the hosts that it was written for.
/// </summary>
public static class HostMap
{
    private static readonly ConcurrentDictionary<string, Uri> s_hosts = new(StringComparer.OrdinalIgnoreCase);

    /// <param name="host">"*.example.com" stands for all hosts below that name that have no entry of their own.</param>
    /// <param name="local">Loopback only: this never sends anything to another machine than the one asked for.</param>
    public static void Set(string host, Uri local)
    {
        if (!local.IsLoopback) throw new ArgumentException($"{local} is not on this machine.");
        s_hosts[host] = local;
    }

    /// <summary>An address at which nobody ever answers, for hosts that a script silences. Null if there is none.</summary>
    public static Uri? Silence { get; set; }

    public static IEnumerable<string> Hosts => s_hosts.Keys;

    public static void Remove(string host) => s_hosts.TryRemove(host, out _);

    /// <summary>The address to call, and the host that the call is meant for if it went elsewhere.</summary>
    public static (Uri Uri, string? Host) Resolve(Uri uri)
    {
        if (!s_hosts.TryGetValue(uri.Host, out var local) && !s_hosts.TryGetValue("*" + uri.Host[Math.Max(uri.Host.IndexOf('.'), 0)..], out local))
        {
            return (uri, null);
        }
        return (new UriBuilder(uri) { Scheme = local.Scheme, Host = local.Host, Port = local.Port }.Uri, uri.Host);
    }

    internal static bool IsSilent(string url) =>
        Silence != null && Uri.TryCreate(url, UriKind.Absolute, out var uri) && Resolve(uri).Uri.Authority == Silence.Authority;

    internal static void Reset()
    {
        s_hosts.Clear();
        Silence = null;
    }
}
