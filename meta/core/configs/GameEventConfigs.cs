namespace Ambervale.Lodestar.DataModel.Configs;

public sealed class GameEventConfig
{
    public string id = "";

    /// <summary>Unix seconds, as is the end.</summary>
    public long start;
    public long end;
    public List<string> promoCodesPools = [];
    public long addTimeToEnd;

    /// <summary>Seconds before the start from which on it is announced.</summary>
    public long comingSoonTime;
    public int minUserLvlToStartEvent;

    /// <summary>Ranges of versions, see <see cref="VersionRangeMatcher"/>.</summary>
    public List<string> availableMetaVersions = [];
    public string currency = "";
    public string gachaId = "";

    public DateTime GetStartTime() => DateTimeOffset.FromUnixTimeSeconds(start).LocalDateTime;

    public DateTime GetEndTime() => DateTimeOffset.FromUnixTimeSeconds(end).LocalDateTime;
}

public sealed class GameEventsUIConfig
{
    public string startsInLocale = "";
    public string endsInLocale = "";
    public string itemsLeftLocale = "";
    public string rightNowLocale = "";
    public List<GameEventUIConfig> eventsUi = [];
}

public sealed class GameEventUIConfig
{
    public string id = "";
    public string questScreenDescription = "";
    public string questScreenHeader = "";
    public string questButtonLabel = "";
    public SpriteLoadData? eventIcon;
    public SpriteLoadData? currencyIcon;
    public SpriteLoadData? gachaFilterIcon;
    public SpriteLoadData? gachaBannerIcon;
    public SpriteLoadData? questBannerIcon;
    public bool showTimer;
    public string bannerAsset = "";
    public int bannerShowMinutesDelay;
    public List<string> bannerAvailableHosts = [];
}
