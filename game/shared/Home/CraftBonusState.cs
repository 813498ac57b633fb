/*
 * Works out how much sooner crafts end thanks to bonus resources and holidays, and uses up held
 * resources while crafts run. Initialize must come first: it keeps the game state and listens to
 * its inventory until Dispose. An inventory change goes through UpdateBonuses to RefreshBonuses,
 * which records when a unit began and takes it from the inventory; TryActivateHoliday records
 * holidays. Questions about time read these two records: Calculate takes the time saved off a
 * craft's plain end, while PredictDuration searches for the moment when the remaining work is
 * done. Both measure single windows with Cover.
 */
namespace AV.Q4.Shared
{
    /// <summary>What makes crafts faster: resources that are held, and holidays that the player starts.</summary>
    public interface IReadOnlyCraftBonusState
    {
        event Action? StateUpdated;

        bool isActiveHoliday { get; }
        DateTime activeHolidayFinishTime { get; }
        bool canActivateNextHoliday { get; }
        DateTime nextAvailableHolidayActivationTime { get; }

        DateTime GetHolidayActivationTime(int holidayId, out bool isActivated);

        /// <summary>When a craft really ends that would take from start to end. May activate a held resource.</summary>
        DateTime GetFinalCraftTime(DateTime start, DateTime end, bool isPredicted);

        /// <summary>How long work that begins now will really take, with what the player holds.</summary>
        TimeSpan PredictDuration(TimeSpan work);
    }
}

namespace AV.Q4.Server
{
    /// <summary>
    /// While crafts run, one unit of each held bonus resource after the other is used up; the crafts save a share of the time
    /// that these units and holidays cover.
    /// </summary>
    public sealed class CraftBonusState : IReadOnlyCraftBonusState, IDisposable
    {
        private static readonly ILog m_log = new Log<CraftBonusState>();
        /// <summary>
        /// PredictDuration stops once its two bounds are this close, so its answer is late by no
        /// more than this.
        /// </summary>
        private static readonly TimeSpan s_precision = TimeSpan.FromMilliseconds(100);

        private GameState? m_gameState;
        private Dictionary<int, CraftBonusResourceItemConfig>? m_mainResources;
        private Dictionary<int, HolidayConfig>? m_holidays;

        public event Action? StateUpdated;

        /// <summary>When each used unit began, by the server id of the resource.</summary>
        public Dictionary<int, List<DateTime>> mainResourcesActivation { get; init; } = [];

        public List<(int Id, DateTime Time)> holidayActivation { get; init; } = [];

        public bool isActiveHoliday => activeHolidayFinishTime > now;

        /// <summary>
        /// With no known holiday on record LastHoliday gives null, the pattern does not match, and
        /// the result is the default time. That lies long past, so no holiday counts as active and
        /// the next one may start.
        /// </summary>
        public DateTime activeHolidayFinishTime => LastHoliday() is var (time, holiday) ? time.AddHours(holiday.duration) : default;

        public bool canActivateNextHoliday => nextAvailableHolidayActivationTime < now;

        /// <summary>
        /// The wait runs from the holiday's end: one begun at 10:00 with a duration of 2 hours and
        /// a cooldown of 3 blocks the next until 15:00.
        /// </summary>
        public DateTime nextAvailableHolidayActivationTime =>
            LastHoliday() is var (time, holiday) ? time.AddHours(holiday.duration).AddHours(holiday.cooldown) : default;

        [Dependency] private ITimeProvider timeProvider { get; set; } = null!;

        [Dependency] private IConfigStorage<ItemConfig> itemConfigs { get; set; } = null!;

        [Dependency] private IConfigStorage<HolidayConfig> holidayConfigs { get; set; } = null!;

        private DateTime now => timeProvider.utcTime;

        /// <summary>
        /// Built on first use and then kept, so the configs must be loaded by then and later
        /// additions are not seen. Two configs with the same server id would make ToDictionary
        /// throw.
        /// </summary>
        private Dictionary<int, CraftBonusResourceItemConfig> mainResources =>
            m_mainResources ??= itemConfigs.GetConfigs().OfType<CraftBonusResourceItemConfig>().ToDictionary(c => c.serverId);

        private Dictionary<int, HolidayConfig> holidays => m_holidays ??= holidayConfigs.GetConfigs().ToDictionary(c => c.serverId);

        public void Initialize(GameState gameState)
        {
            m_gameState = gameState;
            gameState.inventory.StateUpdated += UpdateBonuses;
            UpdateBonuses();
        }

        public void Dispose()
        {
            if (m_gameState != null) m_gameState.inventory.StateUpdated -= UpdateBonuses;
        }

        public void UpdateBonuses()
        {
            if (m_gameState?.homeLocationState == null) return;
            if (FindEarliestRunningCraft() == null)
            {
                // A finished craft is finished because of the units it used: without them it would run again.
                if (!CraftMachines().Any(m => m.isStarted)) ClearExpired();
                return;
            }
            // Each unit used in here notifies the inventory and so enters this method again;
            // listeners may hear StateUpdated several times for one change.
            RefreshBonuses();
            StateUpdated?.Invoke();
        }

        public DateTime GetHolidayActivationTime(int holidayId, out bool isActivated)
        {
            // Find gives the default pair when nothing matches, so the returned time is default
            // whenever isActivated is false.
            var running = holidayActivation.Find(h => h.Id == holidayId && IsRunning(h));
            isActivated = running != default;
            return running.Time;
        }

        public DateTime GetFinalCraftTime(DateTime start, DateTime end, bool isPredicted)
        {
            if (end <= start) return end;
            // Units that have come due must be recorded first, because Calculate goes by the
            // record. This is why merely asking for the time can change the inventory.
            RefreshBonuses();
            return Calculate(start, end, isPredicted);
        }

        public TimeSpan PredictDuration(TimeSpan work)
        {
            // Halves the span between now and the plain end: by late the work is done, by early it
            // is not. With 10 hours of work under a bonus of 0.5 throughout, 6 h 40 min gone by
            // save 3 h 20 min, which together make the 10 hours. Zero or negative work skips the
            // loop and comes back unchanged.
            var (start, end) = (now, now + work);
            var (early, late) = (start, end);
            // Time is saved only while the work goes on: it is done as soon as the time gone by and the time saved make up the whole.
            while (late - early > s_precision)
            {
                var middle = early + (late - early) / 2;
                if (middle.AddTicks(SaveUntil(middle)) >= end) late = middle;
                else early = middle;
            }
            return late - start;

            // Goes over the resource configs, not the activation record, so that a held resource
            // of which no unit was used yet still counts.
            long SaveUntil(DateTime time) => SaveByHolidays(start, time)
                + mainResources.Sum(r => SaveByResource(r.Value, mainResourcesActivation.GetValueOrDefault(r.Key, []),
                    start, time, isPredicted: true));
        }

        public bool TryActivateHoliday(int holidayId)
        {
            // All checks come before the first removal, so a refused holiday costs the player
            // nothing. While another holiday runs the answer is no, without a log entry.
            if (holidayActivation.Exists(IsRunning)) return false;
            if (!canActivateNextHoliday) return Refuse("Not finished cooldown or holiday");
            if (!holidays.TryGetValue(holidayId, out var holiday)) return Refuse($"Not found holiday config with id #{holidayId}");
            var inventory = m_gameState!.inventory;
            if (!inventory.HasAnyType(ItemType.CRAFT_BONUS_RESOURCE, out var main)) return Refuse("Not found any main resource");
            foreach (var special in holiday.specialResources)
            {
                if (!inventory.HasItem(special)) return Refuse("Not found special resource #" + special);
            }
            ContainerUtils.RemoveItemCount(inventory, main!.id, 1);
            foreach (var special in holiday.specialResources) ContainerUtils.RemoveItemCount(inventory, special, 1);
            holidayActivation.Add((holidayId, now));
            StateUpdated?.Invoke();
            return true;
        }

        private static bool Refuse(string reason)
        {
            m_log.Error(reason);
            return false;
        }

        private (DateTime Time, HolidayConfig Holiday)? LastHoliday()
        {
            // Holidays without a config are passed over. New ones are added at the end, so the
            // last match is the latest.
            var (id, time) = holidayActivation.FindLast(h => holidays.ContainsKey(h.Id));
            return holidays.TryGetValue(id, out var holiday) ? (time, holiday) : null;
        }

        private bool IsRunning((int Id, DateTime Time) activation) =>
            holidays.TryGetValue(activation.Id, out var holiday) && activation.Time.AddHours(holiday.duration) > now;

        // Goes by what is already recorded: asking the machines themselves would activate further units.
        private DateTime? FindEarliestRunningCraft()
        {
            DateTime? earliest = null;
            foreach (var machine in CraftMachines())
            {
                if (!machine.isStarted) continue;
                // Being started is not enough: a finished craft stays started until its results
                // are taken, and it must not draw further units.
                if (Calculate(machine.startTime, machine.finishTime, false) <= now) continue;
                if (earliest == null || machine.startTime < earliest) earliest = machine.startTime;
            }
            return earliest;
        }

        private IEnumerable<CraftMachine> CraftMachines()
        {
            if (m_gameState?.homeLocationState is not { } home) yield break;
            foreach (var id in home.EnumerateCraftMachines())
            {
                if (home.TryGetCraftMachine(id, out CraftMachine? machine)) yield return machine!;
            }
        }

        private void RefreshBonuses()
        {
            foreach (var (id, resource) in mainResources)
            {
                // Asked anew for each resource, since units used just before may have brought the
                // craft to its end. A result also proves that m_gameState is set.
                if (FindEarliestRunningCraft() is not { } earliest) return;
                var inventory = m_gameState!.inventory;
                var times = mainResourcesActivation.GetValueOrDefault(id);
                var end = times is { Count: > 0 } ? times.Max().AddHours(resource.meta.duration) : DateTime.MinValue;
                if (end > now || !inventory.HasItem(resource.id)) continue;

                if (times == null) mainResourcesActivation[id] = times = [];
                // A unit begins where the last one ended, or at the start of the earliest running
                // craft if that is later, so time gone by unobserved is made up for. With units of
                // 2 hours and a craft begun at 10:00 but first looked at at 15:00, they are dated
                // 10:00, 12:00 and 14:00, if enough are held and the craft still runs. The entry
                // must precede the notification, or the nested call would use another unit for the
                // same time.
                times.Add(DateTimeHelper.Max(earliest, end));
                ContainerUtils.RemoveItemCount(inventory, resource.id, 1);
                // Comes back here for the next unit, until one reaches past now.
                inventory.NotifyStateUpdated();
            }
        }

        // The last holiday stays until the wait for the next one is over.
        private void ClearExpired()
        {
            foreach (var (id, times) in mainResourcesActivation)
            {
                times.RemoveAll(t => !mainResources.TryGetValue(id, out var resource) || t.AddHours(resource.meta.duration) <= now);
            }
            holidayActivation.RemoveAll(h =>
                !holidays.TryGetValue(h.Id, out var holiday) || h.Time.AddHours(holiday.duration).AddHours(holiday.cooldown) <= now);
        }

        private DateTime Calculate(DateTime start, DateTime end, bool isPredicted)
        {
            if (end <= start) return end;
            // Without prediction only time up to now counts, so the end draws nearer while the
            // craft runs: after 4 of 10 hours under a bonus of 0.5, 2 hours are saved and the end
            // stands at 8 hours.
            var limit = isPredicted ? end : DateTimeHelper.Min(end, now);
            var saved = SaveByHolidays(start, limit);
            foreach (var (id, times) in mainResourcesActivation)
            {
                // Holidays and each resource are measured separately from the start, so their
                // savings add up: one hour under bonuses of 0.25 and 0.5 saves 45 minutes.
                if (mainResources.TryGetValue(id, out var resource)) saved += SaveByResource(resource, times, start, limit, isPredicted);
            }
            return end.AddTicks(-saved);
        }

        private long SaveByHolidays(DateTime start, DateTime limit)
        {
            // The cursor passes from one holiday to the next, so overlapping ones are not counted
            // twice. This needs the list in order of time.
            var (cursor, saved) = (start, 0L);
            foreach (var (id, time) in holidayActivation)
            {
                if (holidays.TryGetValue(id, out var holiday)) saved += Cover(time, holiday.duration, holiday.bonus, limit, ref cursor);
            }
            return saved;
        }

        private long SaveByResource(CraftBonusResourceItemConfig resource, List<DateTime> times, DateTime start, DateTime limit, bool isPredicted)
        {
            var (duration, bonus) = (resource.meta.duration, resource.meta.bonus);
            var held = isPredicted ? m_gameState?.inventory.GetItemCount(resource.id) ?? 0 : 0;
            var (cursor, saved) = (start, 0L);
            // Recorded units come first, then held ones back to back from the cursor. With units
            // of 2 hours, a bonus of 0.5, a span from 10:00 to 15:00, one unit recorded at 10:00
            // and one held, 10:00 to 12:00 and 12:00 to 14:00 save an hour each and the last hour
            // saves nothing.
            while (cursor < limit)
            {
                // Takes the first window that ends after the cursor, which relies on
                // RefreshBonuses appending units in order of time.
                var next = times.FindIndex(t => DateTimeHelper.Min(t.AddHours(duration), limit) > cursor);
                if (next >= 0) saved += Cover(times[next], duration, bonus, limit, ref cursor);
                else if (held-- > 0) saved += Cover(cursor, duration, bonus, limit, ref cursor);
                else break;
            }
            return saved;
        }

        /// <summary>What a window of so many hours saves from the cursor on; the cursor moves to its end.</summary>
        private static long Cover(DateTime from, float hours, float bonus, DateTime limit, ref DateTime cursor)
        {
            // A window from 10:00 for 4 hours, with the cursor at 12:00, the limit at 13:00 and a
            // bonus of 0.5, counts one hour, saves 30 minutes and leaves the cursor at 13:00.
            var end = DateTimeHelper.Min(from.AddHours(hours), limit);
            if (end <= cursor) return 0;
            var span = end - DateTimeHelper.Max(from, cursor);
            cursor = end;
            // The span is negative when the window begins after the limit. The cursor has moved to
            // the limit all the same, which ends the caller's loop.
            return span.Ticks > 0 ? (long)(bonus * (float)span.Ticks) : 0;
        }
    }
}
