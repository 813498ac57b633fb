namespace AV.Q4.Shared.Configs.Quest
{
    public interface IReadOnlyQuestStep
    {
        QuestStepType type { get; }
        bool isCompleted { get; }
        bool isOrdered { get; }
        bool isGoalStep { get; }
        int value { get; }
        int requiredValue { get; }

        /// <summary>With the progress, struck out when it is done.</summary>
        string GetDescription();

        /// <summary>Only what is to be done.</summary>
        string GetTask();
    }

    /// <summary>A step for which the player has to make something.</summary>
    public interface IReadOnlyMakingStep : IReadOnlyQuestStep
    {
        bool AsksToMake(ItemConfig item);
    }
}

namespace AV.Q4.Server
{
    /// <summary>Counts one kind of event towards a number.</summary>
    public interface IQuestStep : IReadOnlyQuestStep
    {
        void SetConfig(IQuestStepConfig config);

        void SetValue(int value);

        void RestoreState(SerializableQuestStep saved);

        void SetMetaModel(MetaQuestModel model);

        /// <summary>Offers the state to steps that can read their progress from it; true when that changed something.</summary>
        bool TryFetchFromGameState(IReadOnlyGameState gameState);
    }

    public interface IFetchableStep
    {
        void Fetch(IReadOnlyGameState gameState);
    }

    public enum MetaQuestStatus
    {
        AVAILABLE,
        READY_FOR_REWARD,
        REWARDED,
    }

    /// <summary>A quest of the hub that this game fulfils.</summary>
    public sealed class MetaQuestModel
    {
        public string id { get; init; } = "";

        /// <summary>"daily" or anything else.</summary>
        public string type { get; init; } = "";

        /// <summary>What is to be done.</summary>
        public string mechanics { get; init; } = "";
        public float progress { get; init; }
        public float maxProgress { get; init; }
        public MetaQuestStatus status { get; init; }

        /// <summary>Tells the hub about progress; does nothing while the hub isn't there.</summary>
        public Action<string, int>? progressReport { get; init; }
    }
}
