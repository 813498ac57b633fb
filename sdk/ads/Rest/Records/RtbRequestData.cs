namespace Ambervale.AdNetworkSDK.Rest;

/// <summary>What is known when an advertisement is wanted; the request itself is made when it leaves.</summary>
public sealed class RtbRequestData
{
    public string m_id = "";
    public string m_gameId = "";
    public string m_bundle = "";
    public bool m_isTest;
    public AdType m_adType;
    public Geo? m_geo;
    public bool m_hasVideo;
    public bool m_hasBanner;

    /// <summary>Seconds to wait before sending.</summary>
    public float m_delay;
}
