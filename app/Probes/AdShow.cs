using Ambervale.AdNetworkSDK;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Quarry.App.Probes;

/// <summary>Shows an advertisement when its button is pressed, and says what came of it.</summary>
public sealed class AdShow : Component, IAdInitializationListener, IAdLoadListener, IAdShowListener
{
    [Authored] private Button m_button = null!;
    [Authored] private Label m_state = null!;

    protected override void OnStart()
    {
        m_button.Interactable = false;
        m_button.Clicked.Add(() => AdNetworkSDK.Show(AdType.REWARDED, this, null));
        AdNetworkSDK.Initialize(new AdNetworkInitParams("scene"), this);
    }

    public void OnInitializationComplete() => AdNetworkSDK.Load(AdType.REWARDED, this, null);

    public void OnInitializationError(InitializationErrorType errorType, string message) => Say(message);

    public void OnInitializationWarning(InitializationWarningType warningType, string message) => Say(message);

    public void OnLoadComplete(AdType adType)
    {
        m_button.Interactable = true;
        EngineLog.Info("An advertisement is ready.");
    }

    public void OnLoadError(AdType adType, LoadErrorType errorType, string message) => Say(message);

    public void OnShowStart(AdType adType)
    {
        m_button.Interactable = false;
        AdNetworkSDK.Load(AdType.REWARDED, this, null);
    }

    public void OnShowComplete(AdType adType, ShowCompletionState state, string? platformId, string? validationId) =>
        Say(state == ShowCompletionState.SHOW_COMPLETE_BY_CLOSE_BUTTON ? "Watched: here is your reward." : "Skipped: no reward.");

    public void OnShowError(AdType adType, ShowErrorType errorType, string message) => Say(message);

    private void Say(string text)
    {
        m_state.Text = text;
        EngineLog.Info(text);
    }
}
