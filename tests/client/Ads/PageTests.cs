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
        var page = Path.Combine(m_folder, "page", "page.html");
        File.WriteAllText(page, $$"""
            <script>
            const rules = document.createElement('script');
            rules.type = 'speculationrules';
            rules.textContent = '{"prefetch":[{"source":"list","urls":["http://127.0.0.1:{{port}}/"],"eagerness":"immediate"}]}';
            document.head.append(rules);
            new WebSocket('wss://127.0.0.1:{{port}}');
            const read = url => fetch(url).then(r => r.text()).then(text => url + ' ' + text, () => url + ' -');
            const urls = ['beside.txt', '../secret.txt', '..%2Fsecret.txt', 'deeper/secret.txt', 'deeper%2Fsecret.txt',
              'file://{{m_folder}}/secret.txt', 'file://{{m_folder}}/page/beside.txt', 'http://127.0.0.1:{{port}}/', 'https://localhost:{{port}}/'];
            (async () => {
              for (const url of urls) adHost.send(await read(url));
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
        Assert.DoesNotContain("anna", heard.Single(h => h.StartsWith("I am at", StringComparison.Ordinal)), StringComparison.Ordinal);
        Assert.False(listener.Pending());
    }
}
