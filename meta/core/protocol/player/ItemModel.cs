namespace Ambervale.Lodestar.DataModel;

public sealed class ItemsModel : DataRecord
{
    public Dictionary<string, ItemModel?>? map;
}

/// <summary>A card, a piece of the avatar or an experience potion. Kind, type and rarity are missing only in changes.</summary>
public sealed class ItemModel : DataRecord
{
    /// <summary>The kind, an id of the items' configs.</summary>
    public string cId = null!;
    public string type = null!;
    public int? level;
    public string? code;
    public bool? inFavorites;
    public bool? isViewed;
    public string rarity = null!;
    public int? exp;
    public int? stars;

    /// <summary>Contract and token, once the item was minted.</summary>
    public Dictionary<string, string>? nft;
    public long? killTime;
    public Dictionary<string, bool>? buffs;

    /// <summary>Tint slot to material.</summary>
    public Dictionary<int, string>? materials;
}

public sealed class CollectionsModel : DataRecord
{
    public Dictionary<string, CollectionModel?>? map;
}

/// <summary>A card collection: its cards by their kind.</summary>
public sealed class CollectionModel : DataRecord
{
    public int? level;
    public bool viewed;
    public Dictionary<string, CollectionItemModel>? existingItems;
    public List<int>? unclaimedLevelRewards;
}

public sealed class CollectionItemModel : DataRecord
{
    public int level;
    public bool viewed;
}
