/*
 * Turns Skia bitmaps into PNG bytes: a whole picture, a part cut out and scaled, or a stage seen
 * through a circle. Cut and Round both finish in Encode. They dispose of the bitmaps they make,
 * but a picture passed in stays the caller's.
 */
using SkiaSharp;

namespace Quarry.Builder.Hub;

/// <summary>Cuts painted pictures to size.</summary>
internal static class Pictures
{
    public static byte[] Encode(SKBitmap picture)
    {
        using var encoded = picture.Encode(SKEncodedImageFormat.Png, 100);
        return encoded.ToArray();
    }

    /// <param name="radius">Of the corners.</param>
    public static byte[] Cut(SKBitmap picture, SKRect part, int width, float radius = 0)
    {
        // The height follows from the part's proportions: a part of 200 by 100 cut to a width of
        // 50 becomes 25 high.
        using var cut = new SKBitmap(new SKImageInfo(width, (int)MathF.Round(width * part.Height / part.Width), SKColorType.Rgba8888, SKAlphaType.Premul));
        using (var canvas = new SKCanvas(cut))
        {
            // Clipping comes before scaling, so the radius counts pixels of the result.
            if (radius > 0) canvas.ClipRoundRect(new SKRoundRect(SKRect.Create(cut.Width, cut.Height), radius), antialias: true);
            canvas.Scale(width / part.Width);
            // Being added after the scale, the shift is in the source's pixels and brings the
            // part's corner to 0, 0.
            canvas.Translate(-part.Left, -part.Top);
            using var image = SKImage.FromBitmap(picture);
            canvas.DrawImage(image, 0, 0, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        }
        return Encode(cut);
    }

    /// <summary>The scene through a round window.</summary>
    /// <param name="share">Of the picture's width.</param>
    public static byte[] Round(Stage stage, int size, float share)
    {
        using var scene = stage.Draw(size, size, size);
        using var picture = new SKBitmap(new SKImageInfo(size, size, SKColorType.Rgba8888, SKAlphaType.Premul));
        using (var canvas = new SKCanvas(picture))
        {
            // As a shader the scene fills the circle itself, which gives it a smooth edge.
            using var paint = new SKPaint { IsAntialias = true, Shader = SKShader.CreateBitmap(scene, SKShaderTileMode.Clamp, SKShaderTileMode.Clamp) };
            canvas.DrawCircle(size / 2f, size / 2f, size * share / 2, paint);
        }
        return Encode(picture);
    }
}
