/*
 * Stamps each game event with player, version, time and session, then passes it on: to AVAnalytics
 * in every case, and to the attribution adapter unless it is marked analytics-only.
 * InitializeAsync starts the adapter first and AVAnalytics second, then replays m_early. SendEvent
 * may run before that; what AVAnalytics can't take yet waits in m_early. The adapter has no such
 * list, so a milestone goes to it straight away.
 */
using System.Globalization;
using Ambervale.Analytics;
using AV.Q4.Client.Settings;
using Quarry.Engine;

namespace AV.Q4.Client;

public interface IAnalyticsMediator
{
    /// <summary>Ends in any case: nobody waits for a game because it can't be counted.</summary>
    Task InitializeAsync(CancellationToken token);

    /// <param name="isAnalyticsOnly">False for the few milestones by which campaigns are judged.</param>
    void SendEvent(string name, Dictionary<string, string> parameters, bool isAnalyticsOnly);
}

/// <summary>Starts those who take the game's events, and gives them each event with what all events have in common.</summary>
public sealed class AnalyticsMediator : IAnalyticsMediator
{
    private const float ATTRIBUTION_TIMEOUT = 10;

    private static readonly ILog m_log = new Log<AnalyticsMediator>();

    /// <summary>The tutorial begins before the start-up gets here.</summary>
    private readonly List<(string Name, Dictionary<string, object?> Parameters)> m_early = [];

    [Dependency] private ExternalServicesConfig servicesConfig { get; set; } = null!;
    [Dependency] private PlayerIdentity playerIdentity { get; set; } = null!;
    [Dependency] private ISessionProvider sessionProvider { get; set; } = null!;
    [Dependency] private IAnalyticsAdapter attributionAnalytics { get; set; } = null!;

    public async Task InitializeAsync(CancellationToken token)
    {
        // Each service has its own try, so whatever the first one throws, a cancelled token
        // included, is logged and the second still starts.
        try
        {
            // This system asks nobody for consent.
            attributionAnalytics.Initialize(hasConsent: true);
            await attributionAnalytics.WaitForInitialization(token).WithTimeLimit(ATTRIBUTION_TIMEOUT);
            m_log.Info("Attribution initialized");
        }
        catch (Exception e)
        {
            m_log.Error("Attribution initialization failed! " + e);
        }
        try
        {
            var holder = new SceneObject("AVAnalytics");
            holder.Keep();
            AVAnalytics.Instance.Create(holder);
            AVAnalytics.Instance.Setup(servicesConfig.CreateDMPConfig());
            // Oldest first, each with the timestamp it got in SendEvent, not the time of this
            // replay.
            foreach (var (name, parameters) in m_early) AVAnalytics.Instance.LogEvent(name, parameters);
            m_early.Clear();
            m_log.Info("AV DMP Analytics Initialized");
        }
        catch (Exception e)
        {
            m_log.Error("AV DMP initialization failed! " + e);
        }
    }

    public void SendEvent(string name, Dictionary<string, string> parameters, bool isAnalyticsOnly)
    {
        // These keys go into the caller's own dictionary, and Add throws on a key that is already
        // there, so each event needs a fresh dictionary without them.
        parameters.Add("user_id", playerIdentity.playerId ?? "");
        parameters.Add("app_version", Application.Version);
        parameters.Add("timestamp", Time.UtcNow.ToLocalTime().ToString("MM/dd/yyyy HH:mm:ss", CultureInfo.InvariantCulture));
        parameters.Add("session_id", sessionProvider.sessionId);
        parameters.Add("session_num", sessionProvider.sessionNumber.ToString(CultureInfo.InvariantCulture));
        m_log.Info(Describe(name, parameters));
        if (!isAnalyticsOnly) attributionAnalytics.SendEvent(name, parameters);
        // Taken after the adapter has run, so a milestone's copy also holds the attribution_id
        // added there. Being a copy, an entry in m_early doesn't change with the caller's
        // dictionary.
        var copy = parameters.ToDictionary(p => p.Key, p => (object?)p.Value);
        if (AVAnalytics.Instance.created) AVAnalytics.Instance.LogEvent(name, copy);
        else m_early.Add((name, copy));
    }

    /// <summary>
    /// Pairs print as dictionary entries, one to a line: event x with status set to confirmed gives
    /// "Send event x with params [status, confirmed]".
    /// </summary>
    internal static string Describe(string name, Dictionary<string, string> parameters) =>
        $"Send event {name}{(parameters.Count > 0 ? " with params " : "")}{string.Join('\n', parameters)}";
}
