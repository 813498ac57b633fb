/*
 * Tests the loading of the configs from JSON text to linked records. Most cases call
 * GameFiles.Load, which runs the whole load into a new container, often with one value changed in
 * memory; they then resolve a storage and look at its records, or expect the load to stop with an
 * exception. The loaders that take a text, the dictionary loader and the JSON converters are also
 * called directly. A case shares no container with another, so a changed value stays within its
 * own case.
 */
using AV.Q4.Shared.Configs;
using AV.Q4.Shared.Configs.Abilities;
using AV.Q4.Shared.Configs.Character;
using AV.Q4.Shared.Configs.Craft;
using AV.Q4.Shared.Configs.Fatalities;
using AV.Q4.Shared.Configs.Holidays;
using AV.Q4.Shared.Configs.Items;
using AV.Q4.Shared.Configs.Locations;
using AV.Q4.Shared.Configs.Quest;
using AV.Q4.Shared.Configs.Reward;
using AV.Q4.Shared.Core.Location;
using AV.Q4.Shared.Utilities;
using Newtonsoft.Json;

namespace Quarry.Shared.Tests.Configs;

public class LoadingTests
{
    /// <summary>
    /// Looks at one link of each kind, since a record in the files names others by text or number
    /// and the load has to replace these by the records themselves. The expected names are those of
    /// the authored data and have to follow it when it changes.
    /// </summary>
    [Fact]
    public void The_games_data_loads_and_finds_what_it_names()
    {
        var container = GameFiles.Load();

        var items = container.Resolve<IConfigStorage<ItemConfig>>();
        Assert.Equal(["FistsThrow"], Moves(items, "DefaultWeapon"));
        Assert.Equal(["AxeSplit"], Moves(items, "Axe"));
        Assert.Equal(["ClubOverhead"], Moves(items, "Bat"));
        // The order counts too: the abilities must come in the order in which the settings list
        // them.
        Assert.Equal(["Roll", "Grenade", "PushBack"], container.Resolve<IGameSettings>().abilities.Select(a => a.id));
        Assert.Equal("Immunity", container.Resolve<IConfigStorage<IAbilityConfig>>().GetConfig("Roll")!.effect!.id);
        // Level 1 is the second entry, as levels are counted from 0.
        Assert.Equal("Planks", container.Resolve<IConfigStorage<CraftMachineConfig>>().GetConfig("Workbench")!.levels[1].availableRecipeConfigs[0].result.id);
        Assert.Equal("Wood", container.Resolve<IConfigStorage<IRewardGroup>>().GetConfig("Lumber")!.items.First().item!.id);
        // Here a number finds the record, where the lines above use a name. Storages answer to
        // both.
        var boss = container.Resolve<IConfigStorage<CharacterConfig>>().GetConfig(52)!;
        Assert.Equal(AbilityExecutionType.ON_STAGE_STARTED, boss.stages![1].abilities![0].executionType);
        var street = container.Resolve<IConfigStorage<LocationConfig>>().GetConfig(2)!;
        // The region isn't looked up separately: the location itself must know that it belongs to
        // region 2.
        Assert.Equal((2, 10), (street.regionId, street.energyConsumption[LocationDifficultType.HARD]));
        Assert.NotNull(street.weightedRewards[LocationDifficultType.EASY].First().rewardGroup);
        // The hive comes from the location's own file, so this shows that the file was read and
        // became the default state.
        Assert.True(street.defaultState.TryGetHiveState(281, out _));

        // The cast fails if the item was loaded as anything but a weapon, so the type in the data
        // is checked along with the moves.
        static IEnumerable<string> Moves(IConfigStorage<ItemConfig> items, string weapon) => ((WeaponItemConfig)items.GetConfig(weapon)!).fatalities!.Select(f => f.id);
    }

    /// <summary>
    /// The loaders can also be given a text directly. The container must be loaded first, because
    /// the records refer to others that are resolved from it, and because it holds the records to
    /// compare with.
    /// </summary>
    [Fact]
    public void A_text_gives_the_records_of_its_file()
    {
        var container = GameFiles.Load();
        Same(ItemConfigInitializer.LoadItemConfigsFromJson(container, Text("InventoryItems")));
        Same(FatalityConfigInitializer.LoadConfigsFromJson(container, Text("Fatalities")));
        Same(AbilityConfigInitializer.LoadConfigsFromJson(container, Text("Abilities")));
        Same(CharacterConfigInitializer.LoadCharacterConfigsFromJson(container, Text("Enemies")));
        // These two calls are not compared with anything; they only have to get through the real
        // data without an exception.
        CraftConfigInitializer.LoadRecipesConfig(container, Text("CraftRecipes"));
        QuestsConfigInitializer.LoadAndValidateFromJson(container, Text("Quests"));

        static string Text(string file) => GameFiles.Read($"Configs/{file}.json")!;
        // T follows from the storage that was passed in, and the same type is resolved from the
        // container. The ids are compared in order, so a lost, added or moved record is noticed,
        // but a difference inside a record is not.
        void Same<T>(IConfigStorage<T> records) where T : class, IConfig =>
            Assert.Equal(container.Resolve<IConfigStorage<T>>().GetConfigs().Select(c => c.id), records.GetConfigs().Select(c => c.id));
    }

    /// <summary>
    /// The file is given without folder and ending; the path and the value work as in
    /// GameFiles.ReadChanged. Numbers lie just outside what is allowed, such as 1.01 for a chance
    /// in [0; 1]. Indexes in a path count from 0 and differ from the numbers in a message:
    /// [2].locations belongs to region 3, and location 2 is a duplicate there because region 2
    /// already has it.
    /// </summary>
    [Theory]
    [InlineData("InventoryItems", "[0].type", "'armour'", "Can't resolve type")]
    [InlineData("InventoryItems", "[0].meta", "", "Item Wood (#1) has no \"meta\"")]
    [InlineData("InventoryItems", "[0].meta.maxStackCount", "0", "Stack size must be positive for item Wood")]
    [InlineData("InventoryItems", "[?(@.name == 'Axe')].toolMeta", "", "Item Axe (#53) has no \"toolMeta\"")]
    [InlineData("InventoryItems", "[?(@.name == 'Bat')].meta.maxStrength", "0", "Weapon Bat should have positive or infinity (-1) durability")]
    [InlineData("InventoryItems", "[?(@.name == 'Bat')].meta.critChance", "1.01", "Critical damage probability for weapon Bat should be in range [0; 1]")]
    [InlineData("InventoryItems", "[?(@.name == 'Coffee')].meta.bonus", "0", "Bonus must be positive for item Coffee")]
    [InlineData("Fatalities", "[0].weaponType", "'bag'", "Fatality FistsThrow should have weapon type")]
    [InlineData("Fatalities", "[0].totalTimeScaleDuration", "0.3", "FistsThrow should have totalTimeScaleDuration greater than the sum")]
    [InlineData("Enemies", "[0].attackDistance", "-1", "1:Attack Distance must be positive")]
    [InlineData("Enemies", "[0].fatalityNames", "[]", "1:Fatality names must be not empty")]
    [InlineData("HordeCharacters", "[0].health", "0", "1: Health must be greater than zero")]
    [InlineData("Shop", "[0].bundles", "['']", "There are no bundles in the shop config Supplies")]
    [InlineData("ShopBundles", "[?(@.type == 'chest')].items[0].maxCount", "0", "Shop bundle Bat item count must be positive")]
    [InlineData("RewardGroups", "[0].items[0].maxCount", "1", "Item Wood max count must be greater than min count for reward group \"Lumber\"")]
    [InlineData("ContainerReward", "[0].rewardGroups", "[]", "Reward groups is empty for container reward \"Cupboard\"")]
    [InlineData("DifficultLevels", "[1].abilities", "", "Hardened")]
    [InlineData("DifficultLevels", "[1].abilities", "[{'name':'A','executionType':'update'},{'name':'A','executionType':'update'}]", "Duplicated ability for difficult level Hardened")]
    [InlineData("Regions", "[2].locations", "[4, 2]", "Duplicated locationId 2 in region 3")]
    [InlineData("Regions", "[2].locations", "[4, 99]", "Region Quarry (#3)")]
    [InlineData("LevelLocations", "[?(@.name == 'MillStreet')].locationDifficult[0].randomRewards", "", "MillStreet")]
    [InlineData("LevelLocations", "[?(@.name == 'MillStreet')].sceneName", "'Nowhere'", "Loading config \"Locations/Nowhere.json\" exception")]
    [InlineData("Quests", "[0].steps[0].availableLocations", "", "Quest Arrival, step 0 incorrect availableLocations")]
    [InlineData("GameSettings", "interactionSettings", "", "")]
    [InlineData("GameSettings", "interactionSettings[0].interactionStartDistance", "0", "Interaction start distance should be positive in PICKUP_ITEM")]
    [InlineData("GameSettings", "interactionSettings[0].conditions", "[{'type':'OR'}]", "Loading config \"GameSettings.json\" exception")]
    [InlineData("GameSettings", "abilities", "['Roll','Fly']", "Incorrect ability with id \"Fly\"")]
    [InlineData("Abilities", "[0].icon", "''", "Icon not set for ability Roll")]
    [InlineData("Abilities", "[0].meta.effectName", "'Luck'", "Not found ability Luck")]
    [InlineData("AbilityEffects", "[0].chance", "1.5", "Ability effect chance Stun should be in range [0; 1]")]
    [InlineData("ArmorDurabilityTiers", "[0].tier", "0", "id cannot be less than or equal to 0")]
    [InlineData("CraftRecipes", "[0].result", "'Plank'", "Can't find item \"Plank\" for recipe \"PlanksRecipe\"")]
    [InlineData("CraftMachines", "[0].levels[1].upgradeIngredients", "[]", "Craft machine \"Workbench\" have no upgrade ingredients at level 1")]
    [InlineData("CraftMachines", "[0].levels[3].upgradeIngredients", "[]", "Craft machine \"Workbench\" requires empty upgrade ingredients for level 3")]
    [InlineData("Holidays", "[0].cooldown", "0", "Holiday LanternEvening time must be positive")]
    [InlineData("UpgradableEnvironments", "[0].levels", "", "House")]
    [InlineData("UpgradableEnvironments", "[0].levels[1].upgradeIngredients[0].count", "0", "Upgrade ingredient #0 for environment House count must be positive")]
    public void A_wrong_value_stops_the_load_and_is_named(string file, string path, string value, string expected)
    {
        // ThrowsAny also accepts classes derived from ConfigException, so a loader may throw a
        // more precise one. An exception of another kind fails the case.
        var error = Assert.ThrowsAny<ConfigException>(() => GameFiles.Load(name => GameFiles.ReadChanged(name, $"Configs/{file}.json", path, value)));
        // ToString includes the inner exceptions, so the expected words may stand in the cause
        // while the outer message only names the file that was being loaded.
        Assert.Contains(expected, error.ToString(), StringComparison.Ordinal);
    }

    /// <summary>
    /// The first item is Wood with the number 1. The second one takes over either its name or its
    /// number, and both must be unique. This is apart from the cases above because the error is an
    /// ArgumentException, and Assert.Throws wants exactly that type.
    /// </summary>
    [Theory]
    [InlineData("[1].name", "'Wood'")]
    [InlineData("[1].id", "1")]
    public void Two_records_with_one_id_stop_the_load(string path, string value) =>
        Assert.Throws<ArgumentException>(() => GameFiles.Load(name => GameFiles.ReadChanged(name, "Configs/InventoryItems.json", path, value)));

    /// <summary>
    /// An unknown name in this list doesn't stop the load. It is left out, so that code which walks
    /// through the moves meets no null.
    /// </summary>
    [Fact]
    public void An_unknown_finishing_move_leaves_no_hole()
    {
        var container = GameFiles.Load(n =>
            GameFiles.ReadChanged(n, "Configs/InventoryItems.json", "[?(@.name == 'DefaultWeapon')].meta.overrideFatalities", "['Gone','FistsThrow']"));
        var weapon = (WeaponItemConfig)container.Resolve<IConfigStorage<ItemConfig>>().GetConfig("DefaultWeapon")!;
        Assert.Equal("FistsThrow", Assert.Single(weapon.fatalities!).id);
    }

    /// <summary>
    /// The percent is cut off, not rounded: 0.155 gives 15 and not 16. But 0.59 has no exact binary
    /// form, and its product with 100 can land just below 59, where simply cutting it off would
    /// give 58.
    /// </summary>
    [Theory]
    [InlineData("0.59", 59)]
    [InlineData("0.155", 15)]
    public void Players_read_the_chance_that_the_file_gives(string chance, int percent)
    {
        var container = GameFiles.Load(n => GameFiles.ReadChanged(n, "Configs/InventoryItems.json", "[?(@.name == 'Bat')].meta.critChance", chance));
        Assert.Equal(percent, ((WeaponItemConfig)container.Resolve<IConfigStorage<ItemConfig>>().GetConfig("Bat")!).criticalChancePercent);
    }

    /// <summary>
    /// Null in the file must become an empty collection, so that readers can go through it without
    /// a test for null.
    /// </summary>
    [Fact]
    public void A_holiday_may_need_no_resources()
    {
        var container = GameFiles.Load(n => GameFiles.ReadChanged(n, "Configs/Holidays.json", "[0].specialResources", "null"));
        Assert.Empty(container.Resolve<IConfigStorage<HolidayConfig>>().GetConfig(1)!.specialResources);
    }

    /// <summary>
    /// The key of an entry becomes the record's id: "Rope": { "id": 7 } is read as id Rope and
    /// serverId 7, in the order of the file. An expected null means that the load must fail.
    /// </summary>
    [Theory]
    [InlineData("""{ "Rope": { "id": 7 }, "Nail": { "id": 3 } }""", "Rope 7, Nail 3")]
    [InlineData("""{ "Rope": null }""", null)]
    [InlineData("null", null)]
    public void Records_can_be_named_by_their_keys(string json, string? expected)
    {
        // The file exists only in this reader. The container is loaded from the real files first,
        // and the loader taken from it then asks the same reader for Things.json.
        var container = GameFiles.Load(name => name == "Configs/Things.json" ? json : GameFiles.Read(name));
        // An entry that is null and a file that is null as a whole are both refused, with a
        // message that names the file.
        if (expected != null) Assert.Equal(expected, Load());
        else Assert.Contains("Things.json", Assert.Throws<ConfigLoadingException>(Load).Message, StringComparison.Ordinal);

        string Load()
        {
            var things = container.Resolve<ConfigLoader>().LoadDictionary<Named>("Things.json");
            return string.Join(", ", things.GetConfigs().Select(t => $"{t.id} {t.serverId}"));
        }
    }

    [Fact]
    public void An_interface_becomes_the_class_that_was_chosen_for_it()
    {
        // The list is declared with the interface, which Json.NET can't create by itself. The
        // converter supplies the class, leaves null as null and works for reading only.
        var converter = new InterfaceConverter<IConfig, Named>();
        var read = JsonConvert.DeserializeObject<List<IConfig?>>("""[{ "id": 5 }, null]""", converter)!;
        Assert.Equal(5, Assert.IsType<Named>(read[0]).serverId);
        Assert.Null(read[1]);
        Assert.Throws<NotImplementedException>(() => JsonConvert.SerializeObject(read, converter));
    }

    /// <summary>
    /// A "$type" in the data may choose the class to create. The first is found although no
    /// assembly is called Anything, so its name alone decides. The second is a real class of the
    /// platform and must still be refused.
    /// </summary>
    [Theory]
    [InlineData("AV.Q4.Shared.Configs.ArmorDurabilityTier", true)]
    [InlineData("System.IO.FileInfo", false)]
    public void Data_can_name_no_class_but_config_records(string type, bool isAllowed)
    {
        // With two dollar signs only doubled braces insert a value, so the single ones stay part
        // of the JSON.
        var json = $$"""{ "$type": "{{type}}, Anything", "tier": 2 }""";
        if (isAllowed) Assert.Equal(2, ((ArmorDurabilityTier)JsonObjectDeserializer.DeserializeFromJsonText<IConfig>(json)!).tier);
        else Assert.ThrowsAny<JsonException>(() => JsonObjectDeserializer.DeserializeFromJsonText<IConfig>(json));
    }

    /// <summary>
    /// The smallest record that a storage accepts. As in the data files, "name" holds the id that
    /// other records use and "id" holds the number. The attributes also let Json.NET use the
    /// private setters.
    /// </summary>
    private sealed class Named : IConfig
    {
        [JsonProperty("name")] public string id { get; private set; } = "";

        [JsonProperty("id")] public int serverId { get; private set; }
    }
}
