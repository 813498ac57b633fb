using Ambervale.Lodestar.Helpers.Loaders;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Content;
using Ambervale.Lodestar.Services.Logger;
using Ambervale.Lodestar.Services.Network;
using Ambervale.Lodestar.Services.ScreenService;
using Quarry.Engine;
using Quarry.Engine.Reactive;
using R3;

namespace Ambervale.Lodestar.MVVM.ViewModels;

/// <summary>
/// Events of the season: which of them there are, how far each one is, and when its banner may come up, in the hub and over
/// the game.
/// </summary>
public sealed partial class EventViewModel : ViewModel
{
    private const string LOG_SENDER = nameof(EventViewModel);

    private readonly IUIService m_uiService;
    private readonly IConfigService m_configService;
    private readonly ISpriteLoaderService m_spriteLoaderService;
    private readonly ITimeService m_timeService;
    private readonly IHostAvailabilityService m_hostAvailabilityService;
    private readonly ICommandPollingService m_commandPollingService;
    private readonly ReactiveProperty<string?> m_currentEventId = new(null);
    private readonly ReactiveCollection<GameEventConfig> m_eventConfigs = [];
    private readonly ReactiveDictionary<string, GameEventData> m_eventsData = [];
    private readonly ReactiveProperty<bool> m_areBannersReady = new(false);
    private bool m_isPrepared;

    public EventViewModel(
        IModel model, IUIService uiService, IConfigService configService, ISpriteLoaderService spriteLoaderService, ITimeService timeService,
        IHostAvailabilityService hostAvailabilityService, ICommandPollingService commandPollingService, string metaVersion) : base(model)
    {
        (m_uiService, m_configService, m_spriteLoaderService) = (uiService, configService, spriteLoaderService);
        (m_timeService, m_hostAvailabilityService, m_commandPollingService) = (timeService, hostAvailabilityService, commandPollingService);
        m_metaVersion = new ReactiveProperty<string>(metaVersion);

        configService.onConfigsUpdated.Subscribe(_ => OnConfigsUpdated());
        configService.isAllConfigsLoaded.Where(isLoaded => isLoaded).Subscribe(_ => TakePartInEvents());
        commandPollingService.onGetGameStateResponded.Subscribe(OnGameStateResponded);
        prepareEventsCommand.Subscribe(_ => PrepareEvents().Forget());
        updateEventStatesCommand.Subscribe(_ => UpdateEventStates());
        openNextMetaEventBannerPopup.Subscribe(_ => ShowNextBanner(isHost: false));
        openNextHostEventBannerPopup.Subscribe(_ => ShowNextBanner(isHost: true));
        openEventBannerPopup.Subscribe(id => OpenEventBanner(id, null));
        closeEventBanner.Subscribe(_ => GetBannerView("")?.CloseBanner());
        openEventQuestPopup.Subscribe(OpenEventQuests);
        // Levels are reached in the hub, and some events begin with one.
        timeService.currentTime.Subscribe(EndEvents);
        model.level.Skip(1).Where(_ => m_metaBannersToShow != null).Subscribe(_ => PrepareBannerQueues(isInHub: true));
    }

    public ReactiveProperty<string> m_metaVersion { get; }

    /// <summary>The event whose banner or quests were opened last.</summary>
    public ReadOnlyReactiveProperty<string?> currentEventId => m_currentEventId;

    /// <summary>Events that this version of the hub takes part in, over or yet to come included.</summary>
    public IReadOnlyReactiveCollection<GameEventConfig> currentEvents => m_eventConfigs;

    /// <summary>Events whose pictures are there.</summary>
    public IReadOnlyReactiveCollection<GameEventConfig> readyEvents => model.readyEvents;

    /// <summary>By event; each change brings a new record.</summary>
    public IReadOnlyReactiveDictionary<string, GameEventData> eventsData => m_eventsData;

    /// <summary>False until the events' pictures are loaded. Only then it is known which banners are due.</summary>
    public ReadOnlyReactiveProperty<bool> areBannersReady => m_areBannersReady;

    /// <summary>Once per start of the hub.</summary>
    public Command prepareEventsCommand { get; } = new();

    public Command updateEventStatesCommand { get; } = new();

    public Command openNextMetaEventBannerPopup { get; } = new();

    public Command openNextHostEventBannerPopup { get; } = new();

    public Command<string> openEventBannerPopup { get; } = new();

    public Command closeEventBanner { get; } = new();

    public Command<string> openEventQuestPopup { get; } = new();

    private void OnConfigsUpdated()
    {
        TakePartInEvents();
        var shown = model.lastEventsBannersShowTime;
        if (m_configService.GetConfig<GameEventsUIConfig>(ConfigsNames.GAME_EVENTS_UI)?.eventsUi is not { } eventsUi)
        {
            LogService.LogMessage("No events to update timers", LOG_SENDER);
            shown.Clear();
            return;
        }
        var ids = eventsUi.Select(e => e.id).ToHashSet();
        foreach (var id in shown.Keys.Where(id => !ids.Contains(id)).ToArray()) shown.Remove(id);
        foreach (var id in ids.Where(id => !shown.ContainsKey(id))) shown.Add(id, new EventsBannersShowTime());
        if (m_isPrepared) BeginEvents().Forget();
    }

    private void TakePartInEvents()
    {
        if (m_configService.GetConfig<List<GameEventConfig>>(ConfigsNames.GAME_EVENTS) is not { } events)
        {
            LogService.LogError("gameEventConfig is null", LOG_SENDER);
            return;
        }
        foreach (var config in events.Where(c => VersionRangeMatcher.IsVersionInAnyRange(m_metaVersion.Value, c.availableMetaVersions)))
        {
            var known = m_eventConfigs.FirstOrDefault(c => c.id == config.id);
            if (known == null) m_eventConfigs.Add(config);
            else if ((known.start, known.end) != (config.start, config.end)) m_eventConfigs[m_eventConfigs.IndexOf(known)] = config;
        }
    }

    private async Task PrepareEvents()
    {
        await BeginEvents();
        ArmHostBanners();
        m_isPrepared = true;
        m_areBannersReady.Value = true;
    }

    /// <summary>Makes events known that have begun. Called at the start, and whenever new configs bring the next run of an event.</summary>
    private async Task BeginEvents()
    {
        var begun = m_eventConfigs.Where(c => GetState(c) != EventState.NON_ACTIVE && !model.readyEvents.Contains(c)).ToArray();
        foreach (var config in begun) m_eventsData[config.id] = new GameEventData { endTime = config.end };
        UpdateEventStates();
        foreach (var config in begun)
        {
            try
            {
                await LoadIcons(config.id);
            }
            catch (Exception e)
            {
                // Without its pictures an event still has its quests, and the others have theirs.
                LogService.LogError($"Cant load icons of event {config.id}: {e.Message}", LOG_SENDER);
            }
            foreach (var old in model.readyEvents.Where(e => e.id == config.id).ToArray()) model.readyEvents.Remove(old);
            model.readyEvents.Add(config);
            LodestarAPI.events.OnMetaEventReady(config.id);
        }
        // The first banners are shown over the game, unless the player is in the hub already. All later ones are shown in the hub.
        PrepareBannerQueues(isInHub: m_isPrepared || model.isMetaOpened.Value);
    }

    /// <summary>Removes events that are over, with their crates, and asks the server at once what comes next.</summary>
    private void EndEvents(long now)
    {
        var over = model.readyEvents.Where(e => e.end <= now).ToArray();
        foreach (var config in over) model.readyEvents.Remove(config);
        if (over.Length > 0) UpdateEventStates();
    }

    /// <summary>The game shows them, too, so they are there before anybody hears of the event.</summary>
    private async Task LoadIcons(string eventId)
    {
        if (m_configService.GetConfig<GameEventsUIConfig>(ConfigsNames.GAME_EVENTS_UI)?.eventsUi.Find(e => e.id == eventId) is not { } ui) return;
        foreach (var icon in (SpriteLoadData?[])[ui.currencyIcon, ui.eventIcon])
        {
            icon?.usedByHost = true;
            await CdnSpriteLoader.LoadSprite(icon, m_spriteLoaderService);
        }
    }

    private void UpdateEventStates()
    {
        foreach (var config in m_eventConfigs) UpdateEventData(config.id, state: GetState(config));
        m_commandPollingService.getGameStateCommand.Execute();
    }

    private static EventState GetState(GameEventConfig config)
    {
        // Never in local time: that jumps twice a year.
        var now = new DateTimeOffset(Time.UtcNow).ToUnixTimeSeconds();
        if (now >= config.end || now < config.start - config.comingSoonTime) return EventState.NON_ACTIVE;
        return now > config.start ? EventState.ACTIVE : EventState.STARTING_SOON;
    }

    private void UpdateEventData(string id, EventState? state = null, int? lastItems = null, long? endTime = null)
    {
        if (!m_eventsData.TryGetValue(id, out var old)) return;
        m_eventsData[id] = new GameEventData
        {
            eventState = state ?? old.eventState,
            lastItems = lastItems ?? old.lastItems,
            endTime = endTime ?? old.endTime
        };
    }

    private void OnGameStateResponded(GetGameStateResponse answer)
    {
        if (answer.events is not { Count: > 0 })
        {
            LogService.LogWarning("No events at server response", LOG_SENDER);
            return;
        }
        foreach (var item in answer.events)
        {
            if (m_eventsData.GetValueOrDefault(item.id)?.eventState is not (EventState.ACTIVE or EventState.RESOURCES_ENDED)) continue;
            var left = item.GetLeftItemsCount();
            UpdateEventData(item.id, lastItems: left);
            if (left <= 0) UpdateEventData(item.id, EventState.RESOURCES_ENDED, endTime: item.end);
        }
    }

    private void OpenEventQuests(string id)
    {
        m_currentEventId.Value = id;
        RestBanner(id);
        m_uiService.Open(Controllers.EVENTS_CONTROLLER, Windows.EVENT_QUEST_POPUP);
    }
}
