using Newtonsoft.Json;
using Quarry.Engine;
using Quarry.Engine.Files;

namespace Ambervale.Analytics;

/// <summary>Keeps the events that are held in a file while the program is paused or closed.</summary>
internal sealed class PersistentStorageManager(EventsManager events, RecordBuilder records, AVAnalyticsLogger logger, string prefix)
{
    private readonly string m_path = Path.Combine(Application.DataPath, prefix + "_events");

    public void SaveEvents()
    {
        var held = events.Events;
        if (records.ConvertToJson(held) is not { } text)
        {
            logger.LogError(LoggerContext.STORAGE, $"{held.Count} events can't be written.");
            return;
        }
        AtomicFile.Write(m_path, text);
        logger.Log(LoggerContext.STORAGE, $"{held.Count} Events saved to {m_path}");
    }

    /// <summary>Null when there is nothing to read.</summary>
    public List<AVAnalyticsEvent>? LoadEvents()
    {
        if (!File.Exists(m_path))
        {
            logger.Log(LoggerContext.STORAGE, m_path + " not exists. Nothing was saved before. Just saying.");
            return null;
        }
        var loaded = Read();
        if (loaded != null) logger.Log(LoggerContext.STORAGE, $"{loaded.Count} Events loaded from {m_path}");
        File.Delete(m_path);
        logger.Log(LoggerContext.STORAGE, m_path + " removed.");
        return loaded;
    }

    /// <summary>Reads the saved events. A damaged file is given up: its events are lost, later ones aren't.</summary>
    private List<AVAnalyticsEvent>? Read()
    {
        try
        {
            return (FileReader.ReadText(m_path) is { } text ? records.SerializeEvents(text) : null)?.FindAll(e => e is
            {
                ID: not null,
                Name: not null
            });
        }
        catch (JsonException e)
        {
            logger.LogError(LoggerContext.STORAGE, $"{m_path} can't be read: {e.Message}");
            return null;
        }
    }
}
