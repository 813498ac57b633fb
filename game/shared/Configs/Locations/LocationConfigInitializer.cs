/*
 * Loads the difficulty levels, regions and locations of the map and ties their records together.
 * Locations are read in stages: each gets its layout, its rewards by difficulty and the number of
 * its region, and is validated last. The storage of reward groups must be registered in the
 * container beforehand.
 */
namespace AV.Q4.Shared.Configs.Locations;

public static class LocationConfigInitializer
{
    public static IConfigStorage<DifficultLevelConfig> LoadDifficultConfigs(KeelContainer container)
    {
        var levels = container.Resolve<ConfigLoader>().LoadArray<DifficultLevelConfig>("DifficultLevels.json");
        foreach (var level in levels.GetConfigs()) level.Validate();
        return levels;
    }

    /// <summary>Regions, locations and the layout of each; registers the regions itself.</summary>
    public static IConfigStorage<LocationConfig> LoadAndValidateLocationConfigs(KeelContainer container)
    {
        // The deserializer has one list of converters for all families, so those of the family
        // read before are dropped. The three added next let the interface types in these files be
        // created from their "type".
        JsonObjectDeserializer.ClearConverters();
        JsonObjectDeserializer.AddConverter(new JsonCreationConverter<ICondition>(container));
        JsonObjectDeserializer.AddConverter(new JsonCreationConverter<IRandomReward>(container));
        JsonObjectDeserializer.AddConverter(new JsonCreationConverter<IWeightedReward>(container));

        var loader = container.Resolve<ConfigLoader>();
        var regions = loader.LoadArray<RegionConfig>("Regions.json");
        // One set for all regions, so that a location listed by two of them is refused.
        var seen = new HashSet<int>();
        foreach (var region in regions.GetConfigs()) region.Validate(seen);
        container.RegisterInstance(regions);

        var locations = loader.LoadArray<LocationConfig>("LevelLocations.json");
        CollectDefaultStates(loader, locations);
        CollectDifficult(container.Resolve<IConfigStorage<IRewardGroup>>(), locations);
        BindLocationRegions(regions, locations);
        // Comes last because Validate refuses a location whose defaultState hasn't been loaded.
        foreach (var location in locations.GetConfigs()) location.Validate();
        return locations;
    }

    private static void CollectDefaultStates(ConfigLoader loader, IConfigStorage<LocationConfig> locations)
    {
        foreach (var location in locations.GetConfigs())
        {
            location.defaultState = loader.Read<SerializableLocationState>($"Locations/{location.sceneName}.json")!;
        }
    }

    private static void CollectDifficult(IConfigStorage<IRewardGroup> groups, IConfigStorage<LocationConfig> locations)
    {
        foreach (var location in locations.GetConfigs())
        {
            foreach (var difficult in location.locationDifficult ?? [])
            {
                var type = difficult.difficultType;
                // An empty list passes, a missing one doesn't: the loops below need both.
                Rules.Refuse(
                    difficult.weightedRewards == null || difficult.randomRewards == null,
                    $"Location {location.id} has no rewards for difficulty {type}");
                // The cast reaches rewardGroup on the concrete class. The objects stay the same,
                // so the lists stored below see the group too.
                foreach (var reward in difficult.weightedRewards!.Cast<WeightedRewardConfig>())
                    reward.rewardGroup = groups.GetConfig(reward.rewardGroupId);
                foreach (var reward in difficult.randomRewards!.Cast<RandomRewardConfig>())
                    reward.rewardGroup = groups.GetConfig(reward.rewardGroupId);
                // Add throws when a location lists the same difficulty twice.
                location.maxWeightedRewards.Add(type, difficult.maxWeightedGroups);
                location.weightedRewards.Add(type, difficult.weightedRewards!);
                location.randomRewards.Add(type, difficult.randomRewards!);
                location.energyConsumption.Add(type, difficult.energyConsumption);
            }
        }
    }

    private static void BindLocationRegions(IConfigStorage<RegionConfig> regions, IConfigStorage<LocationConfig> locations)
    {
        foreach (var region in regions.GetConfigs())
        {
            foreach (var id in region.locations)
            {
                var location = locations.GetConfig(id);
                Rules.Refuse(location == null, $"Region {region.id} (#{region.serverId}) lists the unknown location {id}");
                // Region 2 with the locations 5 and 7 sets regionId to 2 on both, replacing any
                // value read from the location's own record.
                location!.regionId = region.serverId;
            }
        }
    }
}
