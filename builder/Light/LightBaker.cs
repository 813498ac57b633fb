using System.Numerics;
using Quarry.Builder.Packing;
using Quarry.Builder.Places;
using Quarry.Engine.Drawing;
using SkiaSharp;

namespace Quarry.Builder.Light;

/// <summary>
/// Works out where at home there is shade: in corners, under tables and roofs, and behind whatever stands between a place
/// and a lamp. Makes the pictures of a <see cref="LightMap"/> for the day and for the night, when more lamps burn.
/// </summary>
public sealed class LightBaker
{
    // The size of the cells by which things hide light. Each of them is either full or empty.
    private const float Fine = LightMap.Cell / 2;

    // Things farther away than this hide nothing of the sky.
    private const float Reach = 2;

    private static readonly (int X, int Y, int Z) s_cells = (84, LightMap.Layers, 78);
    private static readonly (int X, int Y, int Z) s_fine = (s_cells.X * 2, 32, s_cells.Z * 2);

    private static readonly Vector3[] s_ways = [.. Enumerable.Range(0, 96).Select(i =>
    {
        var y = 1 - (i + 0.5f) / 48;
        var (sin, cos) = MathF.SinCos(i * 2.399963f);
        return new Vector3(sin * MathF.Sqrt(1 - y * y), y, cos * MathF.Sqrt(1 - y * y));
    })];

    private readonly bool[] m_full = new bool[s_fine.X * s_fine.Y * s_fine.Z];
    private readonly List<Lamp> m_lamps;
    private readonly Vector3 m_corner;

    private LightBaker(Scenery scenery, Vector3 corner)
    {
        (m_lamps, m_corner) = (scenery.Lamps, corner);
        foreach (var face in scenery.Faces)
        {
            for (var i = 1; i + 1 < face.Length; i++) Fill(face[0], face[i], face[i + 1]);
        }
    }

    public static IEnumerable<ContentFile> Bake(IEnumerable<ContentFile> content)
    {
        var scenery = new Scenery(content);
        scenery.Add("Home");
        // Lowered a little, so that the ground's bumps don't fill the cells above it.
        scenery.Add(new HomeGround().Make(), Matrix4x4.CreateTranslation(0, -0.12f, 0));
        var baker = new LightBaker(scenery, scenery.Read("Timelines/HomeLight", "corner"));
        yield return new ContentFile("Light/HomeDay", ".png", baker.Draw(byDay: true));
        yield return new ContentFile("Light/HomeNight", ".png", baker.Draw(byDay: false));
    }

    private byte[] Draw(bool byDay)
    {
        var lamps = m_lamps.Where(l => l.ByDay || !byDay).ToLookup(l => l.IsBaked);
        using var picture = new SKBitmap(new SKImageInfo(s_cells.X, s_cells.Y * s_cells.Z, SKColorType.Rgba8888, SKAlphaType.Opaque));
        var pixels = new byte[picture.ByteCount];
        Parallel.For(0, picture.Height, row =>
        {
            var (y, z) = (row / s_cells.Z, row % s_cells.Z);
            for (var x = 0; x < s_cells.X; x++)
            {
                // Around and above the map everything is as bright as its outermost cells.
                var isEdge = x == 0 || z == 0 || x == s_cells.X - 1 || z == s_cells.Z - 1 || y == s_cells.Y - 1;
                var at = m_corner + new Vector3(x + 0.5f, y + 0.5f, z + 0.5f) * LightMap.Cell;
                var light = isEdge ? new Vector3(1, 1, 0) : new Vector3(Sky(at), Arriving(at, lamps[false]), Shining(at, lamps[true]));
                ReadOnlySpan<byte> pixel = [(byte)(light.X * 255), (byte)(light.Y * 255), (byte)(light.Z * 255), 255];
                pixel.CopyTo(pixels.AsSpan((row * s_cells.X + x) * 4));
            }
        });
        pixels.CopyTo(picture.GetPixelSpan());
        using var encoded = picture.Encode(SKEncodedImageFormat.Png, 100);
        return encoded.ToArray();
    }

    /// <summary>How much of the sky is seen from here. 1 on open ground, which hides the lower half of all directions.</summary>
    private float Sky(Vector3 from)
    {
        var open = 0f;
        foreach (var way in s_ways)
        {
            var far = Fine;
            while (far < Reach && !IsFull(from + way * far)) far += Fine;
            open += MathF.Min(far / Reach, 1);
        }
        return Math.Clamp(open / s_ways.Length * 1.5f, 0, 1);
    }

    /// <summary>Which share of the light of these lamps gets here.</summary>
    private float Arriving(Vector3 at, IEnumerable<Lamp> lamps)
    {
        // Even in the shade some light arrives from other things.
        const float Least = 0.2f;
        var (all, seen) = (0f, 0f);
        foreach (var lamp in lamps)
        {
            var light = Brightness(lamp, at);
            all += light;
            seen += light == 0 ? 0 : light * Share(lamp.At, at);
        }
        return all == 0 ? 1 : Least + (1 - Least) * seen / all;
    }

    private float Shining(Vector3 at, IEnumerable<Lamp> lamps) =>
        MathF.Sqrt(Math.Clamp(lamps.Sum(l => Brightness(l, at) is > 0 and var light ? light * Share(l.At, at) : 0), 0, 1));

    private static float Brightness(Lamp lamp, Vector3 at)
    {
        var fade = MathF.Max(0, 1 - Vector3.DistanceSquared(at, lamp.At) / (lamp.Range * lamp.Range));
        return lamp.Intensity * fade * fade;
    }

    /// <summary>How much of a flame is seen from somewhere.</summary>
    private float Share(Vector3 flame, Vector3 from)
    {
        const float Size = 0.25f;
        const int Points = 12;
        var seen = 0;
        for (var i = 0; i < Points; i++) seen += Sees(from, flame + s_ways[i * s_ways.Length / Points] * Size) ? 1 : 0;
        return (float)seen / Points;
    }

    private bool Sees(Vector3 from, Vector3 lamp)
    {
        // What holds the lamp doesn't hide it.
        const float Holder = 0.6f;
        var length = Vector3.Distance(from, lamp);
        var way = (lamp - from) / length;
        for (var far = Fine; far < length - Holder; far += Fine)
        {
            if (IsFull(from + way * far)) return false;
        }
        return true;
    }

    private void Fill(Vector3 a, Vector3 b, Vector3 c)
    {
        var steps = 1 + (int)(MathF.Max(Vector3.Distance(a, b), MathF.Max(Vector3.Distance(b, c), Vector3.Distance(c, a))) / Fine * 2);
        for (var i = 0; i <= steps; i++)
        {
            for (var j = 0; j <= steps - i; j++)
            {
                if (Find(a + ((b - a) * i + (c - a) * j) / steps) is >= 0 and var cell) m_full[cell] = true;
            }
        }
    }

    private bool IsFull(Vector3 at) => Find(at) is >= 0 and var cell && m_full[cell];

    private int Find(Vector3 at)
    {
        var cell = (at - m_corner) / Fine;
        if (cell.X < 0 || cell.Y < 0 || cell.Z < 0 || cell.X >= s_fine.X || cell.Y >= s_fine.Y || cell.Z >= s_fine.Z) return -1;
        return ((int)cell.Y * s_fine.Z + (int)cell.Z) * s_fine.X + (int)cell.X;
    }
}
