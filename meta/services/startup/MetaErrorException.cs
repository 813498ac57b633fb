namespace Ambervale.Lodestar;

/// <summary>Carries an error of the hub up to whoever reports it.</summary>
public sealed class MetaErrorException(AVMetaErrorData error) : Exception(error.errorMessage)
{
    public MetaErrorException(AVMetaErrorType type, string? message) : this(new AVMetaErrorData(type, message)) { }

    public AVMetaErrorData error { get; } = error;
}
