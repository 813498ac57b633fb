using System.Runtime.Serialization;

namespace Ambervale.Lodestar.DataModel;

/// <summary>Something the player got.</summary>
public sealed class RewardEntity : BaseCommandResponse
{
    public string type = "";
    public string id = "";
    public decimal amount;
    public RewardEntityParams? @params;
    public ItemModel? itemModel;

    public RewardType rewardType => RewardConstants.GetRewardType(type, id);

    [OnDeserialized]
    private void TakeIdFromParams(StreamingContext context)
    {
        if (string.IsNullOrEmpty(id)) id = @params?.id ?? "";
    }
}

public sealed class RewardEntityParams : DataRecord
{
    public string? id;
    public decimal amount;
    public string? rarity;
    public List<string>? buffs;
}

public sealed class RewardsResponse : BaseCommandResponse
{
    public List<RewardEntity> rewardEntities = [];
}
