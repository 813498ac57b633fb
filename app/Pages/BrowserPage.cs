using PuppeteerSharp;
using Quarry.Engine;
using Quarry.Engine.Drawing;

namespace Quarry.App.Pages;

/// <summary>
/// One page within the browser: its pictures and messages come out, scripts and what the player does go in. Works beside the
/// game, so its events come on any thread.
/// </summary>
internal sealed class BrowserPage : IDisposable
{
    /// <summary>A page that says nothing for so long is dead.</summary>
    private const int Patience = 10_000;

    private const int SecondsBetweenLooks = 3;

    /// <summary>What a page may still do in all while it stands still. Its share of a busy processor would say little.</summary>
    private const int SecondsOfWork = 5;

    /// <summary>Not counted: each look makes even a quiet page work a little.</summary>
    private const double SecondsForLook = 0.05;

    /// <summary>Characters. What pages have to say is short; whoever sends more wants to fill the game's memory, and is closed.</summary>
    private const int LongestMessage = 10_000;

    private readonly IBrowserContext m_context;
    private readonly IPage m_page;
    private readonly PageRequests m_requests;
    private byte[]? m_newest;
    private Picture? m_spare;
    private volatile bool m_isFrozen;

    private BrowserPage(IBrowserContext context, IPage page, PageRequests requests) =>
        (m_context, m_page, m_requests) = (context, page, requests);

    public event Action<string>? MessageReceived;

    public event Action<Picture>? Drawn;

    /// <summary>The browser has ended or stopped answering, or the page is hostile.</summary>
    public event Action? Gone;

    /// <param name="address">Of a file or of the web, or the page itself.</param>
    public static async Task<BrowserPage> Open(string program, string address)
    {
        var context = await Browser.Open(program);
        try
        {
            var page = new BrowserPage(context, await context.NewPageAsync(), new PageRequests(address));
            await page.Prepare();
            return page;
        }
        catch
        {
            await Browser.Close(context);
            throw;
        }
    }

    public async Task Load(string address)
    {
        var navigation = new NavigationOptions { Timeout = Patience };
        if (m_requests.Start is { } start) await m_page.GoToAsync(start, navigation);
        else await m_page.SetContentAsync(address, new SetContentOptions { Timeout = Patience });
        Watch().Forget(this);
    }

    /// <param name="width">In the page's own units.</param>
    /// <param name="scale">Pixels of the window for each of them.</param>
    public void Resize(int width, int height, float scale, bool isShown)
    {
        Send("Emulation.setDeviceMetricsOverride", new { width, height, deviceScaleFactor = scale, mobile = false });
        Send("Page.stopScreencast");
        if (!isShown) return;
        Send("Page.startScreencast", new
        {
            format = "jpeg",
            quality = 85,
            maxWidth = (int)(width * scale),
            maxHeight = (int)(height * scale),
            // Without a graphics card, game and browser share the processor, so the browser sends only every third picture.
            everyNthFrame = Gpu.Current.Facts.DrawsOnProcessor ? 3 : 1,
        });
    }

    /// <summary>
    /// Lets the page stand still or go on. Standing still, it takes no processor time: its scripts wait, and if it works in another way,
    /// it is closed.
    /// </summary>
    public void Freeze(bool isFrozen)
    {
        m_isFrozen = isFrozen;
        // The browser refuses to freeze a page that has the focus, and draws no page again that was frozen until it has the focus.
        if (isFrozen) Send("Emulation.setFocusEmulationEnabled", new { enabled = false });
        Send("Page.setWebLifecycleState", new { state = isFrozen ? "frozen" : "active" });
        if (!isFrozen) Send("Emulation.setFocusEmulationEnabled", new { enabled = true });
    }

    /// <summary>Hands a shown picture back, so that its memory is used for the next one.</summary>
    public void TakeBack(Picture picture) => m_spare = picture;

    public void Run(string script) => Send("Runtime.evaluate", new { expression = script });

    /// <param name="kind">"mousePressed", "mouseReleased", "mouseMoved" or "mouseWheel".</param>
    public void Point(string kind, float x, float y, bool isHeld, float wheel = 0) => Send("Input.dispatchMouseEvent", new
    {
        type = kind,
        x,
        y,
        button = kind == "mouseMoved" && !isHeld || kind == "mouseWheel" ? "none" : "left",
        buttons = isHeld ? 1 : 0,
        clickCount = kind is "mousePressed" or "mouseReleased" ? 1 : 0,
        deltaX = 0,
        deltaY = wheel,
    });

    public void Press(PageKey key, bool isDown) => Send("Input.dispatchKeyEvent", new
    {
        type = isDown ? "rawKeyDown" : "keyUp",
        key = key.Name,
        code = key.Code,
        windowsVirtualKeyCode = key.Number,
    });

    public void Type(string text) => Send("Input.insertText", new { text });

    public void Dispose()
    {
        (MessageReceived, Drawn, Gone) = (null, null, null);
        Browser.Close(m_context).Forget(this);
    }

    private async Task Prepare()
    {
        m_page.Client.MessageReceived += OnBrowserMessage;
        m_page.Close += (_, _) => Gone?.Invoke();
        m_page.Error += (_, _) => Gone?.Invoke();
        m_page.Client.Disconnected += (_, _) => Gone?.Invoke();
        await m_page.Client.SendAsync("Browser.setDownloadBehavior", new { behavior = "deny", browserContextId = m_context.Id });
        await m_page.ExposeFunctionAsync<string, bool>("tellGame", message =>
        {
            if (message.Length <= LongestMessage) MessageReceived?.Invoke(message);
            else Gone?.Invoke();
            return true;
        });
        await m_page.EvaluateExpressionOnNewDocumentAsync("window.adHost = { send: message => tellGame(message) };");
        await m_page.SetRequestInterceptionAsync(true);
        m_page.Request += (_, e) => Try(() => m_requests.Answer(e.Request)).Forget(this);
    }

    private void OnBrowserMessage(object? sender, MessageEventArgs e)
    {
        if (e.MessageID != "Page.screencastFrame") return;
        // The browser sends the next picture only after this one was confirmed.
        Send("Page.screencastFrameAck", new { sessionId = e.MessageData.GetProperty("sessionId").GetInt32() });
        var isUnpacking = Interlocked.Exchange(ref m_newest, e.MessageData.GetProperty("data").GetBytesFromBase64()) != null;
        if (!isUnpacking) Task.Run(Unpack).Forget(this);
    }

    /// <summary>Unpacks the newest picture. On a slow machine, those that came before it are skipped.</summary>
    private void Unpack()
    {
        var spare = Interlocked.Exchange(ref m_spare, null);
        if (Picture.Decode(Interlocked.Exchange(ref m_newest, null), spare) is { } picture) Drawn?.Invoke(picture);
    }

    /// <summary>
    /// Looks after the page now and then. It can hang without the browser noticing, and some of its work goes on while it stands still.
    /// </summary>
    private async Task Watch()
    {
        try
        {
            double? before = null;
            while (Gone != null)
            {
                await m_page.EvaluateExpressionAsync("1").WaitAsync(TimeSpan.FromMilliseconds(Patience)).ConfigureAwait(false);
                var worked = await GetSecondsWorked().ConfigureAwait(false);
                before = m_isFrozen ? Math.Min(worked, (before ?? worked) + SecondsForLook) : null;
                if (worked - before > SecondsOfWork) break;
                await Task.Delay(SecondsBetweenLooks * 1000).ConfigureAwait(false);
            }
        }
        catch (Exception)
        {
            // It doesn't answer, or the browser has ended.
        }
        Gone?.Invoke();
    }

    /// <summary>Processor time that the page has taken so far, on all threads.</summary>
    private async Task<double> GetSecondsWorked()
    {
        var reply = await m_page.Client.SendAsync("Performance.getMetrics").ConfigureAwait(false);
        return reply!.Value.GetProperty("metrics").EnumerateArray().Single(m => m.GetProperty("name").ValueEquals("ProcessTime"))
            .GetProperty("value").GetDouble();
    }

    private void Send(string command, object? arguments = null) => Try(() => m_page.Client.SendAsync(command, arguments)).Forget(this);

    /// <summary>Ignores errors of calls to a browser that is ending: <see cref="Gone"/> tells the page's owner.</summary>
    private static async Task Try(Func<Task> work)
    {
        try
        {
            await work().ConfigureAwait(false);
        }
        catch (Exception e)
        {
            EngineLog.Info("The browser refuses: " + e.Message);
        }
    }
}
