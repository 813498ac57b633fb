using Newtonsoft.Json;
using Quarry.Engine;

namespace Ambervale.AdNetworkSDK.Mraid;

/// <summary>One web page on the screen, and the state that the page was told it is in.</summary>
internal sealed class WebViewComponent(MraidController owner)
{
    private IWebView? m_webView;
    private bool m_loaded;

    public string CurrentState { get; private set; } = MraidStates.LOADING;

    public bool IsVisible => m_webView is { IsVisible: true };

    /// <summary>Opens a page in the lower left corner.</summary>
    /// <param name="url">An address, or the page itself.</param>
    public void CreateWebView(string url, int width, int height, bool isVisible)
    {
        m_webView = WebViews.Create?.Invoke();
        if (m_webView == null)
        {
            owner.OnWebViewError();
            return;
        }
        m_webView.MessageReceived += Hear;
        m_webView.Failed += owner.OnWebViewError;
        m_webView.Clicked += owner.OnClicked;
        m_webView.PageLoaded += OnPageLoaded;
        var screen = Screen.Size;
        m_webView.SetMargins(0, (int)screen.Y - Math.Min(height, (int)screen.Y), (int)screen.X - Math.Min(width, (int)screen.X), 0);
        m_webView.IsVisible = isVisible;
        if (url.StartsWith("http", StringComparison.Ordinal) || url.StartsWith("file", StringComparison.Ordinal)) m_webView.LoadUrl(url);
        else m_webView.LoadHtml(url);
    }

    public void Show(bool isVisible) => m_webView!.IsVisible = isVisible;

    public void Resize(JsResizeProperties to) => m_webView?.SetMargins(
        to.m_offsetX, (int)Screen.Height - to.m_offsetY - to.m_height, (int)Screen.Width - to.m_offsetX - to.m_width, to.m_offsetY);

    public void ChangeState(string state)
    {
        CurrentState = state;
        Send(MraidEvents.State(state));
    }

    public void Send(string script) => m_webView?.Run(script);

    public void Close() => m_webView?.Close();

    private void Hear(string message)
    {
        try
        {
            owner.ExecuteEvent(Json.Read<JsEvent>(message).m_eventType, message);
        }
        catch (JsonException)
        {
            // Pages may send anything. What isn't JSON is no request.
        }
    }

    private void OnPageLoaded()
    {
        if (m_loaded) return;
        m_loaded = true;
        owner.OnPageLoaded(IsVisible);
    }
}
