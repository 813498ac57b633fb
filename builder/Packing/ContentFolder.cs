using System.Text;
using System.Xml.Linq;
using Quarry.Engine;
using SkiaSharp;
using Svg.Skia;

namespace Quarry.Builder.Packing;

/// <summary>
/// The authored files. A file's address is its path without the ending, unless the top element of an XML file names
/// another one. What lies below "Locations/NAME" goes into the remote bundle of that location.
/// </summary>
public sealed class ContentFolder(string root)
{
    private const int PictureSize = 192;

    public IEnumerable<ContentFile> Read()
    {
        foreach (var path in Directory.EnumerateFiles(root, "*", SearchOption.AllDirectories).Order(StringComparer.Ordinal))
        {
            var relative = Path.GetRelativePath(root, path).Replace('\\', '/');
            if (Path.GetFileName(path).StartsWith('.') || relative.EndsWith(".md", StringComparison.Ordinal)) continue;
            var address = relative[..^Path.GetExtension(relative).Length];
            var bundle = relative.Split('/') is ["Locations", var location, _, ..] ? "Location" + location : null;
            yield return ReadFile(path, address, bundle);
        }
    }

    private static ContentFile ReadFile(string path, string address, string? bundle)
    {
        var extension = Path.GetExtension(path).ToLowerInvariant();
        var data = File.ReadAllBytes(path);
        return extension switch
        {
            ".xml" => ReadXml(path, address, bundle, data),
            ".svg" => new ContentFile(address, ".png", Draw(path), bundle),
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

    /// <summary>Large enough for every place where icons are shown; smaller sizes are blended from it.</summary>
    private static byte[] Draw(string path)
    {
        using var svg = new SKSvg();
        if (svg.Load(path) is not { } picture) throw new ContentException(path, 1, "This is no picture.");
        var bounds = picture.CullRect;
        var scale = PictureSize / Math.Max(bounds.Width, bounds.Height);
        using var bitmap = new SKBitmap(new SKImageInfo(
            (int)MathF.Round(bounds.Width * scale), (int)MathF.Round(bounds.Height * scale), SKColorType.Rgba8888, SKAlphaType.Unpremul));
        using (var canvas = new SKCanvas(bitmap))
        {
            canvas.Clear(SKColors.Transparent);
            canvas.Scale(scale);
            canvas.Translate(-bounds.Left, -bounds.Top);
            canvas.DrawPicture(picture);
        }
        using var encoded = bitmap.Encode(SKEncodedImageFormat.Png, 100);
        return encoded.ToArray();
    }
}
