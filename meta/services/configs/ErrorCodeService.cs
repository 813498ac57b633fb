using System.Diagnostics.CodeAnalysis;
using Ambervale.Lodestar.Services.Logger;

namespace Ambervale.Lodestar.Services;

public interface IErrorCodeService
{
    /// <summary>The text for players that belongs to a server's error code.</summary>
    bool TryGetErrorLocaleByErrorCode(string errorCode, [NotNullWhen(true)] out string? locale);
}

/// <summary>Asks the config anew each time, since it may come or change while the hub runs.</summary>
public sealed class ErrorCodeService(IConfigService configService) : IErrorCodeService
{
    public bool TryGetErrorLocaleByErrorCode(string errorCode, [NotNullWhen(true)] out string? locale)
    {
        locale = null;
        if (configService.GetConfig<ErrorCodesConfig>(ConfigsNames.ERROR_CODES)?.errorCodes is { } codes)
            return codes.TryGetValue(errorCode, out locale);
        LogService.LogError("Cant find error codes config", nameof(ErrorCodeService));
        return false;
    }
}

public static class ErrorCodeExtensions
{
    /// <summary>
    /// What to show for a server's error code. One that nobody knows is logged and shown as it is. Where no server answered, the
    /// network's own words follow, which are for the log alone.
    /// </summary>
    public static string? FindLocale(this IErrorCodeService service, string? errorCode, string message, string sender)
    {
        if (errorCode != null && service.TryGetErrorLocaleByErrorCode(errorCode.Split('\n')[0], out var locale)) return locale;
        LogService.LogError(message + errorCode, sender);
        return errorCode;
    }
}
