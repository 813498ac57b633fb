using System.Security.Cryptography;
using System.Text;
using Quarry.Engine;

namespace Quarry.Builder.Packing;

/// <summary>
/// Packs authored and generated content into bundles with catalogs: one catalog for what comes with the program, one
/// for what the media host serves.
/// </summary>
public static class Packer
{
    private const string BuiltIn = "Base";

    /// <summary>Does nothing when neither a file nor this program changed since the last time.</summary>
    public static void Pack(string source, string target)
    {
        var state = Describe(source);
        var stamp = Path.Combine(target, ".packed");
        if (File.Exists(stamp) && File.ReadAllText(stamp) == state) return;

        var files = new ContentFolder(source).Read().Concat(Generators().SelectMany(g => g.Make())).ToList();
        var twice = files.GroupBy(f => (f.Address, f.Extension)).FirstOrDefault(g => g.Count() > 1);
        if (twice != null) throw new InvalidOperationException($"Two files have the address \"{twice.Key.Address}\" ({twice.Key.Extension}).");

        var remote = Path.Combine(target, "Remote");
        if (Directory.Exists(target)) Directory.Delete(target, recursive: true);
        Directory.CreateDirectory(remote);
        files.Add(OfferedConfigs.Write(files, Path.Combine(remote, "Configs")));
        Write(target, "Built-in", files.Where(f => f.Bundle == null), isRemote: false);
        Write(remote, "Remote", files.Where(f => f.Bundle != null), isRemote: true);
        File.WriteAllText(stamp, state);
        Console.WriteLine($"Packed {files.Count} assets.");
    }

    private static void Write(string folder, string name, IEnumerable<ContentFile> files, bool isRemote)
    {
        var (bundles, assets) = (new List<BundleInfo>(), new List<AssetInfo>());
        foreach (var group in files.GroupBy(f => f.Bundle ?? BuiltIn))
        {
            using var data = new MemoryStream();
            foreach (var file in group)
            {
                assets.Add(new AssetInfo(file.Address, file.Extension, group.Key, data.Length, file.Data.Length, file.Labels ?? []));
                data.Write(file.Data);
            }
            var bytes = data.ToArray();
            var bundle = group.Key + ".bundle";
            File.WriteAllBytes(Path.Combine(folder, bundle), bytes);
            bundles.Add(new BundleInfo(group.Key, bundle, bytes.Length, Convert.ToHexStringLower(SHA256.HashData(bytes)), isRemote, []));
        }
        File.WriteAllText(Path.Combine(folder, "catalog.json"), new Catalog(name, [.. bundles], [.. assets]).Write());
    }

    private static IEnumerable<IGenerator> Generators() =>
        from type in typeof(Packer).Assembly.GetTypes()
        where typeof(IGenerator).IsAssignableFrom(type) && !type.IsAbstract
        orderby type.Name
        select (IGenerator)Activator.CreateInstance(type)!;

    private static string Describe(string source)
    {
        var text = new StringBuilder(typeof(Packer).Module.ModuleVersionId.ToString());
        foreach (var file in new DirectoryInfo(source).EnumerateFiles("*", SearchOption.AllDirectories).OrderBy(f => f.FullName, StringComparer.Ordinal))
        {
            text.Append('\n').Append(file.FullName).Append(' ').Append(file.Length).Append(' ').Append(file.LastWriteTimeUtc.Ticks);
        }
        return Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(text.ToString())));
    }
}
