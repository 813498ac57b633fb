/*
 * Checks which log entries ErrorFileLogger keeps for support, using a temporary folder that
 * Dispose deletes. One logger writes, and a second one on the same files reads the result back.
 */
using Ambervale.Lodestar.Services.FileService;
using Ambervale.Lodestar.Services.Logger;

namespace Quarry.Meta.Tests.Core;

public sealed class ErrorFileLoggerTests : IDisposable
{
    private readonly string m_folder = Directory.CreateTempSubdirectory("hub").FullName;

    public ErrorFileLoggerTests() => Hub.CreateModel();

    public void Dispose() => Directory.Delete(m_folder, true);

    [Fact]
    public async Task Support_gets_the_last_errors_and_what_was_marked_for_it()
    {
        var files = new FilesService(m_folder);
        // A damaged file must not hide new errors.
        files.SaveDataInFile("{", "___meta_last_logs", false);
        var log = new ErrorFileLogger(files);
        for (var i = 0; i < 110; i++) log.LogErrors($"[AVLSDK][A]\nerror {i}");
        log.Log("[AVLSDK][A]\nplain");
        log.LogWarning("[AVLSDK][A]\n[S_INFO] marked");
        log.Log("[AVLSDK][REST_CLIENT]\nA report with \"[S_INFO] marked\" in it was sent");
        log.LogErrors("[AVLSDK][FilesService]\nignored");
        var lines = await new ErrorFileLogger(files).GetLastLogsAsync();
        // The 110 errors and the marked warning make 111 entries; keeping the last 100 drops
        // errors 0 to 10, so error 11 leads. The plain line, the REST client's quotation of the
        // mark and the FilesService error aren't kept.
        Assert.Equal(100, lines.Count);
        Assert.EndsWith("\t[AVLSDK][A]\nerror 11", lines[0]);
        Assert.EndsWith("marked", lines[^1]);
    }
}
