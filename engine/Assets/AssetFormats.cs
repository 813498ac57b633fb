using System.Text;
using Quarry.Engine.Animation;
using Quarry.Engine.Drawing;
using Quarry.Engine.Sound;
using Quarry.Engine.Video;

namespace Quarry.Engine;

/// <summary>The packed file of one asset, as its format's reader gets it.</summary>
/// <param name="Address">The asset's content address.</param>
/// <param name="Extension">Lower case with the dot, such as ".png".</param>
public sealed record AssetSource(string Address, string Extension, ReadOnlyMemory<byte> Data)
{
    public string Text => Encoding.UTF8.GetString(Data.Span).TrimStart('\uFEFF');
}

/// <summary>Text as it stands.</summary>
public sealed record TextAsset(string Text);

/// <summary>Bytes as they stand.</summary>
public sealed record BytesAsset(ReadOnlyMemory<byte> Data);

/// <summary>Who reads which file format as which type. Each part of the engine registers its own.</summary>
public static class AssetFormats
{
    /// <summary>Kinds of authored XML, told apart by their top element when they are packed.</summary>
    public const string SceneFile = ".scene";
    public const string TemplateFile = ".template";
    public const string DataFile = ".data";

    private static readonly Dictionary<(Type, string), Func<AssetSource, object>> s_readers = [];

    static AssetFormats()
    {
        foreach (var extension in (string[])[".json", ".txt", ".csv"]) Register(extension, s => new TextAsset(s.Text));
        Register(".bytes", s => new BytesAsset(s.Data));
        Register(SceneFile, s => new SceneReader(s.Address).ReadScene(s.Text));
        Register(TemplateFile, s => new SceneReader(s.Address).ReadTemplate(s.Text));
        Register(".glb", s => GltfReader.Read(s.Data, s.Address[(s.Address.LastIndexOf('/') + 1)..]));
        Register(".glb", s => ReadMesh(s));
        Register(".glb", s => GltfClipReader.Read(s.Data, s.Address[(s.Address.LastIndexOf('/') + 1)..]));
        Register(DataFile, MaterialFile.Read);
        Register(".png", s => ReadTexture(s));
        Register(".jpg", s => ReadTexture(s));
        Register(".wav", AudioClip.Read);
        Register(".ogg", AudioClip.Read);
        Register(".avi", VideoClip.Read);
    }

    public static void Register<T>(string extension, Func<AssetSource, T> read) where T : class =>
        s_readers[(typeof(T), extension)] = read;

    /// <summary>The reader of a type from an extension, or null if nobody reads it that way.</summary>
    public static Func<AssetSource, object>? Find(Type type, string extension)
    {
        if (s_readers.TryGetValue((type, extension), out var reader)) return reader;
        // Data assets are asked for by their class, a base or an interface.
        if (extension != DataFile || !(typeof(DataAsset).IsAssignableFrom(type) || type.IsInterface)) return null;
        return source =>
        {
            var made = new SceneReader(source.Address).ReadData(source.Text, type);
            made.Address = source.Address;
            return made;
        };
    }

    private static Texture ReadTexture(AssetSource source) =>
        new(Picture.Decode(source.Data.Span) ?? throw new InvalidDataException("the picture is damaged"))
        {
            Name = source.Address[(source.Address.LastIndexOf('/') + 1)..],
        };

    private static Mesh ReadMesh(AssetSource source)
    {
        var model = Assets.Load<SceneObject>(source.Address);
        return model?.GetComponentInChildren<MeshRenderer>()?.Mesh
            ?? model?.GetComponentInChildren<SkinnedMeshRenderer>()?.Mesh
            ?? throw new InvalidDataException("the model has no mesh");
    }
}
