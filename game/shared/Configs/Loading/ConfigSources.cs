using Quarry.Engine;
using Quarry.Engine.Files;

namespace AV.Q4.Shared.Configs;

/// <summary>A place where config files lie.</summary>
public interface IConfigSource
{
    /// <summary>The file's whole text, or null where this source lacks it.</summary>
    string? GetText(string name);
}

/// <summary>Asks one source after the other; the first that has a file wins.</summary>
public interface IConfigProvider
{
    IConfigProvider AddSource(IConfigSource source);

    IConfigProvider RemoveSource(IConfigSource source);

    string? GetText(string name);
}

public sealed class ConfigProvider(params IConfigSource[] sources) : IConfigProvider
{
    private static readonly ILog m_log = new Log<ConfigProvider>();

    private readonly List<IConfigSource> m_sources = [.. sources];

    public IConfigProvider AddSource(IConfigSource source)
    {
        m_sources.Add(source);
        return this;
    }

    public IConfigProvider RemoveSource(IConfigSource source)
    {
        m_sources.Remove(source);
        return this;
    }

    public string? GetText(string name)
    {
        foreach (var source in m_sources)
        {
            if (source.GetText(name) is { } text) return text;
        }
        m_log.Error($"Resource \"{name}\" was not loaded");
        return null;
    }
}

/// <summary>Files in a folder, named with a further ".txt".</summary>
public class FolderSource(string folderPath) : IConfigSource
{
    public string folderPath { get; } = folderPath;

    public string? GetText(string name) => Find(name + ".txt") is { } path ? FileReader.ReadText(path) : null;

    public byte[]? GetBytes(string name) => Find(name + ".bytes") is { } path ? FileReader.ReadBytes(path) : null;

    /// <summary>Names come from downloaded files too: none may lead out of the folder.</summary>
    private string? Find(string name)
    {
        var root = Path.GetFullPath(folderPath) + Path.DirectorySeparatorChar;
        var path = Path.GetFullPath(Path.Combine(root, name.Replace('\\', '/')));
        return path.StartsWith(root, StringComparison.Ordinal) && File.Exists(path) ? path : null;
    }
}

/// <summary>What the game downloaded for this player.</summary>
public sealed class PersistentDataSource(string folderName) : FolderSource(Path.Combine(Application.DataPath, folderName));

/// <summary>What came with the program.</summary>
public sealed class ResourceSource(string folderPath) : IConfigSource
{
    public string folderPath { get; } = folderPath;

    public string? GetText(string name)
    {
        var path = $"{folderPath}/{name}".Replace('\\', '/');
        // Packed texts are addressed without their ending.
        var address = path[..^Path.GetExtension(path).Length];
        if (!Assets.Exists(address) || Assets.Load<TextAsset>(address) is not { } asset) return null;
        Assets.Release(asset);
        return asset.Text;
    }
}
