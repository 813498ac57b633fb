using Ambervale.Lodestar.Services.Logger;
using Ambervale.Lodestar.Services.Network;

namespace Ambervale.Lodestar.Helpers.InitialisationChain.Handlers;

/// <summary>Times all gateways and goes on with the fastest.</summary>
public sealed class HSortHosts(InitChainProgressController progress) : InitHandler(progress)
{
    private const int TIMEOUT_MS = 5000;

    public override string handlerId => "SORT_HOSTS";

    protected override AVMetaErrorType errorType => AVMetaErrorType.CONNECTION_ERROR;

    protected override async Task Work(InitialisationData data)
    {
        var results = await new NetworkMonitor().CheckHostsConnectionTime(NetworkPaths.hosts, NetworkPaths.PING_ENDPOINT, TIMEOUT_MS);
        var working = results.Count(result => result.m_time != -1);
        if (working == 0) throw new InvalidOperationException("All hosts pings failed:\n" + string.Join("\n", results));
        LogService.LogMessage($"Hosts was successful sorted. {working}/{results.Count} hosts is working well", nameof(HSortHosts));
        NetworkPaths.SetNewSortedHosts(results);
    }
}
