namespace Ambervale.AdNetworkSDK.Model;

/// <summary>What is kept beside a page until it is shown.</summary>
public sealed class MraidData
{
    public string m_id = "";
    public string m_bidid = "";
    public bool m_isRewarded;
    public int m_impTimeout;
    public int m_cacheTimeout;
    public int m_cacheMax;
    public AdType m_adType;
    public int m_w;
    public int m_h;
}
