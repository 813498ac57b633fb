using Ambervale.Analytics;
using Newtonsoft.Json.Linq;
using Quarry.Engine;

namespace Quarry.Sdk.Tests.Analytics;

/// <summary>From the call that logs an event to the server's log, through pauses, ends and failures.</summary>
public sealed class DeliveryTests : IDisposable
{
    private readonly AnalyticsFixture m_program = new();

    public void Dispose() => m_program.Dispose();

    [Fact]
    public void A_full_batch_reaches_the_server_in_its_form()
    {
        var analytics = AnalyticsFixture.Start();
        analytics.LogEvent("level_complete", new Dictionary<string, object?> { ["levelId"] = "Pit", ["time"] = 12.5f, ["when"] = "2026-12-23T04:00:00Z" });
        Assert.Empty(m_program.Records);
        analytics.LogPurchase("USD", 0.99f);
        AnalyticsFixture.RunUntil(() => analytics.GetEvents().Count == 0);

        var record = Assert.Single(m_program.Records);
        Assert.Equal(["app_launch", "install", "properties", "level_complete", "app_iap"], AnalyticsFixture.NamesIn(record));
        Assert.Equal(["user_id", "app_id", "record_id", "device", "attribution", "events"], record.Properties().Select(p => p.Name));
        Assert.Equal(("", "game-key", "1"), ((string)record["user_id"]!, (string)record["app_id"]!, (string)record["record_id"]!));
        Assert.Equal("test.quarry.game", (string)record["device"]!["app_package_name"]!);
        Assert.Equal(["device_id", "is_first_launch"], ((JObject)record["attribution"]!).Properties().Select(p => p.Name));
        var logged = (JObject)record["events"]![3]!;
        Assert.Equal(["params", "date_time", "name", "session_id", "device_lon", "device_lat"], logged.Properties().Select(p => p.Name));
        Assert.Equal("""{"levelId":"Pit","time":12.5,"when":"2026-12-23T04:00:00Z"}""", logged["params"]!.ToString(Newtonsoft.Json.Formatting.None));
        Assert.Equal("2026-12-23 04:00:00", (string)logged["date_time"]!);
        Assert.Equal("""{"curr":"USD","value":0.99}""", record["events"]![4]!["params"]!.ToString(Newtonsoft.Json.Formatting.None));
    }

    [Fact]
    public void What_was_not_sent_is_sent_after_the_next_start_by_the_same_user()
    {
        var user = "";
        var analytics = AnalyticsFixture.Start();
        analytics.EventsProxy.RegisterEventListener(AVAnalyticsMessageType.USER_ID_RECEIVED, id => user = (string)id!);
        analytics.SendEventsForced();
        AnalyticsFixture.RunUntil(() => user.Length > 0);
        analytics.LogEvent("craft");

        m_program.Restart();
        analytics = AnalyticsFixture.Start();
        AnalyticsFixture.RunUntil(() => !analytics.GetEvents().Exists(e => e.Name == "craft"));

        var record = m_program.Records[1];
        // The end of the run is reported after its events were written down; the new launch waits for the next batch.
        Assert.Equal(["craft"], AnalyticsFixture.NamesIn(record));
        Assert.Equal((user, "1"), ((string)record["user_id"]!, (string)record["record_id"]!));
        Assert.Equal(["app_launch"], analytics.GetEvents().Where(e => e.Status == EventStatus.New).Select(e => e.Name));
    }

    [Fact]
    public void A_pause_writes_everything_down_and_sends_nothing_twice()
    {
        var analytics = AnalyticsFixture.Start();
        GameLoop.SetPaused(true);
        GameLoop.SetPaused(true);
        Assert.Equal(["app_launch", "install", "properties"], JArray.Parse(File.ReadAllText(Path.Combine(m_program.Folder, "default_events"))).Select(e => (string)e["name"]!));

        // The batch leaves while the program is paused, after the file was written.
        analytics.LogEvent("late");
        AnalyticsFixture.RunUntil(() => analytics.GetEvents().Count == 0);
        GameLoop.SetPaused(false);
        Assert.Equal(["app_enable"], analytics.GetEvents().Select(e => e.Name));
        Assert.False(File.Exists(Path.Combine(m_program.Folder, "default_events")));
        Assert.Equal(["app_launch", "install", "properties", "app_disable", "late"], AnalyticsFixture.NamesIn(Assert.Single(m_program.Records)));
    }

    [Fact]
    public void A_refused_batch_waits_for_the_next_one()
    {
        var lines = new List<string>();
        using var _ = new LogNotes(lines);
        m_program.SetFault("refuse");
        var analytics = AnalyticsFixture.Start();
        analytics.SendEventsForced();
        Assert.All(analytics.GetEvents(), e => Assert.Equal(EventStatus.PendingToSend, e.Status));
        AnalyticsFixture.RunUntil(() => analytics.GetEvents().TrueForAll(e => e.Status == EventStatus.New));
        Assert.Contains("[DMP][NET]: Error While Sending events to server: Unknown network error attempts used: 3", lines);
        Assert.DoesNotContain(lines, l => l.Contains("game-key"));

        m_program.SetFault("");
        analytics.SendEventsForced();
        AnalyticsFixture.RunUntil(() => analytics.GetEvents().Count == 0);
        Assert.Equal("2", (string)Assert.Single(m_program.Records)["record_id"]!);
    }

    [Fact]
    public void After_a_quiet_while_a_single_event_is_enough()
    {
        var analytics = AnalyticsFixture.Start();
        Time.ShiftUtc(TimeSpan.FromSeconds(600));
        Assert.Empty(m_program.Records);
        analytics.LogEvent("first");
        AnalyticsFixture.RunUntil(() => analytics.GetEvents().Count == 0);
        analytics.LogEvent("second");
        GameLoop.RunFrame(0.01f);
        Assert.Equal(EventStatus.New, Assert.Single(analytics.GetEvents()).Status);
    }

    [Fact]
    public void The_two_instances_share_the_session_and_nothing_else()
    {
        var game = AnalyticsFixture.Start();
        var hub = AnalyticsFixture.Start(isMeta: true, new TestConfiguration { ApiKey = "hub-key", LogLevel = LogLevel.OFF });
        hub.LogEvent("click");
        Assert.Equal(game.GetEvents()[0].SessionId, hub.GetEvents()[0].SessionId);
        Assert.Equal(["app_launch", "install", "properties", "click"], hub.GetEvents().Select(e => e.Name));
        Assert.Equal(3, game.GetEvents().Count);
        hub.SendEventsForced();
        AnalyticsFixture.RunUntil(() => hub.GetEvents().Count == 0);
        var record = Assert.Single(m_program.Records);
        Assert.Equal(("hub-key", "meta.quarry.game"), ((string)record["app_id"]!, (string)record["device"]!["app_package_name"]!));
    }

    [Fact]
    public void The_campaign_can_be_asked_for_again()
    {
        MainThread.Adopt();
        var listener = new SceneObject("Asker").AddComponent<CampaignListener>();
        var connector = new AttributionConnector(new AttributionDataProvider(), new AVAnalyticsLogger(), new JsonProxy());
        Assert.Equal(0, Answers());
        connector.ProcessEvent(
            AVAnalyticsAttributionInternalMessageType.INIT_ATTRIBUTION, new() { [AttributionConnector.ATTRIBUTION_EVENT_PARAM] = "Asker" });
        Assert.Equal(2, Answers());

        int Answers()
        {
            connector.RegisterConversionListener();
            GameLoop.RunFrame(0.01f);
            return listener.Answers;
        }
    }

    [Fact]
    public void Damage_costs_only_what_is_damaged()
    {
        File.WriteAllText(Path.Combine(m_program.Folder, "default_events"), "[{\"id\":");
        var analytics = AnalyticsFixture.Start();
        var loop = new Dictionary<string, object?>();
        loop["itself"] = loop;
        analytics.LogEvent("endless", loop);
        Assert.Equal(["app_launch", "install", "properties"], analytics.GetEvents().Select(e => e.Name));
    }

    private sealed class CampaignListener : Component, IAttributionListener
    {
        public int Answers { get; private set; }

        public void OnConversionDataReceived(string data) => Answers++;

        public void OnConversionDataFailed(string error) { }

        public void OnAppOpenAttributionReceived(string data) { }

        public void OnAppOpenAttributionFailed(string error) { }
    }
}
