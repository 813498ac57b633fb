/*
 * Draws the shared parts of the upright films on a canvas that the caller owns, in a space of 540
 * by 960 units. The scene helpers paint straight away, so the order of calls decides what covers
 * what. DrawCard paints over the whole picture and follows its own clock: the title springs up
 * first, then the slogan fades in, then the small print.
 */
using SkiaSharp;
using static Quarry.Builder.Films.Motion;

namespace Quarry.Builder.Films;

/// <summary>The card at the end of an upright film: a name on a ground with turning rays, a slogan, and small print.</summary>
internal sealed record Card(SKColor Ground, SKColor Rays, SKColor Ink, string Title, string Line, string Small, string Smaller = "");

/// <summary>What the upright films have in common.</summary>
internal sealed class PaperStage(SKCanvas canvas, bool isRussian)
{
    public const float Width = 540;
    public const float Height = 960;

    public string In(string english, string russian) => isRussian ? russian : english;

    public void Fill(SKRect rect, SKColor color, float radius = 0)
    {
        using var paint = new SKPaint { IsAntialias = true, Color = color };
        canvas.DrawRoundRect(rect, radius, radius, paint);
    }

    /// <summary>
    /// Fades to the same colour with no alpha, so the rim melts into whatever was painted before.
    /// </summary>
    public void Glow(float x, float y, float size, SKColor color)
    {
        using var paint = new SKPaint();
        paint.Shader = SKShader.CreateRadialGradient(new SKPoint(x, y), size, [color, color.WithAlpha(0)], SKShaderTileMode.Clamp);
        canvas.DrawCircle(x, y, size, paint);
    }

    public void DrawSky(params SKColor[] colors)
    {
        using var sky = new SKPaint();
        // The gradient ends at 0.66 of the height, about 634; below that, Clamp carries on the
        // last colour.
        sky.Shader = SKShader.CreateLinearGradient(default, new SKPoint(0, Height * 0.66f), colors, SKShaderTileMode.Clamp);
        canvas.DrawRect(0, 0, Width, Height, sky);
    }

    public void DrawPine(float x, float ground, float height, SKColor color)
    {
        using var shape = new SKPathBuilder();
        for (var part = 0; part < 3; part++)
        {
            // Each tier starts a quarter of the height above the last and is half the height tall,
            // so they overlap and the top one ends at 0.5 + 0.5 = the full height.
            var (foot, half) = (ground - height * 0.25f * part, height * (0.24f - 0.05f * part));
            shape.MoveTo(x - half, foot);
            shape.LineTo(x, foot - height * 0.5f);
            shape.LineTo(x + half, foot);
            shape.Close();
        }
        using var tree = shape.Detach();
        using var paint = new SKPaint { IsAntialias = true, Color = color };
        canvas.DrawPath(tree, paint);
    }

    /// <summary>Draws the card. Its middle stays free: the caller draws the product there.</summary>
    public void DrawCard(float age, Card card)
    {
        Fill(new SKRect(0, 0, Width, Height), card.Ground);
        canvas.Save();
        canvas.Translate(Width / 2, 470);
        canvas.RotateDegrees(age * 7);
        using (var ray = new SKPaint { IsAntialias = true, Color = card.Rays })
        {
            // Twelve rays, 30 degrees apart, close the circle. Each is about 14 degrees wide, and
            // 780 reaches past the farthest corner, some 560 away, at any turn.
            for (var i = 0; i < 12; i++)
            {
                using var shape = new SKPathBuilder();
                shape.MoveTo(0, 0);
                shape.LineTo(-96, -780);
                shape.LineTo(96, -780);
                shape.Close();
                using var path = shape.Detach();
                canvas.DrawPath(path, ray);
                canvas.RotateDegrees(30);
            }
        }
        canvas.Restore();
        // Titles longer than 11 letters shrink: 14 letters give 700 / 14 = 50. The 0.01 keeps the
        // size above zero at age 0, where Spring returns 0.
        Write(card.Title, 196, Math.Min(62, 700f / card.Title.Length) * Math.Max(0.01f, Spring(age / 0.6f, 1)), 1);
        Write(card.Line, 240, 29, Smooth((age - 0.4f) / 0.4f));
        Write(card.Small, 776, 18, 0.75f * Smooth((age - 0.8f) / 0.4f), isBold: false);
        Write(card.Smaller, 800, 18, 0.75f * Smooth((age - 0.8f) / 0.4f), isBold: false);

        // The share replaces the ink's own alpha.
        void Write(string text, float y, float size, float share, bool isBold = true) =>
            Lettering.Draw(canvas, text, Width / 2, y, size, card.Ink.WithAlpha((byte)(255 * share)), isBold);
    }
}
