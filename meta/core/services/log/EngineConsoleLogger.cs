using Quarry.Engine;

namespace Ambervale.Lodestar.Services.Logger;

/// <summary>Writes the hub's lines to the engine's log.</summary>
public sealed class EngineConsoleLogger : ILogger
{
    public void Log(string message) => EngineLog.Info(message);

    public void LogWarning(string warning) => EngineLog.Warning(warning);

    public void LogErrors(string error) => EngineLog.Error(error);
}
