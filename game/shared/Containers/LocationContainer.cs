/*
 * Holds the state of a chest and the rewards in it, as counts by item id. The owner sets the
 * states and adds rewards on the server class, then calls NotifyUpdated; views read the same
 * object through the interface. No setter raises an event by itself.
 */
namespace AV.Q4.Shared.Core.Containers
{
    public enum ContainerState
    {
        OPENED,
        CLOSED,
        LOCKED,
    }

    public enum ContentGenerationState
    {
        /// <summary>
        /// First on purpose of the default: a new LocationContainer doesn't set contentState and so
        /// starts here.
        /// </summary>
        NOT_GENERATED,
        GENERATING,
        READY,
    }

    /// <summary>A chest: not cells but a table of rewards, rolled when it is opened.</summary>
    public interface IReadOnlyLocationContainer
    {
        event Action? StateUpdated;

        int serverId { get; }

        int containerRewardId { get; }

        ContainerState containerState { get; }

        ContentGenerationState contentState { get; }

        /// <summary>The player has taken the chest's rewards, or it never had any.</summary>
        bool isEmptied { get; }

        /// <summary>Item server id to count.</summary>
        IReadOnlyDictionary<int, int> rewardsIdCountPair { get; }
    }
}

namespace AV.Q4.Server.Core.Containers
{
    public sealed class LocationContainer(int serverId, int containerRewardId, ContainerState state) : IReadOnlyLocationContainer
    {
        private readonly Dictionary<int, int> m_rewardsIdCountPair = [];

        public event Action? StateUpdated;

        public int serverId { get; } = serverId;

        public int containerRewardId { get; } = containerRewardId;

        public ContainerState containerState { get; set; } = state;

        public ContentGenerationState contentState { get; set; }

        /// <summary>
        /// Worked out once from the state at creation. Opening the chest later doesn't change it;
        /// it has to be set separately.
        /// </summary>
        public bool isEmptied { get; set; } = state == ContainerState.OPENED;

        public IReadOnlyDictionary<int, int> rewardsIdCountPair => m_rewardsIdCountPair;

        /// <summary>
        /// Adds to what is there: 2 and then 3 of one item make 5. Raises no event.
        /// </summary>
        public void FillRewards(int itemId, int count) =>
            m_rewardsIdCountPair[itemId] = m_rewardsIdCountPair.GetValueOrDefault(itemId) + count;

        public void NotifyUpdated() => StateUpdated?.Invoke();
    }
}
