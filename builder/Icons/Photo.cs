using System.Numerics;
using Quarry.Engine.Drawing;
using SkiaSharp;

namespace Quarry.Builder.Icons;

/// <summary>
/// Takes the picture of a still: no distortion, always the same lamp from the upper left, a line around the whole thing and
/// a fainter one around what stands in front of something else. That lets things be told apart even in small pictures.
/// </summary>
internal sealed class Photo
{
    /// <summary>Each pixel is blended from a square of fine pixels, this many on each side.</summary>
    private const int Fine = 2;
    private const int LineWidth = 3;
    private const float Far = float.MaxValue;

    private static readonly Vector3 s_lamp = Vector3.Normalize(new(-0.5f, 0.8f, -0.62f));
    private static readonly Vector3 s_lampRight = Vector3.Normalize(Vector3.Cross(Vector3.UnitY, s_lamp));
    private static readonly Vector3 s_lampUp = Vector3.Cross(s_lamp, s_lampRight);
    private static readonly Vector3 s_line = new(0.047f, 0.07f, 0.086f);

    private readonly Face[] m_faces;
    private readonly (float[] Depth, int[] Face) m_seen;
    private readonly (float[] Depth, int[] Face) m_lit;

    private Photo(Still still, int size)
    {
        (Size, Width) = (size, size * Fine);
        (m_seen, m_lit) = (Canvas(), Canvas());
        m_faces = Place(still);
        for (var i = 0; i < m_faces.Length; i++)
        {
            Fill(m_seen, m_faces[i].Corners, i);
            Fill(m_lit, Array.ConvertAll(m_faces[i].Corners, SeenFromLamp), i);
        }
    }

    private int Size { get; }

    private int Width { get; }

    /// <summary>The picture as a PNG file.</summary>
    public static byte[] Take(Still still)
    {
        using var picture = Draw(still, still.Size, still.Size);
        using var encoded = picture.Encode(SKEncodedImageFormat.Png, 100);
        return encoded.ToArray();
    }

    /// <summary>The middle of a square picture that is as large as the longer side. It is empty where nothing stands.</summary>
    public static SKBitmap Draw(Still still, int width, int height) => new Photo(still, Math.Max(width, height)).Draw(width, height, still.IsOutlined);

    private SKBitmap Draw(int width, int height, bool isOutlined)
    {
        var (left, top) = ((Size - width) / 2, (Size - height) / 2);
        var things = Develop(left, top, width, height);
        var picture = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Unpremul));
        var bytes = picture.GetPixelSpan();
        var next = 0;
        for (var y = top; y < top + height; y++)
        {
            for (var x = left; x < left + width; x++, next += 4)
            {
                var (color, cover) = things[y * Size + x];
                var line = isOutlined && cover < 1 ? LineAt(things, x, y) * (1 - cover) : 0;
                var pixel = cover + line > 0 ? (color * cover + s_line * line) / (cover + line) * 255 : Vector3.Zero;
                ReadOnlySpan<byte> rgba = [(byte)pixel.X, (byte)pixel.Y, (byte)pixel.Z, (byte)((cover + line) * 255)];
                rgba.CopyTo(bytes[next..]);
            }
        }
        return picture;
    }

    /// <summary>How strong the outline is in this pixel: as strong as the most covered pixel near it.</summary>
    private float LineAt((Vector3 Color, float Cover)[] things, int x, int y)
    {
        var most = 0f;
        for (var dy = -LineWidth; dy <= LineWidth; dy++)
        {
            for (var dx = -LineWidth; dx <= LineWidth; dx++)
            {
                if (dx * dx + dy * dy > LineWidth * LineWidth + 1 || !IsInside(x + dx, y + dy, Size)) continue;
                most = MathF.Max(most, things[(y + dy) * Size + x + dx].Cover);
            }
        }
        return most;
    }

    /// <summary>Turns the things towards the camera and fits them into the picture: x right, y down, z away, all in fine pixels.</summary>
    private Face[] Place(Still still)
    {
        var (yaw, pitch) = (still.Yaw * MathF.PI / 180, still.Pitch * MathF.PI / 180);
        var away = -new Vector3(MathF.Sin(yaw) * MathF.Cos(pitch), MathF.Sin(pitch), MathF.Cos(yaw) * MathF.Cos(pitch));
        var right = Vector3.Normalize(Vector3.Cross(Vector3.UnitY, away));
        var up = Vector3.Cross(away, right);
        var (sin, cos) = MathF.SinCos(still.Roll * MathF.PI / 180);
        (right, up) = (right * cos - up * sin, right * sin + up * cos);

        var (low, high) = (new Vector3(Far), new Vector3(-Far));
        foreach (var corner in still.Faces.Take(still.FramedFaces).SelectMany(f => f.Corners))
        {
            low = Vector3.Min(low, Turn(corner));
            high = Vector3.Max(high, Turn(corner));
        }
        var scale = Width * still.Fill / MathF.Max(high.X - low.X, high.Y - low.Y);
        var middle = (low + high) / 2 + new Vector3(0, still.Lift * Width / scale, 0);
        return
        [
            .. still.Faces.Select(f => Light(
                Array.ConvertAll(f.Corners, c => (Turn(c) - middle) * new Vector3(scale, -scale, scale) + new Vector3(Width / 2f, Width / 2f, 0)),
                Turn(f.Normal), f.Color, f.Glow)),
        ];

        Vector3 Turn(Vector3 v) => new(Vector3.Dot(v, right), Vector3.Dot(v, up), Vector3.Dot(v, away));
    }

    /// <summary>Where the lamp sees a place of the picture, in the fine pixels of the lamp's own view.</summary>
    private Vector3 SeenFromLamp(Vector3 at)
    {
        var v = new Vector3(at.X - Width / 2f, Width / 2f - at.Y, at.Z);
        // From the lamp's side things may need more room than in the picture, so they are smaller here.
        return new Vector3(Vector3.Dot(v, s_lampRight) * 0.7f + Width / 2f, Vector3.Dot(v, s_lampUp) * 0.7f + Width / 2f, -Vector3.Dot(v, s_lamp));
    }

    private (float[], int[]) Canvas()
    {
        var depth = new float[Width * Width];
        Array.Fill(depth, Far);
        return (depth, new int[Width * Width]);
    }

    private void Fill((float[] Depth, int[] Face) canvas, Vector3[] corners, int face)
    {
        for (var i = 1; i + 1 < corners.Length; i++)
        {
            var (a, b, c) = (corners[0], corners[i], corners[i + 1]);
            var area = (b.X - a.X) * (c.Y - a.Y) - (b.Y - a.Y) * (c.X - a.X);
            if (MathF.Abs(area) < 1e-6f) continue;
            var (top, bottom) = (Row(MathF.Min(a.Y, MathF.Min(b.Y, c.Y))), Row(MathF.Max(a.Y, MathF.Max(b.Y, c.Y))));
            var (left, right) = (Row(MathF.Min(a.X, MathF.Min(b.X, c.X))), Row(MathF.Max(a.X, MathF.Max(b.X, c.X))));
            for (var y = top; y <= bottom; y++)
            {
                for (var x = left; x <= right; x++)
                {
                    var (px, py) = (x + 0.5f, y + 0.5f);
                    var toB = ((px - a.X) * (c.Y - a.Y) - (py - a.Y) * (c.X - a.X)) / area;
                    var toC = ((b.X - a.X) * (py - a.Y) - (b.Y - a.Y) * (px - a.X)) / area;
                    if (toB < 0 || toC < 0 || toB + toC > 1) continue;
                    var depth = a.Z + (b.Z - a.Z) * toB + (c.Z - a.Z) * toC;
                    var at = y * Width + x;
                    if (depth >= canvas.Depth[at]) continue;
                    canvas.Depth[at] = depth;
                    canvas.Face[at] = face;
                }
            }
        }

        int Row(float at) => Math.Clamp((int)at, 0, Width - 1);
    }

    /// <summary>The whole picture, but only this part of it has colours.</summary>
    private (Vector3 Color, float Cover)[] Develop(int left, int top, int width, int height)
    {
        var pixels = new (Vector3, float)[Size * Size];
        for (var at = 0; at < width * height; at++)
        {
            var (atX, atY) = (left + at % width, top + at / width);
            var (sum, count) = (Vector3.Zero, 0);
            for (var i = 0; i < Fine * Fine; i++)
            {
                var (x, y) = (atX * Fine + i % Fine, atY * Fine + i / Fine);
                if (m_seen.Depth[y * Width + x] == Far) continue;
                sum += Light(x, y);
                count++;
            }
            if (count > 0) pixels[atY * Size + atX] = (Vector3.SquareRoot(Vector3.Min(sum / count, Vector3.One)), count / (float)(Fine * Fine));
        }
        return pixels;
    }

    private Vector3 Light(int x, int y)
    {
        var depth = m_seen.Depth[y * Width + x];
        var face = m_faces[m_seen.Face[y * Width + x]];
        if (face.Glows) return face.Lit;
        var light = IsInShade(new Vector3(x + 0.5f, y + 0.5f, depth), face.Normal) ? face.Shaded : face.Lit;
        return light * (IsBehindEdge(x, y, depth) ? 0.4f : 1);
    }

    private static Face Light(Vector3[] corners, Vector3 normal, Color color, float glow)
    {
        // Faces that look away are seen from within something open. They are lit like the others.
        if (normal.Z > 0) normal = -normal;
        var paint = Strengthen(color);
        return glow > 0
            ? new Face(corners, normal, paint * 1.5f, default, Glows: true)
            : new Face(corners, normal, Light(paint, normal, 1), Light(paint, normal, 0.25f), Glows: false);
    }

    /// <param name="share">Of the lamp's light that gets there.</param>
    private static Vector3 Light(Vector3 paint, Vector3 normal, float share)
    {
        var lamp = MathF.Max(0, Vector3.Dot(normal, s_lamp)) * share;
        var sky = 0.5f + normal.Y * 0.5f;
        var shine = MathF.Pow(MathF.Max(0, Vector3.Dot(normal, Vector3.Normalize(s_lamp - Vector3.UnitZ))), 24) * lamp * 0.16f;
        var light = new Vector3(1.62f, 1.53f, 1.38f) * lamp + Vector3.Lerp(new Vector3(0.3f, 0.29f, 0.33f), new Vector3(0.62f, 0.68f, 0.78f), sky);
        return paint * light + new Vector3(shine);
    }

    /// <summary>The world is muted, but what lies in a bag has to catch the eye.</summary>
    private static Vector3 Strengthen(Color color)
    {
        var light = color.ToLight();
        var paint = new Vector3(light.X, light.Y, light.Z);
        var grey = Vector3.Dot(paint, new Vector3(0.3f, 0.59f, 0.11f));
        // Black guns and dark wood would vanish on the interface's dark panels.
        return Vector3.Max(Vector3.Zero, new Vector3(grey) + (paint - new Vector3(grey)) * 1.12f) + new Vector3(0.036f, 0.039f, 0.043f);
    }

    private bool IsInShade(Vector3 at, Vector3 normal)
    {
        // A little off the face, or it would shade itself.
        var seen = SeenFromLamp(at + new Vector3(normal.X, -normal.Y, normal.Z) * 4);
        var (x, y) = ((int)seen.X, (int)seen.Y);
        return IsInside(x, y, Width) && m_lit.Depth[y * Width + x] < seen.Z - 2;
    }

    private bool IsBehindEdge(int x, int y, float depth)
    {
        const int Reach = 3;
        var step = Width * 0.045f;
        return Depth(x - Reach, y) < depth - step || Depth(x + Reach, y) < depth - step || Depth(x, y - Reach) < depth - step || Depth(x, y + Reach) < depth - step;

        float Depth(int atX, int atY) => IsInside(atX, atY, Width) ? m_seen.Depth[atY * Width + atX] : Far;
    }

    private static bool IsInside(int x, int y, int size) => x >= 0 && x < size && y >= 0 && y < size;

    /// <summary>A face in its place, and its colours in the lamp's light and without it.</summary>
    private readonly record struct Face(Vector3[] Corners, Vector3 Normal, Vector3 Lit, Vector3 Shaded, bool Glows);
}
