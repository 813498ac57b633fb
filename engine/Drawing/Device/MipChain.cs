using System.Numerics;
using System.Runtime.InteropServices;

namespace Quarry.Engine.Drawing;

/// <summary>
/// A picture with its smaller copies, each half as wide and high as the one before. Cards make these themselves, but a
/// driver that draws on the processor takes a third of a second for its first.
/// </summary>
internal static class MipChain
{
    /// <summary>The copies follow the picture without gaps, down to a single pixel.</summary>
    public static byte[] Of(ReadOnlySpan<byte> pixels, int width, int height)
    {
        var levels = Levels(width, height);
        var size = 0;
        for (var level = 0; level < levels; level++) size += Math.Max(width >> level, 1) * Math.Max(height >> level, 1);
        var chain = GC.AllocateUninitializedArray<byte>(size * 4);
        pixels.CopyTo(chain);
        var rest = MemoryMarshal.Cast<byte, uint>(chain.AsSpan());
        for (var level = 1; level < levels; level++)
        {
            var whole = rest[..(width * height)];
            rest = rest[whole.Length..];
            Halve(whole, width, height, rest);
            (width, height) = (Math.Max(width / 2, 1), Math.Max(height / 2, 1));
        }
        return chain;
    }

    public static int Levels(int width, int height) => BitOperations.Log2((uint)Math.Max(width, height)) + 1;

    private static void Halve(ReadOnlySpan<uint> from, int width, int height, Span<uint> into)
    {
        var (right, below) = (width > 1 ? 1 : 0, height > 1 ? width : 0);
        var at = 0;
        for (var y = 0; y < Math.Max(height / 2, 1); y++)
        {
            for (var x = 0; x < Math.Max(width / 2, 1); x++)
            {
                var first = y * 2 * width + x * 2;
                into[at++] = Mean(from[first], from[first + right], from[first + below], from[first + below + right]);
            }
        }
    }

    /// <summary>The mean of four pixels. Works on two colour channels at once, leaving 8 free bits above each for the sum.</summary>
    private static uint Mean(uint a, uint b, uint c, uint d)
    {
        const uint Even = 0x00FF00FF;
        var even = (a & Even) + (b & Even) + (c & Even) + (d & Even) + 0x00020002;
        var odd = (a >> 8 & Even) + (b >> 8 & Even) + (c >> 8 & Even) + (d >> 8 & Even) + 0x00020002;
        return even >> 2 & Even | (odd >> 2 & Even) << 8;
    }
}
