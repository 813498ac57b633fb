namespace Ambervale.Analytics;

/// <summary>Makes one record of everything that waits, posts it, and settles what becomes of its events.</summary>
internal sealed class EventsSender(
    AVAnalyticsNetManager netManager, RecordBuilder records, EventsManager events, AVAnalyticsLogger logger, SendConditionsChecker checker,
    UserManager user, IAVAnalyticsEventsProxy proxy)
{
    public async Task<bool> TrySendEvents() => checker.CanSendEvents() && await SendEvents();

    public async Task<bool> SendEventsForced()
    {
        if (checker.HasEventsToSend) return await SendEvents();
        logger.Log(LoggerContext.NET, "Cant send events forced. Nothing to send.");
        return false;
    }

    private async Task<bool> SendEvents()
    {
        if (!netManager.CanSendEvents) return false;
        var ids = events.SelectEventIdsToSend();
        if (records.CreateJsonRecord(events.GetEventsByIds(ids)) is not { } text)
        {
            logger.LogError(LoggerContext.NET, "The event record can't be written.");
            return false;
        }
        events.UpdateEventsStatus(ids, EventStatus.PendingToSend);
        logger.Log(LoggerContext.NET, $"Try send event record: {netManager.HideKey(text)} with user_id {user.GetUserId()}");
        var (success, userId) = await netManager.SendJsonRecord(text);
        if (!success)
        {
            events.UpdateEventsStatus(ids, EventStatus.New);
            logger.Log(LoggerContext.NET, "cant send events.");
            return false;
        }
        events.UpdateEventsStatus(ids, EventStatus.Sended);
        events.TryRemoveEventsWithIds(ids);
        logger.Log(LoggerContext.NET, "Events sended.");
        user.TrySaveUserId(userId);
        if (!string.IsNullOrEmpty(userId)) proxy.DispatchEvent(AVAnalyticsMessageType.USER_ID_RECEIVED, userId);
        proxy.DispatchEvent(AVAnalyticsSystemInternalMessageType.EVENTS_SENT, null);
        return true;
    }
}
