namespace Ambervale.Lodestar.DataModel;

/// <summary>How a game event stands.</summary>
public sealed class GameEventData
{
    public EventState eventState;
    public int lastItems;

    /// <summary>Unix seconds.</summary>
    public long endTime;
}

public enum EventState
{
    NON_ACTIVE = 0,
    STARTING_SOON = 1,
    ACTIVE = 2,
    RESOURCES_ENDED = 3,
}

/// <summary>When an event's banner was last shown in the game and in the hub, in Unix seconds; 0 for never.</summary>
public sealed class EventsBannersShowTime : DataRecord
{
    public long m_hostShowTime;
    public long m_metaShowTime;
}

public sealed class ClickerAnalyticData(int level, int point, string action)
{
    public int m_level = level;
    public int m_point = point;
    public string m_action = action;
}

public sealed class UpdatePasswordWithRefreshCodeCommandData
{
    /// <summary>The digest, never the password itself.</summary>
    public string m_passwordHash = "";
    public int m_code;
}
