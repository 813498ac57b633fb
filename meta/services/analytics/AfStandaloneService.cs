using Ambervale.Analytics;
using Ambervale.Lodestar.Services.Logger;
using R3;

namespace Ambervale.Lodestar.Services;

/// <summary>
/// Tells the attribution service of a player's milestones, each once in a lifetime. Only for the hub as an app of its own:
/// in a game, the game does that.
/// </summary>
public sealed class AfStandaloneService(IModel model) : IAnalyticsService
{
    private const string REGISTRATION = "registration";
    private const string TUTORIAL = "tutorial";
    private const string APP_CLICK_FIRST = "app_click_first";

    private readonly ReactiveProperty<bool> m_isAnalyticsReady = new(true);

    /// <summary>Tutorials that the player has been in since the start. The others may be finished without him.</summary>
    private readonly HashSet<string> m_begunTutorials = [];

    public ReadOnlyReactiveProperty<bool> isAnalyticsReady => m_isAnalyticsReady;

    public void MetaRegistrationEvent(string _email) => Send(REGISTRATION);

    public void TutorialStatePassed(string _stateId, string _tutorId)
    {
        if (_stateId != TutorialConstants.FINISH_STATE_ID) m_begunTutorials.Add(_tutorId);
        else if (m_begunTutorials.Contains(_tutorId)) Send(TUTORIAL);
    }

    public void AdsWatched(string _placementId, string _metaPlacementId, string _watchId, string _source)
    {
        var count = ++model.afAdsViewedCount.Value;
        if (count is 5 or 10 or 20 or 30) Send($"ads_{count:00}");
        else Log($"AF event ads_NN ignoring count {count}. Skipping");
    }

    public void HostProjectStateChanged(string _gameId, HostGameAnalyticsAction _action)
    {
        if (_action != HostGameAnalyticsAction.OPEN && _gameId != ExternalLibrariesConstants.STANDALONE_GAME_ID) Send(APP_CLICK_FIRST);
    }

    public void ProfileLevelUp(int _newLevel)
    {
        if (_newLevel is 2 or 4 or 6 or 8 or 10) Send($"level_up_{_newLevel:00}");
        else Log($"AF event levelup_NN ignoring level {_newLevel}. Skipping");
    }

    private void Send(string milestone)
    {
        if (model.afSentEvents.Contains(milestone))
        {
            Log($"Already sent event {milestone}. Skipping");
            return;
        }
        AttributionSdk.Current?.SendEvent(milestone, new Dictionary<string, string>());
        model.afSentEvents.Add(milestone);
        Log("Sent AF event " + milestone);
    }

    private static void Log(string message) => LogService.LogMessage(message, nameof(AfStandaloneService));
}
