/*
 * Resizes a picture into a caller's buffer of four bytes per pixel, opacity last. Scale maps each
 * new pixel to its rectangle in the old picture, and Average weighs the old pixels by how much of
 * them that rectangle covers. The buffer needs width * height * 4 bytes, or slicing throws.
 */
using Quarry.Engine.Drawing;

namespace Quarry.Engine.Ui;

internal static class PictureScaler
{
    /// <summary>Averages the pixels below each new one, colours weighted by their opacity, which stays multiplied in.</summary>
    public static void Scale(Picture from, int width, int height, Span<byte> to)
    {
        var (stepX, stepY) = ((float)from.Width / width, (float)from.Height / height);
        for (var y = 0; y < height; y++)
        {
            for (var x = 0; x < width; x++)
            {
                Average(from, x * stepX, y * stepY, (x + 1) * stepX, (y + 1) * stepY, to.Slice((y * width + x) * 4, 4));
            }
        }
    }

    private static void Average(Picture from, float left, float top, float right, float bottom, Span<byte> pixel)
    {
        var (r, g, b, a, sum) = (0f, 0f, 0f, 0f, 0f);
        for (var y = (int)top; y < MathF.Min(bottom, from.Height); y++)
        {
            var tall = MathF.Min(y + 1, bottom) - MathF.Max(y, top);
            for (var x = (int)left; x < MathF.Min(right, from.Width); x++)
            {
                // The covered share of this old pixel: from 3 to 2 columns, the second new one
                // spans 1.5 to 3, so column 1 counts half and column 2 fully.
                var weight = tall * (MathF.Min(x + 1, right) - MathF.Max(x, left));
                if (weight <= 0) continue;
                var source = from.Pixels.AsSpan((y * from.Width + x) * 4, 4);
                var opacity = source[3] * weight / 255;
                r += source[0] * opacity;
                g += source[1] * opacity;
                b += source[2] * opacity;
                a += opacity;
                sum += weight;
            }
        }
        if (sum <= 0) return;
        (pixel[0], pixel[1], pixel[2], pixel[3]) = (Byte(r / sum), Byte(g / sum), Byte(b / sum), Byte(a / sum * 255));
    }

    /// <summary>
    /// Adding a half before the cut rounds to the nearest; 255.5 still becomes 255.
    /// </summary>
    private static byte Byte(float value) => (byte)(Math.Clamp(value, 0, 255) + 0.5f);
}
