using System.Buffers.Binary;
using System.Runtime.InteropServices;
using System.Text;
using Raylib_cs;

namespace Quarry.Engine.Drawing;

/// <summary>A picture in memory: RGBA, top row first.</summary>
public sealed record Picture(int Width, int Height, byte[] Pixels)
{
    // The library tells of every picture that it reads.
    static Picture() => Raylib.SetTraceLogLevel(TraceLogLevel.Warning);

    /// <summary>Reads PNG or JPEG bytes; null when they are damaged.</summary>
    public static unsafe Picture? Decode(ReadOnlySpan<byte> file)
    {
        if (file.Length < 8) return null;
        var type = file[0] == 0xFF ? ".jpg" : ".png";
        fixed (byte* data = file)
        fixed (byte* kind = Encoding.ASCII.GetBytes(type + '\0'))
        {
            var image = Raylib.LoadImageFromMemory((sbyte*)kind, data, file.Length);
            if (image.Data == null) return null;
            Raylib.ImageFormat(&image, PixelFormat.UncompressedR8G8B8A8);
            var pixels = new ReadOnlySpan<byte>(image.Data, image.Width * image.Height * 4).ToArray();
            var picture = new Picture(image.Width, image.Height, pixels);
            Raylib.UnloadImage(image);
            return picture;
        }
    }

    /// <summary>So many bytes of a file tell how large the picture is.</summary>
    public const int HeaderSize = 24;

    /// <summary>Width and height of a PNG file, without unpacking it; nothing for others.</summary>
    public static (int Width, int Height)? SizeOf(ReadOnlySpan<byte> file)
    {
        if (file.Length < HeaderSize || !file[1..].StartsWith("PNG"u8)) return null;
        return (BinaryPrimitives.ReadInt32BigEndian(file[16..]), BinaryPrimitives.ReadInt32BigEndian(file[20..]));
    }

    public unsafe byte[] ToPng()
    {
        fixed (byte* pixels = Pixels)
        fixed (byte* kind = ".png\0"u8)
        {
            var image = new Image { Data = pixels, Width = Width, Height = Height, Mipmaps = 1, Format = PixelFormat.UncompressedR8G8B8A8 };
            int size;
            var file = (byte*)Raylib.ExportImageToMemory(image, (sbyte*)kind, &size);
            if (file == null) throw new InvalidOperationException("The picture couldn't be written.");
            var copy = new ReadOnlySpan<byte>(file, size).ToArray();
            Raylib.MemFree(file);
            return copy;
        }
    }

    /// <param name="quality">1 to 100.</param>
    public byte[] ToJpeg(int quality = 75) => JpegWriter.Write(this, quality);

    public unsafe Picture Resized(int width, int height)
    {
        fixed (byte* pixels = Pixels)
        {
            var image = Raylib.ImageCopy(new Image { Data = pixels, Width = Width, Height = Height, Mipmaps = 1, Format = PixelFormat.UncompressedR8G8B8A8 });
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
