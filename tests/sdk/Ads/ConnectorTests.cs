/*
 * Runs the connector against a server that answers at once with replies that don't fit the
 * question. Each test goes through Start, which initializes a connector over OddServer, and then
 * reads what the listener heard and what is left in the static cache CacheService.avad. The
 * fixture is made anew for each test and disposed after it.
 */
using Ambervale.AdNetworkSDK;
using Ambervale.AdNetworkSDK.Cache;
using Ambervale.AdNetworkSDK.Connector;
using Ambervale.AdNetworkSDK.Model;
using Ambervale.AdNetworkSDK.Rest;

namespace Quarry.Sdk.Tests.Ads;

/// <summary>How the SDK's own connector deals with unexpected answers.</summary>
public sealed class ConnectorTests : IDisposable
{
    private readonly AdFixture m_fixture = new();
    private readonly Listener m_listener = new();
    private readonly OddServer m_server = new();

    public void Dispose() => m_fixture.Dispose();

    [Fact]
    public void An_answer_to_somebody_else_ends_the_loading()
    {
        Start().Load(AdType.REWARDED, m_listener, null);
        Assert.Equal("REWARDED DATA_PROCESSING_ERROR: The answer belongs to another request", m_listener.Last);
        // Reporting the error isn't enough: the loading must also leave the cache, or it would
        // still count as running.
        Assert.Empty(CacheService.avad.Loadings[AdType.REWARDED]);
    }

    [Fact]
    public void Each_pixel_is_kept_as_often_as_it_failed()
    {
        // The cache must be filled before Start, which sends the kept pixels. Address a failed
        // twice and stays twice, b succeeded and goes, and the empty one isn't kept.
        CacheService.avad.AddDeferredPixels(["https://a", "https://b", "https://a", "https://c", ""]);
        Start();
        Assert.Equal(["https://a", "https://a", "https://c"], CacheService.avad.GetDeferredPixels().m_pixels);
    }

    private AdNetworkConnector Start()
    {
        AdFixture.TakeAnswers();
        var connector = new AdNetworkConnector(new AdNetworkWorkParams("game", false, null, true, true, false, false, "", isSspEnabled: true), m_server, isMeta: false);
        connector.Initialize(m_listener);
        return connector;
    }

    private sealed class OddServer() : RestController(new BaseRestController())
    {
        public override void SendRtbRequest(RtbRequestData data, bool isMeta, bool useSsp, Action<RtbResponse> success, Action<ErrorResponse> error) =>
            success(new RtbResponse { id = "another" });

        public override void SendDeferredPixelsRequest(IReadOnlyList<string> urls, Action<DeferredResponse> done) =>
            done(new DeferredResponse { m_successPixels = ["https://b"], m_errorPixels = ["https://a", "https://a", "https://c"] });
    }
}
