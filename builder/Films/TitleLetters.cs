using SkiaSharp;

namespace Quarry.Builder.Films;

/// <summary>The game's name, cut from stone in three steps like the terraces behind it, with the last sun from the left.</summary>
internal static class TitleLetters
{
    private const float Height = 100;
    private const float Gap = 15;
    private const float Margin = 14;
    private const float PixelsPerUnit = 3.2f;

    /// <summary>How much farther each step comes out than the one above it.</summary>
    private const float Ledge = 2.4f;

    private static readonly SKColor[] s_steps = [new(0xF4, 0xE8, 0xD4), new(0xDC, 0xC8, 0xA8), new(0xB9, 0x9E, 0x7C)];
    private static readonly SKColor s_sun = new(0xFF, 0xC0, 0x74);

    /// <summary>Outlines with their holes, from the top left; a letter's width is that of its first outline.</summary>
    private static readonly float[][][] s_letters =
    [
        [[14, 0, 70, 0, 84, 14, 84, 86, 70, 100, 14, 100, 0, 86, 0, 14], [25, 23, 25, 77, 59, 77, 59, 23], [46, 62, 62, 56, 94, 100, 72, 106]],
        [[0, 0, 25, 0, 25, 77, 57, 77, 57, 0, 82, 0, 82, 86, 68, 100, 14, 100, 0, 86]],
        [[31, 0, 61, 0, 92, 100, 66, 100, 61, 82, 31, 82, 26, 100, 0, 100], [46, 24, 36, 62, 56, 62]],
        [[0, 0, 66, 0, 80, 14, 80, 48, 67, 61, 84, 100, 57, 100, 42, 64, 25, 64, 25, 100, 0, 100], [25, 22, 25, 43, 55, 43, 55, 22]],
        [[0, 0, 66, 0, 80, 14, 80, 48, 67, 61, 84, 100, 57, 100, 42, 64, 25, 64, 25, 100, 0, 100], [25, 22, 25, 43, 55, 43, 55, 22]],
        [[0, 0, 28, 0, 44, 37, 60, 0, 88, 0, 56.5f, 62, 56.5f, 100, 31.5f, 100, 31.5f, 62]],
    ];

    public static byte[] Make()
    {
        var width = s_letters.Sum(WidthOf) + Gap * (s_letters.Length - 1) + Margin * 2;
        using var bitmap = new SKBitmap(new SKImageInfo((int)(width * PixelsPerUnit), (int)((Height + Margin * 2) * PixelsPerUnit), SKColorType.Rgba8888, SKAlphaType.Premul));
        using (var canvas = new SKCanvas(bitmap))
        {
            canvas.Clear(SKColors.Transparent);
            canvas.Scale(PixelsPerUnit);
            canvas.Translate(Margin, Margin);
            using var word = Outline();
            using var shadow = new SKPaint { Color = new SKColor(0x12, 0x16, 0x1C, 0x90), IsAntialias = true, ImageFilter = SKImageFilter.CreateBlur(2.2f, 2.2f) };
            canvas.Save();
            canvas.Translate(2, 4);
            canvas.DrawPath(word, shadow);
            canvas.Restore();
            for (var step = 0; step < s_steps.Length; step++) DrawStep(canvas, word, step);
        }
        using var encoded = bitmap.Encode(SKEncodedImageFormat.Png, 100);
        return encoded.ToArray();
    }

    private static float WidthOf(float[][] letter) => letter[0].Where((_, i) => i % 2 == 0).Max();

    private static SKPath Outline()
    {
        using var word = new SKPathBuilder();
        var left = 0f;
        foreach (var letter in s_letters)
        {
            foreach (var line in letter)
            {
                word.MoveTo(left + line[0], line[1]);
                for (var i = 2; i < line.Length; i += 2) word.LineTo(left + line[i], line[i + 1]);
                word.Close();
            }
            left += WidthOf(letter) + Gap;
        }
        return word.Detach();
    }

    private static void DrawStep(SKCanvas canvas, SKPath word, int step)
    {
        const float Third = Height / 3;
        var (top, bottom) = (step == 0 ? -Margin : step * Third, step == s_steps.Length - 1 ? Height + Margin : (step + 1) * Third);
        using var stone = new SKPaint { Color = s_steps[step], IsAntialias = true, Style = SKPaintStyle.StrokeAndFill, StrokeWidth = step * Ledge, StrokeJoin = SKStrokeJoin.Miter };
        canvas.Save();
        canvas.ClipRect(new SKRect(-Margin, top, 10000, bottom));
        canvas.DrawPath(word, stone);
        // What is left of the light when the same shape, a little farther right, is taken out of it.
        canvas.SaveLayer();
        stone.Color = s_sun;
        canvas.DrawPath(word, stone);
        stone.BlendMode = SKBlendMode.DstOut;
        canvas.Translate(2.2f, 0);
        canvas.DrawPath(word, stone);
        canvas.Restore();
        canvas.Restore();
        if (step == 0) return;
        // The upper side of the ledge lies in the light, and the step above throws a line of shade on it.
        canvas.Save();
        canvas.ClipRect(new SKRect(-Margin, top, 10000, top + 1.6f));
        stone.BlendMode = SKBlendMode.SrcOver;
        stone.Color = s_steps[step - 1];
        canvas.DrawPath(word, stone);
        canvas.Restore();
    }
}
