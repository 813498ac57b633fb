using Newtonsoft.Json;
using Quarry.Engine;
using Quarry.Engine.Files;
using Serializer;

namespace AV.Q4.Server.MetaServerNet;

public interface IConfigStorage
{
    Manifest LoadManifest();

    void Store(Manifest manifest, IReadOnlyDictionary<string, ConfigEntry> entries);

    /// <summary>For files that turned out to be damaged: what came with the game counts again, until newer ones are downloaded.</summary>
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

    public RuntimeConfigStorage() => m_log.Info("Config folder: " + m_configFolder);

    private string manifestPath => ConfigStorageUtils.GetFilePath(m_configFolder, MANIFEST_FILENAME);

    public Manifest LoadManifest()
    {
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

    /// <summary>
    /// All or nothing, as far as files allow: every text is read and written aside before the first old file goes, and the
    /// manifest, which says that the files are new, comes last.
    /// </summary>
    public void Store(Manifest manifest, IReadOnlyDictionary<string, ConfigEntry> entries)
    {
        var files = entries.Select(e => (Path: ConfigStorageUtils.GetFilePath(m_configFolder, e.Key), Text: ConfigStorageUtils.Beautify(e.Value.json))).ToList();
        files.Add((manifestPath, JsonConvert.SerializeObject(manifest, Formatting.Indented)));
        foreach (var (path, text) in files) AtomicFile.Write(path + ".next", text);
        foreach (var (path, _) in files) File.Move(path + ".next", path, overwrite: true);
    }

    public void PutAside()
    {
        if (!Directory.Exists(m_configFolder)) return;
        var aside = m_configFolder + ".damaged";
        if (Directory.Exists(aside)) Directory.Delete(aside, recursive: true);
        Directory.Move(m_configFolder, aside);
    }
}
