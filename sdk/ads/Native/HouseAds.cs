using Ambervale.AdNetworkSDK.Connector;
using Ambervale.AdNetworkSDK.Rest;
using Quarry.Engine;

namespace Ambervale.AdNetworkSDK.Native;

/// <summary>
/// The library where the system brings none: it buys from the same ad server, and shows what it got in a full-screen window
/// of its own.
/// </summary>
internal sealed class HouseAds(bool isMeta) : INativeAdSdk
{
    private readonly Dictionary<string, AdType> m_loaded = [];
    private AdNetworkConnector? m_connector;
    private Action? m_bannerHidden;

    public void Initialize(string gameId, bool isTest, bool isSsp, Action done, Action<NativeError> failed)
    {
        // Without a web view, pages would be bought in vain.
        var workParams = new AdNetworkWorkParams(gameId, false, [], true, Mraid.WebViews.Create != null, isTest, false, Application.Identifier, isSsp);
        m_connector = new AdNetworkConnector(workParams, new BaseRestController(), isMeta);
        m_connector.Initialize(new Answer { Done = done, Failed = failed });
        Localization.LanguageChanged += () =>
        {
            if (m_connector.isInitialized) m_connector.Renew();
        };
    }

    public void Load(AdType adType, Action<string> loaded, Action<NativeError> failed) => Ask(failed, connector => connector.Load(adType, new Answer
    {
        Done = () =>
        {
            // Unlike any other, also after a restart: whoever pays for it pays once.
            var id = $"{adType}-{Guid.NewGuid():N}";
            m_loaded[id] = adType;
            loaded(id);
        },
        Failed = failed,
    }, null));

    public void Show(string id, Action<NativeShowState> changed, Action<NativeError> failed)
    {
        m_loaded.Remove(id, out var adType);
        Ask(failed, connector => connector.Show(adType, new Answer { Changed = changed, Failed = error => failed(error with { Id = id }) }, null));
    }

    public void ShowBanner(string id, Action shown, Action<NativeError> failed) => Show(id, state =>
    {
        if (state == NativeShowState.START) shown();
        else m_bannerHidden?.Invoke();
    }, failed);

    public void HideBanner(string? id, Action hidden, Action<NativeError> failed) => Ask(failed, connector =>
    {
        // The banner reports its end to whoever showed it.
        m_bannerHidden = hidden;
        connector.HideBanner(new Answer { Failed = error => failed(error with { Id = id }) }, null);
    });

    private void Ask(Action<NativeError> failed, Action<AdNetworkConnector> ask) => MainThread.Post(() =>
    {
        if (m_connector is { isInitialized: true } connector) ask(connector);
        else failed(new NativeError(nameof(LoadErrorType.NOT_INITIALIZED_ERROR), ErrorDescription.NOT_INITIALIZED));
    });

    /// <summary>Turns what the connector says into what the library says.</summary>
    private sealed class Answer : IAdInitializationListener, IAdLoadListener, IAdShowListener
    {
        public Action Done { get; init; } = static () => { };

        public Action<NativeShowState> Changed { get; init; } = static _ => { };

        public Action<NativeError> Failed { get; init; } = static _ => { };

        public void OnInitializationComplete() => MainThread.Post(Done);

        public void OnInitializationError(InitializationErrorType errorType, string message) => Fail(errorType, message);

        public void OnInitializationWarning(InitializationWarningType warningType, string message) { }

        public void OnLoadComplete(AdType adType) => Done();

        public void OnLoadError(AdType adType, LoadErrorType errorType, string message) => Fail(errorType, message);

        public void OnShowStart(AdType adType) => Changed(NativeShowState.START);

        public void OnShowComplete(AdType adType, ShowCompletionState state, string? platformId, string? validationId) =>
            Changed(state == ShowCompletionState.SHOW_COMPLETE_BY_SKIP_BUTTON ? NativeShowState.SKIP : NativeShowState.CLOSE);

        public void OnShowError(AdType adType, ShowErrorType errorType, string message) => Fail(errorType, message);

        private void Fail(Enum errorType, string message) => MainThread.Post(() => Failed(new NativeError(errorType.ToString(), message)));
    }
}
