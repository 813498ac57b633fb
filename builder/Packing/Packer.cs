using Quarry.Builder.Films;
using System.Security.Cryptography;
using System.Text;
using Quarry.Builder.Hub;
using Quarry.Engine;

namespace Quarry.Builder.Packing;

/// <summary>
/// Packs authored and generated content into bundles with catalogs: one catalog for what comes with the program, one
/// for what the media host serves. Only redoes what changed since the last time.
/// </summary>
public static class Packer
{
    private const string BuiltIn = "Base";

    /// <param name="generators">By default all of this program.</param>
    public static void Pack(string source, string target, IReadOnlyList<IGenerator>? generators = null)
    {
        // Another builder may make other things of the same files.
        var (builder, state) = (DescribeBuilder(source), Describe(source));
        var stamp = Path.Combine(target, ".packed");
        var last = File.Exists(stamp) ? File.ReadAllLines(stamp) : [];
        if (last.SequenceEqual([builder, state])) return;
        if (last.FirstOrDefault() != builder && Directory.Exists(target)) Directory.Delete(target, recursive: true);

        var remote = Path.Combine(target, "Remote");
        Directory.CreateDirectory(remote);
        var authored = new ContentFolder(source, new DrawnPictures(Path.Combine(target, ".drawn"))).Read().ToList();
        var generated = Generate(generators ?? FindGenerators(), target);
        // A pack that ends half-way must not pass for a whole one.
        File.WriteAllLines(stamp, [builder]);
        Directory.Delete(remote, recursive: true);
        Directory.CreateDirectory(remote);
        authored.Add(OfferedConfigs.Write(authored, Path.Combine(remote, "Configs")));
        var hub = Directory.CreateDirectory(Path.Combine(remote, "Hub")).FullName;
        HubData.Move(authored, Path.Combine(target, "Hub"), hub);
        ServedPictures.Write(Path.Combine(target, ".served"), Path.Combine(hub, "Pictures"));
        if (generators == null) ServedFilms.Write(Path.Combine(target, ".films"), Path.Combine(remote, "Ads"));
        var needs = new Needs(authored);
        Bundle[] builtIn = [Bundle.Write(target, BuiltIn, authored.Where(f => f.Bundle == null)), .. generated];
        var fetched = WriteFetched(remote, authored, needs, isOfHub: false);
        var ofHub = WriteFetched(hub, authored, needs, isOfHub: true);
        Bundle[] all = [.. builtIn, .. fetched, .. ofHub];
        RefuseSameAddresses(all.SelectMany(b => b.Assets));
        WriteCatalog(target, "Built-in", builtIn);
        WriteCatalog(remote, "Remote", fetched);
        WriteCatalog(hub, "Hub", ofHub);
        File.WriteAllLines(stamp, [builder, state]);
        Console.WriteLine($"Packed {all.Sum(b => b.Assets.Length)} assets.");
    }

    private static Bundle[] WriteFetched(string folder, List<ContentFile> authored, Needs needs, bool isOfHub) =>
    [
        .. authored.Where(f => f.Bundle != null && f.Bundle.StartsWith(HubData.BundlePrefix, StringComparison.Ordinal) == isOfHub)
            .GroupBy(f => f.Bundle!)
            .Select(g => Bundle.Write(folder, g.Key, g, isRemote: true, needs.Of(g.Key))),
    ];

    /// <summary>Each generator has a bundle of its own, which stays as it is for as long as the builder does.</summary>
    private static List<Bundle> Generate(IReadOnlyList<IGenerator> generators, string target)
    {
        var catalog = Path.Combine(target, "catalog.json");
        var last = File.Exists(catalog) ? Catalog.Read(File.ReadAllText(catalog)) : new Catalog("", [], []);
        return
        [
            .. generators.AsParallel().AsOrdered().Select(generator =>
            {
                var name = generator.GetType().Name.Replace("Generator", "");
                var info = last.Bundles.FirstOrDefault(b => b.Name == name);
                return info != null && File.Exists(Path.Combine(target, info.File))
                    ? new Bundle(info, [.. last.Assets.Where(a => a.Bundle == name)])
                    : Bundle.Write(target, name, generator.Make());
            }),
        ];
    }

    private static IReadOnlyList<IGenerator> FindGenerators() =>
    [
        .. from type in typeof(Packer).Assembly.GetTypes()
           where typeof(IGenerator).IsAssignableFrom(type) && !type.IsAbstract
           orderby type.Name
           select (IGenerator)Activator.CreateInstance(type)!,
    ];

    private static void RefuseSameAddresses(IEnumerable<AssetInfo> assets)
    {
        var twice = assets.GroupBy(a => (a.Address, a.Extension)).FirstOrDefault(g => g.Count() > 1);
        if (twice != null) throw new InvalidOperationException($"Two files have the address \"{twice.Key.Address}\" ({twice.Key.Extension}).");
    }

    private static void WriteCatalog(string folder, string name, Bundle[] bundles) => File.WriteAllText(
        Path.Combine(folder, "catalog.json"), new Catalog(name, [.. bundles.Select(b => b.Info)], [.. bundles.SelectMany(b => b.Assets)]).Write());

    /// <summary>
    /// By its source, since the program itself changes with every commit and every folder that it is built in. The
    /// engine's code for bundles is a part of it; whoever changes other engine code that generators use touches a file here.
    /// </summary>
    private static string DescribeBuilder(string source)
    {
        var root = Path.Combine(source, "..");
        if (!Directory.Exists(Path.Combine(root, "builder"))) return typeof(Packer).Module.ModuleVersionId.ToString();
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        foreach (var folder in (string[])["builder", "engine/Assets"])
        {
            foreach (var file in Directory.EnumerateFiles(Path.Combine(root, folder), "*.cs", SearchOption.AllDirectories).Order(StringComparer.Ordinal))
            {
                hash.AppendData(File.ReadAllBytes(file));
            }
        }
        return Convert.ToHexString(hash.GetHashAndReset());
    }

    private static string Describe(string source)
    {
        var text = new StringBuilder();
        foreach (var file in new DirectoryInfo(source).EnumerateFiles("*", SearchOption.AllDirectories).OrderBy(f => f.FullName, StringComparer.Ordinal))
        {
            text.Append('\n').Append(file.FullName).Append(' ').Append(file.Length).Append(' ').Append(file.LastWriteTimeUtc.Ticks);
        }
        return Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(text.ToString())));
    }
}
