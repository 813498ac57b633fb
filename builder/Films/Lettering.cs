using Quarry.Engine.Text;
using SkiaSharp;

namespace Quarry.Builder.Films;

/// <summary>Writes into films, in the typeface of the game's interface.</summary>
internal static class Lettering
{
    private static readonly SKTypeface s_bold = Read("Inter-SemiBold");
    private static readonly SKTypeface s_regular = Read("Inter-Regular");

    /// <param name="x">The middle of the text.</param>
    /// <param name="y">Its base line.</param>
    public static void Draw(SKCanvas canvas, string text, float x, float y, float size, SKColor color, bool isBold = true, float shadow = 0)
    {
        using var font = new SKFont(isBold ? s_bold : s_regular, size) { Subpixel = true };
        using var paint = new SKPaint { IsAntialias = true };
        if (shadow > 0)
        {
            paint.Color = SKColors.Black.WithAlpha((byte)(color.Alpha * 0.45f));
            canvas.DrawText(text, x, y + shadow, SKTextAlign.Center, font, paint);
        }
        paint.Color = color;
        canvas.DrawText(text, x, y, SKTextAlign.Center, font, paint);
    }

    /// <summary>A line that jumps into the picture and stays for a while.</summary>
    public static void Pop(SKCanvas canvas, string text, float x, float y, float size, float time, float from, float to)
    {
        if (time < from || time > to) return;
        var alpha = (byte)(255 * Math.Min(Motion.Smooth((time - from) / 0.2f), Motion.Smooth((to - time) / 0.15f)));
        Draw(canvas, text, x, y, size * Math.Min(1, 0.6f + 0.4f * Motion.Spring((time - from) / 0.5f, 1)), SKColors.White.WithAlpha(alpha), shadow: 3);
    }

    private static SKTypeface Read(string name)
    {
        using var data = SKData.CreateCopy(FontFiles.Find(name));
        return SKTypeface.FromData(data);
    }
}
