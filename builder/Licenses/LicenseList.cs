using System.Reflection;
using System.Xml.Linq;

namespace Quarry.Builder.Licenses;

/// <summary>
/// Writes what the makers of everything in the program ask to go along with it: the texts that their packages bring, else
/// the standard text of the licence that the package names.
/// </summary>
internal static class LicenseList
{
    /// <summary>This licence asks for no notice in a built program.</summary>
    private const string AsksNothing = "Zlib";

    private const string Beginning = "Quarry is made with the help of the following works. Their licences ask for these texts to go along with it.";

    /// <summary>Our own library contains them, so no package among the program's files names them.</summary>
    private static readonly Work[] s_embedded =
    [
        new("Inter (typeface)", "OFL-1.1", "Copyright 2020 The Inter Project Authors (https://github.com/rsms/inter)"),
        new("Avalonia.Fonts.Inter", "MIT", "Copyright 2013-2026 © The AvaloniaUI Project"),
    ];

    /// <param name="libraries">Files that go into the program, where their packages hold them.</param>
    public static void Write(string path, IEnumerable<string> libraries)
    {
        var packages = libraries.Select(PackageOf).OfType<string>().Distinct().Order(StringComparer.Ordinal).ToList();
        var (parts, named) = (new List<string> { Beginning }, s_embedded.ToList());
        foreach (var package in packages)
        {
            var work = Read(package);
            var own = Directory.EnumerateFiles(package).Where(IsLicense).Order(StringComparer.Ordinal).ToList();
            if (own.Count > 0) parts.Add(Headed(work.Name, string.Join("\n\n", own.Select(f => File.ReadAllText(f).Trim()))));
            else if (work.License != AsksNothing) named.Add(work);
        }
        foreach (var same in named.GroupBy(w => w.License))
        {
            var works = string.Join('\n', same.Select(w => $"{w.Name}: {w.Copyright}"));
            parts.Insert(1, Headed(same.Key, $"{works}\n\n{Standard(same.Key)}"));
        }
        File.WriteAllText(path, string.Join("\n\n\n", parts).ReplaceLineEndings("\r\n") + "\r\n");
    }

    private static string Headed(string name, string text) => $"{name}\n{new string('=', name.Length)}\n\n{text}";

    private static string? PackageOf(string library)
    {
        var folder = Path.GetDirectoryName(library);
        while (folder != null && !Directory.EnumerateFiles(folder, "*.nuspec").Any()) folder = Path.GetDirectoryName(folder);
        return folder;
    }

    private static bool IsLicense(string file) =>
        Path.GetFileName(file).StartsWith("LICENSE", StringComparison.OrdinalIgnoreCase) ||
        Path.GetFileName(file).StartsWith("THIRD-PARTY-NOTICES", StringComparison.OrdinalIgnoreCase);

    private static Work Read(string package)
    {
        var facts = XDocument.Load(Directory.EnumerateFiles(package, "*.nuspec").First()).Descendants().ToLookup(e => e.Name.LocalName, e => e.Value);
        return new Work(
            facts["id"].First(), facts["license"].FirstOrDefault() ?? "", facts["copyright"].FirstOrDefault() ?? "Copyright " + facts["authors"].FirstOrDefault());
    }

    private static string Standard(string license)
    {
        using var stream = Assembly.GetExecutingAssembly().GetManifestResourceStream($"Licenses/{license}.txt")
            ?? throw new InvalidOperationException($"There is no text of the licence \"{license}\" in builder/Licenses.");
        return new StreamReader(stream).ReadToEnd().Trim();
    }

    private sealed record Work(string Name, string License, string Copyright);
}
