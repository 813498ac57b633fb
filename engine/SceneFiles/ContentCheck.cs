using System.Xml;

namespace Quarry.Engine;

/// <summary>
/// Reads every scene, template and data asset from the packed content, as the game would, and names all mistakes with
/// the authored file and line. The classes that content may use must be registered before.
/// </summary>
public static class ContentCheck
{
    /// <param name="source">The folder of authored files, of which the packed content was made.</param>
    /// <param name="inspect">Sees each asset that could be read, with its file.</param>
    public static List<ContentException> Run(string source, Action<string, object>? inspect = null)
    {
        var mistakes = new List<ContentException>();
        var files = new Dictionary<string, string>();
        var (onMistake, sink) = (SceneReader.OnMistake, EngineLog.Sink);
        try
        {
            SceneReader.OnMistake = mistakes.Add;
            // Silences the log: each problem is reported as a mistake with its line instead.
            EngineLog.Sink = _ => { };
            foreach (var path in Directory.EnumerateFiles(source, "*.xml", SearchOption.AllDirectories).Order(StringComparer.Ordinal))
            {
                var top = ReadTop(path);
                var address = top.Address ?? Path.ChangeExtension(Path.GetRelativePath(source, path), null).Replace('\\', '/');
                files[address] = path;
                if (!Assets.Exists(address)) mistakes.Add(new ContentException(address, 1, "This file isn't packed."));
                else if (Assets.Load(address, top.Type) is { } asset)
                {
                    inspect?.Invoke(path, asset);
                    Assets.Release(asset);
                }
            }
        }
        finally
        {
            (SceneReader.OnMistake, EngineLog.Sink) = (onMistake, sink);
        }
        // A damaged template is read again by every file that uses it, so each mistake is reported only once.
        return
        [
            .. mistakes.Select(m => new ContentException(files.GetValueOrDefault(m.File, m.File), m.Line, m.Reason))
                .DistinctBy(m => m.Message).OrderBy(m => m.File, StringComparer.Ordinal).ThenBy(m => m.Line),
        ];
    }

    private static (string? Address, Type Type) ReadTop(string path)
    {
        try
        {
            using var reader = XmlReader.Create(path);
            reader.MoveToContent();
            var type = reader.Name switch
            {
                "scene" => typeof(SceneContent),
                "template" => typeof(SceneObject),
                _ => typeof(DataAsset),
            };
            return (reader.GetAttribute("address"), type);
        }
        catch (XmlException)
        {
            // The file isn't valid XML. Reading it as an asset will report where.
            return (null, typeof(DataAsset));
        }
    }
}
