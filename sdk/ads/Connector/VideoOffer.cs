using System.Globalization;
using Ambervale.AdNetworkSDK.Model;

namespace Ambervale.AdNetworkSDK.Connector;

/// <summary>The parts of a VAST document that we use.</summary>
internal sealed record VideoOffer(InLine InLine, Linear Linear, MediaFile Media, TimeSpan Duration)
{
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
            m_skipOffset = Linear.m_skipoffset,
            m_cta = Linear.m_cta,
            m_videoSource = Media.m_videoSource.Trim(),
            m_adType = adType,
        };
        foreach (var tracking in Linear.m_trackingEvents)
        {
            data.AddPixel(new Pixel(TrackingEventExtension.GetTrackingEventValue(tracking.m_event), [tracking.m_pixel.Trim()]));
        }
        data.AddPixel(new Pixel(TrackingEvent.IMPRESSION, [.. InLine.m_impression.Select(url => url.Trim())]));
        return data;
    }
}
