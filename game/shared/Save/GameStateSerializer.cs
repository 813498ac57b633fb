using Newtonsoft.Json;
using static AV.Q4.Server.Serialization.SerializationUtils;

namespace AV.Q4.Server.Serialization;

/// <summary>The whole state as one text and back. Runs after every change, so it copies as little as it can.</summary>
public sealed class GameStateSerializer
{
    private static readonly JsonSerializerSettings m_settings = new()
    {
        TypeNameHandling = TypeNameHandling.None,
        DateTimeZoneHandling = DateTimeZoneHandling.RoundtripKind,
        ContractResolver = new PrivateSetterResolver(),
    };

    [Dependency] private IItemFactory itemFactory { get; set; } = null!;

    [Dependency] private IGameSettings gameSettings { get; set; } = null!;

    [Dependency] private SerializationFactory serializationFactory { get; set; } = null!;

    public string Serialize(GameState state) => JsonConvert.SerializeObject(
        new SerializableGameState
        {
            tutorialStepType = state.currentTutorialStep,
            currentLocationId = state.currentLocationId,
            currentRegionId = state.currentRegionId,
            sessionNumber = state.sessionNumber,
            state = CreateSerializablePlayerState(state.playerState),
            weaponState = CreateSerializableWeaponState(state.weaponState),
            playerAbilityEffects = CreateSerializableAbilityEffects(state.playerAbilityEffects),
            profile = CreateSerializablePlayerProfile(state.playerProfile),
            locationsPassing = CreateSerializableLocationsPassing(state.locationsPassing),
            homeLocationState = SharedSerializationUtils.CreateSerializableLocationState(state.homeLocationState),
            rewards = CreateSerializableRewards(state.rewards),
            quests = CreateSerializableQuests(state.quests),
            items = CreateSerializableInventory(state.inventory),
            equipment = CreateSerializableEquipment(state.equipment),
            craftBonusState = CreateSerializableCraftBonus(state.craftBonuses),
        },
        m_settings);

    /// <summary>Throws for a text that isn't a whole document; the caller keeps what he had.</summary>
    public GameState DeserializeGameState(string text)
    {
        var record = JsonConvert.DeserializeObject<SerializableGameState>(text, m_settings) ?? throw new JsonSerializationException("The save is empty");
        return new GameState(
            CreateInventory(record.items, itemFactory, gameSettings),
            CreateEquipment(record.equipment, itemFactory, gameSettings.quickPocketsCount))
        {
            currentTutorialStep = record.tutorialStepType,
            currentLocationId = record.currentLocationId,
            currentRegionId = record.currentRegionId,
            sessionNumber = record.sessionNumber,
            playerProfile = CreatePlayerProfile(record.profile),
            locationsPassing = CreateLocationsPassing(record.locationsPassing),
            playerState = CreatePlayerState(record.state, gameSettings.defaultHealth),
            weaponState = CreateWeaponState(record.weaponState),
            playerAbilityEffects = serializationFactory.CreateAbilityEffects(record.playerAbilityEffects),
            homeLocationState = serializationFactory.CreateLocationState(record.homeLocationState),
            rewards = CreateRewards(record.rewards),
            quests = serializationFactory.CreateQuestCollection(record.quests),
            craftBonuses = serializationFactory.CreateCraftBonus(record.craftBonusState),
        };
    }
}
