using Newtonsoft.Json;
using static AV.Q4.Server.Serialization.SerializationUtils;

namespace AV.Q4.Server.Serialization;

/// <summary>The whole state as one text and back. Runs after every change, so it copies as little as it can.</summary>
public sealed class GameStateSerializer
{
    /// <summary>Counts up when what is saved changes its meaning; Modernise then brings older saves up to it.</summary>
    private const int VERSION = 2;

    private static readonly JsonSerializerSettings m_settings = new()
    {
        TypeNameHandling = TypeNameHandling.None,
        DateTimeZoneHandling = DateTimeZoneHandling.RoundtripKind,
        ContractResolver = new PrivateSetterResolver(),
    };

    /// <summary>Systems correct their clocks by seconds all the time; only larger jumps count.</summary>
    private static readonly TimeSpan m_tolerance = TimeSpan.FromMinutes(1);

    private static readonly ILog m_log = new Log<GameStateSerializer>();

    [Dependency] private ITimeProvider timeProvider { get; set; } = null!;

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
            rewards = CreateSerializableRewards(state),
            quests = CreateSerializableQuests(state.quests),
            items = CreateSerializableInventory(state.inventory),
            equipment = CreateSerializableEquipment(state.equipment),
            craftBonusState = CreateSerializableCraftBonus(state.craftBonuses),
            visit = new SerializableVisit { difficult = state.visit.difficult, stage = state.visit.stage },
            version = VERSION,
            savingTime = timeProvider.utcTime,
        },
        m_settings);

    /// <summary>Throws for a text that isn't a whole document; the caller keeps what he had.</summary>
    public GameState DeserializeGameState(string text)
    {
        var record = Read(text);
        // The game was saved while the machine's clock was ahead. Nothing that waits for a time may wait for as long as that.
        if (record.savingTime - timeProvider.utcTime is var ahead && ahead > m_tolerance)
        {
            m_log.Warning($"The clock was set back by {ahead} since the last save, and so are all times in it");
            record = Read(text, new EarlierTimes(ahead));
        }
        Modernise(record);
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
            visit = new Visit { difficult = record.visit.difficult, stage = record.visit.stage },
            playerState = CreatePlayerState(record.state, gameSettings.defaultHealth),
            weaponState = CreateWeaponState(record.weaponState),
            playerAbilityEffects = serializationFactory.CreateAbilityEffects(record.playerAbilityEffects),
            homeLocationState = serializationFactory.CreateLocationState(record.homeLocationState),
            rewards = CreateRewards(record.rewards),
            quests = serializationFactory.CreateQuestCollection(record.quests),
            craftBonuses = serializationFactory.CreateCraftBonus(record.craftBonusState),
        };
    }

    /// <summary>One condition for each version that changed something, the oldest first.</summary>
    private static void Modernise(SerializableGameState record)
    {
        if (record.version < 1) JoinSatchel(record.quests.states);
        if (record.version < 2) KeepPlates(record.quests.states);
    }

    /// <summary>Saves without a version may have a quest of its own for the satchel, which is the last step of the workbench's now.</summary>
    private static void JoinSatchel(List<SerializableQuestState> saved)
    {
        if (saved.Find(s => s.questId == "MoreRoom") is not { } satchel) return;
        saved.Remove(satchel);
        if (saved.Find(s => s.questId == "Boards") is { steps: { Count: 3 } steps }) steps.AddRange(satchel.steps ?? []);
    }

    /// <summary>Before version 2 this quest asked for two plates, not for all four. Whoever has finished it needs no others.</summary>
    private static void KeepPlates(List<SerializableQuestState> saved)
    {
        if (saved.Find(s => s.questId == "Plates") is { steps: { Count: 2 } steps } && steps.TrueForAll(s => s.value > 0)) steps.AddRange([.. steps]);
    }

    private static SerializableGameState Read(string text, params JsonConverter[] converters) =>
        JsonConvert.DeserializeObject<SerializableGameState>(text, new JsonSerializerSettings(m_settings) { Converters = converters })
        ?? throw new JsonSerializationException("The save is empty");

    private sealed class EarlierTimes(TimeSpan by) : JsonConverter<DateTime>
    {
        public override bool CanWrite => false;

        /// <summary>The empty date stands for "never" and stays as it is.</summary>
        public override DateTime ReadJson(JsonReader reader, Type objectType, DateTime existingValue, bool hasExistingValue,
            JsonSerializer serializer) =>
            reader.Value is DateTime time ? time.Ticks > by.Ticks ? time - by : time : default;

        public override void WriteJson(JsonWriter writer, DateTime value, JsonSerializer serializer) => throw new NotSupportedException();
    }
}
