using Quarry.Engine;

namespace Ambervale.AdNetworkSDK.Mraid;

/// <summary>The conversation with the page: what it is told, and what it asks for.</summary>
public sealed partial class MraidController
{
    /// <summary>How long a page may take to ask for what the player's click was meant for.</summary>
    private const float SecondsAfterClick = 2;

    private JsOrientationProperties m_orientationProperties = new();
    private JsExpandProperties? m_expandProperties;
    private JsResizeProperties? m_resizeProperties;
    private ScreenOrientation? m_shownOrientation;
    private double m_mayAskUntil;

    private bool IsEnlarged =>
        m_webViewComponents.Count > 0 || m_currentWebViewComponent is { CurrentState: MraidStates.RESIZED or MraidStates.EXPANDED };

    /// <summary>The page's place and size until it asks for others.</summary>
    private JsResizeProperties Home =>
        IsBanner ? Place(m_position, (int)Screen.Width, (int)Screen.Height) : new JsResizeProperties { m_width = Width, m_height = Height };

    /// <summary>Does what a page asks for. Forbidden and senseless requests are ignored.</summary>
    internal void ExecuteEvent(string name, string message)
    {
        if (name is "open" or "expand" or "storePicture" && !IsWanted(Json.Read<JsUriEvent>(message).m_uri)) return;
        switch (name)
        {
            case "close":
                CloseView();
                break;
            case "unload":
                Unload();
                break;
            case "open":
                Application.OpenUrl(Json.Read<JsUriEvent>(message).m_uri);
                break;
            case "expand":
                Expand(Json.Read<JsUriEvent>(message).m_uri);
                break;
            case "resize":
                m_resizeProperties = Json.Read<JsResizeProperties>(message);
                Resize();
                m_currentWebViewComponent?.ChangeState(MraidStates.RESIZED);
                break;
            case "setExpandProperties":
                m_expandProperties = Json.Read<JsExpandProperties>(message);
                break;
            case "setOrientationProperties":
                m_orientationProperties = Json.Read<JsOrientationProperties>(message);
                if (IsVisible) TurnScreen();
                break;
            case "rewardReceived":
                m_rewardReceived = Json.Read<JsBoolEvent>(message).m_value;
                break;
            case "contentLoaded":
                OnContentLoaded(Json.Read<JsBoolEvent>(message).m_value);
                break;
            case "storePicture":
                // On another thread, since a picture can be made so that reading it takes seconds.
                m_restController.SendImageRequest(Json.Read<JsUriEvent>(message).m_uri,
                    picture => Task.Run(() => PictureGallery.Save(picture.m_bytes)).Forget(this), static _ => { });
                break;
        }
    }

    internal void OnClicked() => m_mayAskUntil = Time.RealNow + SecondsAfterClick;

    /// <summary>
    /// Each click lets the page open one address or store one picture, so that no page can fill the player's browser or disk.
    /// </summary>
    private bool IsWanted(string url)
    {
        if (!IsVisible || Time.RealNow > m_mayAskUntil || url.Length > 0 && !WebAddress.IsPublic(url)) return false;
        m_mayAskUntil = 0;
        return true;
    }

    private void Introduce(bool isVisible)
    {
        m_currentWebViewComponent?.ChangeState(MraidStates.DEFAULT);
        m_expandProperties ??= new JsExpandProperties { m_width = Width, m_height = Height, m_isUseCustomClose = IsBanner };
        Send(MraidEvents.PlacementType(MraidPlacementTypes.INTERSTITIAL));
        Send(MraidEvents.Supports);
        SendOrientation();
        Send(MraidEvents.CurrentPosition(0, 0, Width, Height));
        Send(MraidEvents.DefaultPosition(0, 0, Width, Height));
        Send(MraidEvents.Expand(m_expandProperties));
        Send(MraidEvents.MaxSize((int)Screen.Width, (int)Screen.Height));
        Send(MraidEvents.ScreenSize((int)Screen.Width, (int)Screen.Height));
        Send(MraidEvents.Viewable(isVisible));
        Send(MraidEvents.Rewarded(AdType == AdType.REWARDED));
        StaticCoroutine.StartCoroutine(GeolocationPicker.PickGeolocationCoroutine(
            geo => Send(MraidEvents.Geolocation(geo, (Time.UtcNow - DateTime.UnixEpoch).TotalSeconds - geo.lastFix)), static _ => { }));
    }

    private void TurnScreen()
    {
        if (m_orientationProperties.m_allowOrientationChange) return;
        Screen.Orientation = m_orientationProperties.m_forceOrientation == MraidOrientations.LANDSCAPE
            ? ScreenOrientation.Landscape
            : ScreenOrientation.Portrait;
    }

    private void SendOrientation()
    {
        m_shownOrientation = Screen.Orientation;
        var orientation = Screen.Orientation == ScreenOrientation.Portrait ? MraidOrientations.PORTRAIT : MraidOrientations.LANDSCAPE;
        Send(MraidEvents.Orientation(orientation, !m_orientationProperties.m_allowOrientationChange));
    }

    /// <summary>
    /// Closes the view in front, or brings the page back to its usual size. The advertisement goes on: pages end it by "unload".
    /// </summary>
    private void CloseView()
    {
        if (m_webViewComponents.TryPop(out var below))
        {
            m_currentWebViewComponent?.Close();
            m_currentWebViewComponent = below;
            below.Show(true);
        }
        if (m_currentWebViewComponent is not { CurrentState: MraidStates.RESIZED or MraidStates.EXPANDED } front) return;
        front.ChangeState(MraidStates.DEFAULT);
        ResizeTo(Home);
    }

    /// <param name="url">What to show in the larger view; empty for the same page.</param>
    private void Expand(string url)
    {
        if (m_currentWebViewComponent is not { } front || m_expandProperties is not { } size) return;
        front.ChangeState(MraidStates.EXPANDED);
        if (url.Length == 0)
        {
            ResizeTo(new JsResizeProperties { m_width = size.m_width, m_height = size.m_height });
            return;
        }
        front.Show(false);
        m_webViewComponents.Push(front);
        OpenView(url, size.m_width, size.m_height, isVisible: true);
    }

    private void ResizeTo(JsResizeProperties place)
    {
        m_resizeProperties = place;
        Resize();
    }

    private void Resize()
    {
        if (m_resizeProperties is not { } to) return;
        (to.m_width, to.m_height) = (Math.Min(to.m_width, (int)Screen.Width), Math.Min(to.m_height, (int)Screen.Height));
        m_currentWebViewComponent?.Resize(to);
        Send(MraidEvents.CurrentPosition(to.m_offsetX, to.m_offsetY, to.m_width, to.m_height));
    }
}
