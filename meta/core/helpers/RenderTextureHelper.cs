/*
 * Holds a canvas of four bytes per pixel, row by row, and paints onto it in the order of the
 * calls. The drawing methods return the object itself, so calls can be chained until GetTexture2D
 * copies the result. DrawInRect scales a picture to its place and has Blend mix it in pixel by
 * pixel, while DrawBackgroundColor replaces all that was there and so belongs first.
 */
using Quarry.Engine;
using Quarry.Engine.Drawing;

namespace Ambervale.Lodestar.Helpers;

/// <summary>Puts pictures over each other on one canvas. Places are given on a canvas of 512 x 512, however large it really is.</summary>
public sealed class RenderTextureHelper(int width, int height)
{
    private const float DrawnSize = 512;

    private readonly byte[] m_pixels = new byte[width * height * 4];

    public RenderTextureHelper DrawBackgroundColor(Color color)
    {
        ReadOnlySpan<byte> pixel = [Byte(color.R), Byte(color.G), Byte(color.B), Byte(color.A)];
        for (var i = 0; i < m_pixels.Length; i += 4) pixel.CopyTo(m_pixels.AsSpan(i));
        return this;
    }

    public RenderTextureHelper DrawTexture(Picture picture, Color? color = null) => DrawInRect(picture, new Rect(0, 0, DrawnSize, DrawnSize), color);

    /// <param name="area">From the upper left corner down.</param>
    /// <param name="color">Tints the picture.</param>
    public RenderTextureHelper DrawInRect(Picture picture, Rect area, Color? color = null)
    {
        // On a canvas 256 wide, an X of 100 becomes 100 * 256 / 512 = 50.
        var (left, top) = ((int)MathF.Round(area.X * width / DrawnSize), (int)MathF.Round(area.Y * height / DrawnSize));
        var (wide, tall) = ((int)MathF.Round(area.Width * width / DrawnSize), (int)MathF.Round(area.Height * height / DrawnSize));
        if (wide <= 0 || tall <= 0) return this;
        var (drawn, tint) = (picture.Resized(wide, tall).Pixels, color ?? Color.White);
        // The bounds cut off what lies outside the canvas: with top at -10 the first ten rows are
        // skipped, as their index would fall before the array.
        for (var y = Math.Max(0, -top); y < Math.Min(tall, height - top); y++)
        {
            for (var x = Math.Max(0, -left); x < Math.Min(wide, width - left); x++)
            {
                var (from, to) = (y * wide + x, (y + top) * width + x + left);
                Blend(drawn.AsSpan(from * 4, 4), tint, m_pixels.AsSpan(to * 4, 4));
            }
        }
        return this;
    }

    /// <summary>What is there now; later drawing doesn't change it.</summary>
    public Picture GetTexture2D() => new(width, height, [.. m_pixels]);

    private static void Blend(ReadOnlySpan<byte> over, Color tint, Span<byte> under)
    {
        var (alpha, below) = (over[3] / 255f * tint.A, under[3] / 255f);
        var sum = alpha + below * (1 - alpha);
        // Both pixels are fully transparent here, and the division below would be by 0.
        if (sum <= 0) return;
        Span<float> tints = [tint.R, tint.G, tint.B];
        // Colours are stored without alpha multiplied in, hence the division by the new alpha.
        // Opaque white tinted to alpha 0.5 over opaque black gives a share of 0.5, stored as 128.
        for (var i = 0; i < 3; i++) under[i] = Byte((over[i] / 255f * tints[i] * alpha + under[i] / 255f * below * (1 - alpha)) / sum);
        under[3] = Byte(sum);
    }

    private static byte Byte(float share) => (byte)(Math.Clamp(share, 0, 1) * 255 + 0.5f);
}
