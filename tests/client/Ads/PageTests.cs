using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;
using Quarry.App.Pages;

namespace Quarry.Client.Tests.Ads;

/// <summary>What a bought page can reach on the player's machine, tried out in the real browser.</summary>
public sealed class PageTests : IDisposable
{
    private readonly string m_folder = Directory.CreateTempSubdirectory("player-anna").FullName;

    public void Dispose()
    {
        Browser.Shutdown();
        Directory.Delete(m_folder, recursive: true);
    }

    [Fact]
    public async Task A_page_reads_what_lies_beside_it_and_nothing_else_of_the_players()
    {
        var program = InstalledBrowser.Find();
        Assert.NotNull(program);
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        var port = ((IPEndPoint)listener.LocalEndpoint).Port;
        Directory.CreateDirectory(Path.Combine(m_folder, "page", "deeper"));
        foreach (var file in (string[])["secret.txt", "page/beside.txt", "page/deeper/secret.txt"]) File.WriteAllText(Path.Combine(m_folder, file), "text");
        File.WriteAllBytes(Path.Combine(m_folder, "page", "large.txt"), new byte[1_000_000]);
        var page = Path.Combine(m_folder, "page", "page.html");
        File.WriteAllText(page, $$"""
            <script>
            const rules = document.createElement('script');
            rules.type = 'speculationrules';
            rules.textContent = '{"prefetch":[{"source":"list","urls":["http://127.0.0.1:{{port}}/"],"eagerness":"immediate"}]}';
            document.head.append(rules);
            for (const host of ['127.0.0.1', 'x.localhost', '[::ffff:127.0.0.1]']) new WebSocket(`wss://${host}:{{port}}`);
            const worker = "for (const host of ['127.0.0.1', 'x.localhost']) fetch(`http://${host}:{{port}}`)";
            new SharedWorker(URL.createObjectURL(new Blob([worker])));
            const read = url => fetch(url).then(r => r.text()).then(text => url + ' ' + text, () => url + ' -');
            const urls = ['beside.txt', '../secret.txt', '..%2Fsecret.txt', 'deeper/secret.txt', 'deeper%2Fsecret.txt',
              'file://{{m_folder}}/secret.txt', 'file://{{m_folder}}/page/beside.txt', 'http://127.0.0.1:{{port}}/', 'https://localhost:{{port}}/'];
            (async () => {
              for (const url of urls) adHost.send(await read(url));
              let large = 0;
              for (let i = 0; i < 40; i++) if ((await read('large.txt')).length > 1000000) large++;
              adHost.send(`Read ${large} large files`);
              adHost.send('x'.repeat(1000000));
              adHost.send('I am at ' + location.href);
              adHost.send('end');
            })();
            </script>
            """);
        var heard = new ConcurrentQueue<string>();
        using (var open = await BrowserPage.Open(program, "file:" + page))
        {
            open.MessageReceived += heard.Enqueue;
            await open.Load("file:" + page);
            for (var i = 0; i < 300 && !heard.Contains("end"); i++) await Task.Delay(100);
        }
        Assert.Contains("end", heard);
        Assert.Equal(["beside.txt text"], heard.Where(h => h.EndsWith(" text", StringComparison.Ordinal)));
        Assert.DoesNotContain(heard, h => h.Length > 10_000);
        // The game holds each in its memory, and a page could ask for its own again and again.
        Assert.Contains("Read 16 large files", heard);
        Assert.DoesNotContain("anna", heard.Single(h => h.StartsWith("I am at", StringComparison.Ordinal)), StringComparison.Ordinal);
        Assert.False(listener.Pending());
    }

    /// <summary>They would be there for as long as an advertisement waits for its turn.</summary>
    [Theory]
    [InlineData("console.log('x'.repeat(30000000))")]
    [InlineData("window.kept = new Uint8Array(1200000000).fill(1)")]
    [InlineData("new SharedWorker(URL.createObjectURL(new Blob(['for (;;);'])))")]
    public async Task An_unseen_page_that_takes_much_memory_or_the_processor_is_closed(string script)
    {
        var page = Path.Combine(m_folder, "page.html");
        File.WriteAllText(page, "");
        var (begun, gone) = (new TaskCompletionSource(), new TaskCompletionSource());
        using var open = await BrowserPage.Open(InstalledBrowser.Find()!, "file:" + page);
        open.MessageReceived += _ => begun.TrySetResult();
        open.Gone += () => gone.TrySetResult();
        await open.Load("file:" + page);
        open.Run($"setTimeout(() => {{ {script}; adHost.send('begun'); }})");
        // If the page stood still before its script began, it would take nothing, and never be closed.
        await Task.WhenAny(begun.Task, gone.Task).WaitAsync(TimeSpan.FromMinutes(1));
        open.Freeze(true);
        // On a busy machine, even a greedy page gets little of the processor.
        await gone.Task.WaitAsync(TimeSpan.FromMinutes(3));
    }

    [Theory]
    [InlineData("93.184.216.34", true)]
    [InlineData("2606:2800:220:1::1", true)]
    [InlineData("127.3.2.1", false)]
    [InlineData("::ffff:10.0.0.7", false)]
    [InlineData("172.31.0.1", false)]
    [InlineData("172.32.0.1", true)]
    [InlineData("192.168.1.1", false)]
    [InlineData("169.254.169.254", false)]
    [InlineData("::1", false)]
    [InlineData("fd00::1", false)]
    [InlineData("fe80::1", false)]
    public void Pages_reach_the_internet_but_no_other_machine_of_the_house(string address, bool isPublic) =>
        Assert.Equal(isPublic, WebGate.IsPublic(IPAddress.Parse(address)));
}
