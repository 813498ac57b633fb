namespace Ambervale.Lodestar.Services.Logger;

/// <summary>Takes the hub's log lines; the host may bring its own.</summary>
public interface ILogger
{
    void Log(string message);

    void LogWarning(string warning);

    void LogErrors(string error);
}
