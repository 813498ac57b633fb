namespace Ambervale.AdNetworkSDK;

/// <summary>What a channel needs to know about the game that starts it.</summary>
public sealed class AdNetworkInitParams(
    string gameId, bool isTestMode = false, bool autoLoadEnabled = false, IEnumerable<AdType>? adTypesForAutoLoad = null, bool isSspEnabled = false)
{
    /// <summary>The game's key at the ad server.</summary>
    public string m_gameId = gameId;

    public bool m_isTestMode = isTestMode;
    public bool m_autoLoadEnabled = autoLoadEnabled;
    public List<AdType> m_adTypesForAutoLoad = [.. adTypesForAutoLoad ?? []];

    /// <summary>Asks the other of the ad server's two hosts, which needs no report about the user.</summary>
    public bool m_isSspEnabled = isSspEnabled;
}
