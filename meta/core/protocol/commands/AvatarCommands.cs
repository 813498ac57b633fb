using static Ambervale.Lodestar.Constants.NetworkPaths;

namespace Ambervale.Lodestar.DataModel.Commands;

public sealed class SetAvatarSlotsCommand(SetAvatarSlotsData data)
    : PlayerCommand<DataRequest<SetAvatarSlotsData>, EmptyResponse>(new(data), META_SERVICE, NetworkMethods.SET_AVATAR_SLOTS);

public sealed class SetAvatarSlotsData : DataRecord
{
    public List<AvatarSlotData> slots = [];
}

/// <param name="slot">A body part as servers call it.</param>
public sealed class AvatarSlotData(string itemId, string slot) : DataRecord
{
    public string itemId = itemId;
    public string slot = slot;
}

public sealed class SetAvatarItemFavoriteStatusCommand(SetAvatarItemFavoriteStatusData data)
    : PlayerCommand<DataRequest<SetAvatarItemFavoriteStatusData>, EmptyResponse>(new(data), META_SERVICE,
        NetworkMethods.SET_AVATAR_ITEM_FAVORITE_STATUS);

public sealed class SetAvatarItemFavoriteStatusData : DataRecord
{
    public string itemId = "";
    public bool isFavorite;
}

/// <summary>Uses items up to make another one better.</summary>
public sealed class UpgradeAvatarItemCommand(UpgradeAvatarItemData data)
    : PlayerCommand<DataRequest<UpgradeAvatarItemData>, EmptyResponse>(new(data), META_SERVICE, NetworkMethods.UPGRADE_AVATAR_ITEM);

public sealed class UpgradeAvatarItemData : DataRecord
{
    public string itemId = "";
    public List<string> donorsIds = [];
}

/// <summary>Makes a token of an item.</summary>
public sealed class MintNftAvatarItemCommand(MintNftAvatarItemRequestData data)
    : PlayerCommand<DataRequest<MintNftAvatarItemRequestData>, EmptyResponse>(new(data), META_SERVICE, NetworkMethods.MINT_NFT_AVATAR_ITEM);

public sealed class MintNftAvatarItemRequestData : DataRecord
{
    public string itemId = "";

    /// <summary>The token's picture as Base64 text.</summary>
    public string image = "";

    /// <summary>Tint slot to material.</summary>
    public Dictionary<string, string> materials = [];
}
