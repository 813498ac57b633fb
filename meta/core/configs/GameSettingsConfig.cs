namespace Ambervale.Lodestar.DataModel.Configs;

public sealed class GameSettingsConfig
{
    /// <summary>Occasion to reward.</summary>
    public Dictionary<string, string> gameRewards = [];

    /// <summary>Chest key to chest.</summary>
    public Dictionary<string, string> gachas = [];
    public AdProgressbarModel? adProgressbar;

    /// <summary>Rewards only for players with a confirmed e-mail.</summary>
    public List<string> registerOnlyRewards = [];
    public int modelVersionForRegisterOffer;
    public int registerOfferDaysTimeout;
    public bool showEventsBannersSeparatelyOfHost;
    public string marketLink = "";

    /// <summary>With "{0}" for an authorization code.</summary>
    public string marketAuthLink = "";
    public List<ButtonSettings> buttonSettings = [];
    public TutorialSettings? actualTutorials;
    public ClickerAdsBuffSettings? clickerAdsBuff;
    public MetaInviteLinks? metaInviteLinks;
    public int itemsToStartNftTutor;
}

public sealed class AdProgressbarModel
{
    public int step;
    public string rewardId = "";
    public string adId = "";
}

/// <summary>Which buttons wait for a higher level.</summary>
public sealed class ButtonSettings
{
    public string id = "";
    public int requiredLvl;
    public bool forceBlock;
}

public sealed class TutorialSettings
{
    public List<string> v1 = [];
    public List<string> v2 = [];
}

public sealed class ClickerAdsBuffSettings
{
    public string mechanickType = "";
}

public sealed class MetaInviteLinks
{
    public string android = "";
    public string ios = "";
}
