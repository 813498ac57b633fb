/*
 * Keeps the objects of one location in one dictionary for each kind, keyed by id. Server code puts
 * them in with the Set methods and gets them back as their own classes, while holders of
 * IReadOnlyLocationState get the same objects as read-only views. Two queries look through the
 * items that were picked up, and SetLocationDifficulty both stores the levels and changes enemies
 * that are stored already. Nothing here raises an event; listeners have to turn to the objects
 * themselves.
 */
namespace AV.Q4.Shared
{
    /// <summary>Everything of one location, found by the ids of its layout.</summary>
    public interface IReadOnlyLocationState
    {
        IEnumerable<int> EnumerateCharacters();
        IEnumerable<int> EnumerateHives();
        IEnumerable<int> EnumerateChests();
        IEnumerable<int> EnumerateCraftMachines();
        IEnumerable<int> EnumerateUpgradableLocationEnvironments();
        IEnumerable<int> EnumerateHordeGroups();
        IEnumerable<int> EnumerateMutableObjects();
        IEnumerable<int> EnumerateLocationItems();

        bool TryGetDifficulty(int difficulty, out IReadOnlyLocationDifficulty? found);
        bool TryGetCharacterState(int id, out IReadOnlyCharacterState? found);
        bool TryGetHiveState(int id, out IReadOnlyHive? found);
        bool TryGetContainer(int id, out IReadOnlyLocationContainer? found);
        bool TryGetCraftMachine(int id, out IReadOnlyCraftMachine? found);
        bool TryGetUpgradableLocationEnvironment(int id, out IReadOnlyUpgradableEnvironment? found);
        bool TryGetHordeGroup(int id, out IReadOnlyHordeGroup? found);
        bool TryGetMutableObject(int id, out IReadOnlyMutableObject? found);
        bool TryGetLocationItem(int id, out IReadOnlyLocationItem? found);

        /// <summary>A taken item of this kind is still unused.</summary>
        bool CanUseLocationItem(string itemId);

        /// <summary>What the player has picked up here and not used, but for what only this place needs: item to count.</summary>
        Dictionary<int, int> CountPickedUp();
    }
}

namespace AV.Q4.Server
{
    public sealed class LocationState : IReadOnlyLocationState
    {
        private readonly Dictionary<int, LocationDifficulty> m_difficultyLevels = [];
        private readonly Dictionary<int, CharacterState> m_characters = [];
        private readonly Dictionary<int, Hive> m_hives = [];
        private readonly Dictionary<int, LocationContainer> m_chests = [];
        private readonly Dictionary<int, CraftMachine> m_craftMachines = [];
        private readonly Dictionary<int, UpgradableEnvironment> m_upgradableEnvironments = [];
        private readonly Dictionary<int, HordeGroup> m_hordeGroups = [];
        private readonly Dictionary<int, MutableObject> m_mutableObjects = [];
        private readonly Dictionary<int, LocationItem> m_locationItems = [];

        /// <summary>
        /// These are live views of the keys, not copies. Adding an object of the same kind while
        /// walking through them makes the loop throw, so take a list first if the loop adds any.
        /// </summary>
        public IEnumerable<int> EnumerateCharacters() => m_characters.Keys;
        public IEnumerable<int> EnumerateHives() => m_hives.Keys;
        public IEnumerable<int> EnumerateChests() => m_chests.Keys;
        public IEnumerable<int> EnumerateCraftMachines() => m_craftMachines.Keys;
        public IEnumerable<int> EnumerateUpgradableLocationEnvironments() => m_upgradableEnvironments.Keys;
        public IEnumerable<int> EnumerateHordeGroups() => m_hordeGroups.Keys;
        public IEnumerable<int> EnumerateMutableObjects() => m_mutableObjects.Keys;
        public IEnumerable<int> EnumerateLocationItems() => m_locationItems.Keys;

        /// <summary>
        /// Each lookup comes twice, once with the server class and once with the interface below.
        /// The type of the out variable picks between them, so on a LocationState it must be
        /// written out: "out var" is ambiguous.
        /// </summary>
        public bool TryGetCharacterState(int id, out CharacterState? found) => m_characters.TryGetValue(id, out found);
        public bool TryGetHiveState(int id, out Hive? found) => m_hives.TryGetValue(id, out found);
        public bool TryGetContainer(int id, out LocationContainer? found) => m_chests.TryGetValue(id, out found);
        public bool TryGetCraftMachine(int id, out CraftMachine? found) => m_craftMachines.TryGetValue(id, out found);
        public bool TryGetHordeGroup(int id, out HordeGroup? found) => m_hordeGroups.TryGetValue(id, out found);
        public bool TryGetMutableObject(int id, out MutableObject? found) => m_mutableObjects.TryGetValue(id, out found);
        public bool TryGetLocationItem(int id, out LocationItem? found) => m_locationItems.TryGetValue(id, out found);

        public bool TryGetUpgradableLocationEnvironment(int id, out UpgradableEnvironment? found) =>
            m_upgradableEnvironments.TryGetValue(id, out found);

        /// <summary>
        /// Levels are given out as the read-only view only, so they are replaced through
        /// SetLocationDifficulty and not edited in place.
        /// </summary>
        public bool TryGetDifficulty(int difficulty, out IReadOnlyLocationDifficulty? found) => Find(m_difficultyLevels, difficulty, out found);
        public bool TryGetCharacterState(int id, out IReadOnlyCharacterState? found) => Find(m_characters, id, out found);
        public bool TryGetHiveState(int id, out IReadOnlyHive? found) => Find(m_hives, id, out found);
        public bool TryGetContainer(int id, out IReadOnlyLocationContainer? found) => Find(m_chests, id, out found);
        public bool TryGetCraftMachine(int id, out IReadOnlyCraftMachine? found) => Find(m_craftMachines, id, out found);
        public bool TryGetHordeGroup(int id, out IReadOnlyHordeGroup? found) => Find(m_hordeGroups, id, out found);
        public bool TryGetMutableObject(int id, out IReadOnlyMutableObject? found) => Find(m_mutableObjects, id, out found);
        public bool TryGetLocationItem(int id, out IReadOnlyLocationItem? found) => Find(m_locationItems, id, out found);

        public bool TryGetUpgradableLocationEnvironment(int id, out IReadOnlyUpgradableEnvironment? found) =>
            Find(m_upgradableEnvironments, id, out found);

        /// <summary>
        /// An object with the same id is replaced without a word, and whoever holds the old one
        /// keeps it. For characters and hives the caller names the id; the other setters read it
        /// from the object, so there it must be right beforehand.
        /// </summary>
        public void SetCharacterState(int id, CharacterState state) => m_characters[id] = state;
        public void SetHiveState(int id, Hive hive) => m_hives[id] = hive;
        public void SetLocationContainer(LocationContainer container) => m_chests[container.serverId] = container;
        public void SetCraftMachine(CraftMachine machine) => m_craftMachines[machine.serverId] = machine;
        public void SetUpgradableLocationEnvironment(UpgradableEnvironment environment) =>
            m_upgradableEnvironments[environment.serverId] = environment;
        public void SetHordeGroup(HordeGroup group) => m_hordeGroups[group.serverId] = group;
        public void SetMutableObject(MutableObject mutable) => m_mutableObjects[mutable.serverId] = mutable;
        public void SetLocationItem(LocationItem item) => m_locationItems[item.serverId] = item;

        /// <summary>
        /// Looks for the text id of the config, not the number that CountPickedUp uses. Quest items
        /// count here too. One unused entry is enough: of two bandages in a taken item, one may be
        /// used already.
        /// </summary>
        public bool CanUseLocationItem(string itemId) =>
            m_locationItems.Values.Any(i => i.isTaken && i.content.Exists(c => !c.isUsed && c.config.id == itemId));

        /// <summary>
        /// Counts entries by the number of their config. If a taken item holds 5, 5 and 7 with one
        /// 5 used, and another with a 5 still lies there, the result is 5 to 1 and 7 to 1. The
        /// dictionary is new at each call, so the caller may change it, and it is empty when
        /// nothing was found.
        /// </summary>
        public Dictionary<int, int> CountPickedUp() => m_locationItems.Values
            .Where(i => i.isTaken && !i.isQuestItem)
            .SelectMany(i => i.content.Where(c => !c.isUsed))
            .GroupBy(c => c.config.serverId)
            .ToDictionary(g => g.Key, g => g.Count());

        /// <summary>Also hands the extra rewards of each difficulty to enemies without one, so the characters must be there first.</summary>
        public void SetLocationDifficulty(IEnumerable<KeyValuePair<int, LocationDifficulty>> levels, IRandomGenerator random)
        {
            // The levels are replaced as a whole, but rewards handed out by an earlier call stay
            // with their enemies.
            m_difficultyLevels.Clear();
            foreach (var (key, level) in levels)
            {
                // The same key twice throws here, with the levels before it already stored and
                // their rewards given.
                m_difficultyLevels.Add(key, level);
                // An enemy is chosen by the level's enemiesDifficulty, not by its key. The list is
                // made anew for each level, so an enemy that got a reward id of 1 or more from an
                // earlier level is left out.
                var candidates = m_characters.Values
                    .Where(c => c.rewardConfigId < 1 && c.difficultConfigId == level.enemiesDifficulty).ToList();
                foreach (var reward in level.allEnemiesRewards ?? [])
                {
                    // Rewards beyond the number of enemies are dropped. With rewards 11, 12 and 13
                    // and two candidates, 11 and 12 find an owner and 13 doesn't.
                    if (candidates.Count == 0) break;
                    // The result has to lie from 0 to Count - 1, or the next line throws.
                    var index = random.GetRandom(0, candidates.Count);
                    candidates[index].rewardConfigId = reward;
                    // Taken out of the draw, so that no enemy has its reward overwritten by the
                    // next one of this level.
                    candidates.RemoveAt(index);
                }
            }
        }

        /// <summary>
        /// An out parameter must match its type exactly, so TryGetValue on a dictionary of Hive
        /// can't fill an IReadOnlyHive. This takes the value first and then hands it out as the
        /// view. A missing id gives null and false.
        /// </summary>
        private static bool Find<T, TView>(Dictionary<int, T> objects, int id, out TView? found) where T : class, TView where TView : class
        {
            found = objects.GetValueOrDefault(id);
            return found != null;
        }
    }
}
