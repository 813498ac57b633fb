using Quarry.Engine.Reactive;

namespace Ambervale.Lodestar;

/// <summary>The quests whose progress the host game counts, as the facade needs them of whoever keeps the quests.</summary>
public interface IHostQuests
{
    IReadOnlyReactiveDictionary<string, QuestModel> dailyQuests { get; }

    IReadOnlyReactiveDictionary<string, EventQuestModel> eventQuests { get; }

    /// <summary>The progress is the whole of it, not a step.</summary>
    Command<(string Id, float Progress)> updateDailyQuestProgress { get; }

    Command<(string Id, float Progress)> updateEventQuestProgress { get; }

    Command<(string Id, string Message)> onExternalQuestUpdateError { get; }
}
