using System.Security.Cryptography;
using System.Text;

namespace Quarry.Services;

/// <summary>A config file as manifests name it. The builder shares this file, so that a fresh game has nothing to download.</summary>
/// <param name="Name">Without ending; layouts are "Locations_" and their scene.</param>
public sealed record ConfigFile(string Name, string Text)
{
    public string Key => Name + ".json";

    /// <summary>Characters, not bytes.</summary>
    public int Size => Text.Length;

    public string Etag { get; } = CreateTag(Text);

    public static ConfigFile Create(string path, string text) =>
        new(path[..^Path.GetExtension(path).Length].Replace('/', '_').Replace('\\', '_'), text);

    public static IEnumerable<ConfigFile> ReadFolder(string folder) =>
        from path in Directory.EnumerateFiles(folder, "*.json", SearchOption.AllDirectories)
        select Create(Path.GetRelativePath(folder, path), File.ReadAllText(path));

    /// <summary>One tag for a set of files, whatever their order; null for an empty set.</summary>
    public static string? GetTag(IReadOnlyCollection<ConfigFile> files) =>
        files.Count == 0 ? null : CreateTag(string.Concat(files.OrderBy(f => f.Name, StringComparer.Ordinal).Select(f => f.Name + f.Etag)));

    private static string CreateTag(string text) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(text)))[..16];
}
