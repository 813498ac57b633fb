namespace Quarry.Engine.Video;

/// <summary>A film: single JPEG pictures and plain sound in an AVI file.</summary>
public sealed class VideoClip
{
    private readonly ReadOnlyMemory<byte> m_data;

    /// <summary>Throws <see cref="InvalidDataException"/> for any other kind of file.</summary>
    public VideoClip(string name, ReadOnlyMemory<byte> data)
    {
        (Name, m_data) = (name, data);
        Info = new AviReader(data).Info;
    }

    public string Name { get; }

    public int Width => Info.Width;

    public int Height => Info.Height;

    /// <summary>Seconds.</summary>
    public double Length => Info.Length;

    internal AviInfo Info { get; }

    public static VideoClip Read(AssetSource source) => new(source.Address, source.Data);

    internal AviReader Open() => new(m_data);
}
