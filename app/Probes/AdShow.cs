using Ambervale.AdNetworkSDK;
using Ambervale.AdNetworkSDK.Mraid;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Quarry.App.Probes;

/// <summary>Shows an advertisement of each kind when its button is pressed, and says what came of it.</summary>
public sealed class AdShow : Component, IAdInitializationListener, IAdLoadListener, IAdShowListener
{
    [Authored] private Button m_button = null!;
    [Authored] private Button m_interstitial = null!;
    [Authored] private Button m_banner = null!;
    [Authored(Meaning = "Opens a page that tries out its container")] private Button m_container = null!;
    [Authored] private Label m_state = null!;

    private Dictionary<AdType, Button> m_buttons = [];
    private bool m_isBannerShown;

    protected override void OnStart()
    {
        m_buttons = new() { [AdType.REWARDED] = m_button, [AdType.INTERSTITIAL] = m_interstitial, [AdType.BANNER] = m_banner };
        foreach (var (adType, button) in m_buttons)
        {
            button.Interactable = false;
            button.Clicked.Add(() => Show(adType));
        }
        m_container.Interactable = false;
        m_container.Clicked.Add(() => _ = new MraidTestPage(this));
        AdNetworkSDK.Initialize(new AdNetworkInitParams("scene"), this);
    }

    public void OnInitializationComplete()
    {
        m_container.Interactable = true;
        foreach (var adType in m_buttons.Keys) AdNetworkSDK.Load(adType, this, null);
    }

    public void OnInitializationError(InitializationErrorType errorType, string message) => Say(message);

    public void OnInitializationWarning(InitializationWarningType warningType, string message) => Say(message);

    public void OnLoadComplete(AdType adType)
    {
        m_buttons[adType].Interactable = true;
        EngineLog.Info(adType == AdType.REWARDED ? "An advertisement is ready." : $"An {adType} is ready.");
    }

    public void OnLoadError(AdType adType, LoadErrorType errorType, string message) => Say(message);

    public void OnShowStart(AdType adType)
    {
        EngineLog.Info("An advertisement begins.");
        // The same button takes a banner away again.
        m_isBannerShown |= adType == AdType.BANNER;
        m_buttons[adType].Interactable = m_isBannerShown;
        AdNetworkSDK.Load(adType, this, null);
    }

    public void OnShowComplete(AdType adType, ShowCompletionState state, string? platformId, string? validationId) =>
        Say(state == ShowCompletionState.SHOW_COMPLETE_BY_CLOSE_BUTTON ? "Watched: here is your reward." : "Skipped: no reward.");

    public void OnShowError(AdType adType, ShowErrorType errorType, string message) => Say(message);

    [AuthoredAction]
    public void TellSwipe(string direction) => Say("Swiped " + direction);

    private void Show(AdType adType)
    {
        if (adType != AdType.BANNER) AdNetworkSDK.Show(adType, this, null);
        else if (!m_isBannerShown) AdNetworkSDK.ShowBanner(null, this, BannerPosition.BOTTOM_CENTER);
        else
        {
            m_isBannerShown = false;
            AdNetworkSDK.HideBanner(null, this);
        }
    }

    private void Say(string text)
    {
        m_state.Text = text;
        EngineLog.Info(text);
    }
}
