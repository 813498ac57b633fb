namespace Ambervale.Lodestar.DataModel.Configs;

/// <summary>Another game that the hub proposes, and the reward for installing it.</summary>
public sealed class GameConfig
{
    public string appId = "";
    public string rewardId = "";
}

public sealed class GameUIConfig
{
    public string gameId = "";
    public string gameNameLocale = "";
    public SpriteLoadData? iconAsset;
    public SpriteLoadData? bannerBigAsset;
    public SpriteLoadData? bannerSmallAsset;
    public string iosLink = "";
    public string androidLink = "";
    public int order;
    public bool isShowed;
    public bool isAndroidSupported;
    public bool isIosSupported;
    public bool isAuthCodeSupported;
}
