/*
 * Defines the records for difficulty levels, regions and locations of the global map, with the
 * checks each makes on itself. The deserializer fills the members marked JsonProperty; those
 * marked JsonIgnore are filled by LocationConfigInitializer, which joins each location with its
 * layout and rewards. The check of a location has to run after that, as it refuses one without a
 * layout. Regions are checked one after the other against a shared set of the locations already
 * taken.
 */
using System.Numerics;
using Newtonsoft.Json;
using Newtonsoft.Json.Converters;

namespace AV.Q4.Shared.Core.Location
{
    /// <summary>
    /// NONE is -1, which leaves 0 for EASY, 1 for NORMAL and 2 for HARD; a LocationDifficult
    /// without a difficultType therefore reads as EASY.
    /// </summary>
    public enum LocationDifficultType
    {
        NONE = -1,
        EASY,
        NORMAL,
        HARD,
    }
}

namespace AV.Q4.Shared.Configs.Locations
{
    /// <summary>Travels in files as its number.</summary>
    public enum LocationType
    {
        /// <summary>
        /// The order is part of the file format: HOME is 0 and BOSS is 4, so a member inserted in
        /// between would change the meaning of existing files.
        /// </summary>
        HOME,
        RESOURCES,
        BIKE,
        BOAT,
        BOSS,
    }

    /// <summary>Factors of one level of difficulty.</summary>
    public sealed class DifficultLevelConfig : IConfig
    {
        /// <summary>
        /// Stays 0 when the file has no "id", which Validate refuses, as it accepts 1 and up.
        /// </summary>
        [JsonProperty("id")] public int serverId { get; private set; }
        [JsonProperty("name")] public string id { get; private set; } = "";
        [JsonProperty] public float healthMultiplier { get; private set; }
        [JsonProperty] public float damageMultiplier { get; private set; }
        [JsonProperty] public float abilityDamageMultiplier { get; private set; }
        [JsonProperty] public float additiveMovementSpeed { get; private set; }

        /// <summary>What enemies can do in addition.</summary>
        [JsonProperty] public ExecutableAbilityConfig[]? abilities { get; private set; }

        /// <summary>
        /// The three multipliers must be above 0, but additiveMovementSpeed may be 0, which adds
        /// nothing. The list of abilities may be empty but not missing.
        /// </summary>
        internal void Validate()
        {
            var name = "difficult level " + id;
            Rules.Refuse(id.IsEmpty(), "Difficult level config have no id");
            Rules.Refuse(serverId < 1, "Wrong server ID for " + name);
            Rules.Refuse(healthMultiplier <= 0, "Health multiplier must be positive for " + name);
            Rules.Refuse(damageMultiplier <= 0, "Damage multiplier must be positive for " + name);
            Rules.Refuse(abilityDamageMultiplier <= 0, "Ability damage multiplier must be positive for " + name);
            Rules.Refuse(additiveMovementSpeed < 0, "Additive movement speed must be positive for " + name);
            Rules.Refuse(abilities == null, "There is no list of abilities for " + name);
            // The pair is what must be unique: the same ability may appear twice with different
            // execution types, but not twice with the same one.
            var seen = new HashSet<(string, AbilityExecutionType)>();
            foreach (var ability in abilities!)
            {
                Rules.Refuse(ability == null, "Ability is null for " + name);
                Rules.Refuse(ability!.name.IsEmpty(), "Ability not set for " + name);
                Rules.Refuse(!seen.Add((ability.name, ability.executionType)), "Duplicated ability for " + name);
            }
        }
    }

    /// <summary>A part of the global map.</summary>
    public sealed class RegionConfig : IConfig
    {
        [JsonProperty("id")] public int serverId { get; private set; }
        [JsonProperty("name")] public string id { get; private set; } = "";
        [JsonProperty] public string title { get; private set; } = "";

        /// <summary>Its locations open one after the other.</summary>
        [JsonProperty] public bool isOrdered { get; private set; }
        /// <summary>
        /// Server numbers, matched with LocationConfig.serverId when the regions are bound.
        /// </summary>
        [JsonProperty] public int[] locations { get; private set; } = [];
        [JsonProperty] public ICondition[] conditions { get; private set; } = [];

        /// <summary>
        /// The caller passes the same set for all regions, and each call adds its locations at the
        /// end. With 1 and 2 in the first region, a second region with 2 and 3 is refused because
        /// of 2.
        /// </summary>
        internal void Validate(HashSet<int> seen)
        {
            Rules.Refuse(id.IsEmpty(), "Region config have no id");
            Rules.Refuse(serverId < 1, "Wrong server ID for region " + id);
            Rules.Refuse(title.IsEmpty(), $"Region {id} have no title");
            // The pattern also fails for null, so the loop that follows is sure to have a list.
            Rules.Refuse(locations is not { Length: > 0 }, $"Region {serverId} don't have any locations");
            foreach (var location in locations!) Rules.Refuse(seen.Contains(location), $"Duplicated locationId {location} in region {serverId}");
            seen.UnionWith(locations);
        }
    }

    public sealed class LocationConfig : IConfig
    {
        [JsonProperty("id")] public int serverId { get; private set; }
        [JsonProperty("name")] public string id { get; private set; } = "";

        /// <summary>The scene to load; the layout file has the same name.</summary>
        [JsonProperty] public string sceneName { get; private set; } = "";
        [JsonProperty] public string description { get; private set; } = "";
        [JsonProperty] public ICondition[] conditions { get; private set; } = [];

        /// <summary>Set by the region that lists the location.</summary>
        [JsonProperty] public int regionId { get; internal set; }
        [JsonProperty] public LocationType locationType { get; private set; }
        [JsonProperty] public MapPosition globalMapPos { get; private set; }
        [JsonProperty] public string globalMapIcon { get; private set; } = "";

        /// <summary>Passes a day; 0 for no limit.</summary>
        [JsonProperty] public int passingLimit { get; private set; }

        /// <summary>How the location looks on entering; always from its layout file.</summary>
        [JsonIgnore] public SerializableLocationState defaultState { get; internal set; } = null!;
        /// <summary>
        /// Entries as read, null if the file has none; LocationConfigInitializer spreads them over
        /// the four dictionaries below.
        /// </summary>
        [JsonProperty] public LocationDifficult[]? locationDifficult { get; private set; }

        /// <summary>
        /// The four dictionaries get the same keys, the difficulties that the location offers.
        /// Indexing one with another difficulty throws, so use TryGetValue when in doubt.
        /// </summary>
        [JsonIgnore] public Dictionary<LocationDifficultType, int> maxWeightedRewards { get; } = [];
        [JsonIgnore] public Dictionary<LocationDifficultType, IEnumerable<IWeightedReward>> weightedRewards { get; } = [];
        [JsonIgnore] public Dictionary<LocationDifficultType, IEnumerable<IRandomReward>> randomRewards { get; } = [];
        [JsonIgnore] public Dictionary<LocationDifficultType, int> energyConsumption { get; } = [];

        internal void Validate()
        {
            Rules.Refuse(id.IsEmpty(), "Location config have no id");
            Rules.Refuse(serverId < 1, "Wrong server ID for location " + id);
            Rules.Refuse(sceneName.IsEmpty(), $"Location {id} have no scene name");
            // The name also becomes part of the path of the layout file.
            Rules.Refuse(sceneName.Contains(' '), $"Location {id} scene name cannot contain spaces");
            Rules.Refuse(defaultState == null, "Default state not loaded for location " + id);
        }
    }

    /// <summary>Written as an object with "x" and "y".</summary>
    public readonly record struct MapPosition(float x, float y)
    {
        public Vector2 ToVector() => new(x, y);
    }

    public sealed class LocationDifficult
    {
        [JsonProperty, JsonConverter(typeof(StringEnumConverter))] public LocationDifficultType difficultType { get; private set; }

        /// <summary>What travelling there costs.</summary>
        [JsonProperty] public int energyConsumption { get; private set; }
        /// <summary>
        /// Ends up in LocationConfig.maxWeightedRewards under this difficulty.
        /// </summary>
        [JsonProperty] public int maxWeightedGroups { get; private set; }
        /// <summary>
        /// Null when absent, which LocationConfigInitializer refuses; a difficulty without such
        /// rewards needs an empty list. The same goes for randomRewards.
        /// </summary>
        [JsonProperty] public IEnumerable<IWeightedReward>? weightedRewards { get; private set; }
        [JsonProperty] public IEnumerable<IRandomReward>? randomRewards { get; private set; }
    }
}
