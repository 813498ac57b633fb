using System.Globalization;
using Ambervale.AdNetworkSDK.Model;

namespace Ambervale.AdNetworkSDK.Connector;

/// <summary>The parts of a VAST document that we use.</summary>
internal sealed record VideoOffer(InLine InLine, Linear Linear, MediaFile Media, TimeSpan Duration)
{
    /// <summary>Addresses that hear of one moment of the film. Each is a request of the player's machine.</summary>
    private const int MostListeners = 20;

    /// <summary>Seconds after which the player may leave, whatever the advertiser wants.</summary>
    private const int LongestWait = 30;

    /// <summary>Null when something is missing without which nothing can be shown.</summary>
    public static VideoOffer? Read(string document) =>
        Vast.Deserialize(document)?.m_ad?.m_inLine is { } inLine &&
        inLine.m_creatives.FirstOrDefault()?.m_linear is { } linear &&
        linear.m_mediaFiles.FirstOrDefault() is { } media &&
        TimeSpan.TryParse(linear.m_duration.Trim(), CultureInfo.InvariantCulture, out var duration)
            ? new VideoOffer(inLine, linear, media, duration)
            : null;

    public VideoData CreateData(RtbResponse response, RtbResponse.Ext ext, AdType adType)
    {
        var data = new VideoData
        {
            m_id = response.id,
            m_bidid = response.bidid,
            m_videoClickData = Linear.m_videoClicks ?? new VideoClicks(),
            m_width = Media.m_width,
            m_height = Media.m_height,
            m_isRewarded = adType == AdType.REWARDED,
            m_impTimeout = ext.imp_timeout != 0 ? ext.imp_timeout : (int)Duration.TotalMilliseconds,
            m_cacheTimeout = ext.cache_timeout,
            m_cacheMax = ext.cache_max,
            m_skipOffset = Math.Min(Linear.m_skipoffset, LongestWait),
            m_cta = Linear.m_cta,
            m_videoSource = Media.m_videoSource.Trim(),
            m_adType = adType,
        };
        foreach (var tracking in Linear.m_trackingEvents)
        {
            data.AddPixel(new Pixel(TrackingEventExtension.GetTrackingEventValue(tracking.m_event), [tracking.m_pixel.Trim()]));
        }
        data.AddPixel(new Pixel(TrackingEvent.IMPRESSION, [.. InLine.m_impression.Select(url => url.Trim())]));
        foreach (var listeners in data.m_pixels.Select(p => p.value).Append(data.m_videoClickData.m_clickTracking))
        {
            if (listeners.Count > MostListeners) listeners.RemoveRange(MostListeners, listeners.Count - MostListeners);
        }
        return data;
    }
}
