namespace Quarry.Engine.Net;

public enum HttpResult
{
    Pending,

    /// <summary>A reply with a status below 400; 204 counts too.</summary>
    Success,

    /// <summary>No complete reply: host away, connection lost, time over, cancelled.</summary>
    ConnectionError,

    /// <summary>A reply with status 400 or above.</summary>
    ProtocolError,

    /// <summary>A complete reply whose body can't be unpacked.</summary>
    DataError,
}
