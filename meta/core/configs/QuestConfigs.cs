using Ambervale.Lodestar.Services.ScreenService;
using Newtonsoft.Json.Linq;

namespace Ambervale.Lodestar.DataModel.Configs;

public sealed class QuestConfig
{
    public string id = "";

    /// <summary>The game in which it is played; "self" is the hub.</summary>
    public string gameId = "";
    public int position;
    public string questType = "";
    public string mechanics = "";
    public string rewardId = "";
    public string title = "";
    public string description = "";
    public bool isShowAtDailyScreen;
    public List<AvailabilityConditions>? availabilityConditions;
    public JToken? @params;
    public RedirectData? redirect;

    public bool IsEventQuest() =>
        availabilityConditions?.Find(c => !string.IsNullOrWhiteSpace(c.type))?.type == QuestConstants.ACTIVE_GAME_EVENT_TYPE;

    /// <summary>The event that the quest belongs to. Its condition must be the first.</summary>
    public string? GetEventId() =>
        IsEventQuest() && availabilityConditions![0].@params?.GetValueOrDefault(QuestConstants.CONFIG_PARAM_ID_KEY)?.ToString() is { Length: > 0 } id
            ? id
            : null;
}

public sealed class AvailabilityConditions
{
    public string? type;
    public Dictionary<string, JToken?>? @params;
}

/// <summary>The window in which the player can do it.</summary>
public sealed class RedirectData
{
    public Controllers controller;
    public Windows window;
}

public sealed class DailyQuestsConfig
{
    public DailyQuestProgressLine? progressLine;
}

/// <summary>Daily quests bring experience; at some points of it there is a reward.</summary>
public sealed class DailyQuestProgressLine
{
    public int maxProgress;
    public Dictionary<int, string> rewards = [];

    /// <returns>Null when the last reward was taken.</returns>
    public int? FindNextPoint(int lastRewarded) => rewards.Keys.Where(point => point > lastRewarded).Min(point => (int?)point);
}

public sealed class QuestUIConfigs
{
    public List<QuestUIConfig> v1_2_1 = [];
}

public sealed class QuestUIConfig
{
    public string id = "";
    public RedirectData? redirect;
}
