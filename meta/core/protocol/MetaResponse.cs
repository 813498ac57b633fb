namespace Ambervale.Lodestar.DataModel;

/// <summary>What every reply of the gateway says, whatever was asked.</summary>
public abstract class BaseResponse
{
    public string? url;

    /// <summary>Whether the server did what it was told.</summary>
    public bool success;
    public ResponseErrorStatus? status;
    public string? error;
    public long serverTime;
}

public sealed class MetaResponse<TResponse> : BaseResponse
{
    public TResponse? data;

    /// <summary>What the call changed of the player.</summary>
    public PlayerResponse? updates;
}

/// <summary>What a server's reply carries for its command.</summary>
public abstract class BaseCommandResponse : DataRecord;

/// <summary>What the server wants done before it is asked again.</summary>
public enum ResponseErrorStatus
{
    REINITIALIZE = 0,
    UNAUTHORIZED = 1,
    RETRY = 2,
    MANIFEST_EXPIRED = 3,
    VERSION_MISMATCH = 4,
    REDIRECT = 5,
}

/// <summary>Comes with <see cref="ResponseErrorStatus.REDIRECT"/>.</summary>
public sealed class RedirectResponse : DataRecord
{
    public List<string>? entryPointUrls;
}
