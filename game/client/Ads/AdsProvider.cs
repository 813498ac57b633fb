/*
 * Sets up the ad SDK and runs rewarded advertisements one at a time. Init starts the SDK, and its
 * success callback builds the loader and displayer that ShowRewarded depends on. ShowRewarded
 * stops time and sound, opens a waiting window, awaits the displayer, announces the result and
 * then puts everything back.
 */
using Ambervale.AdNetworkSDK;
using AV.Q4.Client.Gameplay;
using Quarry.Engine;

namespace AV.Q4.Client;

/// <summary>Keeps one advertisement ready, and holds the game while it is shown.</summary>
public sealed class AdsProvider : IAdsProvider, IAdInitializationListener
{
    private const string LOADING_WINDOW = "AdLoading";

    private static readonly ILog m_log = new Log<AdsProvider>();

    private AdLoader? m_rewardedLoader;
    private AdDisplayer? m_rewardedDisplayer;
    /// <summary>
    /// Turns away a second ShowRewarded while one is running, which would otherwise save the
    /// stopped time scale of 0 and restore that.
    /// </summary>
    private bool m_isShowing;

    public event Action<bool>? RewardedComplete;

    public bool rewardedLoaded => m_rewardedLoader is { isLoaded: true };

    public bool isInitialized { get; private set; }

    [Dependency] private IAudioSystem audioSystem { get; set; } = null!;
    [Dependency] private IServerApi serverApi { get; set; } = null!;
    [Dependency] private ExternalServicesConfig externalServicesConfig { get; set; } = null!;
    [Dependency] private IWindowManager windowManager { get; set; } = null!;
    [Dependency] private IGameplayStateMachine gameplayStateMachine { get; set; } = null!;

    public void Init()
    {
        if (isInitialized) return;
        m_log.Debug("Initialization started");
        var settings = new AdNetworkInitParams(externalServicesConfig.stravaneAndroidKey, adTypesForAutoLoad: [AdType.REWARDED]);
        // NoMediation fails every load, so the connector adds no advertisements of its own.
        var mediation = new MediationConnector(new NoMediation());
        new AdStarter(answer => AdNetworkSDK.Initialize(settings, answer, mediation), this).Start();
    }

    public async Task<bool> ShowRewarded()
    {
        if (m_isShowing) return false;
        // Null until initialization has succeeded.
        if (m_rewardedDisplayer == null)
        {
            SayNothingIsThere();
            return false;
        }
        m_isShowing = true;
        var (isRewarded, error) = (false, "");
        // Read before it is set to 0, so that a game running at 0.5, say, returns to 0.5 and not
        // to 1.
        var timeScale = Time.Scale;
        var window = windowManager.FindWindowByName<AdLoadingWindow>(LOADING_WINDOW);
        Time.Scale = 0;
        audioSystem.DisableSound();
        window?.OpenNow();
        try
        {
            (isRewarded, error) = await m_rewardedDisplayer.Show(() => window is { isCancelled: true });
            RewardedComplete?.Invoke(isRewarded);
            if (isRewarded) serverApi.MarkAdRewardWatched();
        }
        catch (Exception e)
        {
            m_log.Error("The advertisement failed", e);
            error = e.Message;
        }
        finally
        {
            // Runs after a failure too, so that the game can't stay frozen and silent.
            m_isShowing = false;
            Time.Scale = timeScale;
            audioSystem.EnableSound();
            window?.CloseNow();
        }
        // The error is empty when the player gave up waiting, so he gets no message for his own
        // choice.
        if (error.Length > 0) SayNothingIsThere();
        return isRewarded;
    }

    public void OnInitializationComplete()
    {
        isInitialized = true;
        var placementId = externalServicesConfig.mediation.rewardedPlacementId;
        m_rewardedLoader = new AdLoader(AdType.REWARDED, placementId);
        // Nothing to show is an everyday answer.
        m_rewardedLoader.Failed += (errorType, message) => m_log.Warning($"{AdType.REWARDED} loading error ({errorType}): {message}");
        m_rewardedDisplayer = new AdDisplayer(AdType.REWARDED, m_rewardedLoader, placementId, gameplayStateMachine);
        // Last, so that the first failure already finds its handler and the displayer exists
        // before anything is loaded.
        m_rewardedLoader.Load();
    }

    public void OnInitializationError(InitializationErrorType errorType, string message) => m_log.Warning($"Init error ({errorType}): {message}");

    public void OnInitializationWarning(InitializationWarningType warningType, string message) =>
        m_log.Error($"Init warning ({warningType}): {message}");

    private void SayNothingIsThere() =>
        windowManager.FindWindow<ToastPanel>()?.ShowTextWithDelay(LocalizationExtensions.CreateStringUI("ad_none").ToString()).Forget(this);
}
