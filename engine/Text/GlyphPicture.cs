using System.Numerics;

namespace Quarry.Engine.Text;

/// <summary>How much of each pixel a shape covers. Left and top count from the pen's place on the base line, downwards.</summary>
internal readonly record struct GlyphPicture(int Left, int Top, int Width, int Height, byte[] Coverage)
{
    /// <summary>
    /// Every line adds the area to its right, signed by its direction, to the pixels it passes; summed up along each
    /// row that is the exact coverage.
    /// </summary>
    public static GlyphPicture Fill(List<(Vector2 From, Vector2 To)> lines)
    {
        if (lines.Count == 0) return new GlyphPicture(0, 0, 0, 0, []);
        var (min, max) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        foreach (var (from, to) in lines)
        {
            min = Vector2.Min(min, Vector2.Min(from, to));
            max = Vector2.Max(max, Vector2.Max(from, to));
        }
        var (left, top) = ((int)MathF.Floor(min.X), (int)MathF.Floor(min.Y));
        var (width, height) = ((int)MathF.Ceiling(max.X) - left + 1, (int)MathF.Ceiling(max.Y) - top + 1);
        var areas = new float[width * height + 2];
        var origin = new Vector2(left, top);
        foreach (var (from, to) in lines) Add(areas, width, from - origin, to - origin);
        var coverage = new byte[width * height];
        for (var y = 0; y < height; y++)
        {
            var sum = 0f;
            for (var x = 0; x < width; x++)
            {
                sum += areas[y * width + x];
                coverage[y * width + x] = (byte)(MathF.Min(MathF.Abs(sum), 1) * 255 + 0.5f);
            }
        }
        return new GlyphPicture(left, top, width, height, coverage);
    }

    private static void Add(float[] areas, int width, Vector2 a, Vector2 b)
    {
        if (a.Y == b.Y) return;
        var direction = a.Y < b.Y ? 1f : -1f;
        if (direction < 0) (a, b) = (b, a);
        var slope = (b.X - a.X) / (b.Y - a.Y);
        var x = a.X;
        for (var row = (int)a.Y; row < (int)MathF.Ceiling(b.Y); row++)
        {
            var height = MathF.Min(row + 1, b.Y) - MathF.Max(row, a.Y);
            var next = x + slope * height;
            var amount = direction * height;
            var (x0, x1) = x < next ? (x, next) : (next, x);
            var first = (int)MathF.Floor(x0);
            var last = (int)MathF.Ceiling(x1);
            var start = row * width + first;
            if (last <= first + 1)
            {
                // The line stays within one pixel; what lies right of its middle is covered.
                var right = first + 1 - (x0 + x1) / 2;
                areas[start] += amount * right;
                areas[start + 1] += amount * (1 - right);
            }
            else
            {
                var perPixel = 1 / (x1 - x0);
                var covered = 0f;
                for (var pixel = first; pixel < last; pixel++)
                {
                    var (from, to) = (MathF.Max(pixel, x0), MathF.Min(pixel + 1, x1));
                    var share = (to - from) * perPixel;
                    var inside = share * (pixel + 1 - (from + to) / 2);
                    areas[row * width + pixel] += amount * (inside + covered);
                    // The rest of this piece's area belongs to the next pixel.
                    covered = share - inside;
                }
                areas[row * width + last] += amount * covered;
            }
            x = next;
        }
    }
}
