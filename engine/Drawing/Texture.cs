namespace Quarry.Engine.Drawing;

/// <summary>A picture on the card.</summary>
public sealed class Texture : IDisposable
{
    private static Texture? s_white;

    public Texture(Picture picture, TextureFilter filter = TextureFilter.Smooth, bool repeat = false)
        : this(picture.Width, picture.Height, TextureFormat.Rgba8, filter, repeat, picture.Pixels)
    {
    }

    /// <param name="pixels">
    /// The first row is the one at texture coordinate 0. Where a <see cref="MipChain"/> is there already, it saves the time to make it.
    /// </param>
    public Texture(int width, int height, TextureFormat format, TextureFilter filter, bool repeat, ReadOnlySpan<byte> pixels)
    {
        (Width, Height, Format) = (width, height, format);
        Id = Gpu.Current.CreateTexture(width, height, format, filter, repeat, pixels);
    }

    private Texture(RenderTexture target, uint id)
    {
        (Width, Height, Id, Target) = (target.Width, target.Height, id, target);
    }

    /// <summary>One white pixel: the texture of everything that has none.</summary>
    public static Texture White => s_white ??= new Texture(new Picture(1, 1, [255, 255, 255, 255]), TextureFilter.Point);

    public string Name { get; set; } = "";

    public int Width { get; }

    public int Height { get; }

    public TextureFormat Format { get; }

    /// <summary>Set when this shows what a camera draws; its rows run from the bottom up.</summary>
    public RenderTexture? Target { get; }

    internal uint Id { get; private set; }

    public void Update(int x, int y, int width, int height, ReadOnlySpan<byte> pixels) =>
        Gpu.Current.UpdateTexture(Id, x, y, width, height, Format, pixels);

    public Picture Read()
    {
        var picture = new Picture(Width, Height, Gpu.Current.ReadTexture(Id, Width, Height));
        return Target == null ? picture : picture.Flipped();
    }

    public void Dispose()
    {
        if (Id != 0 && Target == null) Gpu.Current.DestroyTexture(Id);
        Id = 0;
        GC.SuppressFinalize(this);
    }

    ~Texture()
    {
        if (Id is not 0 and var id && Target == null) Gpu.DestroyLater(gpu => gpu.DestroyTexture(id));
    }

    internal static Texture Of(RenderTexture target, uint id) => new(target, id);

    internal static void Reset() => s_white = null;
}

/// <summary>A picture that cameras and passes draw into.</summary>
public sealed class RenderTexture : IDisposable
{
    public RenderTexture(int width, int height, bool depth = true)
    {
        (Width, Height) = (Math.Max(1, width), Math.Max(1, height));
        Gpu = Drawing.Gpu.Current.CreateTarget(Width, Height, color: true, depth);
        Texture = Texture.Of(this, Gpu.Color);
    }

    public int Width { get; }

    public int Height { get; }

    public Texture Texture { get; }

    internal GpuTarget Gpu { get; }

    public void Dispose() => Drawing.Gpu.Current.DestroyTarget(Gpu);
}
