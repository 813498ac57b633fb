/*
 * Turns the parts of the player's game state into records for a save and builds live objects from
 * such records. The methods keep nothing between calls, and a caller may run them in any order,
 * one for each part. On the way back, items are made by the factory passed in, and gaps or damage
 * in a record are mended where the game could not go on with them, as with inventory cells and
 * maximum health. Some dictionaries pass between record and live object by reference, so a record
 * should be written out before the state changes again.
 */
namespace AV.Q4.Server.Serialization;

/// <summary>Each part of the state to its record and back.</summary>
public static class SerializationUtils
{
    /// <summary>
    /// Keys from 0 to 999 count as real cells. The limit also bounds the grid, because a single
    /// damaged key such as 2000000000 would otherwise ask for that many cells.
    /// </summary>
    private const int MOST_CELLS = 1000;

    /// <summary>
    /// Cell indexes are the keys, so gaps between items survive a save. The "!" relies on the
    /// enumeration giving only filled cells, and ToDictionary throws if an index comes twice.
    /// </summary>
    public static Dictionary<int, ItemState> CreateSerializableInventory(Container inventory) =>
        inventory.EnumerateCellsWithItems().ToDictionary(c => c.cellIndex, c => inventory.GetItem(c)!.GetState());

    /// <summary>
    /// Never smaller than what was saved, whatever the settings say now. What a damaged save has in impossible cells goes into
    /// free ones.
    /// </summary>
    public static Container CreateInventory(Dictionary<int, ItemState> record, IItemFactory itemFactory, IGameSettings settings)
    {
        // The width is a divisor below, so a setting of zero or less counts as one column.
        var width = Math.Max(1, settings.inventorySizeX);
        // The highest possible key plus one. Max throws on an empty sequence of numbers, so -1
        // stands in and gives 0 cells.
        var cells = record.Keys.Where(IsPossible).DefaultIfEmpty(-1).Max() + 1;
        // Rows are rounded up until both the highest key and the number of items fit. With 5
        // columns, a setting of 20 cells and the keys 0, 22 and 5000, cells is 23 and the height
        // is Max(4, 27 / 5) = 5, one row more than the settings give.
        var height = Math.Max(settings.inventoryMaxCells / width, (Math.Max(cells, record.Count) + width - 1) / width);
        var inventory = new Container(width, height);
        // True comes first in descending order, so items with possible keys take their own cells
        // before the rest look for free ones. The other way round, a moved item could take a cell
        // that belongs to a later one.
        foreach (var (index, state) in record.OrderByDescending(r => IsPossible(r.Key)))
        {
            var cell = new CellInfo { cellIndex = index, containerType = ContainerType.INVENTORY };
            // For an impossible index the search replaces the cell made above with a free one. If
            // it finds none, the item is not created.
            if (IsPossible(index) || inventory.FindFirstEmptyCell(out cell)) inventory.SetItem(cell, itemFactory.CreateItem(state));
        }
        return inventory;

        static bool IsPossible(int index) => index is >= 0 and < MOST_CELLS;
    }

    /// <summary>
    /// Empty slots leave no entry. Filled cells must differ in type, since ToDictionary throws on a
    /// repeated key.
    /// </summary>
    public static Dictionary<EquipmentCellType, ItemState> CreateSerializableEquipment(Equipment equipment) =>
        equipment.cells.Where(c => c.item != null).ToDictionary(c => c.type, c => c.item!.GetState());

    /// <summary>
    /// The number of quick pockets comes from the caller, not from the record, and must be known
    /// before the first item is put in.
    /// </summary>
    public static Equipment CreateEquipment(Dictionary<EquipmentCellType, ItemState> record, IItemFactory itemFactory, int quickPocketsCount)
    {
        var equipment = new Equipment(quickPocketsCount);
        foreach (var (type, state) in record) equipment.SetItem(type, itemFactory.CreateItem(state));
        return equipment;
    }

    /// <summary>
    /// The currencies are the live dictionary itself, while resurrections and bundles are copied
    /// into new records. A field added to the profile is saved only if it is listed both here and
    /// in CreatePlayerProfile.
    /// </summary>
    public static SerializablePlayerProfile CreateSerializablePlayerProfile(PlayerProfile profile) => new()
    {
        energy = profile.energy,
        prevEnergySpendTime = profile.prevEnergySpendTime,
        availableRestCount = profile.availableRestCount,
        prevDeathPenaltyRestAppliedTime = profile.prevDeathPenaltyRestAppliedTime,
        craftAdAccelerationCount = profile.craftAdAccelerationCount,
        prevAdAccelerationTime = profile.prevAdAccelerationTime,
        adDoubleRewardCount = profile.adDoubleRewardCount,
        prevAdDoubleRewardTime = profile.prevAdDoubleRewardTime,
        defaultResurrections = CreateSerializable(profile.defaultResurrections),
        bossResurrections = CreateSerializable(profile.bossResurrections),
        availableCurrencies = profile.availableCurrencies,
        purchasedLimitedBundles = CreateSerializablePurchasedBundles(profile.purchasedLimitedBundles),
    };

    /// <summary>
    /// The new profile takes over the record's currency dictionary, so the record should not be
    /// used for anything else afterwards.
    /// </summary>
    public static PlayerProfile CreatePlayerProfile(SerializablePlayerProfile record) => new()
    {
        energy = record.energy,
        prevEnergySpendTime = record.prevEnergySpendTime,
        availableRestCount = record.availableRestCount,
        prevDeathPenaltyRestAppliedTime = record.prevDeathPenaltyRestAppliedTime,
        craftAdAccelerationCount = record.craftAdAccelerationCount,
        prevAdAccelerationTime = record.prevAdAccelerationTime,
        adDoubleRewardCount = record.adDoubleRewardCount,
        prevAdDoubleRewardTime = record.prevAdDoubleRewardTime,
        defaultResurrections = Create(record.defaultResurrections),
        bossResurrections = Create(record.bossResurrections),
        availableCurrencies = record.availableCurrencies,
        purchasedLimitedBundles = CreatePurchasedBundles(record.purchasedLimitedBundles),
    };

    public static Dictionary<int, SerializablePurchasedLimitedBundle> CreateSerializablePurchasedBundles(
        Dictionary<int, PurchasedLimitedBundle> bundles) => bundles.ToDictionary(
            b => b.Key, b => new SerializablePurchasedLimitedBundle { count = b.Value.count, purchasingTime = b.Value.purchasingTime });

    public static Dictionary<int, PurchasedLimitedBundle> CreatePurchasedBundles(Dictionary<int, SerializablePurchasedLimitedBundle> records) =>
        records.ToDictionary(b => b.Key, b => new PurchasedLimitedBundle(b.Value.count, b.Value.purchasingTime));

    /// <summary>
    /// Regions and their locations are rebuilt as records under the same ids; the difficulty
    /// selection and the beaten enemies are handed over as they are.
    /// </summary>
    public static SerializableLocationsPassing CreateSerializableLocationsPassing(LocationsPassing passing)
    {
        var record = new SerializableLocationsPassing { difficultSelection = passing.difficultSelection, beatenEnemies = passing.beatenEnemies };
        foreach (var (regionId, region) in passing.passedRegions)
        {
            record.passedRegions[regionId] = new SerializablePassedRegion
            {
                passedLocations = region.passedLocations.ToDictionary(l => l.Key, l => new SerializablePassedLocation
                {
                    passingStatus = l.Value.passingStatus,
                    todayPassesCount = l.Value.todayPassesCount,
                    lastPassingTime = l.Value.lastPassingTime,
                }),
            };
        }
        return record;
    }

    public static LocationsPassing CreateLocationsPassing(SerializableLocationsPassing record)
    {
        var passing = new LocationsPassing { difficultSelection = record.difficultSelection, beatenEnemies = record.beatenEnemies };
        foreach (var (regionId, region) in record.passedRegions)
        {
            // The empty region is stored first and then filled through the same reference, so a
            // region without passed locations is kept too.
            var passed = passing.passedRegions[regionId] = new PassedRegion();
            foreach (var (id, l) in region.passedLocations)
            {
                passed.passedLocations[id] = new PassedLocation(l.passingStatus, l.todayPassesCount, l.lastPassingTime);
            }
        }
        return passing;
    }

    public static SerializablePlayerState CreateSerializablePlayerState(PlayerState state) =>
        new() { health = state.health, maxHealth = state.maxHealth, maxHealthUnscaled = state.maxHealthUnscaled };

    /// <summary>Without a maximum, which a save may lack, the player would be dead for ever.</summary>
    public static PlayerState CreatePlayerState(SerializablePlayerState record, int defaultHealth)
    {
        // With a default of 100, a record without either maximum gets 100 for both. One with 120
        // unscaled and no scaled value gets 120 for both, and one with only a scaled 90 keeps it
        // beside an unscaled 100.
        var maximum = record.maxHealthUnscaled > 0 ? record.maxHealthUnscaled : defaultHealth;
        return new() { health = record.health, maxHealth = record.maxHealth > 0 ? record.maxHealth : maximum, maxHealthUnscaled = maximum };
    }

    /// <summary>
    /// Only the id is kept. Ammunition and reload times of a loaded weapon start at their defaults
    /// until something sets them.
    /// </summary>
    public static SerializableWeaponState CreateSerializableWeaponState(WeaponState state) => new() { weaponId = state.weaponId };

    public static WeaponState CreateWeaponState(SerializableWeaponState record) => new() { weaponId = record.weaponId };

    public static SerializableRewards CreateSerializableRewards(GameState state)
    {
        var rewards = state.rewards;
        // All other finds are lost when the program ends without a word.
        var isOwed = state.visit.stage == VisitStage.WON;
        // What was left behind on this trip is added to what already waits at home, so a loaded
        // Rewards starts with leftBehind empty. Before the visit is won, both owed parts are
        // written empty; once it is, items picked up in the current location are added to those
        // still owed from the ground.
        return new()
        {
            bonusesAmount = rewards.bonusesAmount,
            prevBonusUseTime = rewards.prevBonusUseTime,
            waitingAtHome = Join(rewards.waitingAtHome, rewards.leftBehind),
            owed = isOwed ? rewards.containersRewards : [],
            owedFromGround = isOwed ? Join(rewards.owedFromGround, state.currentLocationState?.CountPickedUp() ?? []) : [],
        };
    }

    /// <summary>
    /// The chest finds still owed come back as containersRewards, as if they had been found on the
    /// present visit.
    /// </summary>
    public static Rewards CreateRewards(SerializableRewards record) =>
        new()
        {
            bonusesAmount = record.bonusesAmount,
            prevBonusUseTime = record.prevBonusUseTime,
            waitingAtHome = record.waitingAtHome,
            containersRewards = record.owed,
            owedFromGround = record.owedFromGround,
        };

    /// <summary>
    /// No effects at all gives an empty list, and an effect that can't be stacked is written with 0
    /// stacks.
    /// </summary>
    public static SerializableAbilityEffects CreateSerializableAbilityEffects(AbilityEffects? effects) => new()
    {
        effects = [.. (effects?.Enumerate() ?? []).Select(e => new SerializableAbilityEffect
        {
            id = e.id,
            endingTime = e.endingTime,
            stacks = (e as IAbilityEffectStackable)?.stacks ?? 0,
        })],
    };

    /// <summary>Without the hub's quests, which it sends again.</summary>
    public static SerializableQuestCollection CreateSerializableQuests(QuestCollection quests) => new()
    {
        states = [.. quests.states.Where(s => !s.type.IsMetaAV()).Select(s => new SerializableQuestState
        {
            questId = s.questId,
            questType = s.type,
            steps = s.steps.ConvertAll(t => new SerializableQuestStep { value = t.value }),
        })],
        prevDailyGeneration = quests.prevDailyGeneration,
    };

    public static SerializableCraftBonusState CreateSerializableCraftBonus(CraftBonusState bonuses) =>
        new() { mainResourcesActivation = bonuses.mainResourcesActivation, holidayActivation = bonuses.holidayActivation };

    /// <summary>
    /// Adds up counts by item id: {7: 2} and {7: 3, 9: 1} give {7: 5, 9: 1}. Grouping comes first
    /// because ToDictionary would throw on the shared key 7. The result is a new dictionary, so
    /// neither source changes.
    /// </summary>
    private static Dictionary<int, int> Join(IReadOnlyDictionary<int, int> a, IReadOnlyDictionary<int, int> b) =>
        a.Concat(b).GroupBy(i => i.Key, i => i.Value).ToDictionary(i => i.Key, i => i.Sum());

    private static SerializablePlayerResurrection CreateSerializable(PlayerResurrection counter) =>
        new() { availableCount = counter.availableCount, spendTime = counter.spendTime };

    private static PlayerResurrection Create(SerializablePlayerResurrection record) =>
        new() { availableCount = record.availableCount, spendTime = record.spendTime };
}
