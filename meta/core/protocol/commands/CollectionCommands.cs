using static Ambervale.Lodestar.Constants.NetworkPaths;

namespace Ambervale.Lodestar.DataModel.Commands;

/// <summary>Opens chests.</summary>
public sealed class RollGachaCommand(OpenGachaRequestData data)
    : PlayerCommand<DataRequest<OpenGachaRequestData>, RewardsResponse>(new(data), META_SERVICE, NetworkMethods.ROLL_GACHA_METHOD);

public sealed class OpenGachaRequestData : DataRecord
{
    public string gachaId = "";
    public int count;
}

public sealed class CollectionItemViewedCommand(CollectionItemViewedRequestData data)
    : PlayerCommand<DataRequest<CollectionItemViewedRequestData>, RewardsResponse>(new(data), META_SERVICE, NetworkMethods.COLLECTION_ITEM_VIEWED);

public sealed class CollectionItemViewedRequestData : DataRecord
{
    public string collectionId = "";
    public string itemCId = "";
}

public sealed class CollectionViewedCommand(CollectionViewedRequestData data)
    : PlayerCommand<DataRequest<CollectionViewedRequestData>, EmptyResponse>(new(data), META_SERVICE, NetworkMethods.COLLECTION_VIEWED);

public sealed class CollectionViewedRequestData : DataRecord
{
    public string collectionId = "";
}

public sealed class ClaimCollectionRewardCommand(ClaimCollectionRewardRequestData data)
    : PlayerCommand<DataRequest<ClaimCollectionRewardRequestData>, RewardsResponse>(new(data), META_SERVICE,
        NetworkMethods.COLLECTION_CLAIM_LEVEL_REWARD);

public sealed class ClaimCollectionRewardRequestData : DataRecord
{
    public string collectionId = "";
    public int level;
}

/// <summary>Asks the server which cards it would merge.</summary>
public sealed class AutoUpgradeRoadMapCommand()
    : PlayerCommand<EmptyRequest, AutoUpgradeRoadMapResponse>(new(), META_SERVICE, NetworkMethods.AUTO_UPGRADE_ROAD_MAP);

public sealed class AutoUpgradeRoadMapResponse : BaseCommandResponse
{
    /// <summary>A card to the cards that go into it.</summary>
    public Dictionary<string, List<string>> roadMap = [];
}

public sealed class UpdateCollectionItemsCommand(UpdateCollectionItemsRequestData data)
    : PlayerCommand<DataRequest<UpdateCollectionItemsRequestData>, RewardsResponse>(new(data), META_SERVICE, NetworkMethods.UPDATE_COLLECTION_ITEMS);

public sealed class UpdateCollectionItemsRequestData : DataRecord
{
    public Dictionary<string, List<string>> roadMap = [];
}

public sealed class MarkItemsViewedStatusCommand(MarkItemsAsViewedRequestData data)
    : PlayerCommand<DataRequest<MarkItemsAsViewedRequestData>, EmptyResponse>(new(data), META_SERVICE, NetworkMethods.MARK_ITEMS_AS_VIEWED);

public sealed class MarkItemsAsViewedRequestData : DataRecord
{
    public List<string> itemsIds = [];
}
