using Ambervale.AdNetworkSDK;
using Ambervale.AdNetworkSDK.Native;
using Ambervale.AdNetworkSDK.Rest;
using Quarry.Services;

namespace Quarry.Sdk.Tests.Ads;

public sealed class ChannelTests : IDisposable
{
    private readonly AdFixture m_fixture = new();
    private readonly TestLibrary m_library = new();
    private readonly TestLibrary m_hubLibrary = new();
    private readonly Listener m_listener = new();

    public ChannelTests() => NativeAdSdk.Create = isMeta => isMeta ? m_hubLibrary : m_library;

    public void Dispose() => m_fixture.Dispose();

    [Fact]
    public void Both_channels_share_the_further_networks()
    {
        var mediation = new TestNetwork("mediation");
        AdNetworkSDK.Load(AdType.REWARDED, m_listener, "place");
        AdNetworkSDK.InitMeta(new AdNetworkInitParams("game"), m_listener);
        Start(mediation);
        AdNetworkSDK.Load(AdType.REWARDED, m_listener, "place");
        AdNetworkSDK.Initialize(new AdNetworkInitParams("game"), m_listener);
        AdNetworkSDK.InitMeta(new AdNetworkInitParams("game"), m_listener);
        Assert.Equal(
        [
            "REWARDED NOT_INITIALIZED_ERROR: You must initialize SDK before using other methods",
            "SDK_NOT_INITIALISED: You must initialize SDK before using other methods",
            "REWARDED INITIALIZATION_NOT_FINISHED: Initialize process not finished",
            "INITIALIZE_PROCESS_ALREADY_STARTED: Initialize process already started",
            "SDK_NOT_INITIALISED: You must initialize SDK before using other methods",
        ], m_listener.Heard);

        AdFixture.RunUntil(() => m_listener.Last == "ready");
        AdNetworkSDK.InitMeta(new AdNetworkInitParams("game"), m_listener);
        AdNetworkSDK.InitMeta(new AdNetworkInitParams("game"), m_listener);
        Assert.Equal("INITIALIZE_PROCESS_ALREADY_STARTED: Initialize process already started", m_listener.Last);
        AdFixture.RunUntil(() => m_listener.Last == "ready");
        Assert.Equal(["initialize"], mediation.Asked);

        m_hubLibrary.Error = new NativeError("NO_FILL", "none", "7");
        AdNetworkSDK.LoadMeta(AdType.REWARDED, m_listener, "hub");
        AdFixture.RunUntil(() => m_listener.Last == "loaded REWARDED");
        AdNetworkSDK.ShowMeta(AdType.REWARDED, m_listener, "hub");
        Assert.Equal("REWARDED SHOW_COMPLETE_BY_CLOSE_BUTTON mediation 7", m_listener.Last);
        Assert.Equal(["initialize", "load hub", "show hub"], mediation.Asked);
    }

    [Theory]
    [InlineData("mediation", "ready")]
    [InlineData("broken", "NOT_ALL_CONNECTORS_WAS_INITIALIZED: Not all connectors was initialized with success, ready")]
    [InlineData("throwing", "NOT_ALL_CONNECTORS_WAS_INITIALIZED: Not all connectors was initialized with success, ready")]
    [InlineData("silent", "NOT_ALL_CONNECTORS_WAS_INITIALIZED: Not all connectors was initialized with success, ready")]
    [InlineData("chatty silent", "NOT_ALL_CONNECTORS_WAS_INITIALIZED: Not all connectors was initialized with success, ready")]
    public void A_network_that_fails_costs_only_a_warning(string network, string heard)
    {
        // When the server names no order, the networks are asked in the order in which they were given.
        m_fixture.Services.SetFault("ads", Fault.Parse("refuse"));
        Start([.. network.Split(' ').Select(name => new TestNetwork(name))]);
        AdFixture.RunUntil(() => m_listener.Last == "ready", frame: 0.05f);
        Assert.Equal(heard, string.Join(", ", m_listener.Heard));
    }

    [Fact]
    public void Without_its_own_network_the_channel_can_be_started_anew()
    {
        m_library.Error = new NativeError("NO_LICENCE", "none");
        Start(new TestNetwork("mediation"));
        AdFixture.RunUntil(() => m_listener.Heard.Count > 0);
        Assert.Equal(["UNKNOWN: NO_LICENCE: none"], m_listener.Heard);

        m_library.Error = null;
        Start();
        AdFixture.RunUntil(() => m_listener.Last == "ready");
    }

    [Fact]
    public void A_channel_is_started_until_it_works()
    {
        m_library.Error = new NativeError("NO_LICENCE", "none");
        AdFixture.TakeAnswers();
        new AdStarter(answer => AdNetworkSDK.Initialize(new AdNetworkInitParams("game"), answer), m_listener).Start();
        AdFixture.RunUntil(() => m_listener.Heard.Count == 3, frame: 0.1f);
        m_library.Error = null;
        AdFixture.RunUntil(() => m_listener.Last == "ready", frame: 0.1f);
        // Starting it once more succeeds at once, since the channel runs.
        new AdStarter(answer => AdNetworkSDK.Initialize(new AdNetworkInitParams("game"), answer), m_listener).Start();
        Assert.Equal(["UNKNOWN: NO_LICENCE: none", "UNKNOWN: NO_LICENCE: none", "UNKNOWN: NO_LICENCE: none", "ready", "ready"], m_listener.Heard);
    }

    [Fact]
    public void Networks_are_asked_in_the_order_of_the_server()
    {
        var orders = new Orders { Ids = ["late", "unknown", "StravaneSDK", "late", "broken"] };
        AdNetworkSDK.Reset(orders);
        var (late, broken, unnamed) = (new TestNetwork("late"), new TestNetwork("broken"), new TestNetwork("unnamed"));
        Start(broken, late, unnamed);
        AdFixture.RunUntil(() => m_listener.Last == "ready");
        Assert.Equal(["StravaneSDK", "broken", "late", "unnamed"], orders.Asked);
        Assert.Empty(unnamed.Asked);

        AdNetworkSDK.Load(AdType.REWARDED, m_listener, "place");
        Assert.Equal("loaded REWARDED", m_listener.Last);
        Assert.Equal(["initialize"], broken.Asked);
    }

    [Fact]
    public void Whoever_asks_everyone_in_vain_hears_the_last_reason()
    {
        AdNetworkSDK.Reset(new Orders { Ids = ["broken1", "StravaneSDK", "broken2"] });
        Start(new TestNetwork("broken1"), new TestNetwork("broken2"));
        AdFixture.RunUntil(() => m_listener.Last == "ready");
        m_library.Error = new NativeError("NO_FILL", "none");
        AdNetworkSDK.Load(AdType.REWARDED, m_listener, "place");
        AdFixture.RunUntil(() => m_listener.Last != "ready");
        Assert.Equal("REWARDED CONNECTION_ERROR: broken2", m_listener.Last);
        AdNetworkSDK.Show(AdType.REWARDED, m_listener, "place");
        Assert.Equal("REWARDED NO_LOADED_CONTENT: broken2", m_listener.Last);
        AdNetworkSDK.HideBanner("place", m_listener);
        AdFixture.RunUntil(() => m_listener.Last.StartsWith("BANNER"));
        Assert.Equal("BANNER NO_BANNER_DISPLAYED: broken2", m_listener.Last);
    }

    [Fact]
    public void A_server_that_leaves_out_the_own_network_leaves_no_channel()
    {
        AdNetworkSDK.Reset(new Orders { Ids = ["mediation"] });
        Start(new TestNetwork("mediation"));
        AdFixture.RunUntil(() => m_listener.Heard.Count > 0);
        Assert.Equal(["AVAD_CONNECTOR_INITIALIZE_FAILED: AVAD connector does not exist"], m_listener.Heard);
    }

    [Fact]
    public void Loaded_advertisements_are_shown_once_and_in_order()
    {
        Start();
        AdFixture.RunUntil(() => m_listener.Last == "ready");
        AdNetworkSDK.Load(AdType.REWARDED, m_listener, null);
        AdNetworkSDK.Load(AdType.REWARDED, m_listener, null);
        AdFixture.RunUntil(() => m_listener.Heard.Count == 3);

        AdNetworkSDK.Show(AdType.REWARDED, m_listener, null);
        AdFixture.RunUntil(() => m_listener.Heard.Count == 5);
        Assert.Equal(["started REWARDED", "REWARDED SHOW_COMPLETE_BY_CLOSE_BUTTON StravaneSDK ad1"], m_listener.Heard[3..]);
        m_library.End = NativeShowState.SKIP;
        AdNetworkSDK.Show(AdType.REWARDED, m_listener, null);
        AdFixture.RunUntil(() => m_listener.Heard.Count == 7);
        Assert.Equal("REWARDED SHOW_COMPLETE_BY_SKIP_BUTTON StravaneSDK ad2", m_listener.Last);
        AdNetworkSDK.Show(AdType.REWARDED, m_listener, null);
        Assert.Equal("REWARDED NO_LOADED_CONTENT: No loaded content found", m_listener.Last);
        Assert.Equal(["ad1", "ad2"], m_library.Shown);

        m_library.Error = new NativeError("TIMEOUT", "too slow");
        AdNetworkSDK.Load(AdType.REWARDED, m_listener, null);
        AdFixture.RunUntil(() => m_listener.Heard.Count == 9);
        Assert.Equal("REWARDED UNKNOWN: [null_key] TIMEOUT: too slow", m_listener.Last);
        AdNetworkSDK.Load(AdType.MREC, m_listener, null);
        Assert.Equal("MREC NOT_SUPPORTED_AD_TYPE: Ad type MREC not supported", m_listener.Last);
    }

    [Fact]
    public void A_loader_asks_until_it_has_something()
    {
        Start();
        AdFixture.RunUntil(() => m_listener.Last == "ready");
        m_library.Error = new NativeError("NO_FILL", "none");
        var loader = new AdLoader(AdType.REWARDED, "place");
        var failures = 0;
        loader.Failed += (_, _) => failures++;
        loader.Load();
        loader.Load();
        AdFixture.RunUntil(() => failures == 2, frame: 0.1f);
        m_library.Error = null;
        AdFixture.RunUntil(() => loader.isLoaded, frame: 0.1f);
        Assert.Equal((2, false), (failures, loader.isLoading));
    }

    [Fact]
    public void A_banner_is_hidden_by_the_id_that_it_was_shown_with()
    {
        Start();
        AdFixture.RunUntil(() => m_listener.Last == "ready");
        AdNetworkSDK.Load(AdType.BANNER, m_listener, null);
        AdFixture.RunUntil(() => m_listener.Last == "loaded BANNER");
        AdNetworkSDK.ShowBanner(null, m_listener, BannerPosition.TOP_LEFT);
        AdFixture.RunUntil(() => m_listener.Last == "started BANNER");
        Assert.Equal(["ad1"], m_library.Shown);
        AdNetworkSDK.HideBanner(null, m_listener);
        AdFixture.RunUntil(() => m_listener.Last == "BANNER SHOW_COMPLETE_BY_CLOSE_BUTTON StravaneSDK ad1");
        Assert.Empty(m_library.Shown);
    }

    private void Start(params ISdkConnector[] networks)
    {
        AdFixture.TakeAnswers();
        AdNetworkSDK.Initialize(new AdNetworkInitParams("game"), m_listener, networks);
    }

    /// <summary>Answers with another order of the networks than the real server.</summary>
    private sealed class Orders() : RestController(new BaseRestController())
    {
        public List<string> Ids { get; init; } = [];

        public List<string> Asked { get; private set; } = [];

        public override void SendGetSortedSdkIdRequest(
            ConnectorIds ids, string gameId, bool useSsp, Action<SortedSdkListResponse> success, Action<ErrorResponse> error)
        {
            Asked = ids.sdk;
            success(new SortedSdkListResponse { m_connectorIds = new ConnectorIds { sdk = Ids } });
        }
    }
}
