namespace Ambervale.Lodestar.DataModel.Configs;

/// <summary>A kind of item that the player can own. What a config leaves out is empty.</summary>
public class ItemConfig : DataRecord
{
    public string id = "";

    /// <summary>"card", "promoCode", a body part and so on.</summary>
    public string type = "";
}

public sealed class CardItemConfig : ItemConfig
{
    public CardParams? @params;
}

public sealed class CardParams : DataRecord
{
    public string rarity = "";

    /// <summary>The card's level to what reaching it brings.</summary>
    public Dictionary<int, CardReward> levels = [];
}

public sealed class CardReward : DataRecord
{
    public string rewardId = "";
}

public sealed class CardUIConfig : DataRecord
{
    public string id = "";
    public string assetFront = "";
    public string assetBack = "";
    public string assetThumbnailOpening = "";
    public string assetThumbnailSquad = "";
    public string assetThumbnailLong = "";
    public string nameLocaleId = "";
    public string descriptionLocaleId = "";
}

/// <summary>The frame of cards of one level.</summary>
public sealed class FrameAssetConfig
{
    /// <summary>The level.</summary>
    public int id;
    public string assetFrame = "";
    public string mergeFrame = "";
}

/// <summary>A potion that makes other items of the avatar better.</summary>
public sealed class ExpPotItemConfig : ItemConfig
{
    public ExpPotParams? @params;
}

public sealed class ExpPotParams : DataRecord
{
    public int containExp;
}

public sealed class ExpPotUIConfig
{
    public string id = "";
    public string rarity = "";
    public string icon = "";
}

public sealed class ItemUIConfig
{
    public string id = "";
    public string icon = "";
    public string descriptionLocaleId = "";
}
