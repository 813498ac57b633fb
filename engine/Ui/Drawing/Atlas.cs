using System.Numerics;
using Quarry.Engine.Drawing;
using Quarry.Engine.Text;

namespace Quarry.Engine.Ui;

/// <summary>A painted piece: where it lies in the texture, and its place around the pen or corner, in pixels.</summary>
internal readonly record struct AtlasRegion(Rect Uv, int Left, int Top, int Width, int Height)
{
    /// <summary>A part of it, in pixels from its upper left.</summary>
    public Rect Part(float x, float y, float width, float height)
    {
        var (across, down) = (Uv.Width / Width, Uv.Height / Height);
        return new Rect(Uv.X + x * across, Uv.Y + y * down, width * across, height * down);
    }
}

/// <summary>
/// One texture for letters, boxes and icons, each painted at exactly the size in which it is shown. So they are sharp at
/// every resolution, and a whole window is a single draw call. When it is full, it begins anew.
/// </summary>
internal static class Atlas
{
    private const int FirstSize = 2048;
    private const int LargestSize = 4096;
    private const int LargestKept = 256 * 256;

    private static readonly Dictionary<Key, AtlasRegion> s_known = [];
    private static readonly List<Shelf> s_shelves = [];
    private static readonly object s_box = new();
    private static byte[] s_pixels = [];
    private static Texture? s_texture;
    private static int s_size = FirstSize;
    private static int s_fullFrame = -1000;

    /// <summary>Changes when everything painted so far is gone.</summary>
    public static int Version { get; private set; }

    public static Texture Texture => s_texture ??= new Texture(s_size, s_size, TextureFormat.Rgba8, TextureFilter.Live, false, []);

    public static AtlasRegion Glyph(Font font, ushort glyph, float pixels, int phase)
    {
        var key = new Key(font, glyph, (int)MathF.Round(pixels * 4), phase);
        if (s_known.TryGetValue(key, out var known)) return known;
        var picture = font.Paint(glyph, key.B / 4f, phase / 4f);
        var pixelsOf = Room(picture.Coverage.Length);
        for (var i = 0; i < picture.Coverage.Length; i++) pixelsOf.Slice(i * 4, 4).Fill(picture.Coverage[i]);
        return s_known[key] = Add(picture.Width, picture.Height, pixelsOf) with { Left = picture.Left, Top = picture.Top };
    }

    /// <summary>
    /// A box with round corners, to be stretched in its middle pixel. Left tells how far its corners reach; Top, how far
    /// softness spreads beyond the edge.
    /// </summary>
    public static AtlasRegion Box(float radius, float line, float softness)
    {
        var key = new Key(s_box, (int)MathF.Round(radius * 4), (int)MathF.Round(line * 4), (int)MathF.Round(softness * 4));
        if (s_known.TryGetValue(key, out var known)) return known;
        var margin = (int)MathF.Ceiling(softness);
        var corner = margin + (int)MathF.Ceiling(MathF.Max(radius, line + softness)) + 1;
        var size = corner * 2 + 1;
        var pixels = Room(size * size);
        for (var y = 0; y < size; y++)
        {
            for (var x = 0; x < size; x++)
            {
                var way = new Vector2(margin + radius) - new Vector2(MathF.Min(x + 0.5f, size - x - 0.5f), MathF.Min(y + 0.5f, size - y - 0.5f));
                var distance = Vector2.Max(way, Vector2.Zero).Length() + MathF.Min(MathF.Max(way.X, way.Y), 0) - radius;
                var coverage = softness > 0 ? Soft(distance / softness) : Math.Clamp(0.5f - distance, 0, 1);
                if (line > 0) coverage -= softness > 0 ? Soft((distance + line) / softness) : Math.Clamp(0.5f - distance - line, 0, 1);
                pixels.Slice((y * size + x) * 4, 4).Fill((byte)(Math.Clamp(coverage, 0, 1) * 255 + 0.5f));
            }
        }
        return s_known[key] = Add(size, size, pixels) with { Left = corner, Top = margin };
    }

    public static AtlasRegion Picture(Picture picture, int width, int height)
    {
        (width, height) = (Math.Clamp(width, 1, picture.Width), Math.Clamp(height, 1, picture.Height));
        var key = new Key(picture, width, height, 0);
        if (s_known.TryGetValue(key, out var known)) return known;
        var pixels = Room(width * height);
        PictureScaler.Scale(picture, width, height, pixels);
        return s_known[key] = Add(width, height, pixels);
    }

    public static void Reset()
    {
        s_texture = null;
        s_size = FirstSize;
        StartAnew();
    }

    private static float Soft(float distance)
    {
        var t = Math.Clamp((1 - distance) / 2, 0, 1);
        return t * t * (3 - 2 * t);
    }

    /// <summary>Memory to paint a piece in. Small pieces reuse the same memory; large ones are rare and get their own.</summary>
    private static Span<byte> Room(int pixels)
    {
        if (pixels > LargestKept) return new byte[pixels * 4];
        if (s_pixels.Length < pixels * 4) s_pixels = new byte[pixels * 8];
        return s_pixels.AsSpan(0, pixels * 4);
    }

    private static AtlasRegion Add(int width, int height, ReadOnlySpan<byte> pixels)
    {
        if (width == 0 || height == 0) return default;
        // An empty pixel all around keeps neighbours apart.
        if (!FindPlace(width + 2, height + 2, out var x, out var y))
        {
            // If the atlas is full again after a short time, it isn't full of old pieces but too small.
            if (Time.Frame - s_fullFrame < 600 && s_size < LargestSize)
            {
                s_size = LargestSize;
                s_texture?.Dispose();
                s_texture = null;
            }
            s_fullFrame = Time.Frame;
            StartAnew();
            if (!FindPlace(width + 2, height + 2, out x, out y)) return default;
        }
        Texture.Update(x + 1, y + 1, width, height, pixels);
        var unit = 1f / s_size;
        return new AtlasRegion(new Rect((x + 1) * unit, (y + 1) * unit, width * unit, height * unit), 0, 0, width, height);
    }

    private static void StartAnew()
    {
        Version++;
        s_known.Clear();
        s_shelves.Clear();
    }

    private static bool FindPlace(int width, int height, out int x, out int y)
    {
        var top = 0;
        for (var i = 0; i < s_shelves.Count; i++)
        {
            var shelf = s_shelves[i];
            top = shelf.Top + shelf.Height;
            if (height > shelf.Height || height < shelf.Height * 0.7f || shelf.Used + width > s_size) continue;
            s_shelves[i] = shelf with { Used = shelf.Used + width };
            (x, y) = (shelf.Used, shelf.Top);
            return true;
        }
        (x, y) = (0, top);
        var tall = height + 3 & ~3;
        if (top + tall > s_size || width > s_size) return false;
        // Clears the row, or old pieces would show around the edges of the new ones.
        Texture.Update(0, top, s_size, tall, new byte[s_size * tall * 4]);
        s_shelves.Add(new Shelf(top, tall, width));
        return true;
    }

    private readonly record struct Key(object Source, int A, int B, int C);

    private readonly record struct Shelf(int Top, int Height, int Used);
}
