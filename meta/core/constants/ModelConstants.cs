namespace Ambervale.Lodestar.Constants;

public static class ModelConstants
{
    public const string DEFAULT_SUPPORT_MAIL = "support@quarry.test";
    public const int META_CANVAS_SORTING_LAYER = 950;
}

/// <summary>Where and how often the hub sends its analytics events.</summary>
public static class DmpConstants
{
    public const string API_URI = "https://analytics.quarry.test/events";
    public const uint MAX_EVENTS_COUNT_TO_SEND = 10;
    public const uint SEND_EVENTS_TIMEOUT_IN_SEC = 600;
    public const bool REGISTER_APP_PAUSE = true;
}

/// <summary>In units of the virtual screen.</summary>
public static class TooltipConstants
{
    public const float m_screenOffsetHorizontal = 36;
    public const float m_arrowPaddings = 30;
    public const float m_textPaddingVertical = 15;
    public const float m_textPaddingHorizontal = 30;
}
