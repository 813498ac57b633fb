using Quarry.Engine.Drawing;

namespace Ambervale.Lodestar.Services.Content;

/// <summary>Makes pictures small enough for cards, with sides that can be packed in blocks of four.</summary>
internal static class SpriteSize
{
    private const int MAX_SIZE = 1024;
    private const int Block = 4;

    public static Picture Fit(Picture picture)
    {
        var (width, height) = Of(picture.Width, picture.Height);
        return (width, height) == (picture.Width, picture.Height) ? picture : picture.Resized(width, height);
    }

    public static (int Width, int Height) Of(int width, int height) =>
        width > MAX_SIZE || height > MAX_SIZE ? Bound(width, height, MAX_SIZE, MAX_SIZE)
        : width % Block != 0 || height % Block != 0 ? Bound(width, height, width - width % Block, height - height % Block)
        : (width, height);

    /// <summary>The largest size within a box that keeps the shape.</summary>
    private static (int Width, int Height) Bound(int width, int height, int maxWidth, int maxHeight)
    {
        var (x, y, aspect) = ((float)width, (float)height, (float)width / height);
        if (x > maxWidth) (x, y) = (maxWidth, maxWidth / aspect);
        if (y > maxHeight) (x, y) = (aspect * maxHeight, maxHeight);
        return (Whole(x), Whole(y));
    }

    private static int Whole(float side)
    {
        var rounded = (int)MathF.Round(side);
        return Math.Max(rounded - rounded % Block, Block);
    }
}
