/*
 * Reward tables read from JSON: a container reward names weighted groups by string id, and a group
 * lists weighted items with a count range. The rolls read them through the interfaces, while the
 * sealed classes carry the JSON mapping. The objects behind the ids are not part of the JSON; the
 * loaders set them afterwards through internal setters, so they are null until then.
 */
using Newtonsoft.Json;

namespace AV.Q4.Shared.Configs.Reward;

/// <summary>A weighted list of items, of which one is drawn.</summary>
public interface IRewardGroup : IConfig
{
    IEnumerable<IRewardItem> items { get; }
}

public interface IRewardItem
{
    string itemId { get; }

    /// <summary>Found while loading; rolls pass over items that don't exist.</summary>
    ItemConfig? item { get; }
    /// <summary>
    /// Relative to the sum over the group's existing items: weights 1 and 3 give shares of a
    /// quarter and three quarters.
    /// </summary>
    int weight { get; }
    /// <summary>
    /// The rolls return the entry and pick no count between minCount and maxCount themselves.
    /// </summary>
    int minCount { get; }
    int maxCount { get; }
}

public interface IWeightedReward
{
    int weight { get; }
    string rewardGroupId { get; }
    IRewardGroup? rewardGroup { get; }
}

public interface IRandomReward
{
    /// <summary>0 to 1.</summary>
    float probability { get; }
    string rewardGroupId { get; }
    IRewardGroup? rewardGroup { get; }
}

/// <summary>What a chest or an enemy gives: several different groups by weight.</summary>
public interface IContainerReward : IConfig
{
    /// <summary>
    /// An upper limit, since each draw uses up its group: 5 here with 3 existing groups gives 3
    /// draws, and 0 gives none.
    /// </summary>
    int maxGroupsCount { get; }
    IEnumerable<IWeightedReward> rewardGroups { get; }
}

public sealed class RewardGroupConfig : IRewardGroup
{
    [JsonProperty("id")] public int serverId { get; private set; }
    [JsonProperty("name")] public string id { get; private set; } = "";
    [JsonProperty] public IEnumerable<IRewardItem> items { get; private set; } = [];
}

public sealed class RewardItemConfig : IRewardItem
{
    [JsonProperty] public string itemId { get; private set; } = "";
    [JsonProperty] public int weight { get; private set; }
    [JsonProperty] public int minCount { get; private set; }
    [JsonProperty] public int maxCount { get; private set; }
    [JsonIgnore] public ItemConfig? item { get; internal set; }
}

public sealed class ContainerRewardConfig : IContainerReward
{
    [JsonProperty("id")] public int serverId { get; private set; }
    [JsonProperty("name")] public string id { get; private set; } = "";
    [JsonProperty] public int maxGroupsCount { get; private set; }
    [JsonProperty] public IEnumerable<IWeightedReward> rewardGroups { get; private set; } = [];
}

public sealed class WeightedRewardConfig : IWeightedReward
{
    [JsonProperty] public int weight { get; private set; }
    [JsonProperty] public string rewardGroupId { get; private set; } = "";
    /// <summary>
    /// An entry is left out of the draw while this is null, so its weight doesn't count against the
    /// others.
    /// </summary>
    [JsonIgnore] public IRewardGroup? rewardGroup { get; internal set; }
}

public sealed class RandomRewardConfig : IRandomReward
{
    [JsonProperty] public float probability { get; private set; }
    [JsonProperty] public string rewardGroupId { get; private set; } = "";
    [JsonIgnore] public IRewardGroup? rewardGroup { get; internal set; }
}
