namespace Ambervale.Lodestar.DataModel.Configs;

public sealed class AvatarSettingsConfig
{
    /// <summary>Without these the avatar isn't complete.</summary>
    public List<BodyPart> requiredBodyParts = [];
}

public sealed class AvatarItemConfig : ItemConfig
{
    public AvatarItemParams? @params;
}

public sealed class AvatarItemParams : DataRecord
{
    public string rarity = "";
}

public sealed class AvatarItemUIConfig
{
    public string key = "";

    /// <summary>Address of the item's data asset.</summary>
    public string settings = "";
    public string frontAsset = "Hub/Cards/AvatarFront";
    public string backAsset = "Hub/Cards/AvatarBack";
}

public sealed class AvatarFilterConfig
{
    /// <summary>A <see cref="BodyPart"/>, or one of the filters in <see cref="AvatarConstants"/>.</summary>
    public int key;
    public string icon = "";
}

public sealed class AvatarAppearanceItemsSettingsConfig : DataRecord
{
    public int maxLevel;
    public Dictionary<string, int> theProbabilityOfGettingABuff = [];

    /// <summary>By rarity and level.</summary>
    public Dictionary<string, Dictionary<int, MergeInfo>> merge = [];
}

/// <summary>What an item is worth when it is used up, and what it needs for its next level.</summary>
public sealed class MergeInfo : DataRecord
{
    public int containExp;
    public int requiredExp;
}

public sealed class AvatarAppearanceBuffsMapsConfig : DataRecord
{
    public string id = "";

    /// <summary>Buffs by rarity and level.</summary>
    public Dictionary<string, Dictionary<int, List<string>>> rarities = [];
}

/// <summary>What it takes to make a token of an item.</summary>
public sealed class AvatarMintSettingsConfig
{
    public List<Condition> conditions = [];
}

public sealed class AvatarNftUISettingsConfig
{
    public AvatarNftUISettings? v1_2_12;
}

public sealed class AvatarNftUISettings
{
    public Dictionary<string, AvatarNftUIRaritySettings> raritySettings = [];
}

public sealed class AvatarNftUIRaritySettings
{
    public SerializableColor? backgroundColor;
    public SerializableColor? frameColor;
    public SerializableColor? nftFrameColor;
    public SerializableColor? buffFrameColor;
    public SerializableColor? iconsBackgroundColor;
}
