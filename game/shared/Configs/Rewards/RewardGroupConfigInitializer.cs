/*
 * Loads reward groups and container rewards, links their ids to objects and checks them. Each
 * loader registers the concrete types for the interfaces, sets up the JSON converters, reads its
 * file, fills in the links and validates before returning the storage. Groups come first, because
 * container rewards look theirs up in the group storage. Both replace the converters of the static
 * JsonObjectDeserializer, so the loads have to run one after the other.
 */
namespace AV.Q4.Shared.Configs.Reward;

public static class RewardGroupConfigInitializer
{
    private const string REWARD_GROUPS_FILE = "RewardGroups.json";
    private const string CONTAINER_FILE = "ContainerReward.json";

    public static IConfigStorage<IRewardGroup> LoadAndValidateRewardGroups(KeelContainer container)
    {
        container.RegisterType<IRewardGroup, RewardGroupConfig>().RegisterType<IRewardItem, RewardItemConfig>();
        var items = container.Resolve<IConfigStorage<ItemConfig>>();
        // Converters stay in place between loads, so those of an earlier one are dropped before
        // adding the two this file needs.
        JsonObjectDeserializer.ClearConverters();
        JsonObjectDeserializer.AddConverter(new JsonCreationConverter<IRewardGroup>(container));
        JsonObjectDeserializer.AddConverter(new JsonCreationConverter<IRewardItem>(container));
        var groups = container.Resolve<ConfigLoader>().LoadArray<IRewardGroup>(REWARD_GROUPS_FILE);
        // The cast reaches the internal setter that IRewardItem doesn't have; it holds because the
        // container maps that interface to RewardItemConfig.
        foreach (var item in groups.GetConfigs().SelectMany(g => g.items).Cast<RewardItemConfig>()) item.item = items.GetConfig(item.itemId);
        foreach (var group in groups.GetConfigs()) Validate(group);
        return groups;
    }

    /// <summary>Needs the groups to be registered.</summary>
    public static IConfigStorage<IContainerReward> LoadAndValidateContainerReward(KeelContainer container)
    {
        container.RegisterType<IContainerReward, ContainerRewardConfig>();
        container.RegisterType<IWeightedReward, WeightedRewardConfig>().RegisterType<IRandomReward, RandomRewardConfig>();
        var groups = container.Resolve<IConfigStorage<IRewardGroup>>();
        JsonObjectDeserializer.ClearConverters();
        JsonObjectDeserializer.AddConverter(new JsonCreationConverter<IContainerReward>(container));
        JsonObjectDeserializer.AddConverter(new JsonCreationConverter<IWeightedReward>(container));
        var rewards = container.Resolve<ConfigLoader>().LoadArray<IContainerReward>(CONTAINER_FILE);
        foreach (var reward in rewards.GetConfigs())
        {
            // A missing list is read as empty here, so that Validate can report it with the
            // reward's name instead of the loop failing on null.
            foreach (var weighted in (reward.rewardGroups ?? []).Cast<WeightedRewardConfig>())
                weighted.rewardGroup = groups.GetConfig(weighted.rewardGroupId);
            Validate(reward);
        }
        return rewards;
    }

    /// <summary>
    /// The linked item is not looked at, so an entry whose item is null passes and the rolls skip
    /// it.
    /// </summary>
    private static void Validate(IRewardGroup group)
    {
        var name = $"reward group \"{group.id}\"";
        Rules.Refuse(group.id.IsEmpty(), "Reward group Id is empty");
        Rules.Refuse(group.serverId < 1, "ServerId must be positive for " + name);
        foreach (var item in group.items)
        {
            Rules.Refuse(item.itemId.IsEmpty(), $"Item Id for {name} is empty");
            Rules.Refuse(item.weight < 1, $"Item {item.itemId} weight must be positive for {name}");
            Rules.Refuse(item.minCount < 1, $"Item {item.itemId} min count must be positive for {name}");
            Rules.Refuse(item.maxCount < 1, $"Item {item.itemId} max count must be positive for {name}");
            // Equal counts pass: 2 and 2 is a fixed count, 3 and 2 is refused.
            Rules.Refuse(item.maxCount < item.minCount, $"Item {item.itemId} max count must be greater than min count for {name}");
        }
    }

    private static void Validate(IContainerReward reward)
    {
        var name = $"container reward \"{reward.id}\"";
        Rules.Refuse(reward.id.IsEmpty(), "Container reward Id is empty");
        Rules.Refuse(reward.serverId < 1, "ServerId must be positive for " + name);
        // Covers both null and an empty list; the loop below relies on Refuse not returning in
        // either case.
        Rules.Refuse(reward.rewardGroups?.Any() != true, "Reward groups is empty for " + name);
        foreach (var weighted in reward.rewardGroups!)
        {
            Rules.Refuse(weighted.weight < 1, "Weight must be positive for " + name);
            Rules.Refuse(weighted.rewardGroupId.IsEmpty(), "Reward group Id is empty for " + name);
        }
    }
}
