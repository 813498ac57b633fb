namespace Ambervale.AdNetworkSDK.Mraid;

/// <summary>A view that lies over the game and shows a web page. All calls come and go on the main thread.</summary>
public interface IWebView
{
    /// <summary>The page says something, in JSON.</summary>
    event Action<string>? MessageReceived;

    event Action? PageLoaded;

    event Action? Failed;

    /// <summary>The player has pressed the page and let go.</summary>
    event Action? Clicked;

    bool IsVisible { get; set; }

    /// <summary>Distances from the edges of the screen, in its pixels.</summary>
    void SetMargins(int left, int top, int right, int bottom);

    void LoadUrl(string url);

    void LoadHtml(string html);

    void Run(string script);

    void Close();
}

/// <summary>Where web views come from. Desktop systems bring none, so pages can't be loaded there.</summary>
public static class WebViews
{
    public static Func<IWebView>? Create { get; set; }
}
