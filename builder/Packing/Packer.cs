using System.Security.Cryptography;
using System.Text;
using Quarry.Builder.Films;
using Quarry.Builder.Hub;
using Quarry.Builder.Light;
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
        var makers = new MakerHashes(source);
        var notes = BuildNotes.Of(source);
        string[] state = [makers.Packing, makers.Whole, Describe(source), notes.Revision];
        var stamp = Path.Combine(target, ".packed");
        var last = File.Exists(stamp) ? File.ReadAllLines(stamp) : [];
        if (last.SequenceEqual(state)) return;
        if (last.FirstOrDefault() != state[0] && Directory.Exists(target)) Directory.Delete(target, recursive: true);

        Directory.CreateDirectory(Path.Combine(target, ".made"));
        // A pack that ends half-way must not pass for a whole one.
        File.WriteAllLines(stamp, [state[0]]);
        var remote = Path.Combine(target, "Remote");
        if (Directory.Exists(remote)) Directory.Delete(remote, recursive: true);
        var hub = Directory.CreateDirectory(Path.Combine(remote, "Hub")).FullName;
        var isWhole = generators == null;
        var reading = Task.Run(() => ReadAuthored(source, target, remote, hub, isWhole));
        var generating = Task.WhenAll((generators ?? FindGenerators()).Select(g => Task.Run(() => Generate(g, makers, target))));
        Task[] serving = !isWhole ? [] :
        [
            Task.Run(() => ServedPictures.Write(Store(target, ".served", makers.Of(typeof(ServedPictures))), Path.Combine(hub, "Pictures"))),
            Task.Run(() => ServedAds.Write(Store(target, ".films", makers.Of(typeof(ServedAds))), Path.Combine(remote, "Ads"))),
        ];
        // All of them end even if one finds a mistake: what the others make is kept, and would be half a file.
        Task.WhenAll([reading, generating, .. serving]).GetAwaiter().GetResult();
        var (authored, generated) = (reading.Result, generating.Result);
        var needs = new Needs(authored);
        Bundle[] builtIn = [Bundle.Write(target, BuiltIn, [.. authored.Where(f => f.Bundle == null), notes.Write()]), .. generated];
        var fetched = WriteFetched(remote, authored, needs, isOfHub: false);
        var ofHub = WriteFetched(hub, authored, needs, isOfHub: true);
        Bundle[] all = [.. builtIn, .. fetched, .. ofHub];
        RefuseSameAddresses(all.SelectMany(b => b.Assets));
        WriteCatalog(target, "Built-in", builtIn);
        WriteCatalog(remote, "Remote", fetched);
        WriteCatalog(hub, "Hub", ofHub);
        File.WriteAllLines(stamp, state);
        Console.WriteLine($"Packed {all.Sum(b => b.Assets.Length)} assets.");
    }

    private static Bundle[] WriteFetched(string folder, List<ContentFile> authored, Needs needs, bool isOfHub) =>
    [
        .. authored.Where(f => f.Bundle != null && f.Bundle.StartsWith(HubData.BundlePrefix, StringComparison.Ordinal) == isOfHub)
            .GroupBy(f => f.Bundle!)
            .Select(g => Bundle.Write(folder, g.Key, g, isRemote: true, needs.Of(g.Key))),
    ];

    private static List<ContentFile> ReadAuthored(string source, string target, string remote, string hub, bool isWhole)
    {
        var authored = new ContentFolder(source, new DrawnPictures(Path.Combine(target, ".drawn"))).Read().ToList();
        ProgramIcon.Write(authored, Path.Combine(target, ".program.ico"));
        authored.Add(OfferedConfigs.Write(authored, Path.Combine(remote, "Configs")));
        HubData.Move(authored, Path.Combine(target, "Hub"), hub);
        if (isWhole) authored.AddRange(LightBaker.Bake(authored));
        return authored;
    }

    /// <summary>Each generator has a bundle of its own, which stays as it is for as long as the generator does.</summary>
    private static Bundle Generate(IGenerator generator, MakerHashes makers, string target)
    {
        var (name, maker) = (generator.GetType().Name.Replace("Generator", ""), makers.Of(generator.GetType()));
        var note = Path.Combine(target, ".made", name + ".json");
        var last = File.Exists(note) ? Catalog.Read(File.ReadAllText(note)) : null;
        if (last?.Name == maker && File.Exists(Path.Combine(target, last.Bundles[0].File))) return new Bundle(last.Bundles[0], [.. last.Assets]);
        File.Delete(note);
        var made = Bundle.Write(target, name, generator.Make());
        File.WriteAllText(note, new Catalog(maker, [made.Info], made.Assets).Write());
        return made;
    }

    /// <summary>A folder for what is made only once, emptied when its maker has changed.</summary>
    private static string Store(string target, string name, string maker)
    {
        var (folder, note) = (Path.Combine(target, name), Path.Combine(target, ".made", name));
        if (File.Exists(note) && File.ReadAllText(note) == maker) return folder;
        if (Directory.Exists(folder)) Directory.Delete(folder, recursive: true);
        File.WriteAllText(note, maker);
        return folder;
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
