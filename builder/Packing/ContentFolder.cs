using System.Text;
using System.Xml.Linq;
using Quarry.Engine;

namespace Quarry.Builder.Packing;

/// <summary>
/// The authored files. A file's address is its path without the ending, unless the top element of an XML file names
/// another one. What lies below "Locations/NAME" or "Hub/NAME" goes into a remote bundle of its own. A file called ".labels"
/// has the labels of everything in its folder and below.
/// </summary>
internal sealed class ContentFolder(string root, DrawnPictures pictures)
{
    private readonly Dictionary<string, string[]> m_labels = [];

    public IEnumerable<ContentFile> Read()
    {
        foreach (var path in Directory.EnumerateFiles(root, "*", SearchOption.AllDirectories).Order(StringComparer.Ordinal))
        {
            var relative = Path.GetRelativePath(root, path).Replace('\\', '/');
            if (Path.GetFileName(path).StartsWith('.') || relative.EndsWith(".md", StringComparison.Ordinal)) continue;
            var address = relative[..^Path.GetExtension(relative).Length];
            var bundle = relative.Split('/') switch
            {
                ["Locations", var location, _, ..] => "Location" + location,
                ["Hub", var part, _, ..] => HubData.BundlePrefix + part,
                _ => null,
            };
            var file = ReadFile(path, address, bundle);
            yield return file with { Labels = [.. file.Labels ?? [], .. LabelsOf(Path.GetDirectoryName(path)!)] };
        }
    }

    private string[] LabelsOf(string folder)
    {
        if (m_labels.TryGetValue(folder, out var known)) return known;
        var own = Path.Combine(folder, ".labels");
        var labels = File.Exists(own) ? File.ReadAllText(own).Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries) : [];
        return m_labels[folder] = folder == root ? labels : [.. labels, .. LabelsOf(Path.GetDirectoryName(folder)!)];
    }

    private ContentFile ReadFile(string path, string address, string? bundle)
    {
        var extension = Path.GetExtension(path).ToLowerInvariant();
        var data = File.ReadAllBytes(path);
        return extension switch
        {
            ".xml" => ReadXml(path, address, bundle, data),
            ".svg" => new ContentFile(address, ".png", pictures.Get(path, data), bundle),
            _ => new ContentFile(address, extension, data, bundle),
        };
    }

    private static ContentFile ReadXml(string path, string address, string? bundle, byte[] data)
    {
        XElement top;
        try
        {
            top = XDocument.Parse(Encoding.UTF8.GetString(data)).Root!;
        }
        catch (System.Xml.XmlException e)
        {
            throw new ContentException(path, e.LineNumber, e.Message);
        }
        var kind = top.Name.LocalName switch
        {
            "scene" => AssetFormats.SceneFile,
            "template" => AssetFormats.TemplateFile,
            _ => AssetFormats.DataFile,
        };
        var labels = ((string?)top.Attribute("labels"))?.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        return new ContentFile((string?)top.Attribute("address") ?? address, kind, data, bundle, labels);
    }
}
