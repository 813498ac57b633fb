using Ambervale.Analytics;
using Newtonsoft.Json.Linq;
using Quarry.Engine;
using Quarry.Engine.Net;
using Quarry.Online.Tests;
using Quarry.Services;

namespace Quarry.Sdk.Tests.Analytics;

/// <summary>A program that uses the library, with the real server behind it.</summary>
internal sealed class AnalyticsFixture : IDisposable
{
    private readonly ServicesFixture m_services = new();

    public AnalyticsFixture()
    {
        AVAnalytics.Reset();
        Time.DriveUtc(new DateTime(2026, 12, 23, 4, 0, 0, DateTimeKind.Utc));
    }

    public string Folder => m_services.Folder;

    /// <summary>What the server got, record for record.</summary>
    public List<JObject> Records
    {
        get
        {
            var path = Path.Combine(Folder, "events.log");
            if (!File.Exists(path)) return [];
            using var reader = new Newtonsoft.Json.JsonTextReader(new StreamReader(path))
            {
                SupportMultipleContent = true,
                DateParseHandling = Newtonsoft.Json.DateParseHandling.None,
            };
            var records = new List<JObject>();
            while (reader.Read()) records.Add(JObject.Load(reader));
            return records;
        }
    }

    public static List<string> NamesIn(JObject record) => [.. record["events"]!.Select(e => (string)e["name"]!)];

    public static IAVAnalyticsInternal Start(bool isMeta = false, TestConfiguration? configuration = null)
    {
        // Otherwise the test runner would wait for everything that is still being sent.
        MainThread.Adopt();
        var analytics = (IAVAnalyticsInternal)(isMeta ? AVAnalytics.MetaInstance : AVAnalytics.Instance);
        analytics.Create(new SceneObject("Analytics"));
        analytics.Setup(configuration ?? new TestConfiguration());
        GameLoop.RunFrame(0.01f);
        return analytics;
    }

    /// <summary>Ends the program properly and starts it again a minute later.</summary>
    public void Restart()
    {
        GameLoop.Shutdown();
        var now = Time.UtcNow;
        GameLoop.Reset();
        AVAnalytics.Reset();
        Time.DriveUtc(now.AddMinutes(1));
        foreach (var host in m_services.Services.Hosts) HostMap.Set(host, m_services.Services.Address);
    }

    public void SetFault(string switches) => m_services.Services.SetFault("analytics", Fault.Parse(switches));

    public static void RunUntil(Func<bool> condition) => ServicesFixture.Run(() => Wait.Until(condition));

    public void Dispose()
    {
        AVAnalytics.Reset();
        m_services.Dispose();
    }
}

internal sealed record TestConfiguration : IAVAnalyticsConfiguration
{
    public string ApiUri { get; init; } = "https://analytics.quarry.test/events";

    public LogLevel LogLevel { get; init; } = LogLevel.DEBUG;

    public string ApiKey { get; init; } = "game-key";

    public uint MaxEventsCountToSend { get; init; } = 5;

    public uint SendEventsTimeoutInSec { get; init; } = 600;

    public bool RegisterAppPause { get; init; } = true;

    public bool UsePrettyLogger { get; init; }

    public bool UseChunkedLogging { get; init; }
}

/// <summary>Writes down what is logged.</summary>
internal sealed class LogNotes : IDisposable
{
    private readonly List<string> m_lines;

    public LogNotes(List<string> lines)
    {
        m_lines = lines;
        EngineLog.Logged += Note;
    }

    public void Dispose() => EngineLog.Logged -= Note;

    private void Note(LogLine line) => m_lines.Add(line.Message);
}
