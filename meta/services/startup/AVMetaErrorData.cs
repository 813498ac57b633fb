namespace Ambervale.Lodestar;

/// <summary>What went wrong, in a form that can travel to the host game.</summary>
public sealed class AVMetaErrorData(AVMetaErrorType type, string? message)
{
    public AVMetaErrorType errorType { get; } = type;

    public string errorMessage { get; } = message ?? "";

    public override string ToString() => $"Error {errorType}: {errorMessage}";
}

public enum AVMetaErrorType
{
    JSON_PROXY_INITIALISATION_ERROR,
    ADDRESSABLE_ERROR,
    CREATE_UI_ERROR,
    AV_ANALYTICS_INIT_ERROR,
    AV_AD_INIT_ERROR,
    CONFIGS_UPDATE_ERROR,
    LOGIN_ERROR,
    UPDATE_QUEST_ERROR,
    VERSION_MISMATCH,
    CONNECTION_ERROR,
    MEDIATION_INIT_ERROR,
    MAINTENANCE,
}
