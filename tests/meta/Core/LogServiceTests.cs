using Ambervale.Lodestar.Services.Logger;
using Quarry.Engine.Logs;

namespace Quarry.Meta.Tests.Core;

public class LogServiceTests : IDisposable
{
    public LogServiceTests() => LogService.RemoveAllLoggers();

    public void Dispose() => LogService.RemoveAllLoggers();

    [Fact]
    public void Only_enabled_loggers_get_the_lines()
    {
        var on = new Lines();
        var off = new Lines();
        LogService.AddLogger(off, false);
        LogService.AddLogger(on, true);
        LogService.LogMessage("one", "Sender");
        LogService.LogWarning("two", "Sender");
        LogService.LogError("three", "[Sender]");
        Assert.Equal(["Log [AVLSDK][Sender]\none", "Warning [AVLSDK][Sender]\ntwo", "Error [AVLSDK][[Sender]]\nthree"], on);
        Assert.Empty(off);
    }

    private sealed class Lines : List<string>, ILogger
    {
        public void Log(string message) => Add("Log " + message);

        public void LogWarning(string warning) => Add("Warning " + warning);

        public void LogErrors(string error) => Add("Error " + error);
    }
}
