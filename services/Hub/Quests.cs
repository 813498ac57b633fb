/*
 * Offers single and daily quests, moves them forward and pays their rewards. Count serves goals
 * within the hub, Update serves reports from games, and both end in Advance, which makes a quest
 * ready once its goal is reached. Claim, PayReady and PayLine then pay. CatchUp replaces the daily
 * quests when their time is over, after paying what was left uncollected. For events,
 * FindEventQuests and PayEventQuests need the old entries and so come before StartEventQuests,
 * while GoOn comes after it.
 */
namespace Quarry.Services.Hub;

/// <summary>Quests. Goals within the hub are counted here; for goals in a game, the game reports how far the player got.</summary>
internal static class Quests
{
    /// <summary>
    /// The GameId of quests that the hub counts itself. Count looks only at these, and Update
    /// refuses them.
    /// </summary>
    private const string Hub = "self";

    /// <summary>The goals within the hub, by the names under which <see cref="Count"/> is told of them.</summary>
    public static readonly HashSet<string> Goals =
        ["watchAds", "collectCards", "upgradeAvatar", "openChests", "mergeCards", "claimGenerator", "clickerLevels", "clicks"];

    public static object? ClaimDaily(HubCall call) => Claim(call, call.Model.DailyQuests.Entries, "quests__daily");

    public static object? ClaimSingle(HubCall call) => Claim(call, call.Model.Quests.Entries, "quests__single");

    /// <summary>Pays the reward of every mark that the player has reached on the progress line of the daily quests.</summary>
    public static object? ClaimExperience(HubCall call)
    {
        var paid = PayLine(call);
        return paid.Count > 0 ? new { rewardEntities = paid } : throw new Refusal("NO_REWARD");
    }

    public static object? UpdateDaily(HubCall call) => Update(call, call.Model.DailyQuests.Entries, "quests__daily");

    public static object? UpdateSingle(HubCall call) => Update(call, call.Model.Quests.Entries, "quests__single");

    /// <summary>Brings all quests forward that ask for something the player just did in the hub.</summary>
    public static void Count(HubCall call, string mechanics, int amount)
    {
        // An unknown name is a mistake in the calling code, not the player's, so it isn't a
        // Refusal.
        if (!Goals.Contains(mechanics)) throw new ArgumentException($"\"{mechanics}\" is missing in the list of goals, by which quests are checked.");
        call.Player.Done.Add(mechanics);
        Count(call.Model.DailyQuests.Entries, "quests__daily");
        Count(call.Model.Quests.Entries, "quests__single");

        void Count(Dictionary<string, QuestModel> quests, string list)
        {
            foreach (var config in call.Configs.Get<List<QuestConfig>>(list).Where(q => q.GameId == Hub && q.Mechanics == mechanics))
            {
                // Only quests that the player has right now move; a daily quest of another day is
                // skipped.
                if (quests.TryGetValue(config.Id, out var quest)) Advance(quest, quest.Progress + amount);
            }
        }
    }

    /// <summary>Gives the player the quests that he doesn't have yet, and every day new daily ones.</summary>
    public static void CatchUp(HubCall call)
    {
        foreach (var config in call.Configs.Get<List<QuestConfig>>("quests__single").Where(q => q.EventId == null))
        {
            // TryAdd leaves an existing quest alone, with its progress and status. Quests of
            // events are left to StartEventQuests.
            call.Model.Quests.Entries.TryAdd(config.Id, Create(config));
        }
        var daily = call.Model.DailyQuests;
        if (call.Now < daily.ResetTime) return;
        // Both payments run here, before Exp is cleared and the entries are replaced. Finished
        // quests go first, so that whatever they add to Exp still counts for the marks of the
        // line.
        var forgotten = PayReady(call, daily.Entries, "quests__daily").Concat(PayLine(call));
        // Everything forgotten has been paid, but only the tickets are summed up for the message.
        Inbox.Tell(call, "quests_forgotten", (int)forgotten.Where(r => r.Id == Purse.Tickets).Sum(r => r.Amount));
        daily.ResetTime = Days.Next(call.Now);
        daily.Exp = daily.RewardedExp = 0;
        var days = call.Configs.GetEconomy<List<List<string>>>("questDays");
        // The lists take turns and begin again after the last: with three of them, QuestDays 0, 1,
        // 2, 3 gives lists 0, 1, 2, 0. The counter grows once per reset, so days without a visit
        // skip no list.
        var today = days[call.Player.QuestDays++ % days.Count];
        // Without a last argument all old entries go. Quests of running events are offered on top
        // of today's list and begin at zero again.
        Restart(call, daily.Entries, "quests__daily", q => q.EventId == null ? today.Contains(q.Id) : IsRunning(call, q));
    }

    /// <summary>Offers the quests of an event anew, and removes those of an event that is over.</summary>
    public static void StartEventQuests(HubCall call, string eventId)
    {
        // The last condition keeps the removal to this event's quests. Once the event is over,
        // nothing matches the first condition, so they are removed and not offered again.
        Restart(call, call.Model.Quests.Entries, "quests__single", q => q.EventId == eventId && IsRunning(call, q), q => q.EventId == eventId);
        Restart(call, call.Model.DailyQuests.Entries, "quests__daily", q => q.EventId == eventId && IsRunning(call, q), q => q.EventId == eventId);
    }

    /// <summary>Pays for the finished quests of an event that the player hasn't collected.</summary>
    public static void PayEventQuests(HubCall call, string eventId)
    {
        PayReady(call, call.Model.Quests.Entries, "quests__single", eventId);
        PayReady(call, call.Model.DailyQuests.Entries, "quests__daily", eventId);
    }

    /// <summary>
    /// Gives the quest objects themselves, which live on in the result after their entries are
    /// removed. An id must occur only once over both lists, or ToDictionary throws.
    /// </summary>
    public static Dictionary<string, QuestModel> FindEventQuests(HubCall call, string eventId) =>
        new[] { "quests__single", "quests__daily" }.SelectMany(list => call.Configs.Get<List<QuestConfig>>(list)).Where(q => q.EventId == eventId)
            .Select(q => (q.Id, Quest: call.Model.Quests.Entries.GetValueOrDefault(q.Id) ?? call.Model.DailyQuests.Entries.GetValueOrDefault(q.Id)))
            .Where(q => q.Quest != null).ToDictionary(q => q.Id, q => q.Quest!);

    /// <summary>Gives quests that are offered again the progress that they had before.</summary>
    public static void GoOn(HubCall call, Dictionary<string, QuestModel> quests)
    {
        foreach (var offered in new[] { call.Model.Quests.Entries, call.Model.DailyQuests.Entries })
        {
            // Quests that aren't offered any more are left out, so old progress can't bring back a
            // removed quest.
            foreach (var (id, quest) in quests.Where(q => offered.ContainsKey(q.Key))) offered[id] = quest;
        }
    }

    /// <summary>
    /// Without an event it pays for the whole list. It goes through the configs, which hold the
    /// reward, so an entry without a config is passed over.
    /// </summary>
    private static List<RewardEntity> PayReady(HubCall call, Dictionary<string, QuestModel> quests, string list, string? eventId = null)
    {
        var paid = new List<RewardEntity>();
        foreach (var config in call.Configs.Get<List<QuestConfig>>(list).Where(q => eventId == null || q.EventId == eventId))
        {
            if (quests.GetValueOrDefault(config.Id) is not { Status: QuestStatus.ReadyForReward } quest) continue;
            quest.Status = QuestStatus.Rewarded;
            paid.AddRange(Rewards.Grant(call, config.RewardId));
        }
        return paid;
    }

    private static List<RewardEntity> PayLine(HubCall call)
    {
        var daily = call.Model.DailyQuests;
        var line = call.Configs.Get<DailySettings>("dailyQuests").ProgressLine;
        // ToList fixes the marks before RewardedExp is raised, or the filter would run later and
        // find none. With marks at 20, 40 and 60, RewardedExp 20 and Exp 45, only 40 is paid and
        // becomes the new RewardedExp.
        var reached = line.Rewards.Where(r => r.Key > daily.RewardedExp && r.Key <= daily.Exp).ToList();
        if (reached.Count > 0) daily.RewardedExp = reached.Max(r => r.Key);
        // SelectMany grants only while it is being read, so Merge must go through it just once: a
        // second pass would grant again.
        return Rewards.Merge(reached.SelectMany(r => Rewards.Grant(call, r.Value)));
    }

    private static void Restart(HubCall call, Dictionary<string, QuestModel> quests, string list, Func<QuestConfig, bool> isOffered,
        Func<QuestConfig, bool>? isConcerned = null)
    {
        var configs = call.Configs.Get<List<QuestConfig>>(list);
        // Removes quests that have left the configs, and those that isConcerned accepts, or all if
        // it is null. The ids are collected first, so the dictionary doesn't change while it is
        // being read.
        foreach (var id in quests.Keys.Where(id => configs.Find(q => q.Id == id) is not { } config || isConcerned?.Invoke(config) != false).ToList())
            quests.Remove(id);
        // Replaces an entry that is still there, so a quest offered again loses its progress
        // unless GoOn restores it.
        foreach (var config in configs.Where(isOffered)) quests[config.Id] = Create(config);
    }

    private static bool IsRunning(HubCall call, QuestConfig quest) => Events.All(call).Any(e => e.Id == quest.EventId && Events.IsRunning(call, e));

    private static QuestModel Create(QuestConfig config) => new() { MaxProgress = config.Params.Count };

    private static object Claim(HubCall call, Dictionary<string, QuestModel> quests, string list)
    {
        var id = call.Read<Report>().QuestId;
        // Missing, unknown, unfinished and already paid quests get the same refusal.
        if (id == null || !quests.TryGetValue(id, out var quest) || quest.Status != QuestStatus.ReadyForReward) throw new Refusal("NO_REWARD");
        quest.Status = QuestStatus.Rewarded;
        return new { rewardEntities = Rewards.Grant(call, call.Configs.Get<List<QuestConfig>>(list).Single(q => q.Id == id).RewardId) };
    }

    private static object? Update(HubCall call, Dictionary<string, QuestModel> quests, string list)
    {
        var report = call.Read<Report>();
        if (call.Configs.Get<List<QuestConfig>>(list).Find(q => q.Id == report.QuestId) is not { } config) throw new Refusal("UNKNOWN_QUEST");
        // Games may not report goals that the hub counts. NaN would pass through the clamp and
        // stay as the progress, as no comparison with it is true.
        if (config.GameId == Hub || !float.IsFinite(report.Value)) throw new Refusal("WRONG_QUEST");
        // After midnight the game may still report yesterday's quests. Refusing that would keep it from loading today's until the hub is
        // opened.
        if (!quests.TryGetValue(config.Id, out var quest)) return null;
        // With progress 3 and a value of 2, "inc" gives 5, and any other Op sets 2, which may also
        // lower the progress.
        Advance(quest, report.Op == "inc" ? quest.Progress + report.Value : report.Value);
        return null;
    }

    private static void Advance(QuestModel quest, float progress)
    {
        // A quest that is ready or rewarded no longer moves, so a late or lower report can't undo
        // it or make it pay twice.
        if (quest.Status != QuestStatus.Available) return;
        // Progress stays between 0 and the goal: 8 plus 5 with a goal of 10 becomes 10 and makes
        // the quest ready. The goal must not be negative, or Clamp throws.
        quest.Progress = Math.Clamp(progress, 0, quest.MaxProgress);
        if (quest.Progress >= quest.MaxProgress) quest.Status = QuestStatus.ReadyForReward;
    }

    private sealed record Report(string? QuestId, string? Op, float Value);

    private sealed record DailySettings(ProgressLine ProgressLine);

    /// <summary>
    /// The key is the Exp at which a mark is reached, the value the id of its reward.
    /// </summary>
    private sealed record ProgressLine(Dictionary<int, string> Rewards);

    private sealed record QuestConfig(string Id, string GameId, string Mechanics, string RewardId, QuestGoal Params,
        List<QuestCondition>? AvailabilityConditions)
    {
        /// <summary>
        /// Only the first condition counts, so an event has to stand there to be found. Null means
        /// that the quest belongs to no event and is offered by CatchUp.
        /// </summary>
        public string? EventId => AvailabilityConditions is [{ Type: "isActiveGameEvent" } first, ..] ? first.Params.GetValueOrDefault("id") : null;
    }

    private sealed record QuestGoal(float Count);

    private sealed record QuestCondition(string Type, Dictionary<string, string> Params);
}
