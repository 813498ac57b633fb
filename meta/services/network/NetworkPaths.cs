using Ambervale.Lodestar.Services.Logger;
using Ambervale.Lodestar.Services.Network;

namespace Ambervale.Lodestar.Constants;

/// <summary>Where calls to the servers go: the gateways, the one in use, and how fast each of them answered.</summary>
public static class NetworkPaths
{
    public const string ACCOUNT_SERVICE = "account";
    public const string META_SERVICE = "meta";
    public const string EMPTY_SERVICE = "";
    public const string PING_ENDPOINT = "ping";

    /// <summary>All gateways lie below it.</summary>
    private const string DOMAIN = "quarry.test";

    private const string LOG_SENDER = nameof(NetworkPaths);
    private const int PING_TIMEOUT_MS = 5000;

    private static IReadOnlyList<PingResult> m_sortedHostsWithPing = [];

    public static List<string> hosts { get; set; } =
        [$"https://hub.{DOMAIN}", $"https://hub-east.{DOMAIN}", .. Enumerable.Range(0, 10).Select(i => $"https://hub-{i}.{DOMAIN}")];

    public static string currentHost { get; set; } = hosts[0];

    /// <summary>How many gateways answered when they were last timed.</summary>
    public static int availableHostsCount => m_sortedHostsWithPing.Count(p => p.isReachable);

    /// <param name="method">A whole address goes nowhere else.</param>
    public static string GenerateUrl(string? service, string? method) =>
        (NeedHost(service, method) ? currentHost + "/" : "") + (string.IsNullOrEmpty(service) ? "" : service + "/") + method;

    public static bool NeedHost(string? service, string? method) => !IsAddress(service) && !IsAddress(method);

    /// <summary>Milliseconds; -1 when unknown.</summary>
    public static long GetCurrentHostPing() =>
        m_sortedHostsWithPing.FirstOrDefault(p => p.m_host == currentHost)?.m_time ?? NetworkMonitor.ERROR_CONNECTION_TIME;

    /// <summary>Times new gateways and goes on with the fastest.</summary>
    public static async Task ChangeHost(List<string>? newHosts)
    {
        newHosts = newHosts?.FindAll(IsTrusted);
        if (newHosts is not { Count: > 0 })
        {
            LogService.LogError("Cant change hosts to null or empty list", LOG_SENDER);
            return;
        }
        LogService.LogMessage("Get new hosts list: " + string.Join(", ", newHosts), LOG_SENDER);
        var sorted = await new NetworkMonitor().CheckHostsConnectionTime(newHosts, PING_ENDPOINT, PING_TIMEOUT_MS);
        // A list of dead gateways must not cost us those that work.
        if (sorted.Exists(p => p.isReachable)) hosts = newHosts;
        SetNewSortedHosts(sorted);
    }

    /// <param name="sorted">Fastest first; ignored when none of them answered.</param>
    public static void SetNewSortedHosts(IReadOnlyList<PingResult>? sorted)
    {
        if (sorted == null || !sorted.Any(p => p.isReachable))
        {
            LogService.LogError("Cant change hosts to null or invalid list", LOG_SENDER);
            return;
        }
        m_sortedHostsWithPing = sorted;
        LogService.LogMessage("Get new sorted hosts list: " + string.Join(Environment.NewLine, sorted), LOG_SENDER);
        Use(sorted[0], "Current host switched to first available: {0} with ping {1}");
    }

    /// <summary>The next slower gateway, and after the slowest the fastest again.</summary>
    public static void SwitchHostToNext()
    {
        if (m_sortedHostsWithPing.FirstOrDefault(p => p.m_host == currentHost) is not { } current)
        {
            Use(m_sortedHostsWithPing[0], "Current host was switched to {0} from new list with ping {1}");
        }
        else if (m_sortedHostsWithPing.FirstOrDefault(p => p.m_time > current.m_time) is { } next)
        {
            Use(next, "Current host was switched to next host from list {0} with ping {1}");
        }
        else
        {
            Use(m_sortedHostsWithPing[0], "Current host was switched to first host from list {0} with ping {1}");
        }
    }

    private static void Use(PingResult host, string message)
    {
        currentHost = host.m_host;
        LogService.LogMessage(string.Format(message, host.m_host, host.m_time), LOG_SENDER);
    }

    /// <summary>Whether an address may be used as a gateway. It would get the player's tokens with the next call.</summary>
    private static bool IsTrusted(string? address)
    {
        if (Uri.TryCreate(address, UriKind.Absolute, out var uri)
            && (uri.IsLoopback ? uri.Scheme is "http" or "https" : uri.Scheme == "https"
                && uri.Host.EndsWith("." + DOMAIN, StringComparison.Ordinal)))
        {
            return true;
        }
        LogService.LogError("Not a gateway of ours: " + address, LOG_SENDER);
        return false;
    }

    private static bool IsAddress(string? part) =>
        part != null && (part.Contains("https://", StringComparison.Ordinal) || part.Contains("http://", StringComparison.Ordinal));
}
