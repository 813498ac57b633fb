using System.Text;
using Newtonsoft.Json;
using Quarry.Services;

namespace Quarry.Builder.Packing;

/// <summary>
/// The game's data once more as plain files for the config host, and the manifest that tells the game what it has: only
/// what is changed on the host later is downloaded.
/// </summary>
internal static class OfferedConfigs
{
    private const string Folder = "Configs/";

    public static ContentFile Write(IEnumerable<ContentFile> content, string target)
    {
        var files = new List<ConfigFile>();
        foreach (var file in content.Where(f => f.Extension == ".json" && f.Address.StartsWith(Folder, StringComparison.Ordinal)))
        {
            var path = file.Address[Folder.Length..] + file.Extension;
            using var reader = new StreamReader(new MemoryStream(file.Data));
            files.Add(ConfigFile.Create(path, reader.ReadToEnd()));
            Directory.CreateDirectory(Path.GetDirectoryName(Path.Combine(target, path))!);
            File.WriteAllBytes(Path.Combine(target, path), file.Data);
        }
        var manifest = new
        {
            etag = ConfigFile.GetTag(files),
            entries = files.ToDictionary(f => f.Name, f => new { name = f.Name, key = f.Key, size = f.Size, etag = f.Etag }),
        };
        return new ContentFile(Folder + "manifest", ".json", Encoding.UTF8.GetBytes(JsonConvert.SerializeObject(manifest, Formatting.Indented)));
    }
}
