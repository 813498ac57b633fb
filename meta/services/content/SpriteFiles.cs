using Ambervale.Lodestar.Services.Logger;
using Quarry.Engine.Drawing;
using Quarry.Engine.Files;

namespace Ambervale.Lodestar.Services.Content;

/// <summary>The folder of pictures from the net, and the list of what they are.</summary>
internal sealed class SpriteFiles(string folder)
{
    private const string Extension = ".png";

    private readonly string m_index = Path.Combine(folder, FileNames.SPRITE_CASH_METADATA);

    public bool Exist => Directory.Exists(folder);

    public List<KeyValuePair<string, SpriteLoadData>> ReadIndex()
    {
        if (FileReader.ReadText(m_index) is not { } text) return [];
        try
        {
            var read = JsonStaticProxy.DeserializeObject<List<KeyValuePair<string, SpriteLoadData?>>>(text) ?? [];
            return [.. read.Where(p => p.Value != null).Select(p => KeyValuePair.Create(p.Key, p.Value!))];
        }
        catch (Exception e)
        {
            LogService.LogError("Cant parse metadata file. " + e.Message, nameof(SpriteLoaderService));
            return [];
        }
    }

    public void WriteIndex(string text) => AtomicFile.Write(m_index, text);

    /// <summary>None when there is no such file, or no sound one.</summary>
    public Picture? Read(string key) => FileReader.ReadBytes(PathOf(key)) is { } data ? Picture.Decode(data) : null;

    /// <summary>Where it can't be written, it is fetched again next time.</summary>
    public void Write(string key, Picture picture) => AtomicFile.TryWrite(PathOf(key), picture.ToPng(), isLasting: false);

    public void DeleteAllBut(IEnumerable<string> keys)
    {
        var kept = keys.Select(PathOf).ToHashSet();
        try
        {
            foreach (var file in Directory.EnumerateFiles(folder, "*" + Extension).Where(f => !kept.Contains(f))) File.Delete(file);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            LogService.LogWarning("Cant delete old pictures. " + e.Message, nameof(SpriteLoaderService));
        }
    }

    /// <summary>Keys come from the net and must not lead out of the folder.</summary>
    private string PathOf(string key) => Path.Combine(folder, Uri.EscapeDataString(key) + Extension);
}
