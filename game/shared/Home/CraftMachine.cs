/*
 * Runs one craft at a time and derives its whole state from three values: the recipe, the count
 * and the start time. Nothing ticks; progress and end are worked out from the clock on each read,
 * with the bonus state shortening the plain duration. StartCraft sets the three values,
 * TryToPullResults clears them once the end has passed, and FinishCraft and ReduceCraftTime only
 * move the start back. Each of these changes ends by raising StateUpdated.
 */
namespace AV.Q4.Shared.Craft
{
    /// <summary>Makes one recipe at a time, so many times over. Asking how far it is may use up a held bonus resource.</summary>
    public interface IReadOnlyCraftMachine : IReadOnlyUpgradableEntity<CraftMachineConfig>
    {
        IEnumerable<CraftRecipeConfig> availableRecipes { get; }

        /// <summary>Running or finished; null when idle.</summary>
        CraftRecipeConfig? recipe { get; }

        int totalCount { get; }
        int finishedCount { get; }
        bool isStarted { get; }
        bool isInProgress { get; }
        bool isFinished { get; }
        bool canGetResult { get; }

        /// <summary>0 to 1.</summary>
        float currentProgress { get; }
        DateTime startTime { get; }

        /// <summary>Without any bonus.</summary>
        DateTime finishTime { get; }

        /// <summary>With the bonuses that are already earned.</summary>
        DateTime totalFinishTime { get; }

        /// <summary>With those that the held resources will still earn.</summary>
        DateTime totalPredictedFinishTime { get; }

        /// <summary>How long the craft will really go on, with all that speeds it up.</summary>
        TimeSpan timeLeft { get; }

        bool TryPeekResults(out ItemConfig? config, out int count);
    }
}

namespace AV.Q4.Server
{
    public sealed class CraftMachine(int serverId, CraftMachineConfig config, int level, int skin)
        : UpgradableEntity(serverId, config, level, skin), IReadOnlyCraftMachine
    {
        /// <summary>
        /// The last answer of timeLeft with the second and start time it was worked out for.
        /// </summary>
        private ((long Second, DateTime Start) Asked, TimeSpan Left) m_lastLeft;

        /// <summary>
        /// Restores a saved machine. When the recipe is null only level and skin are taken over and
        /// the machine is idle.
        /// </summary>
        public CraftMachine(int serverId, CraftMachineConfig config, SerializableCraftMachine record, CraftRecipeConfig? recipe)
            : this(serverId, config, record.level, record.skin)
        {
            // Without its recipe a craft can neither end nor be taken out.
            if (recipe == null) return;
            (this.recipe, totalCount, startTime) = (recipe, record.resultCount, record.startTime);
        }

        public new CraftMachineConfig config { get; } = config;

        public CraftRecipeConfig? recipe { get; private set; }

        public int totalCount { get; private set; }

        public DateTime startTime { get; private set; }

        /// <summary>
        /// A level keeps the recipes of those below it: at level 2 the entries 0, 1 and 2 count.
        /// Null entries are skipped.
        /// </summary>
        public IEnumerable<CraftRecipeConfig> availableRecipes =>
            config.levels.Take(level + 1).Where(l => l != null).SelectMany(l => l.availableRecipeConfigs);

        /// <summary>
        /// Rounded down, so half of 5 pieces gives 2. The results can still be taken only all
        /// together, at the end.
        /// </summary>
        public int finishedCount => (int)(currentProgress * totalCount);

        /// <summary>
        /// Stays true after the end, until the results are pulled.
        /// </summary>
        public bool isStarted => totalCount > 0;

        public bool isInProgress => isStarted && timeProvider.utcTime < totalFinishTime;

        public bool isFinished => isStarted && totalFinishTime <= timeProvider.utcTime;

        public bool canGetResult => isFinished;

        public float currentProgress
        {
            get
            {
                if (!isStarted) return 0;
                var (now, end) = (timeProvider.utcTime, totalFinishTime);
                // The end is tested first, so a craft without duration gives 1 instead of dividing
                // by zero. As the end draws nearer with each bonus, progress speeds up: 4 hours
                // into a 10-hour craft under a bonus of 0.5 the end is at 8 hours and progress is
                // 0.5.
                return end <= now ? 1 : (float)(now - startTime).TotalSeconds / (float)(end - startTime).TotalSeconds;
            }
        }

        public DateTime finishTime => startTime.AddSeconds(durationSec);

        /// <summary>
        /// Counts savings up to now only, so it moves earlier while bonuses cover the craft.
        /// </summary>
        public DateTime totalFinishTime => serverApi.gameState.readOnlyCraftBonuses.GetFinalCraftTime(startTime, finishTime, false);

        public DateTime totalPredictedFinishTime => serverApi.gameState.readOnlyCraftBonuses.GetFinalCraftTime(startTime, finishTime, true);

        public TimeSpan timeLeft
        {
            get
            {
                var now = timeProvider.utcTime;
                // Shown in every frame, but in whole seconds.
                var asked = (now.Ticks / TimeSpan.TicksPerSecond, startTime);
                // PredictDuration searches in many steps, so it is asked once a second. The start
                // time belongs to the key, so that a shortened craft shows its new time at once.
                // Past savings are already in totalFinishTime, which is why the remainder is taken
                // from there. A finished or idle machine gives zero or less.
                if (m_lastLeft.Asked != asked) m_lastLeft = (asked, serverApi.gameState.readOnlyCraftBonuses.PredictDuration(totalFinishTime - now));
                return m_lastLeft.Left;
            }
        }

        [Dependency] private ITimeProvider timeProvider { get; set; } = null!;

        [Dependency] private IServerApi serverApi { get; set; } = null!;

        /// <summary>
        /// Zero when idle, which makes finishTime equal to startTime.
        /// </summary>
        private float durationSec => (recipe?.craftTimeSec ?? 0) * totalCount;

        /// <summary>Whether <see cref="StartCraft"/> would refuse, and why.</summary>
        public string? FindRefusal(string recipeId, int count)
        {
            // A finished craft is refused as well, because starting anew would overwrite results
            // that nobody has taken.
            if (isInProgress) return " - other craft already in progress";
            if (isFinished) return " - previous results not received";
            if (availableRecipes.FirstOrDefault(r => r.id == recipeId) is not { } found) return " - recipe is locked";
            return count > 1 && !found.result.IsStackable() ? " - result is not stackable" : null;
        }

        public void StartCraft(string recipeId, int count)
        {
            // A null reason also means that the recipe was found among the available ones, so
            // First below finds it again.
            if (FindRefusal(recipeId, count) is { } reason)
            {
                m_log.Error("Can't start craft " + recipeId + reason);
                return;
            }
            (recipe, totalCount, startTime) = (availableRecipes.First(r => r.id == recipeId), count, timeProvider.utcTime);
            FireStateUpdated();
        }

        public bool TryPeekResults(out ItemConfig? config, out int count)
        {
            (config, count) = (null, 0);
            // Peeking changes nothing, so it can be repeated. The amount covers the whole craft: 5
            // rounds of a recipe that gives 2 make 10.
            if (!isFinished)
            {
                m_log.Error("Can't get result. Please check craft machine state");
                return false;
            }
            (config, count) = (recipe!.result, recipe.resultAmount * totalCount);
            return true;
        }

        /// <summary>Hands the results over and is idle again.</summary>
        public bool TryToPullResults(out ItemConfig? config, out int count)
        {
            // Must read the results before the recipe is cleared, since they are derived from it.
            if (!TryPeekResults(out config, out count)) return false;
            (recipe, totalCount, startTime) = (null, 0, default);
            FireStateUpdated();
            return true;
        }

        /// <summary>
        /// Moves the start back by the whole plain duration, so the end lands on the old start:
        /// 10:00 to 12:00 becomes 08:00 to 10:00. Bonuses can only be taken off that.
        /// </summary>
        public void FinishCraft() => MoveStart(finishTime - startTime);

        /// <summary>
        /// Needs a started craft: an idle machine has the smallest possible start time, and taking
        /// minutes from it throws.
        /// </summary>
        public void ReduceCraftTime(int minutes) => MoveStart(TimeSpan.FromMinutes(minutes));

        private void MoveStart(TimeSpan earlier)
        {
            startTime -= earlier;
            FireStateUpdated();
        }
    }
}
