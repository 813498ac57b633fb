using Quarry.Engine.Drawing;

namespace Quarry.Engine.Ui;

/// <summary>A picture for the interface: an icon, or a background too large for the shared texture.</summary>
public sealed class Sprite(Picture picture, string name = "")
{
    private const int LargestShared = 512;

    public string Name { get; } = name;

    public Picture Picture { get; } = picture;

    public int Width => Picture.Width;

    public int Height => Picture.Height;

    internal bool IsLarge => Width > LargestShared || Height > LargestShared;

    public Texture Texture => field ??= new Texture(Picture);

    internal static void Register()
    {
        foreach (var extension in (string[])[".png", ".jpg"])
        {
            AssetFormats.Register(extension, source => new Sprite(
                Picture.Decode(source.Data.Span) ?? throw new InvalidDataException("the picture is damaged"),
                source.Address[(source.Address.LastIndexOf('/') + 1)..]));
        }
    }
}
