using Ambervale.Lodestar.MVVM.Views.EventViews.WithHost;
using Ambervale.Lodestar.Services.Logger;
using Ambervale.Lodestar.Services.ScreenService;
using R3;

namespace Ambervale.Lodestar.MVVM.ViewModels;

/// <summary>Banners wait in two queues, and each event's banner comes back only after a while.</summary>
public sealed partial class EventViewModel
{
    private const int SECONDS_IN_MINUTE = 60;

    private readonly CompositeDisposable m_hostBannersDisposable = [];
    private Queue<string>? m_metaBannersToShow;
    private Queue<string>? m_hostBannersToShow;

    /// <param name="isInHub">The player is in the hub: what is due for both places is shown here, and else over the game.</param>
    private void PrepareBannerQueues(bool isInHub = false)
    {
        if (m_configService.GetConfig<GameEventsUIConfig>(ConfigsNames.GAME_EVENTS_UI)?.eventsUi is not { } eventsUi)
        {
            LogService.LogWarning("Cant find active events ui configs", LOG_SENDER);
            return;
        }
        if (m_configService.GetConfig<GameSettingsConfig>(ConfigsNames.GAME_SETTINGS) is not { } settings)
        {
            LogService.LogError("Cant find gameSettings config", LOG_SENDER);
            return;
        }
        var time = m_timeService.currentTime.CurrentValue;
        var (meta, host) = (new List<string>(), new List<string>());
        foreach (var ui in eventsUi)
        {
            if (m_eventsData.GetValueOrDefault(ui.id)?.eventState is null or EventState.NON_ACTIVE) continue;
            if (!model.lastEventsBannersShowTime.TryGetValue(ui.id, out var shown)) continue;
            var delay = (long)ui.bannerShowMinutesDelay * SECONDS_IN_MINUTE;
            if (delay + shown.m_metaShowTime <= time) meta.Add(ui.id);
            if (ui.bannerAvailableHosts.Contains(model.gameId.Value ?? "") && delay + shown.m_hostShowTime <= time) host.Add(ui.id);
        }
        if (!settings.showEventsBannersSeparatelyOfHost)
        {
            // Each banner is shown only once, where the player is now.
            var (here, elsewhere) = isInHub ? (meta, host) : (host, meta);
            elsewhere.RemoveAll(here.Contains);
        }
        (m_metaBannersToShow, m_hostBannersToShow) = (new Queue<string>(meta), new Queue<string>(host));
    }

    /// <summary>The first banner comes over the game as soon as the game lets it, but never over a screen of the hub.</summary>
    private void ArmHostBanners()
    {
        var subscription = m_hostAvailabilityService.isHostEventsBannersAvailable.Where(isAvailable => isAvailable
            && !model.isMetaOpened.Value).Subscribe(_ =>
        {
            openNextHostEventBannerPopup.Execute();
            m_hostBannersDisposable.Clear();
        });
        m_hostBannersDisposable.Add(subscription);
    }

    private void ShowNextBanner(bool isHost)
    {
        var context = isHost ? "host" : "meta";
        if ((isHost ? m_hostBannersToShow : m_metaBannersToShow) is not { } queue)
        {
            LogService.LogError($"Cant show {context} next event banner because queue is null", LOG_SENDER);
            return;
        }
        if (queue.Count == 0)
        {
            LogService.LogMessage("Events banner queue is empty", LOG_SENDER);
            return;
        }
        while (queue.TryDequeue(out var id))
        {
            if (!MayShowBanner(id, context)) continue;
            var (shown, now) = (model.lastEventsBannersShowTime[id], m_timeService.currentTime.CurrentValue);
            // Depending on the settings, a banner that was shown in the game counts as shown in the hub, too, and the other way round.
            var isForBoth = m_configService.GetConfig<GameSettingsConfig>(ConfigsNames.GAME_SETTINGS)?.showEventsBannersSeparatelyOfHost == false;
            if (isHost || isForBoth) shown.m_hostShowTime = now;
            if (!isHost || isForBoth) shown.m_metaShowTime = now;
            OpenEventBanner(id, () => ShowNextBanner(isHost));
            return;
        }
        LogService.LogMessage("Events banner queue is empty after filtering", LOG_SENDER);
    }

    /// <summary>A player who takes part in an event isn't shown its banner again before its next run.</summary>
    private void RestBanner(string id)
    {
        if (m_eventConfigs.FirstOrDefault(c => c.id == id) is not { } config || !model.lastEventsBannersShowTime.TryGetValue(id, out var shown))
            return;
        var ui = m_configService.GetConfig<GameEventsUIConfig>(ConfigsNames.GAME_EVENTS_UI)?.eventsUi.Find(e => e.id == id);
        shown.m_hostShowTime = shown.m_metaShowTime = config.end - (long)(ui?.bannerShowMinutesDelay ?? 0) * SECONDS_IN_MINUTE;
        if (m_metaBannersToShow != null) PrepareBannerQueues(isInHub: true);
    }

    private bool MayShowBanner(string id, string context)
    {
        if (m_eventConfigs.FirstOrDefault(c => c.id == id) is not { } config)
        {
            LogService.LogWarning($"Event config not found for id {id}, removing from queue", LOG_SENDER);
            return false;
        }
        if (model.level.Value < config.minUserLvlToStartEvent)
        {
            LogService.LogMessage($"Skip showing event banner {id}: user level {model.level.Value} < required {config.minUserLvlToStartEvent}",
                LOG_SENDER);
            return false;
        }
        if (model.lastEventsBannersShowTime.ContainsKey(id)) return true;
        LogService.LogError($"Cant show {context} next event banner with id {id} because cant find show time in model", LOG_SENDER);
        return false;
    }

    private void OpenEventBanner(string id, Action? closeAction)
    {
        m_currentEventId.Value = id;
        if (GetBannerView(" " + id) is not { } view) return;
        view.Init(closeAction, id);
        m_uiService.Open(Controllers.EVENTS_CONTROLLER, Windows.EVENT_BANNER_POPUP);
    }

    private MetaEventBannerView? GetBannerView(string whose)
    {
        if (m_uiService.GetController(Controllers.EVENTS_CONTROLLER)?.GetWindow(Windows.EVENT_BANNER_POPUP) is not BaseWindow window)
        {
            LogService.LogError($"{Windows.EVENT_BANNER_POPUP} not {nameof(BaseWindow)}", LOG_SENDER);
            return null;
        }
        var view = window.GetComponent<MetaEventBannerView>();
        if (view == null) LogService.LogError($"Dont have {nameof(MetaEventBannerView)} component on banner" + whose, LOG_SENDER);
        return view;
    }
}
