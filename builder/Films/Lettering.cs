using Quarry.Engine.Text;
using SkiaSharp;

namespace Quarry.Builder.Films;

/// <summary>Writes into films, in the typeface of the game's interface.</summary>
internal static class Lettering
{
    private static readonly SKTypeface s_bold = Read("Inter-SemiBold");
    private static readonly SKTypeface s_regular = Read("Inter-Regular");

    /// <param name="x">Of the middle.</param>
    /// <param name="y">Of the base line.</param>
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

    private static SKTypeface Read(string name)
    {
        using var data = SKData.CreateCopy(FontFiles.Find(name));
        return SKTypeface.FromData(data);
    }
}
