/*
 * Subscribes to the hub library's start events on waking, then sets up advertising and begins the
 * hub's start. Success and failure of that start both lead to the hub's main screen, and the
 * button uses the same opening path later. Advertising results are only logged, so the hub's
 * opening doesn't depend on them.
 */
using Ambervale.AdNetworkSDK;
using Ambervale.Lodestar;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.SoundService;
using Quarry.Engine;
using Quarry.Engine.Sound;
using Quarry.Engine.Ui;

namespace Quarry.App;

/// <summary>The hub's host where it is a program of its own: starts it, opens it, and offers it again after it was closed or failed.</summary>
public sealed class HubProgram : Component, IAdInitializationListener
{
    private const string AdKey = "quarry-hub";
    private const string AdPlacement = "hub-rewarded";

    [Authored] private Button m_open = null!;
    [Authored(Meaning = "How far its start has come")] private Image m_progress = null!;

    protected override void OnWake()
    {
        Screen.Orientation = ScreenOrientation.Portrait;
        AudioSource.ListenerVolume = 1;
        // Looks the service up at each call, so a sound service that isn't registered yet only
        // means silence.
        Control.CommonSound = static () => ServiceLocator.Find<IAudioService<AudioServiceItem>>()?.PlayEvent("Tap");
        // These handlers must be in place before OnStart calls Open, or early progress and the
        // outcome could be missed.
        LodestarAPI.events.InitProgressChangedEvent += share => m_progress.FillAmount = share;
        LodestarAPI.events.InitCompleteEvent += LodestarAPI.ShowMetaMainScreen;
        LodestarAPI.events.InitErrorEvent += _ => LodestarAPI.ShowMetaMainScreen();
        m_open.Clicked.Add(() =>
        {
            // A finished start that failed has isInitialized true but isInitializedSuccess false,
            // so Open calls Init again. While unfinished, the press calls HurryInit instead of a
            // second Init.
            if (LodestarAPI.isInitialized) Open();
            else LodestarAPI.HurryInit();
        });
    }

    protected override void OnStart()
    {
        // The hub shows films through the advertising channel of the program around it.
        new AdStarter(answer => AdNetworkSDK.Initialize(new AdNetworkInitParams(AdKey), answer), this).Start();
        Open();
    }

    void IAdInitializationListener.OnInitializationComplete() => EngineLog.Info("Films can come.");

    void IAdInitializationListener.OnInitializationWarning(InitializationWarningType warningType, string message) => EngineLog.Warning(message);

    void IAdInitializationListener.OnInitializationError(InitializationErrorType errorType, string message) => EngineLog.Warning(message);

    private static void Open()
    {
        if (LodestarAPI.isInitializedSuccess)
        {
            LodestarAPI.ShowMetaMainScreen();
            return;
        }
        // Only the test app's exact bundle identifier selects the test game; any other gets the
        // standalone one.
        var game = Application.Identifier == ExternalLibrariesConstants.TEST_APP_BUNDLE
            ? ExternalLibrariesConstants.TEST_APP_GAME_ID
            : ExternalLibrariesConstants.STANDALONE_GAME_ID;
        LodestarAPI.Init(game, AdPlacement, _playerId: null, _isProdVersion: true, Device.Language, _soundsOn: true);
    }
}
