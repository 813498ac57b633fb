using System.Security.Cryptography;
using System.Text;
using System.Text.RegularExpressions;

namespace Quarry.Builder.Packing;

/// <summary>
/// Tells by the builder's source what a part of it would make anew: the files of its folder, and of the folders that those
/// name in their "using" lines. The built program is no measure, since it changes with each folder that it is built in.
/// Of the engine only its bundles count; whoever changes other engine code that makes things touches a file here, too.
/// </summary>
internal sealed partial class MakerHashes(string source)
{
    private static readonly string s_program = typeof(MakerHashes).Module.ModuleVersionId.ToString();

    private readonly string m_root = Path.Combine(source, "..");

    /// <summary>What packs the rest; everything is made anew when it changes.</summary>
    public string Packing => Hash(["builder/Packing", "engine/Assets"]);

    public string Whole => Hash(["builder", "engine/Assets"]);

    public string Of(Type maker)
    {
        var folders = new HashSet<string>();
        Add(maker.Namespace!.Split('.').ElementAtOrDefault(2) ?? "", folders);
        return Hash(folders.Select(f => "builder/" + f));
    }

    private void Add(string folder, HashSet<string> folders)
    {
        if (folder == "Packing" || !Directory.Exists(Path.Combine(m_root, "builder", folder)) || !folders.Add(folder)) return;
        foreach (var file in Sources("builder/" + folder))
        {
            foreach (Match used in UsedFolder().Matches(File.ReadAllText(file))) Add(used.Groups[1].Value, folders);
        }
    }

    private string Hash(IEnumerable<string> folders)
    {
        if (!Directory.Exists(Path.Combine(m_root, "builder"))) return s_program;
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        foreach (var file in folders.Order(StringComparer.Ordinal).SelectMany(Sources))
        {
            hash.AppendData(Encoding.UTF8.GetBytes(Path.GetFileName(file)));
            hash.AppendData(File.ReadAllBytes(file));
        }
        return Convert.ToHexString(hash.GetHashAndReset());
    }

    private IEnumerable<string> Sources(string folder) =>
        Directory.EnumerateFiles(Path.Combine(m_root, folder), "*.cs", SearchOption.AllDirectories).Order(StringComparer.Ordinal);

    [GeneratedRegex(@"^using (?:static )?Quarry\.Builder\.(\w+)", RegexOptions.Multiline)]
    private static partial Regex UsedFolder();
}
