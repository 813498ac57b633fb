namespace Quarry.Services.Hub;

/// <summary>What a client does about a refused call.</summary>
public enum RefusalStatus
{
    Reinitialize,
    Unauthorized,
    Retry,
    ManifestExpired,
    VersionMismatch,
    Redirect,
}

/// <summary>The call can't be carried out; nothing of it is kept.</summary>
internal sealed class Refusal(string error, RefusalStatus? status = null) : Exception(error)
{
    public const string OldModel = "MODEL_VERSION_MISSMATCH";
    public const string NoAccount = "DOCUMENT_WAS_DELETED";
    public const string TooManyTries = "TOO_MANY_TRIES";

    public RefusalStatus? Status => status;
}
