namespace Ambervale.Lodestar.DataModel.Configs;

/// <summary>What a reward may consist of: of each list one position is drawn by weight.</summary>
public sealed class RewardConfig
{
    public string id = "";
    public List<List<RewardPosition>?> positions = [];

    public RewardPosition? GetFirstAvailableReward() => positions.FirstOrDefault(p => p is { Count: > 0 })?[0];
}

public sealed class RewardPosition
{
    public int weight;
    public string type = "";
    public RewardPositionParams? @params;

    public RewardType rewardType => RewardConstants.GetRewardType(type, @params?.id);
}

public sealed class RewardPositionParams
{
    public string? id;
    public decimal? amount;
}

public sealed class Condition : DataRecord
{
    public string type = "";
    public string action = "";
    public ConditionParams? @params;
}

public sealed class ConditionParams : DataRecord
{
    public string id = "";
    public decimal amount;
}
