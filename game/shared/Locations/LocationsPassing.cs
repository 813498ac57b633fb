/*
 * Remembers for each region and location how the player last passed it and how often on that day,
 * and which difficulty is selected for each location. SetLevelPassing writes a pass, and the other
 * methods read it through Find, which gives null as long as region or location is unknown. The
 * setters raise no event: after one or several changes, the caller calls NotifyPassingUpdated or
 * NotifySelectionUpdated.
 */
namespace AV.Q4.Shared
{
    /// <summary>How far the player has come on the map.</summary>
    public interface IReadOnlyLocationsPassing
    {
        event Action? PassingUpdated;
        event Action? SelectionUpdated;

        LocationDifficultType GetLevelPassing(int regionId, int locationId);

        LocationDifficultType GetDifficultSelection(int locationId);

        /// <summary>A limit of 0 is none.</summary>
        bool IsAvailableByLimit(int regionId, int locationId, int passingLimit, DateTime time);
    }
}

namespace AV.Q4.Server
{
    public sealed class LocationsPassing : IReadOnlyLocationsPassing
    {
        public event Action? SelectionUpdated;
        public event Action? PassingUpdated;

        public Dictionary<int, LocationDifficultType> difficultSelection { get; init; } = [];

        public Dictionary<int, PassedRegion> passedRegions { get; init; } = [];

        public List<BeatenEnemy> beatenEnemies { get; init; } = [];

        public LocationDifficultType GetLevelPassing(int regionId, int locationId) =>
            (LocationDifficultType)(Find(regionId, locationId)?.passingStatus ?? (int)LocationDifficultType.NONE);

        /// <summary>
        /// Location 0 counts as passed without any record. For the others this leans on the order
        /// of LocationDifficultType, so a new member must be put in with care.
        /// </summary>
        public bool IsPassedLocation(int regionId, int locationId) =>
            locationId == 0 || GetLevelPassing(regionId, locationId) >= LocationDifficultType.EASY;

        /// <summary>
        /// Stops at the first location not passed. An empty list gives true.
        /// </summary>
        public bool IsPassedRegion(int regionId, IEnumerable<int> locationIds) => locationIds.All(l => IsPassedLocation(regionId, l));

        public bool IsAvailableByLimit(int regionId, int locationId, int passingLimit, DateTime time)
        {
            if (Find(regionId, locationId) is not { } passed) return true;
            // This question also writes: it sets the count of an earlier day to 0 before
            // comparing. With a limit of 3 and 3 passes today the answer is false, and after
            // midnight it is true.
            passed.UpdatePassesCount(time);
            return passingLimit == 0 || passed.todayPassesCount < passingLimit;
        }

        /// <summary>The last pass counts, even when it was easier than one before.</summary>
        public void SetLevelPassing(int regionId, int locationId, LocationDifficultType status, DateTime time)
        {
            if (Find(regionId, locationId) is { } passed)
            {
                passed.SetPassing((int)status, time);
                return;
            }
            // The region is made at its first pass, so callers needn't prepare it.
            if (!passedRegions.TryGetValue(regionId, out var region)) passedRegions[regionId] = region = new PassedRegion();
            region.passedLocations[locationId] = new PassedLocation((int)status, time);
        }

        /// <summary>
        /// Without a choice of his own the player gets EASY, and asking doesn't store it.
        /// </summary>
        public LocationDifficultType GetDifficultSelection(int locationId) =>
            difficultSelection.GetValueOrDefault(locationId, LocationDifficultType.EASY);

        public void SetDifficultSelection(int locationId, LocationDifficultType difficult) => difficultSelection[locationId] = difficult;

        public void NotifyPassingUpdated() => PassingUpdated?.Invoke();

        public void NotifySelectionUpdated() => SelectionUpdated?.Invoke();

        private PassedLocation? Find(int regionId, int locationId) =>
            passedRegions.GetValueOrDefault(regionId)?.passedLocations.GetValueOrDefault(locationId);
    }

    public sealed class PassedRegion
    {
        public Dictionary<int, PassedLocation> passedLocations { get; } = [];
    }

    public sealed class PassedLocation(int status, int count, DateTime lastTime)
    {
        /// <summary>
        /// For a first pass. The count starts at 1, because the pass that makes the record is
        /// itself one of that day.
        /// </summary>
        public PassedLocation(int status, DateTime time) : this(status, 1, time) { }

        public int passingStatus { get; private set; } = status;

        public int todayPassesCount { get; private set; } = count;

        public DateTime lastPassingTime { get; private set; } = lastTime;

        public void SetPassing(int status, DateTime time)
        {
            // Has to come before the new time is stored, or the day would never seem to change.
            // After 2 passes yesterday, the count goes to 0 here and then to 1.
            UpdatePassesCount(time);
            (passingStatus, lastPassingTime, todayPassesCount) = (status, time, todayPassesCount + 1);
        }

        public void UpdatePassesCount(DateTime time)
        {
            // Goes by the calendar day, not by 24 hours: a pass at 23:59 is forgotten at 00:00.
            // The caller's time must therefore be of the same clock and zone as the stored one. An
            // earlier date leaves the count alone.
            if (lastPassingTime.Date < time.Date) todayPassesCount = 0;
        }
    }
}
