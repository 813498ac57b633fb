using AV.Q4.Server.Serialization;
using Quarry.Engine;

namespace AV.Q4.Server;

/// <summary>Also lets cheats in.</summary>
public interface ICheatServerApi;

/// <summary>The one who may change the game state. This file: its life, the new game, loading and saving.</summary>
public sealed partial class ServerApi : IServerApi, ICheatServerApi, IInitializable, IDisposable
{
    public const string KEY = "PlayerProfile";

    private const string EMPTY_HANDS = "DefaultWeapon";
    private const string FIRST_WEAPON = "glock17";

    private static readonly ILog m_log = new Log<ServerApi>();

    private GameState m_gameState = null!;
    private bool m_isSavingLater;
    private bool m_isResetting;

    public IReadOnlyGameState gameState => m_gameState;

    [Dependency] private IItemFactory itemFactory { get; set; } = null!;
    [Dependency] private IGameSettings gameSettings { get; set; } = null!;
    [Dependency] private GameStateSerializer serializer { get; set; } = null!;
    [Dependency] private IConfigStorage<LocationConfig> locationConfigs { get; set; } = null!;
    [Dependency] private IConfigStorage<RegionConfig> regionConfigs { get; set; } = null!;
    [Dependency] private IConfigStorage<QuestConfig> questConfigs { get; set; } = null!;
    [Dependency] private IConfigStorage<IAbilityConfig> abilityConfigs { get; set; } = null!;
    [Dependency] private IConfigStorage<IAbilityEffectConfig> effectConfigs { get; set; } = null!;
    [Dependency] private IConfigStorage<ItemConfig> itemConfigs { get; set; } = null!;
    [Dependency] private IConfigStorage<IContainerReward> containerRewardConfigs { get; set; } = null!;
    [Dependency] private IConfigStorage<WeaponDurabilityTier> weaponDurabilityTiersConfig { get; set; } = null!;
    [Dependency] private IConfigStorage<DifficultLevelConfig> difficultLevelsConfig { get; set; } = null!;
    [Dependency] private IConfigStorage<CurrencyConfig> currencyConfigs { get; set; } = null!;
    [Dependency] private IConfigStorage<BaseBundleConfig> bundleConfigs { get; set; } = null!;
    [Dependency] private IResolver<IAbilityEffect> effectsResolver { get; set; } = null!;
    [Dependency] private IRandomGenerator randomGenerator { get; set; } = null!;
    [Dependency] private SerializationFactory serializationFactory { get; set; } = null!;
    [Dependency] private ITimeProvider timeProvider { get; set; } = null!;
    [Dependency] private IGameMath gameMath { get; set; } = null!;
    [Dependency] private ICloudSave cloudSave { get; set; } = null!;

    private DateTime now => timeProvider.utcTime;

    private bool isAtHome => m_gameState.currentLocationId == LocationUtils.HOME_LOCATION_ID;

    public void Initialize()
    {
        // Going on without the old game would write a new one over it.
        if (!cloudSave.isInitialised) throw new InvalidOperationException("AvCloudStorage is not initialised");
        ConditionsHelper.Initialize(regionConfigs, locationConfigs, questConfigs);
        LoadGameStateOrCreateNew();
        m_gameState.inventory.StateUpdated += UpdateQuestItemsCollection;
        m_gameState.equipment.StateUpdated += UpdateQuestItemsCollection;
        m_gameState.equipment.BagChanged += OnBagChanged;
        m_gameState.equipment.PrimaryWeaponChanged += OnPrimaryWeaponChanged;
        m_gameState.quests.QuestsUpdated += OnQuestsUpdated;
        OnBagChanged();
        OnPrimaryWeaponChanged();
    }

    public void Dispose()
    {
        if (m_gameState == null) return;
        m_gameState.inventory.StateUpdated -= UpdateQuestItemsCollection;
        m_gameState.equipment.StateUpdated -= UpdateQuestItemsCollection;
        m_gameState.equipment.BagChanged -= OnBagChanged;
        m_gameState.equipment.PrimaryWeaponChanged -= OnPrimaryWeaponChanged;
        m_gameState.quests.QuestsUpdated -= OnQuestsUpdated;
        m_gameState.craftBonuses.Dispose();
    }

    public async Task ResetFullProgress()
    {
        if (!cloudSave.isInitialised)
        {
            m_log.Error("AvCloudStorage is not initialised");
            return;
        }
        // What the running game saves meanwhile would bring it back.
        m_isResetting = true;
        try
        {
            await cloudSave.UploadData(KEY, "").WithTimeLimit(10);
        }
        catch (OperationCanceledException)
        {
        }
        catch
        {
            m_isResetting = false;
            SaveGameState();
            throw;
        }
        // The old game stays for the last frames, which still read it.
        GameLoop.Quit();
    }

    private void LoadGameStateOrCreateNew()
    {
        if (cloudSave.TryGetData(KEY, out var json) && json.Length > 0)
        {
            if (!TryLoad(json)) LoadCopy(json);
        }
        else
        {
            m_log.Info("Creating new game state");
            CreateDefaultState();
            FillInventoryDefault();
            SaveGameState();
            BeginSession();
        }
        KeepCopy();
    }

    /// <summary>Called at each start and trip. Keeps a copy of the save on this machine, but only if the copy can be read back.</summary>
    private void KeepCopy()
    {
        var json = serializer.Serialize(m_gameState);
        try
        {
            serializer.DeserializeGameState(json);
            cloudSave.KeepCopy(KEY, json);
        }
        catch (Exception e)
        {
            m_log.Error("The game is saved in a way that can't be read again: " + e);
        }
    }

    private bool TryLoad(string json)
    {
        try
        {
            m_gameState = serializer.DeserializeGameState(json);
            BeginSession();
            return true;
        }
        catch (Exception e)
        {
            m_log.Error("A saved game can't be understood: " + e);
            m_gameState = null!;
            return false;
        }
    }

    /// <summary>What the player had when he last set off, for a save that can't be understood. That one is set aside.</summary>
    private void LoadCopy(string damaged)
    {
        cloudSave.KeepCopy(KEY + ".damaged", damaged);
        if (cloudSave.FindCopy(KEY) is { } copy && TryLoad(copy)) SaveGameState();
        else throw new InvalidOperationException("There is no copy of the saved game");
    }

    private void BeginSession()
    {
        RestorePlayerHealth();
        ApplyDeathPenalty();
        UnscalePlayerHealth();
        ApplyHealthEffects();
        m_gameState.quests.Initialize(m_gameState);
        m_gameState.craftBonuses.Initialize(m_gameState);
        m_gameState.sessionNumber++;
    }

    private void CreateDefaultState() => m_gameState = new GameState(
        new Container(gameSettings.inventorySizeX, gameSettings.inventoryMaxCells / gameSettings.inventorySizeX),
        new Equipment(gameSettings.quickPocketsCount))
    {
        currentTutorialStep = TutorialStepType.MOVEMENT,
        currentLocationId = LocationUtils.HOME_LOCATION_ID,
        locationsPassing = new LocationsPassing(),
        playerProfile = new PlayerProfile
        {
            energy = gameSettings.maxEnergy,
            defaultResurrections = new PlayerResurrection { availableCount = gameSettings.maxDefaultResurrections },
            bossResurrections = new PlayerResurrection { availableCount = gameSettings.maxBossResurrections },
            availableCurrencies = new Dictionary<int, int> { [1] = 5000, [2] = 1000 },
        },
        playerState = new PlayerState
        {
            health = gameSettings.defaultHealth,
            maxHealth = gameSettings.defaultHealth,
            maxHealthUnscaled = gameSettings.defaultHealth,
        },
        weaponState = new WeaponState(),
        playerAbilityEffects = serializationFactory.CreateEmptyAbilityEffects(),
        quests = serializationFactory.CreateEmptyQuestsCollection(),
        craftBonuses = serializationFactory.CreateCraftBonus(),
    };

    private void FillInventoryDefault()
    {
        var equipment = m_gameState.equipment;
        equipment.SetItem(EquipmentCellType.PRIMARY, itemFactory.CreateItem(FIRST_WEAPON));
        equipment.SetItem(EquipmentCellType.TORSO, itemFactory.CreateItem("TShirt_02"));
        equipment.SetItem(EquipmentCellType.LEGS, itemFactory.CreateItem("Pants_02"));
        equipment.SetItem(EquipmentCellType.FEET, itemFactory.CreateItem("Shoes_02"));
        equipment.SetItem(EquipmentCellType.HEAD, itemFactory.CreateItem("Head_02"));
        equipment.SetItem(EquipmentCellType.QUICK1, itemFactory.CreateItem("Bandage", 5));
    }

    /// <summary>The text is taken now; the upload goes on alone, and the cloud client keeps the order.</summary>
    private void SaveGameState()
    {
        if (m_isSavingLater || m_isResetting) return;
        if (!cloudSave.isInitialised) m_log.Error("AvCloudStorage is not initialised");
        else if (m_gameState != null) cloudSave.UploadData(KEY, serializer.Serialize(m_gameState)).Forget();
    }

    /// <summary>For changes of which the save must have all or none, wherever the program ends.</summary>
    private void SaveOnce(Action change)
    {
        m_isSavingLater = true;
        try
        {
            change();
        }
        finally
        {
            m_isSavingLater = false;
            SaveGameState();
        }
    }

    /// <summary>A bigger bag gives more rows.</summary>
    private void OnBagChanged()
    {
        var width = m_gameState.inventory.sizeX;
        var cells = gameSettings.inventoryMinAvailableCells + (m_gameState.equipment.bag?.itemConfig.capacity ?? 0);
        ContainerUtils.CheckAndResize(m_gameState.inventory, width, cells / width);
    }

    /// <summary>However it came into the hand, a magazine never outlives its weapon.</summary>
    private void OnPrimaryWeaponChanged()
    {
        if ((m_gameState.equipment.primary?.config ?? itemConfigs.GetConfig(EMPTY_HANDS)) is { } weapon) PrimaryWeaponEquipped(weapon);
    }

    private void OnQuestsUpdated(bool saveRequired)
    {
        if (saveRequired) SaveGameState();
    }

    private static bool Refuse(string reason)
    {
        m_log.Error(reason);
        return false;
    }
}
