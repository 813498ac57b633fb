using System.Net;
using Quarry.Engine.Net;
using Quarry.Services;
using Xunit;

namespace Quarry.Online.Tests;

public sealed class HttpTests : IDisposable
{
    private const string Catalog = "https://media.quarry.test/qry4/prod/Android/1_0_0/catalog_default.json";

    private readonly ServicesFixture m_services = new();

    public HttpTests() => File.WriteAllText(Path.Combine(m_services.MediaPath, "catalog_default.json"), "{\"keys\":[]}");

    public void Dispose() => m_services.Dispose();

    [Theory]
    [InlineData("", HttpResult.Success, HttpStatusCode.OK, "{\"keys\":[]}")]
    [InlineData("refuse", HttpResult.ProtocolError, HttpStatusCode.ServiceUnavailable, "")]
    [InlineData("maintenance", HttpResult.ProtocolError, HttpStatusCode.ServiceUnavailable, "maintenance")]
    [InlineData("cut", HttpResult.ConnectionError, HttpStatusCode.OK, "")]
    [InlineData("delay=30", HttpResult.ConnectionError, (HttpStatusCode)0, "")]
    [InlineData("wrong-size", HttpResult.Success, HttpStatusCode.OK, "{\"keys\":")]
    [InlineData("bytes-per-second=100", HttpResult.Success, HttpStatusCode.OK, "{\"keys\":[]}")]
    public void Tells_results_apart(string fault, HttpResult result, HttpStatusCode status, string text)
    {
        m_services.Services.SetFault("media.quarry.test", Fault.Parse(fault));

        using var request = ServicesFixture.Run(() => HttpRequest.Get(Catalog, timeoutSeconds: 1).SendAsync());

        Assert.Equal((result, status, text), (request.Result, request.Status, request.Text));
        Assert.Equal(result == HttpResult.Success, request.Error == "");
        using var other = HttpRequest.Get(Catalog.Replace("media.", "media-fallback.")).SendBlocking();
        Assert.Equal("{\"keys\":[]}", other.Text);
    }

    [Theory]
    [InlineData("https://media.quarry.test/missing.bundle", HttpResult.ProtocolError)]
    [InlineData("https://media.quarry.test/..%2fservices.db", HttpResult.ProtocolError)]
    [InlineData("http://127.0.0.1:1/nobody", HttpResult.ConnectionError)]
    [InlineData("no address", HttpResult.ConnectionError)]
    public void Failures_are_results(string url, HttpResult result)
    {
        using var request = HttpRequest.Get(url);
        request.Start();
        Assert.True(SpinWait.SpinUntil(() => request.IsDone, 5000));
        Assert.Equal(result, request.Result);
        Assert.NotEqual("", request.Error);
    }

    [Fact]
    public void A_cancelled_request_ends_at_once()
    {
        m_services.Services.SetFault("media", Fault.Parse("delay=30"));
        using var stop = new CancellationTokenSource(50);
        Assert.ThrowsAny<OperationCanceledException>(() => ServicesFixture.Run(() => HttpRequest.Get(Catalog).SendAsync(stop.Token)));
    }
}
