using Newtonsoft.Json;
using Quarry.Engine;
using Quarry.Engine.Files;
using Serializer;

namespace AV.Q4.Server.MetaServerNet;

public interface IConfigStorage
{
    Manifest LoadManifest();

    /// <summary>Takes over what the server offers: all of it, or nothing.</summary>
    void Store(Manifest manifest, IReadOnlyDictionary<string, ConfigEntry> entries);

    /// <summary>For files that can't be loaded: those with which the player played before count again.</summary>
    void PutAside();
}

/// <summary>Downloaded config files in the player's data folder.</summary>
public sealed class RuntimeConfigStorage : IConfigStorage
{
    private const string CONFIG_FOLDER_NAME = "Configs";
    private const string MANIFEST_FILENAME = "manifest";
    private const string JSON_EXT = ".json";

    private static readonly ILog m_log = new Log<RuntimeConfigStorage>();

    private readonly string m_configFolder = Path.Combine(Application.DataPath, CONFIG_FOLDER_NAME);
    private bool m_isJustStored;

    public RuntimeConfigStorage() => m_log.Info("Config folder: " + m_configFolder);

    private string manifestPath => ConfigStorageUtils.GetFilePath(m_configFolder, MANIFEST_FILENAME);

    /// <summary>The files with which the player played before the newest ones came.</summary>
    private string previousFolder => m_configFolder + ".previous";

    public Manifest LoadManifest()
    {
        // The program may have died in the middle of a change.
        GoBackIfGone();
        if (FileReader.ReadText(manifestPath) is not { } text)
        {
            return new ResourceSource(CONFIG_FOLDER_NAME).GetText(MANIFEST_FILENAME + JSON_EXT) is { } builtIn
                ? JsonDataSerializer.DeserializeObject<Manifest>(builtIn)
                : new Manifest();
        }
        try
        {
            return JsonDataSerializer.DeserializeObject<Manifest>(text);
        }
        catch (Exception e)
        {
            m_log.Error($"Can't load manifest from file {manifestPath}: {e}");
            return new Manifest();
        }
    }

    public void Store(Manifest manifest, IReadOnlyDictionary<string, ConfigEntry> entries)
    {
        var next = m_configFolder + ".next";
        Clear(next);
        foreach (var name in manifest.entries.Keys)
        {
            var text = entries.TryGetValue(name, out var entry)
                ? ConfigStorageUtils.Beautify(entry.json)
                : FileReader.ReadText(ConfigStorageUtils.GetFilePath(m_configFolder, name));
            // The game finds the others among the files that came with it.
            if (text != null) AtomicFile.Write(ConfigStorageUtils.GetFilePath(next, name), text);
        }
        WriteManifest(next, manifest);
        Clear(previousFolder);
        try
        {
            if (Directory.Exists(m_configFolder)) Directory.Move(m_configFolder, previousFolder);
            Directory.Move(next, m_configFolder);
        }
        finally
        {
            GoBackIfGone();
        }
        m_isJustStored = true;
    }

    public void PutAside()
    {
        var refused = LoadManifest().etag;
        FileReader.SetAside(m_configFolder);
        GoBackIfGone();
        // What the disk has damaged is worth another download. What fails fresh from the server would fail for ever, so it
        // counts as known from now on, and only newer files are fetched.
        if (!m_isJustStored) return;
        var manifest = LoadManifest();
        manifest.etag = refused;
        WriteManifest(m_configFolder, manifest);
    }

    private static void WriteManifest(string folder, Manifest manifest)
    {
        var text = JsonConvert.SerializeObject(manifest, Formatting.Indented);
        AtomicFile.Write(ConfigStorageUtils.GetFilePath(folder, MANIFEST_FILENAME), text);
    }

    private static void Clear(string folder)
    {
        if (!Directory.Exists(folder)) return;
        try
        {
            Directory.Delete(folder, recursive: true);
        }
        catch (UnauthorizedAccessException)
        {
            // It belongs to another user, since the game once ran as administrator.
            FileReader.SetAside(folder);
        }
    }

    private void GoBackIfGone()
    {
        if (!Directory.Exists(m_configFolder) && Directory.Exists(previousFolder)) Directory.Move(previousFolder, m_configFolder);
    }
}
