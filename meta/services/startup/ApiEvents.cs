/*
 * Carries news from the hub to the host game: the hub calls an On method, which raises the
 * matching event for whoever has subscribed. Most of these methods go through Raise, which runs
 * the handlers before it returns and logs an exception instead of passing it on; OnMetaOpened has
 * a try of its own, because it also awaits tasks. LodestarAPI.events holds the instance in use,
 * and LodestarAPI.Reset replaces it, so earlier subscriptions stay behind with the old one.
 */
using Ambervale.Lodestar.Services.Logger;
using Quarry.Engine;

namespace Ambervale.Lodestar;

/// <summary>What the host game can hear from the hub. A handler that fails is logged and never disturbs the hub.</summary>
public sealed class ApiEvents
{
    public delegate void InitCompleteDelegate();

    public delegate void InitErrorDelegate(AVMetaErrorData error);

    public delegate void ProgressChangedDelegate(float progress);

    /// <summary>
    /// All handlers get the same list object, so one that changes it changes what the handlers
    /// after it see.
    /// </summary>
    public delegate void DailyQuestsUpdatedDelegate(List<MetaQuestModel> quests);

    public delegate void EventQuestsUpdatedDelegate(List<MetaQuestModel> quests);

    public delegate void QuestUpdateErrorDelegate(string questId, AVMetaErrorData error);

    public delegate void MetaOpenedDelegate();

    /// <summary>
    /// The task must not be null: Task.WhenAll in OnMetaOpened throws on a null, and then none of
    /// the tasks is awaited.
    /// </summary>
    public delegate Task MetaOpenedAsyncDelegate();

    public delegate void MetaClosedDelegate();

    public delegate void NotificationStartDelegate();

    public delegate void NotificationEndDelegate();

    public delegate void EventBannerOpenedDelegate(string eventId);

    public delegate void EventBannerClosedDelegate(string eventId);

    public delegate void MetaEventReadyDelegate(string eventId);

    public delegate void MetaEventErrorDelegate(string eventId);

    public delegate void LanguageChosenDelegate(SystemLanguage language);

    public event InitCompleteDelegate? PreInitCompleteEvent;

    public event InitCompleteDelegate? InitCompleteEvent;

    public event InitErrorDelegate? InitErrorEvent;

    /// <summary>From 0 to 1, and never back.</summary>
    public event ProgressChangedDelegate? InitProgressChangedEvent;

    public event DailyQuestsUpdatedDelegate? DailyQuestsUpdatedEvent;

    public event EventQuestsUpdatedDelegate? EventQuestsUpdatedEvent;

    public event QuestUpdateErrorDelegate? QuestUpdateErrorEvent;

    public event MetaOpenedDelegate? MetaOpenedEvent;

    /// <summary>The hub changes nothing on screen before all these tasks are done.</summary>
    public event MetaOpenedAsyncDelegate? MetaOpenedAsyncEvent;

    public event MetaClosedDelegate? MetaClosedEvent;

    public event NotificationStartDelegate? NotificationStartEvent;

    public event NotificationEndDelegate? NotificationEndEvent;

    public event EventBannerOpenedDelegate? EventBannerOpenedEvent;

    public event EventBannerClosedDelegate? EventBannerClosedEvent;

    public event MetaEventReadyDelegate? MetaEventReadyEvent;

    public event MetaEventErrorDelegate? MetaEventErrorEvent;

    /// <summary>By the player, in the hub's settings.</summary>
    public event LanguageChosenDelegate? LanguageChosenEvent;

    public void OnPreInitComplete() => Raise(() => PreInitCompleteEvent?.Invoke());

    public void OnInitComplete() => Raise(() => InitCompleteEvent?.Invoke());

    /// <summary>
    /// LodestarAPI.FinishInit sets initializedError and the failed state before this call, so a
    /// handler can already read both.
    /// </summary>
    public void OnInitError(AVMetaErrorData error) => Raise(() => InitErrorEvent?.Invoke(error));

    public void OnProgressChanged(float progress) => Raise(() => InitProgressChangedEvent?.Invoke(progress));

    public void OnDailyQuestUpdated(List<MetaQuestModel> quests) => Raise(() => DailyQuestsUpdatedEvent?.Invoke(quests));

    public void OnEventQuestUpdated(List<MetaQuestModel> quests) => Raise(() => EventQuestsUpdatedEvent?.Invoke(quests));

    /// <summary>
    /// LodestarAPI.UpdateQuestProgress calls this before a successful start and for an unknown id,
    /// so the hub need not know the questId.
    /// </summary>
    public void OnQuestUpdateError(string questId, AVMetaErrorData error) => Raise(() => QuestUpdateErrorEvent?.Invoke(questId, error));

    public void OnMetaClosed() => Raise(() => MetaClosedEvent?.Invoke());

    public void OnNotificationStart() => Raise(() => NotificationStartEvent?.Invoke());

    public void OnNotificationEnd() => Raise(() => NotificationEndEvent?.Invoke());

    public void OnEventBannerOpened(string eventId) => Raise(() => EventBannerOpenedEvent?.Invoke(eventId));

    public void OnEventBannerClosed(string eventId) => Raise(() => EventBannerClosedEvent?.Invoke(eventId));

    public void OnMetaEventReady(string eventId) => Raise(() => MetaEventReadyEvent?.Invoke(eventId));

    public void OnMetaEventError(string eventId) => Raise(() => MetaEventErrorEvent?.Invoke(eventId));

    public void OnLanguageChosen(SystemLanguage language) => Raise(() => LanguageChosenEvent?.Invoke(language));

    /// <summary>Ends when the slowest of the host's handlers has ended.</summary>
    public async Task OnMetaOpened()
    {
        try
        {
            // These handlers run to their end first. If one throws, no asynchronous handler is
            // started.
            MetaOpenedEvent?.Invoke();
            var preparations = new List<Task>();
            // Invoking the event as a whole would return only the last handler's task, so each
            // handler is called by itself. Without subscribers the list stays empty and the wait
            // ends at once.
            foreach (var handler in Delegate.EnumerateInvocationList(MetaOpenedAsyncEvent)) preparations.Add(handler());
            await Task.WhenAll(preparations);
        }
        catch (Exception e)
        {
            Report(e);
        }
    }

    /// <summary>
    /// Handlers run in the order in which they subscribed. One that throws ends the round, so those
    /// after it aren't called this time.
    /// </summary>
    private static void Raise(Action handlers)
    {
        try
        {
            handlers();
        }
        catch (Exception e)
        {
            Report(e);
        }
    }

    private static void Report(Exception e) => LogService.LogError(e.Message, nameof(ApiEvents));
}
