namespace Ambervale.Lodestar.Services;

/// <summary>The notices that can be shown without the hub.</summary>
public static class InitErrorNoticeConstants
{
    public const string MAINTENANCE_NOTICE = "maintenance_notice";
    public const string SUPPORT_NOTICE = "support_notice";

    /// <summary>Chooses the notice for an error. During maintenance, none that leads to support.</summary>
    public static string For(AVMetaErrorData error) => error.errorType == AVMetaErrorType.MAINTENANCE ? MAINTENANCE_NOTICE : SUPPORT_NOTICE;
}
