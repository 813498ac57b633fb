/*
 * Holds one quest of the player: its id, its type and its steps. A new quest gets its steps from
 * the config, in the config's order, each resolved by the name of its type; for steps that already
 * exist SetConfig hands the configs out again. GetDueSteps tells which steps may take an event
 * now, and isCompleted whether the quest is done.
 */
namespace AV.Q4.Shared.GameState
{
    public interface IReadOnlyQuestState
    {
        string questId { get; }

        bool isCompleted { get; }

        QuestType type { get; }

        IReadOnlyList<IReadOnlyQuestStep> readOnlySteps { get; }
    }

    public static class QuestStateExtensions
    {
        /// <summary>The open steps whose turn has come: what follows an open step in order has to wait for it.</summary>
        public static IEnumerable<IReadOnlyQuestStep> GetDueSteps(this IReadOnlyQuestState quest)
        {
            // Lets the first step be due even if it is marked as ordered.
            var isPreviousDone = true;
            foreach (var step in quest.readOnlySteps)
            {
                // Ends the whole walk: with A open, B ordered and C not ordered, only A is
                // returned.
                if (!isPreviousDone && step.isOrdered) yield break;
                if (!step.isCompleted) yield return step;
                // Read after the caller has dealt with the step, so progress made in between
                // already counts for the next one.
                isPreviousDone = step.isCompleted;
            }
        }
    }
}

namespace AV.Q4.Server
{
    /// <summary>A quest that the player has.</summary>
    public sealed class QuestState : IReadOnlyQuestState
    {
        public QuestState() { }

        public QuestState(string questId, QuestType type, List<IQuestStep> steps) => (this.questId, this.type, this.steps) = (questId, type, steps);

        public QuestState(QuestConfig config, IResolver<IQuestStep> resolver)
        {
            (questId, type) = (config.id, config.questType);
            foreach (var stepConfig in config.steps!)
            {
                var step = resolver.ResolveByName(stepConfig.type.ToServerString());
                step.SetConfig(stepConfig);
                steps.Add(step);
            }
        }

        public string questId { get; private set; } = "";

        public QuestType type { get; private set; }

        public List<IQuestStep> steps { get; } = [];

        public IReadOnlyList<IReadOnlyQuestStep> readOnlySteps => steps;

        /// <summary>Goal steps, where there are any, decide alone.</summary>
        public bool isCompleted => steps.Exists(s => s.isGoalStep)
            ? steps.TrueForAll(s => !s.isGoalStep || s.isCompleted)
            : steps.TrueForAll(s => s.isCompleted);

        public void SetConfig(QuestConfig config)
        {
            type = config.questType;
            // Matched by position, so the config must have at least as many steps as the state, in
            // the same order.
            for (var i = 0; i < steps.Count; i++) steps[i].SetConfig(config.steps![i]);
        }

        /// <summary>
        /// A quest of the hub has just one step, see the QuestConfig constructor.
        /// </summary>
        public void SetupMetaAV(MetaQuestModel model) => steps[0].SetMetaModel(model);
    }
}
