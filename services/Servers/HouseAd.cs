using System.Text.Json.Nodes;
using System.Xml.Linq;

namespace Quarry.Services.Servers;

/// <summary>An advertisement from the valley that the game plays in.</summary>
/// <param name="Button">What stands on the button below the film.</param>
/// <param name="Thanks">What the shop says to whoever presses it.</param>
internal sealed record HouseAd(string Name, string Language, string Title, int Width, int Height, int Seconds, string Button, string Thanks)
{
    public const string Host = "ads.quarry.test";

    private const int SecondsUntilSkip = 5;

    private static readonly string[] s_tracked = ["start", "firstQuartile", "midpoint", "thirdQuartile", "complete", "close", "skip"];

    public static IReadOnlyList<HouseAd> All { get; } =
    [
        new("Mattress", "en", "Hollow & Sons", 960, 540, 15, "Order now", "Thank you! Your mattress is on its way. The driver, we are told, is walking very slowly and does not answer his radio."),
        new("MattressRu", "ru", "Холлоу и сыновья", 960, 540, 15, "Заказать", "Спасибо! Матрас уже в пути. Говорят, курьер идёт очень медленно и не отвечает по рации."),
        new("Beans", "en", "Valley Beans", 540, 960, 13, "Taste them", "Thank you! Two tins wait for you at the old filling station. Please pick them up quietly."),
        new("BeansRu", "ru", "Фасоль долины", 540, 960, 13, "Попробовать", "Спасибо! Две банки ждут тебя на старой заправке. Забирай, пожалуйста, потише."),
    ];

    public bool IsUpright => Height > Width;

    /// <summary>Below the folder of the media hosts.</summary>
    public string File => $"Ads/{Name}.avi";

    public string ShopPage => $$"""
        <!DOCTYPE html>
        <html lang="{{Language}}">
        <head><meta charset="utf-8"><meta name="viewport" content="width=device-width"><title>{{System.Net.WebUtility.HtmlEncode(Title)}}</title>
        <style>
        body { margin: 0; min-height: 100vh; display: grid; place-items: center; background: radial-gradient(#3e7792, #1d3a4c); color: #fff; font: 22px/1.5 system-ui, sans-serif; text-align: center; }
        main { max-width: 30em; padding: 2em; } h1 { color: #ffd99a; font-size: 2.4em; margin: 0 0 .4em; }
        </style></head>
        <body><main><h1>{{System.Net.WebUtility.HtmlEncode(Title)}}</h1><p>{{System.Net.WebUtility.HtmlEncode(Thanks)}}</p></main></body>
        </html>
        """;

    /// <param name="id">Of the request that this answers.</param>
    public JsonObject CreateBid(string id) => new()
    {
        ["id"] = id,
        ["bidid"] = Guid.NewGuid().ToString(),
        ["seatbid"] = new JsonArray(new JsonObject
        {
            ["bid"] = new JsonArray(new JsonObject
            {
                ["nurl"] = Pixel("win"),
                ["adm"] = CreateDocument().ToString(SaveOptions.DisableFormatting),
                ["w"] = Width,
                ["h"] = Height,
                ["ext"] = new JsonObject { ["cache_max"] = 3, ["cache_timeout"] = 86400, ["req_timeout"] = 5, ["imp_timeout"] = 0 },
            }),
        }),
    };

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
        new XElement("VideoClicks", new XElement("ClickThrough", $"https://{Host}/shop/{Name}"), new XElement("ClickTracking", Pixel("click"))),
        new XElement("Extension", Button));

    private string Pixel(string moment) => $"https://{Host}/pixel/{Name}/{moment}";
}
