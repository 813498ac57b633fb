namespace Ambervale.Lodestar.DataModel.Configs;

/// <summary>A collection of cards.</summary>
public sealed class CollectionConfig : DataRecord
{
    public string id = "";
    public List<string> itemIds = [];

    /// <summary>The collection's level to what reaching it brings.</summary>
    public Dictionary<int, CollectionLevelData> levels = [];

    // The lists in configs are never changed, so copies can share them.
    protected override object CreateCopy() => MemberwiseClone();
}

public sealed class CollectionLevelData
{
    public string rewardId = "";
}

public sealed class CollectionUiConfig : DataRecord
{
    public string id = "";
    public string previewSpriteAsset = "";
    public string filterSpriteAsset = "";
    public string backgroundSpriteAsset = "";
    public string assetThumbnailSquadSpriteAsset = "";
    public string nameLocaleId = "";
    public string descriptionLocaleId = "";
    public string maxRewardDescriptionLocaleId = "";
    public int order;
    public Dictionary<int, RewardPreview> rewards = [];

    protected override object CreateCopy() => MemberwiseClone();
}

/// <summary>How a reward is announced before the player gets it.</summary>
public sealed class RewardPreview
{
    public string name = "";
    public string description = "";
    public string iconAsset = "";
    public string iconCurrencyAsset = "";
    public string backgroundAsset = "";
    public string previewAsset = "";

    /// <summary>Controller and window that a tap opens.</summary>
    public int[]? openWindowData;
}

public sealed class PreviewUIConfig
{
    public string type = "";
    public string id = "";
    public RewardPreview? preview;
}

public sealed class CollectionComingSoonUIConfig
{
    public string id = "";
    public int order;
    public string preview = "";
    public string nameLocale = "";
    public string infoLocale = "";
}

/// <summary>How cards are merged into better ones.</summary>
public sealed class CollectionSettingsConfig
{
    public AutoMergeSettings? autoMerge;

    /// <summary>Rarity, then the level to reach, to the cards that it takes.</summary>
    public Dictionary<string, Dictionary<int, List<CardMergeCondition>>> upgradeItemStrategy = [];
}

public sealed class AutoMergeSettings
{
    public List<string> excludeRarities = [];
    public List<int> excludeLevels = [];
}

/// <summary>Which card fits one slot, in the words of <see cref="MergeConstants"/>.</summary>
public sealed class CardMergeCondition
{
    public string type = "";
    public string level = "";
    public string rarity = "";
}
