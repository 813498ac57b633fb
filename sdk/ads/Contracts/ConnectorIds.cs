namespace Ambervale.AdNetworkSDK;

/// <summary>Connectors by their ids: those that a channel has, and the server's word on their order.</summary>
public sealed class ConnectorIds
{
    public List<string> sdk = [];
}
