using System.Text;
using System.Xml.Linq;
using Quarry.Engine;

namespace Quarry.Builder.Packing;

/// <summary>Finds the remote bundles that another one can't do without, because its files name something in them.</summary>
internal sealed class Needs(IReadOnlyCollection<ContentFile> files)
{
    /// <summary>A scene is never part of something else, so its address is only a word there, such as "Home".</summary>
    private readonly ILookup<string, ContentFile> m_parts = files.Where(f => f.Extension != AssetFormats.SceneFile).ToLookup(f => f.Address);

    /// <summary>The remote bundles that this one needs. Some are named only by built-in files that this one names.</summary>
    public string[] Of(string bundle)
    {
        var open = new Queue<ContentFile>(files.Where(f => f.Bundle == bundle));
        var found = open.ToHashSet();
        while (open.TryDequeue(out var file))
        {
            foreach (var part in NamesIn(file).SelectMany(n => m_parts[n]))
            {
                if (found.Add(part)) open.Enqueue(part);
            }
        }
        return [.. found.Select(f => f.Bundle).OfType<string>().Where(b => b != bundle).Distinct().Order(StringComparer.Ordinal)];
    }

    private static IEnumerable<string> NamesIn(ContentFile file) =>
        file.Extension is AssetFormats.SceneFile or AssetFormats.TemplateFile or AssetFormats.DataFile
            ? XDocument.Parse(Encoding.UTF8.GetString(file.Data).TrimStart('\uFEFF')).Descendants()
                .SelectMany(e => e.Attributes().Select(a => a.Value).Append(e.HasElements ? "" : e.Value))
                .SelectMany(v => v.Split(';', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
            : [];
}
