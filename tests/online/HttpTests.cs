/*
 * Tests the HTTP client, `Http` and `HttpRequest`, against servers on the same machine. Most tests
 * talk to those of a `ServicesFixture`, which can be told to misbehave by `SetFault`; two use a
 * bare `TcpListener`, where the test itself decides what is answered and when. A failure is
 * expected as a reply with an outcome and an error text, while a cancellation is expected as an
 * exception. Asynchronous calls go through `ServicesFixture.Run`, which adopts the main thread and
 * runs frames until the task ends.
 */
using System.IO.Compression;
using System.Net;
using System.Net.Sockets;
using System.Text;
using Quarry.Engine;
using Quarry.Engine.Net;
using Quarry.Services;
using Xunit;

namespace Quarry.Online.Tests;

public sealed class HttpTests : IDisposable
{
    /// <summary>
    /// The fixture maps the services' hosts to its own address. The answer to this path is the text
    /// that the constructor writes to catalog.json, although the names differ.
    /// </summary>
    private const string Catalog = "https://media.quarry.test/qry4/prod/Android/1_0_0/catalog_default.json";

    private readonly ServicesFixture m_services = new();

    public HttpTests() => File.WriteAllText(Path.Combine(m_services.MediaPath, "catalog.json"), "{\"keys\":[]}");

    public void Dispose() => m_services.Dispose();

    [Theory]
    [InlineData("", HttpOutcome.Success, 200, "{\"keys\":[]}")]
    [InlineData("refuse", HttpOutcome.ProtocolError, 503, "")]
    [InlineData("maintenance", HttpOutcome.ProtocolError, 503, "maintenance")]
    [InlineData("cut", HttpOutcome.ConnectionError, 0, "")]
    [InlineData("delay=30", HttpOutcome.ConnectionError, 0, "")]
    [InlineData("wrong-size", HttpOutcome.Success, 200, "{\"keys\":")]
    [InlineData("bytes-per-second=100", HttpOutcome.Success, 200, "{\"keys\":[]}")]
    public void Tells_results_apart(string fault, HttpOutcome outcome, int status, string text)
    {
        // The fault is set for this host alone. That is why the last assertion can still get the
        // same catalog whole from media-fallback while the fault lasts.
        m_services.Services.SetFault("media.quarry.test", Fault.Parse(fault));

        // Only silence ends by the limit. On a busy machine, a real answer may take a second.
        var reply = ServicesFixture.Run(() => Http.Get(Catalog, seconds: fault == "delay=30" ? 1 : 20));

        Assert.Equal((outcome, status, text), (reply.Outcome, reply.Status, reply.Text));
        Assert.Equal(reply.IsSuccess, reply.Error == "");
        Assert.Equal("{\"keys\":[]}", Http.GetBlocking(Catalog.Replace("media.", "media-fallback.")).Text);
    }

    [Theory]
    [InlineData("https://media.quarry.test/missing.bundle", HttpOutcome.ProtocolError)]
    [InlineData("https://media.quarry.test/..%2fservices.db", HttpOutcome.ProtocolError)]
    [InlineData("http://127.0.0.1:1/nobody", HttpOutcome.ConnectionError)]
    [InlineData("no address", HttpOutcome.ConnectionError)]
    public void Failures_are_results_that_can_be_polled(string url, HttpOutcome outcome)
    {
        using var request = new HttpRequest(HttpMethod.Get, url);
        ServicesFixture.Run(() =>
        {
            // Started inside `Run`, after it has adopted the main thread. `Reply` is read once
            // `IsDone` is true.
            request.Start();
            return Wait.Until(() => request.IsDone);
        });
        Assert.Equal(outcome, request.Reply!.Outcome);
        Assert.NotEqual("", request.Reply.Error);
    }

    /// <summary>
    /// A request counts as background work from its start. Otherwise game time would run ahead on a slow machine, and time-outs
    /// would fire at once.
    /// </summary>
    [Fact]
    public void A_request_is_open_from_its_start()
    {
        // The listener accepts nobody, so no answer can end the request before the assertion
        // looks.
        using var server = new TcpListener(IPAddress.Loopback, 0);
        server.Start();
        using var request = new HttpRequest(HttpMethod.Get, "http://" + server.LocalEndpoint);
        request.Start();
        Assert.True(BackgroundWork.IsPending);
    }

    [Fact]
    public void However_fast_the_answer_the_caller_goes_on_first()
    {
        MainThread.Adopt();
        // The first fails without any network and the second has nearly nothing to do, so both
        // could be over at once. No frame runs before the check, and until then neither may be
        // complete.
        Task[] answers = [Http.Get("no address"), Tasks.OnWorker(() => 1)];
        Assert.All(answers, a => Assert.False(a.IsCompleted));
        ServicesFixture.Run(() => Task.WhenAll(answers));
    }

    /// <summary>100 MB of zeros are sent as 100 KB.</summary>
    [Fact]
    public void An_answer_that_unfolds_too_far_is_given_up()
    {
        using var packed = new MemoryStream();
        // The packer must be disposed before `packed` is read, since gzip writes its last bytes
        // then; `leaveOpen` keeps the stream usable.
        using (var packer = new GZipStream(packed, CompressionLevel.Fastest, leaveOpen: true)) packer.Write(new byte[100 << 20]);
        using var server = new TcpListener(IPAddress.Loopback, 0);
        server.Start();
        var answering = Task.Run(async () =>
        {
            using var client = await server.AcceptTcpClientAsync();
            _ = await client.GetStream().ReadAsync(new byte[1000]);
            // The length is the packed one, so the headers don't tell how large the body becomes.
            await client.GetStream().WriteAsync(Encoding.ASCII.GetBytes($"HTTP/1.1 200 OK\r\nContent-Encoding: gzip\r\nContent-Length: {packed.Length}\r\n\r\n"));
            await client.GetStream().WriteAsync(packed.ToArray());
        });
        // Without a limit of time: a busy machine takes long to unfold so much.
        var reply = Http.GetBlocking($"http://{server.LocalEndpoint}/", seconds: 0);
        Assert.Equal((HttpOutcome.DataError, 0), (reply.Outcome, reply.Body.Length));
    }

    [Fact]
    public void A_cancelled_request_ends_at_once()
    {
        m_services.Services.SetFault("media", Fault.Parse("delay=30"));
        // The token fires after 50 ms, long before the 30 seconds of the delay are over.
        using var stop = new CancellationTokenSource(50);
        Assert.ThrowsAny<OperationCanceledException>(() => ServicesFixture.Run(() => Http.Get(Catalog, token: stop.Token)));
    }
}
