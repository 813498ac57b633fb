using Quarry.Engine.Drawing;

namespace Quarry.Engine.Ui;

/// <summary>A picture for the interface: an icon, or a background too large for the shared texture.</summary>
public sealed class Sprite
{
    private const int LargestShared = 512;

    private readonly Picture? m_picture;

    /// <summary>
    /// Set for large pictures, which are unpacked only when they are first shown. After that only their texture is kept,
    /// to save memory.
    /// </summary>
    private readonly AssetSource? m_file;
    private readonly WeakReference<Picture?> m_unpacked = new(null);
    private Task<byte[]?>? m_preparing;
    private Texture? m_texture;

    public Sprite(Picture picture, string name = "")
    {
        (m_picture, Width, Height, Name) = (picture, picture.Width, picture.Height, name);
    }

    private Sprite(AssetSource file, int width, int height)
    {
        (m_file, Width, Height, Name) = (file, width, height, file.Name);
    }

    public string Name { get; }

    public int Width { get; }

    public int Height { get; }

    public Picture Picture
    {
        get
        {
            if (m_picture != null) return m_picture;
            if (m_unpacked.TryGetTarget(out var known)) return known;
            if (Picture.Decode(m_file!.ReadStart(m_file.Size).Span) is not { } picture)
            {
                EngineLog.Error($"The picture \"{Name}\" is damaged.");
                picture = new Picture(Width, Height, new byte[Width * Height * 4]);
            }
            m_unpacked.SetTarget(picture);
            return picture;
        }
    }

    public Texture Texture
    {
        get
        {
            if (m_texture != null) return m_texture;
            var prepared = m_preparing?.GetAwaiter().GetResult();
            m_preparing = null;
            return m_texture = prepared == null
                ? new Texture(Picture)
                : new Texture(Width, Height, TextureFormat.Rgba8, TextureFilter.Smooth, false, prepared);
        }
    }

    /// <summary>
    /// Unpacks a large picture beside the main thread, which would stand still for it when it is first shown. Until then it
    /// takes a third more memory than its pixels.
    /// </summary>
    public void Prepare()
    {
        if (m_file == null || m_preparing != null || m_texture != null) return;
        var data = m_file.ReadStart(m_file.Size);
        m_preparing = Task.Run(() => Picture.Decode(data.Span) is { } picture ? MipChain.Of(picture.Pixels, picture.Width, picture.Height) : null);
    }

    /// <summary>Frees what a large picture takes on the card. Should it be shown again, it is unpacked again.</summary>
    public void PutAway()
    {
        if (m_file == null) return;
        m_texture?.Dispose();
        m_texture = null;
    }

    internal bool IsLarge => IsTooLarge(Width, Height);

    internal static void Register()
    {
        foreach (var extension in (string[])[".png", ".jpg"]) AssetFormats.Register(extension, Read);
    }

    private static Sprite Read(AssetSource source)
    {
        if (Picture.SizeOf(source.ReadStart(Picture.HeaderSize).Span) is var (width, height) && IsTooLarge(width, height))
            return new Sprite(source, width, height);
        return new Sprite(Picture.Decode(source.Data.Span) ?? throw new InvalidDataException("the picture is damaged"), source.Name);
    }

    private static bool IsTooLarge(int width, int height) => width > LargestShared || height > LargestShared;
}
