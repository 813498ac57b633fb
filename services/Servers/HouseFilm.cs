using System.Xml.Linq;

namespace Quarry.Services.Servers;

/// <param name="Button">What stands on the button below the film.</param>
internal sealed record HouseFilm(string Name, string Language, string Title, int FilmWidth, int FilmHeight, int Seconds, string Button, string Thanks)
    : HouseAd(Name, Language, Title, Thanks)
{
    private const int SecondsUntilSkip = 5;

    private static readonly string[] s_tracked = ["start", "firstQuartile", "midpoint", "thirdQuartile", "complete", "close", "skip"];

    protected override int Width => FilmWidth;

    protected override int Height => FilmHeight;

    protected override string Markup => CreateDocument().ToString(SaveOptions.DisableFormatting);

    /// <summary>Below the folder of the media hosts.</summary>
    private string File => $"Ads/{Name}.avi";

    public override bool Fits(AdPlace place, string mediaPath) =>
        place is { TakesFilms: true, Kind: not PageKind.Banner } && place.IsUpright == FilmHeight > FilmWidth
            && System.IO.File.Exists(Path.Combine(mediaPath, File));

    private XElement CreateDocument() =>
        new("VAST", new XAttribute("version", "2.0"), new XElement(
            "Ad", new XAttribute("id", 1), new XElement(
                "InLine",
                new XElement("AdSystem", "Quarry"),
                new XElement("AdTitle", Title),
                new XElement("Impression", Pixel("impression")),
                new XElement("Creatives", new XElement("Creative", new XAttribute("id", 1), new XAttribute("adID", 1), CreateLinear())))));

    private XElement CreateLinear() => new(
        "Linear", new XAttribute("skipoffset", SecondsUntilSkip),
        new XElement("Duration", TimeSpan.FromSeconds(Seconds).ToString("c")),
        new XElement("MediaFiles", new XElement(
            "MediaFile", new XAttribute("id", 1), new XAttribute("bitrate", 0), new XAttribute("width", Width), new XAttribute("height", Height),
            new XAttribute("type", "video/x-msvideo"), new XAttribute("codec", "mjpeg"), $"https://media.quarry.test/{File}")),
        new XElement("TrackingEvents", s_tracked.Select(moment => new XElement("Tracking", new XAttribute("event", moment), Pixel(moment)))),
        new XElement("VideoClicks", new XElement("ClickThrough", ShopAddress), new XElement("ClickTracking", Pixel("click"))),
        new XElement("Extension", Button));
}
