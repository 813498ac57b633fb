namespace Ambervale.Lodestar.Services;

/// <summary>The notices that can be shown without the hub.</summary>
public static class InitErrorNoticeConstants
{
    public const string MAINTENANCE_NOTICE = "maintenance_notice";
    public const string SUPPORT_NOTICE = "support_notice";

    /// <summary>Nobody needs support while the servers are being worked on.</summary>
    public static string For(AVMetaErrorData error) => error.errorType == AVMetaErrorType.MAINTENANCE ? MAINTENANCE_NOTICE : SUPPORT_NOTICE;
}
