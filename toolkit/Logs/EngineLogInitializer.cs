using AV.Q4.Logs.LogWriters;
using Quarry.Engine;
using Quarry.Engine.Files;

namespace AV.Q4.Logs;

/// <summary>Sets the log up before anything else in the boot scene wakes: loggers bind at their first message for good.</summary>
[ClassOrder(-100)]
public sealed class EngineLogInitializer : Component
{
    [Authored] private string m_messageFormat = EngineLogWriter.DefaultFormat;

    public StorageLogWriter storageLogWriter { get; private set; } = null!;

    /// <summary>Levels for single classes, if there are any.</summary>
    private static string ConfigPath => Path.Combine(Application.ProgramPath, "Quarry4", "Resources", "LogConfig.json");

    protected override void OnWake()
    {
        storageLogWriter = new StorageLogWriter(m_messageFormat);
        LogMain.Initialize(new EngineLogWriter(m_messageFormat), storageLogWriter, ReadLevels());
        EngineLogInterceptor.StartIntercept();
        EngineLog.Info("Log initialized");
    }

    protected override void OnDestroy() => EngineLogInterceptor.StopIntercept();

    private static List<(string, VerbosityLevel)> ReadLevels()
    {
        if (FileReader.ReadText(ConfigPath) is not { } text) return [];
        try
        {
            return LogConfig.Read(text);
        }
        catch (LogConfigException e)
        {
            EngineLog.Warning($"\"{ConfigPath}\" can't be read, so every class logs everything: {e.Message}");
            return [];
        }
    }
}
