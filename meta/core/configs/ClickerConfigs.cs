namespace Ambervale.Lodestar.DataModel.Configs;

/// <summary>The bar that the player fills by tapping to reach this level.</summary>
public sealed class ClickerLevelConfig
{
    public int level;
    public int exp;
    public string rewardId = "";
    public List<LevelPoint> points = [];
}

/// <summary>A reward on the way.</summary>
public sealed class LevelPoint
{
    public int percent;
    public string rewardId = "";
}

public sealed class ClickerSettingsUIConfigs
{
    public ClickerSettingsUI? v1;
}

public sealed class ClickerSettingsUI
{
    /// <summary>Taps are sent when there are so many, or after so many seconds.</summary>
    public int? clicksToSyncCount;
    public int? clicksToSyncTime;
    public List<ClickerAnimationSettings> gameAnimations = [];
    public string finishLevelAnimation = "";
}

/// <summary>How the avatar moves while the player taps this fast.</summary>
public sealed class ClickerAnimationSettings
{
    public float minCPS;
    public float maxCPS;
    public string startTriggerName = "";
    public string exitTriggerName = "";
}
