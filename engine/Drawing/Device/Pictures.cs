using System.Buffers.Binary;
using System.Text;
using Raylib_cs;

namespace Quarry.Engine.Drawing;

/// <summary>A picture in memory: RGBA, top row first.</summary>
public sealed record Picture(int Width, int Height, byte[] Pixels)
{
    static Picture()
    {
        // Without this, the library would log every picture that it reads.
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        FreedMemory.GiveBack();
    }

    /// <summary>As many pixels as the largest screens have. A small file of a single colour could fill the memory otherwise.</summary>
    private const int MostPixels = 4096 * 4096;

    /// <summary>How often a JPEG file may go over the whole picture. Usual ones do it ten times, but nothing forbids thousands.</summary>
    private const int MostScans = 100;

    /// <summary>Reads PNG or JPEG bytes; null when they are damaged, or made to fill the memory or to take for ever.</summary>
    /// <param name="reused">A picture that is no longer needed. If it has the same size, its memory is used for the new one.</param>
    public static unsafe Picture? Decode(ReadOnlySpan<byte> file, Picture? reused = null)
    {
        if (SizeOf(file) is not ({ } width, { } height) || Math.Min(width, height) <= 0 || (long)width * height > MostPixels) return null;
        var isJpeg = file[0] == 0xFF;
        if (isJpeg && file.Count((ReadOnlySpan<byte>)[0xFF, 0xDA]) > MostScans) return null;
        var type = isJpeg ? ".jpg" : ".png";
        fixed (byte* data = file)
        fixed (byte* kind = Encoding.ASCII.GetBytes(type + '\0'))
        {
            var image = Raylib.LoadImageFromMemory((sbyte*)kind, data, file.Length);
            if (image.Data == null) return null;
            var size = image.Width * image.Height * 4;
            var pixels = reused?.Pixels.Length == size ? reused.Pixels : new byte[size];
            CopyAsRgba((byte*)image.Data, image.Format, pixels);
            var picture = new Picture(image.Width, image.Height, pixels);
            Raylib.UnloadImage(image);
            return picture;
        }
    }

    /// <summary>The library can do this as well, but takes five times the picture's memory for it.</summary>
    private static unsafe void CopyAsRgba(byte* data, PixelFormat format, byte[] pixels)
    {
        if (format == PixelFormat.UncompressedR8G8B8A8)
        {
            new ReadOnlySpan<byte>(data, pixels.Length).CopyTo(pixels);
            return;
        }
        var (green, blue, step) = format switch
        {
            PixelFormat.UncompressedGrayscale => (0, 0, 1),
            PixelFormat.UncompressedGrayAlpha => (0, 0, 2),
            _ => (1, 2, 3)
        };
        var hasOpacity = step == 2;
        for (var i = 0; i < pixels.Length; i += 4, data += step)
            (pixels[i], pixels[i + 1], pixels[i + 2], pixels[i + 3]) = (data[0], data[green], data[blue], hasOpacity ? data[1] : (byte)255);
    }

    /// <summary>The first bytes of a PNG file, in which its width and height are written.</summary>
    public const int HeaderSize = 24;

    /// <summary>Width and height of a PNG or JPEG file, without unpacking it; nothing for others.</summary>
    public static (int Width, int Height)? SizeOf(ReadOnlySpan<byte> file)
    {
        if (file is [0xFF, 0xD8, ..]) return SizeOfJpeg(file);
        if (file.Length < HeaderSize || !file[1..].StartsWith("PNG"u8) || !file[12..].StartsWith("IHDR"u8)) return null;
        return (BinaryPrimitives.ReadInt32BigEndian(file[16..]), BinaryPrimitives.ReadInt32BigEndian(file[20..]));
    }

    /// <summary>The size stands in the first frame header, behind segments of any length.</summary>
    private static (int Width, int Height)? SizeOfJpeg(ReadOnlySpan<byte> file)
    {
        for (var i = 2; i + 9 < file.Length;)
        {
            // Between segments may lie filling bytes.
            if (file[i] != 0xFF || file[i + 1] == 0xFF) i++;
            else if (file[i + 1] is 0xC0 or 0xC1 or 0xC2) return (Number(file, i + 7), Number(file, i + 5));
            else i += 2 + Number(file, i + 2);
        }
        return null;

        static int Number(ReadOnlySpan<byte> file, int at) => BinaryPrimitives.ReadUInt16BigEndian(file[at..]);
    }

    public byte[] ToPng() => PngWriter.Write(this);

    /// <param name="quality">1 to 100.</param>
    public byte[] ToJpeg(int quality = 75) => JpegWriter.Write(this, quality);

    public unsafe Picture Resized(int width, int height)
    {
        fixed (byte* pixels = Pixels)
        {
            var image = Raylib.ImageCopy(new Image
            {
                Data = pixels,
                Width = Width,
                Height = Height,
                Mipmaps = 1,
                Format = PixelFormat.UncompressedR8G8B8A8
            });
            Raylib.ImageResize(&image, width, height);
            var resized = new ReadOnlySpan<byte>(image.Data, width * height * 4).ToArray();
            Raylib.UnloadImage(image);
            return new Picture(width, height, resized);
        }
    }

    /// <summary>What drawing into a target leaves has its bottom row first.</summary>
    public Picture Flipped()
    {
        var row = Width * 4;
        var flipped = new byte[Pixels.Length];
        for (var y = 0; y < Height; y++) Pixels.AsSpan(y * row, row).CopyTo(flipped.AsSpan((Height - 1 - y) * row));
        return this with { Pixels = flipped };
    }
}
