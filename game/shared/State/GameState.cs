/*
 * Holds the whole state of one player in a single object and offers a read-only view of it.
 * GameState owns the parts and lets them be set; through IReadOnlyGameState the same objects are
 * seen by their read-only interfaces, so a change shows at once and needs no syncing. Home and the
 * place of the present visit are kept apart, and currentLocationId decides which of them counts as
 * the player's location.
 */
namespace AV.Q4.Shared
{
    /// <summary>All that the player owns and has done, as everybody but the rules sees it: always current, never a copy.</summary>
    public interface IReadOnlyGameState
    {
        TutorialStepType currentTutorialStep { get; }

        /// <summary>A second resurrection in the same visit is refused.</summary>
        bool wasResurrection { get; }
        int currentLocationId { get; }
        int sessionNumber { get; }
        IReadOnlyPlayerProfile readOnlyPlayerProfile { get; }
        IReadOnlyLocationsPassing readOnlyLocationsPassing { get; }
        IReadOnlyVisit readOnlyVisit { get; }
        IReadOnlyPlayerState readOnlyPlayerState { get; }
        IReadOnlyWeaponState readOnlyWeaponState { get; }
        IReadOnlyContainer readOnlyInventory { get; }
        IReadOnlyEquipment readOnlyEquipment { get; }
        IReadOnlyAbilityEffects readOnlyPlayerAbilityEffects { get; }
        IReadOnlyRewards readOnlyRewards { get; }
        IReadOnlyQuestCollection readOnlyQuests { get; }
        IReadOnlyCraftBonusState readOnlyCraftBonuses { get; }

        /// <summary>The inventory for its cells, nothing for any other.</summary>
        IReadOnlyContainer? GetContainer(CellInfo cell);

        IEnumerable<IReadOnlyContainer> EnumerateReadOnlyContainersForCraft();

        /// <summary>Of the place the player is in; null until he has entered it.</summary>
        IReadOnlyLocationState? GetReadOnlyLocationState();

        IReadOnlyLocationState? GetReadOnlyHomeLocationState();
    }
}

namespace AV.Q4.Server
{
    /// <summary>The root of the state. Only the rules and the serializer set anything here.</summary>
    public sealed class GameState(Container inventory, Equipment equipment) : IReadOnlyGameState
    {
        public TutorialStepType currentTutorialStep { get; set; }
        public bool wasResurrection { get; set; }
        public int currentLocationId { get; set; }
        public int currentRegionId { get; set; }
        public int sessionNumber { get; set; }
        /// <summary>
        /// Inventory and equipment come in through the constructor and can't be replaced later, so
        /// references to them stay valid as long as the state does.
        /// </summary>
        public Container inventory { get; } = inventory;
        public Equipment equipment { get; } = equipment;
        /// <summary>
        /// The "null!" only quiets the compiler. Whoever builds the state must set this and the
        /// other parts marked so before anyone reads them.
        /// </summary>
        public PlayerProfile playerProfile { get; set; } = null!;
        public LocationsPassing locationsPassing { get; set; } = null!;
        public Visit visit { get; set; } = new();
        public PlayerState playerState { get; set; } = null!;
        public WeaponState weaponState { get; set; } = null!;
        public AbilityEffects playerAbilityEffects { get; set; } = null!;

        /// <summary>The only location that lasts between visits; null until the first.</summary>
        public LocationState? homeLocationState { get; set; }
        /// <summary>
        /// The place of a visit away from home. GetLocationState passes it over while the player is
        /// at home, even if it is set.
        /// </summary>
        public LocationState? currentLocationState { get; set; }
        public Rewards rewards { get; set; } = new();
        public QuestCollection quests { get; set; } = null!;
        public CraftBonusState craftBonuses { get; set; } = null!;

        /// <summary>
        /// This and the properties below look up the part at each call, so a replaced part is seen
        /// at once. A caller that keeps the returned object would still hold the old one.
        /// </summary>
        public IReadOnlyPlayerProfile readOnlyPlayerProfile => playerProfile;
        public IReadOnlyLocationsPassing readOnlyLocationsPassing => locationsPassing;
        public IReadOnlyVisit readOnlyVisit => visit;
        public IReadOnlyPlayerState readOnlyPlayerState => playerState;
        public IReadOnlyWeaponState readOnlyWeaponState => weaponState;
        public IReadOnlyContainer readOnlyInventory => inventory;
        public IReadOnlyEquipment readOnlyEquipment => equipment;
        public IReadOnlyAbilityEffects readOnlyPlayerAbilityEffects => playerAbilityEffects;
        public IReadOnlyRewards readOnlyRewards => rewards;
        public IReadOnlyQuestCollection readOnlyQuests => quests;
        public IReadOnlyCraftBonusState readOnlyCraftBonuses => craftBonuses;

        public IReadOnlyContainer? GetContainer(CellInfo cell) => cell.containerType == ContainerType.INVENTORY ? inventory : null;

        /// <summary>
        /// The one list of containers that crafting may draw on. The read-only version below
        /// returns the same list, so a container added here appears in both.
        /// </summary>
        public IEnumerable<Container> EnumerateContainersForCraft() => [inventory];

        public IEnumerable<IReadOnlyContainer> EnumerateReadOnlyContainersForCraft() => EnumerateContainersForCraft();

        /// <summary>
        /// With currentLocationId 1 this is the home; with any other id, such as 14 for the
        /// tutorial, it is the current location. Either may be null.
        /// </summary>
        public LocationState? GetLocationState() =>
            currentLocationId == LocationUtils.HOME_LOCATION_ID ? homeLocationState : currentLocationState;

        public IReadOnlyLocationState? GetReadOnlyLocationState() => GetLocationState();

        public IReadOnlyLocationState? GetReadOnlyHomeLocationState() => homeLocationState;
    }
}
