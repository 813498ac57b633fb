/*
 * Paints the air of a stage in two passes. PaintBehind lays down the gradient, stars, sun and
 * three ridges; Stage.Draw then draws its things, tinted by Light, and PaintBefore adds rain or
 * snow and darkens the corners. Chance comes only from the caller's seed, so the same sky, size
 * and seed repeat the same picture.
 */
using SkiaSharp;

namespace Quarry.Builder.Hub;

/// <summary>The hour and the weather above a small stage: painted behind it, and a little in front of it.</summary>
internal sealed record Sky(string Top, string Low, string Hills)
{
    public static readonly Sky Afternoon = new("#6F8C99", "#E3C9A0", "#7C8A86") { Sun = (0.74f, 0.2f, "#FFF0C9") };
    public static readonly Sky Morning = new("#8CA9B5", "#F1DFC4", "#8FA19C") { Sun = (0.22f, 0.36f, "#FFF6DD") };
    public static readonly Sky Evening = new("#4A4A63", "#E79A5A", "#57505C") { Sun = (0.3f, 0.44f, "#FFC873"), Light = "#E8BFA6" };
    /// <summary>
    /// Light is multiplied into the colours of things: #5F7099 leaves 37 percent of the red but 60
    /// percent of the blue, hence the cold look.
    /// </summary>
    public static readonly Sky Night = new("#121B2B", "#37506A", "#1C2A3B") { Sun = (0.72f, 0.17f, "#DDE6EA"), Drops = 70, Drop = Weather.Stars, Light = "#5F7099" };
    public static readonly Sky Dust = new("#9A8C76", "#D9C6A0", "#9C907B") { Sun = (0.6f, 0.24f, "#F6E6C2") };
    public static readonly Sky Rain = new("#4E5D66", "#93A2A4", "#5F6E72") { Drops = 130, Drop = Weather.Rain, Light = "#B3BFC6" };
    public static readonly Sky Snow = new("#8D9DA8", "#DCE3E4", "#9FADB3") { Drops = 110, Drop = Weather.Snow, Light = "#DDE6EC" };
    public static readonly Sky Glory = new("#C26A2E", "#FFE0A0", "#8A5B3C") { Sun = (0.5f, 0.3f, "#FFF9E2"), Rays = true, Light = "#FFE3BE" };

    /// <summary>
    /// Stars belong to the pass behind the things, rain and snow to the one in front.
    /// </summary>
    internal enum Weather
    {
        None,
        Stars,
        Rain,
        Snow,
    }

    /// <summary>What its light does to the colours of things.</summary>
    public string Light { get; init; } = "#FFFFFF";

    /// <summary>Its place as shares of the picture, and its colour.</summary>
    public (float X, float Y, string Color)? Sun { get; init; }

    /// <summary>
    /// Works only together with Sun, since the rays start from it.
    /// </summary>
    public bool Rays { get; init; }

    public Weather Drop { get; init; }

    /// <summary>
    /// How many are scattered. It starts at 0, so setting Drop alone paints nothing.
    /// </summary>
    public int Drops { get; init; }

    public void PaintBehind(SKCanvas canvas, int width, int height, int seed)
    {
        var random = new Random(seed);
        using var paint = new SKPaint { IsAntialias = true };
        // The gradient ends at 62 percent of the height, and Clamp carries the lower colour on
        // from there.
        paint.Shader = SKShader.CreateLinearGradient(new(0, 0), new(0, height * 0.62f), [Parse(Top), Parse(Low)], SKShaderTileMode.Clamp);
        canvas.DrawRect(0, 0, width, height, paint);
        // A shader takes precedence over the paint's colour, so it must go before stars, sun or
        // ridges are painted in theirs.
        paint.Shader = null;
        if (Drop == Weather.Stars) Scatter(canvas, paint, width, height, random);
        if (Sun is { } sun) PaintSun(canvas, paint, new SKPoint(sun.X * width, sun.Y * height), Parse(sun.Color), width);
        // Goes from far to near, as each ridge covers part of the one before. The share of the
        // hills' colour rises from 0.3 over 0.6 to 0.9, while the crest moves down the picture.
        for (var ridge = 0; ridge < 3; ridge++)
        {
            // What is far takes on the colour of the air.
            paint.Color = Mix(Parse(Low), Parse(Hills), 0.3f + 0.3f * ridge);
            using var path = Ridge(width, height, height * (0.36f + 0.055f * ridge), height * 0.1f, random);
            canvas.DrawPath(path, paint);
        }
    }

    public void PaintBefore(SKCanvas canvas, int width, int height, int seed)
    {
        using var paint = new SKPaint { IsAntialias = true };
        if (Drop is Weather.Rain or Weather.Snow) Scatter(canvas, paint, width, height, new Random(seed));
        // Darkens the corners, which draws the eye to the middle.
        paint.Shader = SKShader.CreateRadialGradient(new(width / 2f, height * 0.46f), Math.Max(width, height) * 0.72f, [SKColors.Transparent, new SKColor(10, 14, 16, 130)], [0.55f, 1], SKShaderTileMode.Clamp);
        // The middle stays clear up to 55 percent of the radius: at 576 by 320 the radius is 415,
        // and the shade starts 228 pixels out.
        canvas.DrawRect(0, 0, width, height, paint);
    }

    private void PaintSun(SKCanvas canvas, SKPaint paint, SKPoint at, SKColor color, int width)
    {
        if (Rays)
        {
            paint.Color = color.WithAlpha(34);
            for (var i = 0; i < 14; i++)
            {
                // Each ray fills half of its fourteenth of the circle, leaving a gap as wide as
                // itself. At twice the width, the rays end outside any picture that is wider than
                // high.
                var (a, b) = (i * MathF.Tau / 14, (i + 0.5f) * MathF.Tau / 14);
                using var ray = new SKPathBuilder();
                ray.MoveTo(at);
                ray.LineTo(at.X + MathF.Cos(a) * width * 2, at.Y + MathF.Sin(a) * width * 2);
                ray.LineTo(at.X + MathF.Cos(b) * width * 2, at.Y + MathF.Sin(b) * width * 2);
                using var shape = ray.Detach();
                canvas.DrawPath(shape, paint);
            }
        }
        // First a glow that fades to nothing at half the width, then the solid disc on top. The
        // shader is cleared in between, as the disc and the later ridges need the plain colour.
        paint.Shader = SKShader.CreateRadialGradient(at, width * 0.5f, [color.WithAlpha(150), color.WithAlpha(0)], SKShaderTileMode.Clamp);
        canvas.DrawCircle(at, width * 0.5f, paint);
        paint.Shader = null;
        paint.Color = color;
        canvas.DrawCircle(at, width * 0.07f, paint);
    }

    private static SKPath Ridge(int width, int height, float top, float rise, Random random)
    {
        using var path = new SKPathBuilder();
        path.MoveTo(0, height);
        const int Peaks = 6;
        // The first and last points stay on the picture's edges, so no sky shows beside the hills.
        // Those between move by at most a quarter of a step, which keeps them in order from left
        // to right. As y grows downward, top is the highest a peak can reach.
        for (var i = 0; i <= Peaks; i++) path.LineTo(width * (i + (i is 0 or Peaks ? 0 : random.NextSingle() * 0.5f - 0.25f)) / Peaks, top + rise * random.NextSingle());
        path.LineTo(width, height);
        // The caller owns the path and disposes of it.
        return path.Detach();
    }

    private void Scatter(SKCanvas canvas, SKPaint paint, int width, int height, Random random)
    {
        for (var i = 0; i < Drops; i++)
        {
            // The size lies between 0.4 and 1.4, so that some drops look nearer than others.
            var (x, y, size) = (random.NextSingle() * width, random.NextSingle() * height, 0.4f + random.NextSingle());
            paint.Color = new SKColor(238, 244, 246, (byte)(70 + 110 * random.NextSingle()));
            paint.StrokeWidth = width / 320f;
            // Streaks lean to the left: at 960 by 360 one of size 1 runs 11.5 pixels left and 12.6
            // down. Stars are squeezed into the upper 42 percent, snow falls over the full height.
            if (Drop == Weather.Rain) canvas.DrawLine(x, y, x - width * 0.012f, y + height * 0.035f * size, paint);
            else canvas.DrawCircle(x, Drop == Weather.Stars ? y * 0.42f : y, width * (Drop == Weather.Stars ? 0.0022f : 0.0065f) * size, paint);
        }
    }

    private static SKColor Parse(string color) => SKColor.Parse(color);

    /// <summary>
    /// A share of 0 gives a and 1 gives b. Shares outside that range could leave a byte's range;
    /// the ridges use 0.3 to 0.9.
    /// </summary>
    private static SKColor Mix(SKColor a, SKColor b, float share) =>
        new((byte)(a.Red + (b.Red - a.Red) * share), (byte)(a.Green + (b.Green - a.Green) * share), (byte)(a.Blue + (b.Blue - a.Blue) * share));
}
