using System.Security.Cryptography;
using Quarry.Engine;
using SkiaSharp;
using Svg.Skia;

namespace Quarry.Builder.Packing;

/// <summary>Turns SVG files into pictures, each only once: the folder keeps them by what they were drawn from.</summary>
internal sealed class DrawnPictures(string folder)
{
    /// <summary>Large enough for every place where icons are shown; smaller sizes are blended from it.</summary>
    private const int Size = 192;

    public byte[] Get(string path, byte[] svg)
    {
        var drawn = Path.Combine(folder, Convert.ToHexStringLower(SHA256.HashData(svg)) + ".png");
        if (File.Exists(drawn)) return File.ReadAllBytes(drawn);
        var picture = Draw(path);
        Directory.CreateDirectory(folder);
        File.WriteAllBytes(drawn, picture);
        return picture;
    }

    private static byte[] Draw(string path)
    {
        using var svg = new SKSvg();
        if (svg.Load(path) is not { } picture) throw new ContentException(path, 1, "This is no picture.");
        var bounds = picture.CullRect;
        var longest = Math.Max(bounds.Width, bounds.Height);
        // Signs are drawn small and shown in any size; a landscape says itself how fine it is.
        var scale = Math.Max(Size, longest) / longest;
        using var bitmap = new SKBitmap(new SKImageInfo(
            (int)MathF.Round(bounds.Width * scale), (int)MathF.Round(bounds.Height * scale), SKColorType.Rgba8888, SKAlphaType.Unpremul));
        using (var canvas = new SKCanvas(bitmap))
        {
            canvas.Clear(SKColors.Transparent);
            canvas.Scale(scale);
            canvas.Translate(-bounds.Left, -bounds.Top);
            canvas.DrawPicture(picture);
        }
        using var encoded = bitmap.Encode(SKEncodedImageFormat.Png, 100);
        return encoded.ToArray();
    }
}
