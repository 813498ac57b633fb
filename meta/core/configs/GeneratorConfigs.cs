namespace Ambervale.Lodestar.DataModel.Configs;

/// <summary>The generator makes rewards while the player is away.</summary>
public sealed class GeneratorRewardsConfig
{
    /// <summary>Seconds until it is full.</summary>
    public long duration;

    /// <summary>Seconds' worth of rewards that a fast reward brings at once.</summary>
    public long fastRewardsSec;
    public List<Condition> fastRewardsConditions = [];
    public List<Condition> fastRewardsAdsConditions = [];
}

public sealed class GeneratorRewardsUIConfigs
{
    public List<GeneratorRewardsUIConfig> v1 = [];
}

/// <summary>What players of one level are promised.</summary>
public sealed class GeneratorRewardsUIConfig
{
    public int level;
    public List<GeneratorItemInMinConfig> perMinRewards = [];
    public List<GeneratorItemConfig> rewards = [];
}

public sealed class GeneratorItemInMinConfig
{
    public string type = "";
    public GeneratorItemInMinParams @params = new();

    public RewardType rewardType => RewardConstants.GetRewardType(type, @params.id);
}

public sealed class GeneratorItemInMinParams
{
    public string id = "";
    public string rarity = "";
    public decimal amount;
}

public sealed class GeneratorItemConfig
{
    public string iconPath = "";
    public string rarity = "";
}
