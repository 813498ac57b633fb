using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using Ambervale.Lodestar.Services.Logger;
using Quarry.Engine;
using Quarry.Engine.Net;

namespace Ambervale.Lodestar.Services.Network;

public interface INetworkMonitor
{
    /// <summary>Whether anything at all answers, if not the gateways.</summary>
    Task<bool> CheckInternet(long _timeoutMs);

    /// <summary>Times all hosts at once; the fastest comes first, the unreachable last.</summary>
    Task<List<PingResult>> CheckHostsConnectionTime(IEnumerable<string> _hosts, string _endpoint, long _timeoutMs);
}

public sealed record ResolveDnsResult(bool m_isSuccess, string? m_error = null);

/// <param name="m_time">Milliseconds; -1 without an answer.</param>
public sealed record PingResult(string m_host, long m_time, string? m_error = null)
{
    public bool isReachable => m_time != NetworkMonitor.ERROR_CONNECTION_TIME;

    public override string ToString() => $"Host: {m_host}, Time: {m_time}" + (string.IsNullOrEmpty(m_error) ? "" : ", Error: " + m_error);
}

public sealed class NetworkMonitor : INetworkMonitor
{
    public const long ERROR_CONNECTION_TIME = -1;

    private const string LOG_SENDER = nameof(NetworkMonitor);

    /// <summary>Other services of ours: when one of them answers, it's the gateway that has trouble.</summary>
    private static readonly string[] s_pingAddresses = ["https://game.quarry.test", "https://configs.quarry.test", "https://media.quarry.test"];

    public async Task<bool> CheckInternet(long _timeoutMs)
    {
        foreach (var address in s_pingAddresses)
        {
            var watch = Stopwatch.StartNew();
            var reply = await Http.Get(address, _timeoutMs / 1000.0);
            // Any answer shows that the net works, also a refusal.
            if (reply.Outcome != HttpOutcome.ConnectionError)
            {
                LogService.LogMessage($"Ping '{address}' successful after {watch.ElapsedMilliseconds} ms", LOG_SENDER);
                return true;
            }
            LogService.LogWarning($"Cant ping '{address}' after {watch.ElapsedMilliseconds} ms: {reply.Error}", LOG_SENDER);
        }
        LogService.LogWarning("All pings failed", LOG_SENDER);
        return false;
    }

    public async Task<List<PingResult>> CheckHostsConnectionTime(IEnumerable<string> _hosts, string _endpoint, long _timeoutMs)
    {
        var results = await Task.WhenAll(_hosts.Select(host => CheckSingleHostConnectionTime(host, _endpoint, _timeoutMs)));
        return [.. results.OrderBy(r => r.isReachable ? r.m_time : long.MaxValue)];
    }

    /// <summary>Whether the name of a server leads to any address.</summary>
    public static async Task<ResolveDnsResult> TryResolveDns(string _address, int _timeoutMs)
    {
        // Servers inside this program have names that only the program itself can resolve.
        var name = HostMap.Resolve(new Uri(_address)).Uri.DnsSafeHost;
        try
        {
            using var patience = new CancellationTokenSource(_timeoutMs);
            var addresses = await BackgroundWork.Run(() => Dns.GetHostAddressesAsync(name, patience.Token));
            if (addresses.Length == 0) return Fail($"No ip addresses found for '{name}'");
            LogService.LogMessage($"Dns '{name}' successful resolved with addresses:\n{string.Join('\n', addresses.AsEnumerable())}", LOG_SENDER);
            return new ResolveDnsResult(true);
        }
        catch (Exception e) when (e is SocketException or OperationCanceledException)
        {
            return Fail($"Error resolving dns '{name}': {e.Message}");
        }

        static ResolveDnsResult Fail(string error)
        {
            LogService.LogError(error, LOG_SENDER);
            return new ResolveDnsResult(false, error);
        }
    }

    private static async Task<PingResult> CheckSingleHostConnectionTime(string host, string endpoint, long timeoutMs)
    {
        // Timed where the answer arrives: back on the main thread it would wait for the next frame.
        var (reply, time) = await BackgroundWork.Run(async () =>
        {
            var watch = Stopwatch.StartNew();
            return (await Http.Get($"{host}/{endpoint}", timeoutMs / 1000.0), watch.ElapsedMilliseconds);
        });
        if (reply.Status is >= 200 and < 300) return new PingResult(host, time);
        return new PingResult(host, ERROR_CONNECTION_TIME, reply.Status == 0 ? reply.Error : ((HttpStatusCode)reply.Status).ToString());
    }
}
