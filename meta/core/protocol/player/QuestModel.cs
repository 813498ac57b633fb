namespace Ambervale.Lodestar.DataModel;

public sealed class SingleQuestsModel : DataRecord
{
    public Dictionary<string, QuestModel?>? map;
}

public sealed class DailyQuestsModel : DataRecord
{
    /// <summary>Unix seconds at which new quests come.</summary>
    public long? resetTime;
    public int? exp;
    public int? rewardedExp;
    public Dictionary<string, QuestModel?>? map;
}

public class QuestModel : DataRecord
{
    public float? progress;
    public float? maxProgress;
    public QuestSlotStatus? status;
}

/// <summary>A quest of a game event, put together on the device.</summary>
public sealed class EventQuestModel : QuestModel
{
    public string eventId = "";
    public string gameId = "";

    public EventQuestModel() { }

    public EventQuestModel(QuestModel quest, string eventId, string gameId)
    {
        (progress, maxProgress, status) = (quest.progress, quest.maxProgress, quest.status);
        (this.eventId, this.gameId) = (eventId, gameId);
    }
}

public enum QuestSlotStatus
{
    AVAILABLE = 0,
    READY_FOR_REWARD = 1,
    REWARDED = 2,
}

public sealed class DailyRewardsModel : DataRecord
{
    public long? resetTime;
    public Dictionary<string, DailyRewardModel>? slots;
}

public sealed class DailyRewardModel : DataRecord
{
    public DailyRewardStatus? status;
}

public enum DailyRewardStatus
{
    AVAILABLE = 0,
    REWARDED = 1,
    LOCKED = 2,
    AD_WATCH = 3,
}

public sealed class AchievementsModel : DataRecord
{
    public Dictionary<string, AchievementModel?>? map;
}

/// <summary>Has no fields: all that counts is whether there is such a record.</summary>
public sealed class AchievementModel : DataRecord;

public sealed class StoreOffersModel : DataRecord
{
    public Dictionary<string, StoreOfferModel?>? map;
}

/// <summary>Has no fields: all that counts is whether there is such a record.</summary>
public sealed class StoreOfferModel : DataRecord;

public sealed class TutorialsModel : DataRecord
{
    public Dictionary<string, TutorialFlagsModel?>? map;
}

public sealed class TutorialFlagsModel : DataRecord
{
    public string? step;
    public bool? finished;
}
