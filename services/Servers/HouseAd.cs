namespace Quarry.Services.Servers;

/// <summary>An advertisement from the valley that the game plays in.</summary>
/// <param name="Thanks">What the shop says to whoever wants to buy.</param>
internal abstract record HouseAd(string Name, string Language, string Title, string Thanks)
{
    public const string Host = "ads.quarry.test";

    public static IReadOnlyList<HouseAd> All { get; } =
    [
        new HouseFilm("Mattress", "en", "Hollow & Sons", 960, 540, 15, "Order now",
            "Thank you! Your mattress is on its way. The driver, we are told, is walking very slowly and does not answer his radio."),
        new HouseFilm("MattressRu", "ru", "Холлоу и сыновья", 960, 540, 15, "Заказать",
            "Спасибо! Матрас уже в пути. Говорят, курьер идёт очень медленно и не отвечает по рации."),
        new HouseFilm("Beans", "en", "Valley Beans", 540, 960, 13, "Taste them",
            "Thank you! Two tins wait for you at the old filling station. Please pick them up quietly."),
        new HouseFilm("BeansRu", "ru", "Фасоль долины", 540, 960, 13, "Попробовать",
            "Спасибо! Две банки ждут тебя на старой заправке. Забирай, пожалуйста, потише."),
        new HouseFilm("Doors", "en", "Hinge & Daughter", 540, 960, 11, "Get a door",
            "Thank you! Your door is on its way. Please be at home, wherever you put that."),
        new HouseFilm("DoorsRu", "ru", "Петля и дочь", 540, 960, 11, "Хочу дверь",
            "Спасибо! Дверь уже в пути. Будь, пожалуйста, дома, где бы ты его ни поставил."),
        new HouseFilm("Clock", "en", "Elsewhere", 540, 960, 11, "Ring there", "Thank you! Your clock has been delivered. You will not hear where."),
        new HouseFilm("ClockRu", "ru", "Где-то там", 540, 960, 11, "Звени там", "Спасибо! Будильник доставлен. Куда, ты не услышишь."),
        new HousePage("Slippers", "en", "Valley Felt", PageKind.Rewarded, "Thank you! Your slippers have left already. Nobody heard them go."),
        new HousePage("SlippersRu", "ru", "Войлок долины", PageKind.Rewarded, "Спасибо! Тапочки уже ушли к тебе. Никто не слышал как."),
        new HousePage("Bus", "en", "Line 7", PageKind.Interstitial,
            "Thank you! Keep your ticket. Should the bus come, please wake the driver carefully."),
        new HousePage("BusRu", "ru", "Автобус № 7", PageKind.Interstitial, "Спасибо! Сохрани билет. Если автобус придёт, буди водителя осторожно."),
        new HousePage("Strip", "en", "Valley Felt", PageKind.Banner, "Thank you! Your slippers have left already. Nobody heard them go."),
        new HousePage("StripRu", "ru", "Войлок долины", PageKind.Banner, "Спасибо! Тапочки уже ушли к тебе. Никто не слышал как."),
    ];

    public string ShopPage => $$"""
        <!DOCTYPE html>
        <html lang="{{Language}}">
        <head><meta charset="utf-8"><meta name="viewport" content="width=device-width"><title>{{System.Net.WebUtility.HtmlEncode(Title)}}</title>
        <style>
        body { margin: 0; min-height: 100vh; display: grid; place-items: center;
            background: radial-gradient(#3e7792, #1d3a4c); color: #fff; font: 22px/1.5 system-ui, sans-serif; text-align: center; }
        main { max-width: 30em; padding: 2em; } h1 { color: #ffd99a; font-size: 2.4em; margin: 0 0 .4em; }
        </style></head>
        <body><main><h1>{{System.Net.WebUtility.HtmlEncode(Title)}}</h1><p>{{System.Net.WebUtility.HtmlEncode(Thanks)}}</p></main></body>
        </html>
        """;

    protected abstract int Width { get; }

    protected abstract int Height { get; }

    /// <summary>What the buyer shows: a web page, or a document that tells where the film is.</summary>
    protected abstract string Markup { get; }

    /// <param name="mediaPath">The folder of the media hosts.</param>
    public abstract bool Fits(AdPlace place, string mediaPath);

    /// <param name="id">The id of the request that this bid answers.</param>
    public JsonObject CreateBid(string id) => new()
    {
        ["id"] = id,
        ["bidid"] = Guid.NewGuid().ToString(),
        ["seatbid"] = new JsonArray(new JsonObject
        {
            ["bid"] = new JsonArray(new JsonObject
            {
                ["nurl"] = Pixel("win"),
                ["adm"] = Markup,
                ["w"] = Width,
                ["h"] = Height,
                ["ext"] = new JsonObject { ["cache_max"] = 3, ["cache_timeout"] = 86400, ["req_timeout"] = 5, ["imp_timeout"] = 0 },
            }),
        }),
    };

    protected string ShopAddress => $"https://{Host}/shop/{Name}";

    protected string Pixel(string moment) => $"https://{Host}/pixel/{Name}/{moment}";
}
