namespace Ambervale.Lodestar.DataModel;

/// <summary>A card that the player owns, with its configs.</summary>
public sealed class FullCardItemData : DataRecord
{
    public string m_id = "";
    public ItemModel? m_modelData;
    public CardItemConfig? m_configData;
    public CardUIConfig? m_configUiData;
}

/// <summary>A collection, with what the player has of it.</summary>
public sealed class FullCollectionItemData : DataRecord
{
    public string m_id = "";
    public CollectionModel? m_modelData;
    public CollectionConfig? m_configData;
    public CollectionUiConfig? m_configUiData;
}

public sealed class FullGachaData
{
    public string m_id = "";
    public string m_key = "";
    public GachaConfig? m_config;
    public GachaUiConfig? m_uiConfig;
}

public sealed class CardViewData(string cardId, string collectionId)
{
    public string m_id = cardId;
    public string m_collectionId = collectionId;
}

/// <summary>A card to improve and those that go into it.</summary>
public sealed class AutoMergeData(string updateCardId, List<string> cards, bool active = true)
{
    public string m_updateCardId = updateCardId;
    public List<string> m_cards = cards;
    public bool active = active;
}

/// <summary>What a level of a collection brought.</summary>
public sealed class CollectionLevelRewardData(string collectionId, int level, List<RewardEntity> rewardEntities)
{
    public string collectionId = collectionId;
    public int level = level;
    public List<RewardEntity> rewardEntities = rewardEntities;
}

/// <summary>A reward and the items that it became.</summary>
public sealed class RewardEntityWithItemModelData(RewardEntity rewardEntity, List<ItemModel> itemModels)
{
    public RewardEntity rewardEntity = rewardEntity;
    public List<ItemModel> itemModels = itemModels;
}
