namespace Quarry.Engine.Video;

/// <summary>A film: single JPEG pictures and plain sound in an AVI file.</summary>
public sealed class VideoClip
{
    /// <summary>Bytes to read from the file's beginning; more than any header takes.</summary>
    private const int HeaderSize = 1 << 16;

    /// <summary>In dots. Each picture takes four bytes for each of its dots while it is shown.</summary>
    internal const int LargestSide = 4096;

    private readonly AssetSource m_file;

    /// <summary>Throws <see cref="InvalidDataException"/> for any other kind of file.</summary>
    public VideoClip(string name, ReadOnlyMemory<byte> data) : this(new AssetSource(name, ".avi", data))
    {
    }

    /// <summary>Films are large: the rest is read when they are shown.</summary>
    private VideoClip(AssetSource file)
    {
        m_file = file;
        Info = new AviReader(file.ReadStart(HeaderSize)).Info;
        if (Math.Max(Width, Height) > LargestSide) throw new InvalidDataException($"the film is too large: {Width} × {Height}");
    }

    public string Name => m_file.Address;

    public int Width => Info.Width;

    public int Height => Info.Height;

    /// <summary>Seconds.</summary>
    public double Length => Info.Length;

    internal AviInfo Info { get; }

    public static VideoClip Read(AssetSource source) => new(source);

    internal AviReader Open() => new(m_file.Data);
}
