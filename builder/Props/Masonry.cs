using System.Numerics;
using Quarry.Builder.Modelling;
using Quarry.Engine.Drawing;

namespace Quarry.Builder.Props;

/// <summary>Walls laid stone by stone, so that they can break off anywhere and still look built.</summary>
internal static class Masonry
{
    private const float Length = 0.5f;
    private const float Height = 0.3f;

    /// <param name="stands">Whether a stone is still there, by the place of its middle: along the wall and up.</param>
    /// <param name="plaster">0 for bare stones, 1 where all of the coat is left.</param>
    public static void Wall(Shape s, float width, float height, float depth, Color stone, Color coat, float plaster, int seed, Func<float, float, bool> stands)
    {
        var random = new Random(seed);
        var (rows, shift) = ((int)MathF.Round(height / Height), random.NextSingle() * 10);
        for (var row = 0; row < rows; row++)
        {
            var y = (row + 0.5f) * Height;
            var start = row % 2 == 0 ? 0 : -Length / 2;
            for (var x = start; x < width - 0.01f; x += Length)
            {
                var (left, right) = (MathF.Max(x, 0), MathF.Min(x + Length, width));
                var middle = (left + right) / 2;
                if (!stands(middle - width / 2, y)) continue;
                var isCoated = MathF.Sin(middle * 1.7f + shift) + MathF.Sin(y * 2.1f + shift * 2) + random.NextSingle() * 0.6f < plaster * 3.6f - 1.6f;
                var color = isCoated ? coat : stone.Times(0.85f + random.NextSingle() * 0.3f);
                var d = depth / 2 + (isCoated ? 0.025f : random.NextSingle() * 0.015f);
                Stone(s, new Vector3(left - width / 2, row * Height, -d), new Vector3(right - width / 2, (row + 1) * Height, d), color, stone.Times(0.9f),
                    isOpenLeft: !stands(left - width / 2 - Length / 4, y) || left <= 0,
                    isOpenRight: !stands(right - width / 2 + Length / 4, y) || right >= width,
                    isOpenAbove: row == rows - 1 || !stands(middle - width / 2 - Length / 4, y + Height) || !stands(middle - width / 2 + Length / 4, y + Height),
                    isOpenBelow: row > 0 && !stands(middle - width / 2, y - Height));
            }
        }
    }

    /// <summary>A broken edge: high on one side, low on the other, never straight.</summary>
    public static Func<float, float, bool> Broken(float width, float from, float to, int seed)
    {
        // Never steeper than one stone a half, or some would hang in the air.
        return (x, y) => y < from + (to - from) * (x / width + 0.5f) + MathF.Sin(x * 2.6f + seed) * 0.24f;
    }

    /// <summary>Loose stones at the foot of what fell.</summary>
    public static void Debris(Shape s, Vector3 center, float reach, int count, Color stone, int seed)
    {
        var random = new Random(seed);
        for (var i = 0; i < count; i++)
        {
            var size = 0.14f + random.NextSingle() * 0.26f;
            var way = random.NextSingle() * MathF.Tau;
            var far = MathF.Sqrt(random.NextSingle()) * reach;
            var at = center + new Vector3(MathF.Cos(way) * far, size * 0.25f, MathF.Sin(way) * far * 0.7f);
            var turn = new Vector3(random.NextSingle() * 40 - 20, random.NextSingle() * 360, random.NextSingle() * 40 - 20);
            s.At(at, () => s.Box(Vector3.Zero, new Vector3(size * 1.5f, size * 0.7f, size), stone.Times(0.8f + random.NextSingle() * 0.3f)), turn);
        }
    }

    private static void Stone(Shape s, Vector3 a, Vector3 b, Color face, Color core, bool isOpenLeft, bool isOpenRight, bool isOpenAbove, bool isOpenBelow)
    {
        Vector3 x = Vector3.UnitX, y = Vector3.UnitY, z = Vector3.UnitZ;
        s.Facing(face, z, new(a.X, a.Y, b.Z), new(b.X, a.Y, b.Z), b, new(a.X, b.Y, b.Z));
        s.Facing(face, -z, a, new(b.X, a.Y, a.Z), new(b.X, b.Y, a.Z), new(a.X, b.Y, a.Z));
        if (isOpenLeft) s.Facing(core, -x, a, new(a.X, a.Y, b.Z), new(a.X, b.Y, b.Z), new(a.X, b.Y, a.Z));
        if (isOpenRight) s.Facing(core, x, new(b.X, a.Y, a.Z), new(b.X, a.Y, b.Z), b, new(b.X, b.Y, a.Z));
        if (isOpenAbove) s.Facing(core.Times(1.05f), y, new(a.X, b.Y, a.Z), new(b.X, b.Y, a.Z), b, new(a.X, b.Y, b.Z));
        if (isOpenBelow) s.Facing(core.Times(0.7f), -y, a, new(b.X, a.Y, a.Z), new(b.X, a.Y, b.Z), new(a.X, a.Y, b.Z));
    }
}
