using System.Text;
using Quarry.Engine.Animation;
using Quarry.Engine.Drawing;
using Quarry.Engine.Sound;
using Quarry.Engine.Video;

namespace Quarry.Engine;

/// <summary>The packed file of one asset, as its format's reader gets it.</summary>
/// <param name="address">The asset's content address.</param>
/// <param name="extension">Lower case with the dot, such as ".png".</param>
/// <param name="size">Bytes.</param>
/// <param name="read">Reads that many bytes from the file's beginning.</param>
public sealed class AssetSource(string address, string extension, int size, Func<int, ReadOnlyMemory<byte>> read)
{
    private ReadOnlyMemory<byte>? m_data;

    public AssetSource(string address, string extension, ReadOnlyMemory<byte> data) : this(address, extension, data.Length, count => data[..count])
    {
    }

    public string Address { get; } = address;

    /// <summary>What the address ends with.</summary>
    public string Name => Address[(Address.LastIndexOf('/') + 1)..];

    public string Extension { get; } = extension;

    public int Size { get; } = size;

    public ReadOnlyMemory<byte> Data => m_data ??= ReadStart(Size);

    public string Text => Encoding.UTF8.GetString(Data.Span).TrimStart('\uFEFF');

    /// <summary>Reads the file's first bytes without keeping them, for large files whose content may be needed much later.</summary>
    public ReadOnlyMemory<byte> ReadStart(int count) => read(Math.Min(count, Size));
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
        Register(".glb", s => GltfReader.Read(s.Data, s.Name));
        Register(".glb", s => ReadMesh(s));
        Register(".glb", s => GltfClipReader.Read(s.Data, s.Name));
        Register(DataFile, MaterialFile.Read);
        Register(".png", s => ReadTexture(s));
        Register(".jpg", s => ReadTexture(s));
        Register(".wav", AudioClip.Read);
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
            Name = source.Name,
        };

    private static Mesh ReadMesh(AssetSource source)
    {
        var model = Assets.Load<SceneObject>(source.Address);
        return model?.GetComponentInChildren<MeshRenderer>()?.Mesh
            ?? model?.GetComponentInChildren<SkinnedMeshRenderer>()?.Mesh
            ?? throw new InvalidDataException("the model has no mesh");
    }
}
