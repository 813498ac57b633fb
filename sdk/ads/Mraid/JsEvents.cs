namespace Ambervale.AdNetworkSDK.Mraid;

/// <summary>Something that a page asks of its container.</summary>
public class JsEvent
{
    public string m_eventType = "";
}

public sealed class JsBoolEvent : JsEvent
{
    public bool m_value;
}

public sealed class JsUriEvent : JsEvent
{
    public string m_uri = "";
}

/// <summary>In pixels, from the lower left corner of the screen.</summary>
public sealed class JsResizeProperties : JsEvent
{
    public int m_width;
    public int m_height;
    public int m_offsetX;
    public int m_offsetY;
    public string m_customClosePosition = "";
    public bool m_allowOffscreen;
}

public sealed class JsExpandProperties : JsEvent
{
    public int m_width;
    public int m_height;
    public bool m_isModal;
    public bool m_isUseCustomClose;
}

public sealed class JsOrientationProperties : JsEvent
{
    public bool m_allowOrientationChange = true;
    public string m_forceOrientation = MraidOrientations.NONE;
}
