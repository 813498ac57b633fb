using System.Xml;
using System.Xml.Serialization;

namespace Ambervale.AdNetworkSDK.Model;

/// <summary>The document by which a video is sold: where it lies, and who wants to hear what of it.</summary>
[XmlRoot("VAST")]
public sealed class Vast
{
    private static readonly XmlSerializer s_serializer = new(typeof(Vast));

    // Advertisers write these documents, so they may neither refer to other files nor define texts that unfold without end.
    private static readonly XmlReaderSettings s_settings = new() { DtdProcessing = DtdProcessing.Prohibit, XmlResolver = null };

    [XmlAttribute("version")] public float m_version;
    [XmlElement("Ad")] public Ad? m_ad;

    /// <summary>Null when the text is no such document.</summary>
    public static Vast? Deserialize(string text)
    {
        try
        {
            using var reader = XmlReader.Create(new StringReader(text), s_settings);
            return (Vast?)s_serializer.Deserialize(reader);
        }
        catch (Exception e) when (e is InvalidOperationException or XmlException)
        {
            return null;
        }
    }
}

public sealed class Ad
{
    [XmlAttribute("id")] public int m_id;
    [XmlElement("InLine")] public InLine? m_inLine;
}

public sealed class InLine
{
    [XmlElement("AdSystem")] public string m_adSystem = "";
    [XmlElement("AdTitle")] public string m_adTitle = "";
    [XmlElement("Impression")] public List<string> m_impression = [];
    [XmlArray("Creatives"), XmlArrayItem("Creative")] public List<Creative> m_creatives = [];
}

public sealed class Creative
{
    [XmlAttribute("id")] public int m_id;
    [XmlAttribute("adID")] public int m_adID;
    [XmlElement("Linear")] public Linear? m_linear;
}

/// <summary>A video that runs from its beginning to its end.</summary>
public sealed class Linear
{
    [XmlElement("Duration")] public string m_duration = "";
    [XmlArray("MediaFiles"), XmlArrayItem("MediaFile")] public List<MediaFile> m_mediaFiles = [];
    [XmlArray("TrackingEvents"), XmlArrayItem("Tracking")] public List<Tracking> m_trackingEvents = [];
    [XmlElement("VideoClicks")] public VideoClicks? m_videoClicks;

    /// <summary>Seconds until it may be skipped.</summary>
    [XmlAttribute("skipoffset")] public int m_skipoffset;

    /// <summary>What the button below the video says.</summary>
    [XmlElement("Extension")] public string m_cta = "";
}

public sealed class MediaFile
{
    [XmlAttribute("id")] public int m_id;
    [XmlAttribute("bitrate")] public int m_bitrate;
    [XmlAttribute("width")] public int m_width;
    [XmlAttribute("height")] public int m_height;
    [XmlAttribute("type")] public string m_type = "";
    [XmlAttribute("codec")] public string m_codec = "";
    [XmlText] public string m_videoSource = "";
}

public sealed class Tracking
{
    [XmlAttribute("event")] public string m_event = "";
    [XmlText] public string m_pixel = "";
}

public sealed class VideoClicks
{
    [XmlElement("ClickThrough")] public string m_clickThrough = "";
    [XmlElement("ClickTracking")] public List<string> m_clickTracking = [];
}
