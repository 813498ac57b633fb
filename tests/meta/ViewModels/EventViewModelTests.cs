/*
 * Follows timed events from announcement to end, with the banners that go with them. The test
 * class is itself the clock, the host, the sprite loader and the polling service of the view
 * model, so a test moves time or answers for the server by setting its own fields. The constructor
 * loads five events placed around the present second and prepares them, and each test goes on from
 * there.
 */
using Ambervale.Lodestar.DataModel;
using Ambervale.Lodestar.DataModel.Commands;
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Content;
using Ambervale.Lodestar.Services.Network;
using Ambervale.Lodestar.Services.ScreenService;
using Quarry.Engine;
using Quarry.Engine.Reactive;
using Quarry.Engine.Ui;
using Quarry.Meta.Tests.Core;
using R3;

namespace Quarry.Meta.Tests.ViewModels;

public sealed class EventViewModelTests : ITimeService, IHostAvailabilityService, ISpriteLoaderService, ICommandPollingService
{
    private readonly Model m_model = Hub.CreateModel();
    /// <summary>
    /// Starts from the engine's clock in Unix seconds. A test that moves time has to move both
    /// clocks, or they disagree.
    /// </summary>
    private readonly ReactiveProperty<long> m_now = new(new DateTimeOffset(Time.UtcNow).ToUnixTimeSeconds());
    private readonly ReactiveProperty<bool> m_isGameFree = new();
    private readonly ConfigService m_configs;
    private readonly EventViewModel m_events;

    public EventViewModelTests()
    {
        var now = m_now.Value;
        m_configs = new ConfigService("", "", m_model);
        m_events = new EventViewModel(m_model, new SimpleUIService([]), m_configs, this, this, this, this, "1.2.12.0");
        // Events are announced 100 seconds ahead. "soon" starts in 50 and is already announced,
        // "later" starts in 200 and is not, "over" ended 10 seconds ago, and "foreign" is running
        // but meant for versions 2 to 3, while the view model was given 1.2.12.0.
        LoadEvents(Event("on", now - 50, now + 500), Event("soon", now + 50, now + 500), Event("later", now + 200, now + 500), Event("over", now - 90, now - 10), Event("foreign", now - 50, now + 500, "2.0.0.0-3.x.x.x"));
        m_events.prepareEventsCommand.Execute();
        GameLoop.RunFrame(0.02f);
    }

    public ReadOnlyReactiveProperty<long> currentTime => m_now;

    public ReadOnlyReactiveProperty<bool> isNotificationAvailable { get; } = new ReactiveProperty<bool>();

    public ReadOnlyReactiveProperty<bool> isHostEventsBannersAvailable => m_isGameFree;

    public Command getGameStateCommand { get; } = new();

    public Command<GetGameStateResponse> onGetGameStateResponded { get; } = new();

    [Fact]
    public void Events_are_ready_from_their_announcement_to_their_end()
    {
        // The version alone decides what is a current event, so "later" and "over" stay in and
        // only "foreign" is missing. Time decides which of them are ready.
        Assert.Equal(["on", "soon", "later", "over"], m_events.currentEvents.Select(e => e.id));
        Assert.Equal(["on", "soon"], m_events.readyEvents.Select(e => e.id));
        Assert.Equal([EventState.ACTIVE, EventState.STARTING_SOON], m_events.eventsData.Values.Select(d => d.eventState));
    }

    [Fact]
    public void An_event_without_anything_left_to_win_ends_early()
    {
        // Neither event has promo codes in this reply. For the running one that means nothing is
        // left, and its end becomes the 7 from the reply; one that has not started keeps its
        // state.
        var answer = new GetGameStateResponse { events = [new GetGameStateResponseData { id = "on", end = 7 }, new GetGameStateResponseData { id = "soon", end = 7 }] };
        onGetGameStateResponded.Execute(answer);
        Assert.Equal((EventState.RESOURCES_ENDED, 7), (m_events.eventsData["on"].eventState, m_events.eventsData["on"].endTime));
        Assert.Equal(EventState.STARTING_SOON, m_events.eventsData["soon"].eventState);

        // With three items in a pool the same reply makes the event active again and sets
        // lastItems to 3.
        answer.events[0].promoCodes = new() { ["pool"] = new() { ["code"] = 3 } };
        m_events.updateEventStatesCommand.Execute();
        onGetGameStateResponded.Execute(answer);
        Assert.Equal((EventState.ACTIVE, 3), (m_events.eventsData["on"].eventState, m_events.eventsData["on"].lastItems));
    }

    [Fact]
    public void Each_banner_comes_up_once_and_then_rests()
    {
        m_events.openNextMetaEventBannerPopup.Execute();
        Assert.Equal("on", m_events.currentEventId.CurrentValue);
        var shown = m_model.lastEventsBannersShowTime["on"];
        // One showing in the hub stamps both times, the one for the hub and the one for the game.
        Assert.Equal((currentTime.CurrentValue, currentTime.CurrentValue), (shown.m_metaShowTime, shown.m_hostShowTime));
        m_events.openNextMetaEventBannerPopup.Execute();
        Assert.Equal("soon", m_events.currentEventId.CurrentValue);

        // The clock has not moved, so preparing again makes no banner due: "on" has to rest for 60
        // minutes, and the current id stays at "soon".
        m_events.prepareEventsCommand.Execute();
        m_events.openNextMetaEventBannerPopup.Execute();
        Assert.Equal("soon", m_events.currentEventId.CurrentValue);
    }

    [Fact]
    public void A_banner_for_the_game_never_comes_up_in_the_hub()
    {
        m_model.gameId.Value = "quarry";
        // The model is shared with the view model from the constructor, whose ready events are
        // still in it. They are cleared so that the new one, which starts with a game id, finds
        // them anew.
        m_model.readyEvents.Clear();
        var events = new EventViewModel(m_model, new SimpleUIService([]), m_configs, this, this, this, this, "1.2.12.0");
        events.prepareEventsCommand.Execute();
        GameLoop.RunFrame(0.02f);
        m_model.isMetaOpened.Value = true;
        m_isGameFree.Value = true;
        Assert.Null(events.currentEventId.CurrentValue);

        // Assignments run from right to left, so the game stops being free before the hub closes.
        // The flag has to drop first anyway, because a reactive property does not publish a value
        // equal to the one it holds.
        m_model.isMetaOpened.Value = m_isGameFree.Value = false;
        m_isGameFree.Value = true;
        // "soon" is the event whose banner settings name the host "quarry", so it is chosen
        // although "on" is already running.
        Assert.Equal("soon", events.currentEventId.CurrentValue);
    }

    [Fact]
    public void The_next_run_of_an_event_begins_while_the_game_runs()
    {
        var (now, isAsked) = (m_now.Value, false);
        using var asked = getGameStateCommand.Subscribe(_ => isAsked = true);
        // Opening the quests of "on" by hand counts as having seen it, so the next banner is
        // "soon" and not "on".
        m_events.openEventQuestPopup.Execute("on");
        m_events.openNextMetaEventBannerPopup.Execute();
        Assert.Equal("soon", m_events.currentEventId.CurrentValue);

        // The engine's clock goes first, because setting m_now makes the view model react at once.
        // After 600 seconds the loaded events, which end at 500 at the latest, are all over.
        Time.ShiftUtc(TimeSpan.FromSeconds(600));
        m_now.Value = now + 600;
        Assert.Empty(m_events.readyEvents);
        Assert.Equal(EventState.NON_ACTIVE, m_events.eventsData["on"].eventState);
        Assert.True(isAsked);

        // The new run has the same id and started 100 seconds before the shifted present, so it is
        // active as soon as it is loaded.
        LoadEvents(Event("on", now + 500, now + 5000));
        GameLoop.RunFrame(0.02f);
        Assert.Equal(["on"], m_events.readyEvents.Select(e => e.id));
        Assert.Equal((EventState.ACTIVE, now + 5000), (m_events.eventsData["on"].eventState, m_events.eventsData["on"].endTime));
        // The id was dealt with in its previous run, yet a new run gets a banner of its own.
        m_events.openNextMetaEventBannerPopup.Execute();
        Assert.Equal("on", m_events.currentEventId.CurrentValue);
    }

    /// <summary>
    /// Completes at once without a picture, so preparing events never waits for a download.
    /// </summary>
    public Task<Sprite?> GetSprite(SpriteLoadData data) => Task.FromResult<Sprite?>(null);

    void ISpriteLoaderService.ClearCacheFolder() { }

    void ISpriteLoaderService.SaveMetaData() { }

    void ISpriteLoaderService.ClearMetaSprites() { }

    /// <summary>
    /// Delivers a whole set of configs at once, with the given events as the full list. The banner
    /// settings are the same for each load: a 60 minute rest for "on", and the host "quarry" for
    /// "soon".
    /// </summary>
    private void LoadEvents(params string[] events) => m_configs.FinishUpdating(new ManifestSettingsResponse
    {
        manifest =
        [
            new Manifest { name = "gameEvents2", json = $"[{string.Join(", ", events)}]" },
            new Manifest { name = "gameEventsUI", json = """{"eventsUi": [{"id": "on", "bannerShowMinutesDelay": 60}, {"id": "soon", "bannerAvailableHosts": ["quarry"]}]}""" },
            new Manifest { name = "gameSettings", json = "{}" },
        ],
    });

    /// <summary>
    /// Start and end are Unix seconds. The default range takes in the version that the view models
    /// here are given.
    /// </summary>
    private static string Event(string id, long start, long end, string versions = "1.0.0.0-1.x.x.x") =>
        $$"""{"id": "{{id}}", "start": {{start}}, "end": {{end}}, "comingSoonTime": 100, "availableMetaVersions": ["{{versions}}"]}""";
}
