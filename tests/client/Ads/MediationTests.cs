using Ambervale.AdNetworkSDK;
using AV.Q4.Client;
using Quarry.Engine.Drawing;

namespace Quarry.Client.Tests.Ads;

/// <summary>What the ad channels hear of an advertisement that the mediation shows.</summary>
public sealed class MediationTests : IAdInitializationListener, IAdLoadListener, IAdShowListener
{
    private readonly Market m_market = new();
    private readonly MediationConnector m_connector;
    private readonly List<string> m_heard = [];

    public MediationTests()
    {
        m_connector = new MediationConnector(m_market);
        m_connector.Initialize(this);
    }

    [Theory]
    [InlineData(true, "REWARDED SHOW_COMPLETE_BY_CLOSE_BUTTON mediation")]
    [InlineData(false, "REWARDED SHOW_COMPLETE_BY_SKIP_BUTTON mediation")]
    public void Only_what_was_watched_to_the_end_pays(bool isWatched, string end)
    {
        m_connector.Load(AdType.REWARDED, this, "unit");
        m_market.Offer("unit");
        // A reward that was reported before this advertisement must not count for it.
        m_market.Reward("unit");
        m_connector.Show(AdType.REWARDED, this, "unit");
        m_market.Display("unit");
        if (isWatched) m_market.Reward("unit");
        m_market.Hide("unit");
        Assert.Equal(["loaded", "started", end], m_heard);
        Assert.Equal(["unit", "unit"], m_market.Asked);
    }

    [Fact]
    public void What_cannot_be_shown_is_answered_at_once()
    {
        m_connector.Load(AdType.REWARDED, this, "");
        m_connector.Show(AdType.REWARDED, this, null);
        m_connector.Show(AdType.REWARDED, this, "unit");
        Assert.Equal(["load THIRD_PARTY_CONNECTOR_ERROR", "show THIRD_PARTY_CONNECTOR_ERROR", "show NO_LOADED_CONTENT"], m_heard);
    }

    [Fact]
    public void A_market_that_stays_closed_is_heard_no_more()
    {
        m_market.Open(false);
        Assert.False(m_connector.isInitialized || m_connector.isInitializeStarted);
        m_connector.Load(AdType.REWARDED, this, "unit");
        m_market.Offer("unit");
        Assert.Equal(["THIRD_PARTY_CONNECTOR_ERROR"], m_heard);
    }

    void IAdInitializationListener.OnInitializationComplete() => m_heard.Add("ready");

    void IAdInitializationListener.OnInitializationError(InitializationErrorType errorType, string message) => m_heard.Add(errorType.ToString());

    void IAdInitializationListener.OnInitializationWarning(InitializationWarningType warningType, string message) => m_heard.Add(warningType.ToString());

    void IAdLoadListener.OnLoadComplete(AdType adType) => m_heard.Add("loaded");

    void IAdLoadListener.OnLoadError(AdType adType, LoadErrorType errorType, string message) => m_heard.Add("load " + errorType);

    void IAdShowListener.OnShowStart(AdType adType) => m_heard.Add("started");

    void IAdShowListener.OnShowComplete(AdType adType, ShowCompletionState state, string? platformId, string? validationId) => m_heard.Add($"{adType} {state} {platformId}");

    void IAdShowListener.OnShowError(AdType adType, ShowErrorType errorType, string message) => m_heard.Add("show " + errorType);

    private sealed class Market : IMediationSdk
    {
        private readonly HashSet<string> m_ready = [];

        public event Action<bool>? Initialized;
        public event Action<AdType, string>? Loaded;
        public event Action<AdType, string, string>? LoadFailed { add { } remove { } }
        public event Action<AdType, string>? Displayed;
        public event Action<AdType, string, string>? DisplayFailed { add { } remove { } }
        public event Action<AdType, string>? Hidden;
        public event Action<string>? RewardReceived;

        public List<string> Asked { get; } = [];

        public void Open(bool isOpen) => Initialized?.Invoke(isOpen);

        public void Offer(string unit)
        {
            m_ready.Add(unit);
            Loaded?.Invoke(AdType.REWARDED, unit);
        }

        public void Display(string unit) => Displayed?.Invoke(AdType.REWARDED, unit);

        public void Reward(string unit) => RewardReceived?.Invoke(unit);

        public void Hide(string unit) => Hidden?.Invoke(AdType.REWARDED, unit);

        public void SetExtraParameter(string key, string value) { }

        public void Initialize() { }

        public void Load(AdType adType, string adUnitId) => Asked.Add(adUnitId);

        public void CreateBanner(string adUnitId, BannerPosition position, Color background) { }

        public void CreateMrec(string adUnitId, BannerPosition position) { }

        public bool IsReady(AdType adType, string adUnitId) => m_ready.Contains(adUnitId);

        public void Show(AdType adType, string adUnitId) { }

        public void HideBanner(string adUnitId) { }
    }
}
