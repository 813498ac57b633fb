using Ambervale.Lodestar.Services.FileService;
using Quarry.Engine;
using Quarry.Engine.Logs;

namespace Ambervale.Lodestar.Services.Logger;

/// <summary>The lines that a report to support carries.</summary>
public interface ILogStorage
{
    /// <summary>Oldest first.</summary>
    Task<List<string>> GetLastLogsAsync();
}

public sealed class ErrorLogsFile : ISaveble
{
    public List<string> m_errorLogs = [];

    public object GetDefaultData() => new ErrorLogsFile();
}

/// <summary>Keeps the last errors, and what is marked for support, in a file: a report must have them even if the hub never started.</summary>
public sealed class ErrorFileLogger(IFileService files) : ILogger, ILogStorage
{
    private const int MAX_LOGS_COUNT = 100;

    /// <summary>Marks a message for support where it begins. In the middle of one it is a quotation, as in a report that was sent.</summary>
    private const string IMPORTANT_SUPPORT_LOG = "[S_INFO]";

    /// <summary>Errors of the file service aren't written to the file, since writing them could cause the next one.</summary>
    private const string IGNORED_SENDER = "[FilesService]";

    private readonly Lock m_locker = new();

    public void Log(string message)
    {
        var text = message.AsSpan(message.IndexOf('\n') + 1);
        if (text.StartsWith(IMPORTANT_SUPPORT_LOG, StringComparison.Ordinal)) Write(message);
    }

    public void LogWarning(string warning) => Log(warning);

    public void LogErrors(string error) => Write(error);

    public Task<List<string>> GetLastLogsAsync()
    {
        lock (m_locker) return Task.FromResult(Read().m_errorLogs);
    }

    private void Write(string line)
    {
        if (line.Split('\n', 2)[0].Contains(IGNORED_SENDER, StringComparison.Ordinal)) return;
        lock (m_locker)
        {
            var file = Read();
            if (file.m_errorLogs.Count >= MAX_LOGS_COUNT) file.m_errorLogs.RemoveAt(0);
            file.m_errorLogs.Add($"[{DateTime.UtcNow:s}]\t{line}");
            files.SaveDataInFile(file, FileNames.LAST_LOGS_FILE_NAME, false);
        }
    }

    /// <summary>A file that can't be read begins anew: whoever logs an error must not get another one for it.</summary>
    private ErrorLogsFile Read()
    {
        try
        {
            return files.GetSavedData<ErrorLogsFile>(FileNames.LAST_LOGS_FILE_NAME, false);
        }
        catch (Exception e)
        {
            EngineLog.Exception(e);
            return new ErrorLogsFile();
        }
    }
}
