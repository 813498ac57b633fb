using Newtonsoft.Json.Linq;

namespace Ambervale.Lodestar.DataModel.Commands;

/// <summary>One call to the hub's servers: where it goes, what it says, and in the end what came of it.</summary>
public abstract class BaseMetaCommand
{
    public const string POST = "POST";
    public const string GET = "GET";

    /// <summary>Nothing else is sent until it has ended.</summary>
    public bool isBlockingCommand { get; set; }

    /// <summary>Whether the server did what it was told.</summary>
    public bool restSuccess { get; set; }

    /// <summary>Whether there was an answer that could be read.</summary>
    public bool commandProcessSuccess { get; set; }

    public ResponseErrorStatus? errorStatus { get; set; }

    /// <summary>What the player is told, when nothing helped.</summary>
    public ErrorType? metaErrorStatus { get; set; }

    public string? errorMessage { get; set; }

    public int retryCount { get; set; }

    /// <summary>Refusals after which the cure was tried; a second one of the same kind is final.</summary>
    public HashSet<ResponseErrorStatus> curedStatuses { get; private set; } = [];

    /// <summary>How often the server asked to come back later.</summary>
    public int busyAnswersCount { get; set; }

    public string? service { get; set; }

    public string method { get; set; } = "";

    public string restMethod { get; set; } = POST;

    /// <summary>The body. The transport adds what the command's <see cref="RequestKeyAttribute"/>s ask for.</summary>
    public Dictionary<string, object?> requestData { get; set; } = [];

    public PlayerResponse? modelUpdates { get; set; }

    public IResponseFactory responseFactory { get; set; } = StaticResponseFactory.m_defaultFactory;

    public long serverTime { get; set; }

    public string? stringResponse { get; set; }

    public Action<BaseMetaCommand>? callback { get; set; }

    /// <summary>Tells a gateway why it is asked instead of another one.</summary>
    public ChangeEntryPoint? changeEntryPoint { get; set; }

    public int changeUrlCount { get; set; }

    public abstract void ApplyResponse(JToken reply);

    public virtual void ApplyUpdates(PlayerResponse? updates) => modelUpdates = updates;

    /// <summary>The queue works on a copy. What belongs to a single exchange stays behind.</summary>
    public virtual BaseMetaCommand Clone()
    {
        var copy = (BaseMetaCommand)MemberwiseClone();
        copy.requestData = new Dictionary<string, object?>(requestData);
        copy.modelUpdates = modelUpdates?.Clone();
        copy.changeEntryPoint = changeEntryPoint?.Clone();
        copy.curedStatuses = [.. curedStatuses];
        copy.serverTime = 0;
        copy.stringResponse = null;
        return copy;
    }
}

public sealed class ChangeEntryPoint : DataRecord
{
    public string? url;
    public string? reason;
    public string? description;
}
