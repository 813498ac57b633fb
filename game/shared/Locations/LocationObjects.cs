/*
 * Holds the smaller things of a location: its difficulty levels, the items to pick up and the
 * objects with two states. Each comes as a read-only interface for those who look and a server
 * class for those who change it. How a change is told differs: MutableObject.SetState raises
 * StateUpdated itself, while for a LocationItem the caller sets isTaken or isUsed first and then
 * calls NotifyStateUpdated.
 */
namespace AV.Q4.Shared
{
    /// <summary>Which levels of difficulty hold in a location.</summary>
    public interface IReadOnlyLocationDifficulty
    {
        int levelDifficulty { get; }
        int playerDifficulty { get; }
        int enemiesDifficulty { get; }
        IEnumerable<int>? allEnemiesRewards { get; }
    }

    public interface IReadOnlyItemUsageState
    {
        ItemConfig config { get; }

        bool isUsed { get; }
    }

    /// <summary>Something that lies in a location to be picked up.</summary>
    public interface IReadOnlyLocationItem
    {
        event Action? StateUpdated;

        int serverId { get; }
        bool isTaken { get; }
        bool isQuestItem { get; }
        IEnumerable<IReadOnlyItemUsageState> readOnlyContent { get; }
    }

    /// <summary>An object with two states.</summary>
    public interface IReadOnlyMutableObject
    {
        event Action? StateUpdated;

        int serverId { get; }

        bool isMutated { get; }
    }
}

namespace AV.Q4.Server
{
    public sealed class LocationDifficulty(SerializableLocationDifficulty record) : IReadOnlyLocationDifficulty
    {
        public int levelDifficulty { get; } = record.levelDifficulty;
        public int playerDifficulty { get; } = record.playerDifficulty;
        public int enemiesDifficulty { get; } = record.enemiesDifficulty;
        /// <summary>
        /// Null is allowed and means no extra rewards; LocationState reads it as an empty list.
        /// </summary>
        public IEnumerable<int>? allEnemiesRewards { get; } = record.allEnemiesRewards;
    }

    public sealed class ItemUsageState(ItemConfig config, bool isUsed) : IReadOnlyItemUsageState
    {
        public ItemConfig config { get; set; } = config;

        public bool isUsed { get; set; } = isUsed;
    }

    public sealed class LocationItem(int serverId, IEnumerable<ItemConfig> items, bool isQuestItem) : IReadOnlyLocationItem
    {
        public event Action? StateUpdated;

        public int serverId { get; } = serverId;
        public bool isTaken { get; set; }
        public bool isQuestItem { get; } = isQuestItem;
        /// <summary>
        /// Built once as a list, because each entry keeps its own isUsed; a lazy Select would make
        /// new, unused entries at every look. The same config given twice makes two entries, which
        /// are used up one by one.
        /// </summary>
        public List<ItemUsageState> content { get; } = [.. items.Select(i => new ItemUsageState(i, false))];
        public IEnumerable<IReadOnlyItemUsageState> readOnlyContent => content;

        public void NotifyStateUpdated() => StateUpdated?.Invoke();
    }

    public sealed class MutableObject(int serverId, SerializableMutableObject record) : IReadOnlyMutableObject
    {
        public event Action? StateUpdated;

        public int serverId { get; } = serverId;

        public bool isMutated { get; private set; } = record.isMutated;

        /// <summary>
        /// Takes over the saved value quietly: unlike SetState, it raises no event.
        /// </summary>
        public void SetValues(SerializableMutableObject record) => isMutated = record.isMutated;

        public void SwitchState() => SetState(!isMutated);

        /// <summary>
        /// Raises the event even when the value stays the same, so a listener shouldn't take it as
        /// proof of a change.
        /// </summary>
        public void SetState(bool isMutated)
        {
            this.isMutated = isMutated;
            StateUpdated?.Invoke();
        }
    }
}
