/*
 * Passes the quest progress that the host reports on to the server. A report first waits in
 * IsStillNews for a free command queue, is then checked against the model and the configs, and
 * only then sent. Refusals and failed answers end in RefuseUpdate, which logs them and tells the
 * host, whereas a report that IsStillNews drops ends silently. m_newestReports is shared by both
 * kinds of quests, so waiting reports can see that a later one has replaced them.
 */
using Ambervale.Lodestar.Services.Logger;
using Ambervale.Lodestar.Services.Network;
using Quarry.Engine;
using Quarry.Engine.Reactive;

namespace Ambervale.Lodestar.MVVM.ViewModels;

// What the host game counts. It reports the whole progress of a quest, never a step.
public sealed partial class QuestsViewModel
{
    /// <summary>What the host said last of each quest. While the queue is busy, several reports wait and go on in any order.</summary>
    private readonly Dictionary<string, float> m_newestReports = [];

    public Command<(string Id, float Progress)> updateDailyQuestProgress { get; } = new();

    /// <summary>Takes progress of event quests, and of single quests that belong to no event.</summary>
    public Command<(string Id, float Progress)> updateEventQuestProgress { get; } = new();

    public Command<(string Id, string Message)> onExternalQuestUpdateError { get; } = new();

    /// <summary>
    /// The wait for the queue runs on as a forgotten task, so the caller gets neither a result nor
    /// a delay; the host hears of refusals through onExternalQuestUpdateError.
    /// </summary>
    private void UpdateDailyQuestProgressAction(string id, float value) => UpdateDailyQuestProgressActionAsync(id, value).Forget();

    private void UpdateEventQuestProgressAction(string id, float value) => UpdateEventQuestProgressActionAsync(id, value).Forget();

    private async Task UpdateDailyQuestProgressActionAsync(string id, float value)
    {
        if (!await IsStillNews(id, value, () => dailyQuests.GetValueOrDefault(id))) return;
        // Read again after the wait, during which the model may have changed.
        var quest = dailyQuests.GetValueOrDefault(id);
        var config = GetConfigs(ConfigsNames.DAILY_QUESTS).Find(c => c.id == id);
        // The order matters: the config has to be known before its gameId is read. With progress
        // at 3, a value of 3 or 2 is refused and 4 goes on; a quest without progress skips that
        // arm.
        var problem = quest switch
        {
            null => $"Cant find daily quest {id} on model",
            _ when config == null => $"Cant find daily quest {id} config",
            _ when config.gameId == QuestConstants.SELF_GAME_ID => $"Cant update self daily quest {id}",
            { status: not QuestSlotStatus.AVAILABLE } => $"Cant update not available daily quest {id} with status {quest.status}",
            { progress: { } progress } when value <= progress => $"Cant update daily quest {id} with value {value} because same progress {progress}",
            _ => FindFinished("daily", id, quest),
        };
        if (problem != null)
        {
            RefuseUpdate(id, problem);
            return;
        }
        m_commandHandler.HandleCommand(m_commandFactory.CreateUpdateDailyQuestProgressCommand(id, value), answer =>
        {
            if (answer.Succeeded("Can`t update daily quest, because of error: ", out UpdateDailyQuestProgressCommand? _, out var message))
                LogService.LogMessage("Daily quest updated", LOG_SENDER);
            else RefuseUpdate(id, message);
        });
    }

    private async Task UpdateEventQuestProgressActionAsync(string id, float value)
    {
        if (!await IsStillNews(id, value, Find)) return;
        var quest = Find();
        // Only the single quests' configs are searched, so an id that just DAILY_QUESTS lists is
        // refused here even if eventQuests holds it.
        var config = GetConfigs(ConfigsNames.SINGLE_QUESTS).Find(c => c.id == id);
        var problem = quest switch
        {
            null => $"Cant find event quest {id} on model",
            _ when config == null => $"Cant find event quest {id} config",
            _ when config.gameId == QuestConstants.SELF_GAME_ID => $"Cant update event self quest {id}",
            { status: not QuestSlotStatus.AVAILABLE } => $"Cant update not available event quest {id} with status {quest.status}",
            _ => FindFinished("event", id, quest),
        };
        if (problem != null)
        {
            RefuseUpdate(id, problem);
            return;
        }
        m_commandHandler.HandleCommand(m_commandFactory.CreateUpdateQuestProgressCommand(id, value), answer =>
        {
            if (!answer.Succeeded("Can`t update event quest, because of error: ", out UpdateQuestProgressCommand? _, out var message))
            {
                RefuseUpdate(id, message);
                return;
            }
            // m_eventQuests holds objects built from the slots, so the entry is built anew from
            // the updated slot. For a quest of no event this call changes nothing.
            if (model.singleQuestsSlots.GetValueOrDefault(id) is { } updated) AddOrReplaceIfEventQuest(id, updated, config);
            LogService.LogMessage("Event quest updated", LOG_SENDER);
        });

        QuestModel? Find() => eventQuests.GetValueOrDefault(id) ?? singleQuests.GetValueOrDefault(id);
    }

    /// <summary>
    /// Waits until the queue is free. False if the host has reported newer progress by then, which this report would set back, or if
    /// the quest has come that far already, waits for its reward or was one of yesterday.
    /// </summary>
    private async Task<bool> IsStillNews(string id, float value, Func<QuestModel?> find)
    {
        // Must be stored before the wait. If 3 and then 5 are reported while the queue is busy,
        // the entry is 5, so the first one wakes, finds 5 instead of 3 and is dropped.
        m_newestReports[id] = value;
        // A report that was no news from the start isn't dropped for that, but goes on to the
        // caller's own checks. Only one that became old during the wait is dropped, such as a
        // second 5 that wakes after the model has reached 5.
        var wasNews = IsNews();
        await m_commandHandler.WaitUntilAvailable();
        return m_newestReports[id] == value && (!wasNews || IsNews());

        // Written as a negation because a comparison with null is false: a quest without progress
        // counts as news here, which value > quest.progress would deny.
        bool IsNews() => find() is { status: QuestSlotStatus.AVAILABLE } quest && !(value <= quest.progress);
    }

    /// <summary>
    /// Null means no objection. Both numbers must be present to call a quest finished, and reaching
    /// the maximum is enough: 5/5 is refused, 4/5 is not.
    /// </summary>
    private static string? FindFinished(string kind, string id, QuestModel quest) =>
        quest is { progress: { } progress, maxProgress: { } max } && progress >= max
            ? $"Cant update finished {kind} quest {id}: {progress}/{max}"
            : null;

    private void RefuseUpdate(string id, string message)
    {
        LogError(message);
        onExternalQuestUpdateError.Execute((id, message));
    }
}
