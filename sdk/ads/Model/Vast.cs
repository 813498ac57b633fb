using System.Xml;
using System.Xml.Linq;

namespace Ambervale.AdNetworkSDK.Model;

/// <summary>
/// The document by which a video is sold: where it lies, and who wants to hear what of it. Each record reads its own element, since a
/// serializer takes a tenth of a second to prepare for these few.
/// </summary>
public sealed class Vast(XElement source)
{
    // Advertisers write these documents, so they may neither refer to other files nor define texts that unfold without end.
    private static readonly XmlReaderSettings s_settings = new() { DtdProcessing = DtdProcessing.Prohibit, XmlResolver = null };

    public float m_version = (float?)source.Attribute("version") ?? 0;
    public Ad? m_ad = source.Element("Ad") is { } ad ? new Ad(ad) : null;

    /// <summary>Null when the text is no such document.</summary>
    public static Vast? Deserialize(string text)
    {
        try
        {
            using var reader = XmlReader.Create(new StringReader(text), s_settings);
            var document = XElement.Load(reader);
            return document.Name == "VAST" ? new Vast(document) : null;
        }
        catch (Exception e) when (e is FormatException or OverflowException or XmlException)
        {
            return null;
        }
    }
}

public sealed class Ad(XElement source)
{
    public int m_id = (int?)source.Attribute("id") ?? 0;
    public InLine? m_inLine = source.Element("InLine") is { } inLine ? new InLine(inLine) : null;
}

public sealed class InLine(XElement source)
{
    public string m_adSystem = (string?)source.Element("AdSystem") ?? "";
    public string m_adTitle = (string?)source.Element("AdTitle") ?? "";
    public List<string> m_impression = [.. source.Elements("Impression").Select(e => e.Value)];
    public List<Creative> m_creatives = [.. source.Elements("Creatives").Elements("Creative").Select(e => new Creative(e))];
}

public sealed class Creative(XElement source)
{
    public int m_id = (int?)source.Attribute("id") ?? 0;
    public int m_adID = (int?)source.Attribute("adID") ?? 0;
    public Linear? m_linear = source.Element("Linear") is { } linear ? new Linear(linear) : null;
}

/// <summary>A video that runs from its beginning to its end.</summary>
public sealed class Linear(XElement source)
{
    public string m_duration = (string?)source.Element("Duration") ?? "";
    public List<MediaFile> m_mediaFiles = [.. source.Elements("MediaFiles").Elements("MediaFile").Select(e => new MediaFile(e))];
    public List<Tracking> m_trackingEvents = [.. source.Elements("TrackingEvents").Elements("Tracking").Select(e => new Tracking(e))];
    public VideoClicks? m_videoClicks = source.Element("VideoClicks") is { } clicks ? VideoClicks.Read(clicks) : null;

    /// <summary>Seconds until it may be skipped.</summary>
    public int m_skipoffset = (int?)source.Attribute("skipoffset") ?? 0;

    /// <summary>What the button below the video says.</summary>
    public string m_cta = (string?)source.Element("Extension") ?? "";
}

public sealed class MediaFile(XElement source)
{
    public int m_id = (int?)source.Attribute("id") ?? 0;
    public int m_bitrate = (int?)source.Attribute("bitrate") ?? 0;
    public int m_width = (int?)source.Attribute("width") ?? 0;
    public int m_height = (int?)source.Attribute("height") ?? 0;
    public string m_type = (string?)source.Attribute("type") ?? "";
    public string m_codec = (string?)source.Attribute("codec") ?? "";
    public string m_videoSource = source.Value;
}

public sealed class Tracking(XElement source)
{
    public string m_event = (string?)source.Attribute("event") ?? "";
    public string m_pixel = source.Value;
}

/// <summary>Kept on disk with the video, too.</summary>
public sealed class VideoClicks
{
    public string m_clickThrough = "";
    public List<string> m_clickTracking = [];

    public static VideoClicks Read(XElement source) => new()
    {
        m_clickThrough = (string?)source.Element("ClickThrough") ?? "",
        m_clickTracking = [.. source.Elements("ClickTracking").Select(e => e.Value)],
    };
}
