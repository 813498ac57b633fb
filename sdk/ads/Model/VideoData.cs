namespace Ambervale.AdNetworkSDK.Model;

/// <summary>What is kept beside a video until it is shown.</summary>
public sealed class VideoData
{
    public int m_width;
    public int m_height;
    public string m_id = "";
    public string m_bidid = "";
    public List<Pixel> m_pixels = [];
    public bool m_isRewarded;
    public VideoClicks m_videoClickData = new();

    /// <summary>Milliseconds after which it counts as watched.</summary>
    public int m_impTimeout;

    /// <summary>Seconds until the kept video expires.</summary>
    public int m_cacheTimeout;

    public int m_cacheMax;

    /// <summary>Seconds until the player may close the video.</summary>
    public int m_skipOffset;

    public string m_cta = "";
    public string m_videoSource = "";
    public AdType m_adType;

    public void AddPixel(Pixel pixel)
    {
        if (GetPixel(pixel.key) is { } known) known.value.AddRange(pixel.value);
        else m_pixels.Add(pixel);
    }

    public void RemovePixel(TrackingEvent trackingEvent)
    {
        if (GetPixel(trackingEvent) is { } pixel) m_pixels.Remove(pixel);
    }

    public Pixel? GetPixel(TrackingEvent trackingEvent) => m_pixels.Find(p => p.key == trackingEvent);
}
