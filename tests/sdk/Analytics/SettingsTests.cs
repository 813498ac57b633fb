using Ambervale.Analytics;
using Quarry.Engine;

namespace Quarry.Sdk.Tests.Analytics;

/// <summary>Which settings the library accepts, and what it logs about them.</summary>
public sealed class SettingsTests : IDisposable
{
    private readonly AnalyticsFixture m_program = new();
    private readonly List<string> m_lines = [];
    private readonly LogNotes m_notes;

    public SettingsTests() => m_notes = new LogNotes(m_lines);

    public void Dispose()
    {
        m_notes.Dispose();
        m_program.Dispose();
    }

    [Theory]
    [InlineData("", "", 10, 600, "ApiUri must be not null or empty")]
    [InlineData("https://a", "", 10, 600, "ApiKey must be not null or empty")]
    [InlineData("https://a", "k", 0, 600, "MaxEventsCountToSend must be in range between 1 and 50")]
    [InlineData("https://a", "k", 51, 600, "MaxEventsCountToSend must be in range between 1 and 50")]
    [InlineData("https://a", "k", 50, 119, "SendEventsTimeoutInSec must be in range between 120 and 600")]
    [InlineData("https://a", "k", 1, 601, "SendEventsTimeoutInSec must be in range between 120 and 600")]
    [InlineData("https://a", "k", 1, 120, null)]
    public void Settings_out_of_range_start_nothing(string uri, string key, uint count, uint seconds, string? mistake)
    {
        var analytics = AnalyticsFixture.Start(configuration: new TestConfiguration
        {
            ApiUri = uri,
            ApiKey = key,
            MaxEventsCountToSend = count,
            SendEventsTimeoutInSec = seconds,
        });
        Assert.Equal(mistake == null, analytics.initialized);
        if (mistake != null) Assert.Contains("[DMP][SETUP]: Configuration error: " + mistake, m_lines);
    }

    [Fact]
    public void Events_before_the_setup_are_dropped_and_said_so()
    {
        AVAnalytics.Instance.LogEvent("early");
        AVAnalytics.Instance.LogEvent("app_launch");
        Assert.Equal(2, m_lines.Count(l => l == "[DMP][SETUP]: Cant log events: AVAnalytics is not initialized."));
    }

    [Fact]
    public void Without_pauses_only_the_end_writes_the_file()
    {
        var analytics = AnalyticsFixture.Start(configuration: new TestConfiguration { RegisterAppPause = false });
        GameLoop.SetPaused(true);
        GameLoop.SetPaused(false);
        Assert.Equal(3, analytics.GetEvents().Count);
        Assert.False(File.Exists(Path.Combine(m_program.Folder, "default_events")));
        GameLoop.Shutdown();
        Assert.True(File.Exists(Path.Combine(m_program.Folder, "default_events")));
    }

    [Fact]
    public void Long_lines_are_cut_and_quiet_levels_keep_quiet()
    {
        var logger = new AVAnalyticsLogger { UseChunkedLogging = true, LogLevel = LogLevel.WARNING };
        logger.Log(LoggerContext.NET, "unheard");
        logger.LogWarning(LoggerContext.NET, new string('a', 976));
        logger.LogError(LoggerContext.EVENTS, new string('b', 977));
        logger.UsePrettyLogger = true;
        logger.LogError(LoggerContext.STORAGE, "c");
        logger.LogLevel = LogLevel.OFF;
        logger.LogError(LoggerContext.NET, "unheard");
        Assert.Equal(
            [
                "[DMP][NET]: " + new string('a', 976), "[DMP][EVENTS][0]: " + new string('b', 976), "[DMP][EVENTS][1]: b",
                "[<color=#7d5132ff>DMP</color>][<color=#a112e3ff>STORAGE</color>]: c",
            ],
            m_lines);
    }

    [Fact]
    public void The_registry_takes_ten_names_of_each_kind()
    {
        var registry = new CustomEventRegistry(new AVAnalyticsLogger());
        for (var i = 0; i < 11; i++) registry.RegisterEvent("event" + i).RegisterProperty("property" + i);
        Assert.True(registry.IsEventAndPropertiesRegistered("event9", new() { ["property9"] = 1 }));
        Assert.False(registry.IsEventAndPropertiesRegistered("event10", []));
        Assert.False(registry.IsEventAndPropertiesRegistered("event9", new() { ["property10"] = 1 }));
        Assert.True(registry.IsValidEventParams(new() { ["a"] = new string('x', 1024), ["b"] = null }));
        Assert.False(registry.IsValidEventParams(new() { ["a"] = new string('x', 1025) }));
    }

    [Fact]
    public void Flags_of_a_campaign_become_flags()
    {
        var data = new AttributionDataProvider { DeviceId = "install" };
        Assert.Null(data.CreateData());
        data.Conversion = new() { ["is_first"] = "true", ["iscache"] = "False", ["is_odd"] = "maybe", ["organic"] = "true", ["campaign"] = "" };
        Assert.Equal(
            new Dictionary<string, object?>
            {
                ["device_id"] = "install",
                ["is_first"] = true,
                ["iscache"] = false,
                ["is_odd"] = "maybe",
                ["organic"] = "true",
                ["campaign"] = null,
            },
            data.CreateData());
    }
}
