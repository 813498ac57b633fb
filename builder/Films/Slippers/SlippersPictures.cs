/*
 * Draws the walker and the neighbours as PNG sheets with a clear ground. The two public methods
 * choose pose and looks for each field, and the private Draw walks through the fields and moves
 * the canvas, so that a figure is always drawn at 0, 0.
 */
using SkiaSharp;

namespace Quarry.Builder.Films.Slippers;

/// <summary>The figures of the page about felt slippers, as sheets of equal fields. Other pages borrow them.</summary>
internal static class SlippersPictures
{
    /// <summary>
    /// The size of one field, not of the sheet: the walker's eight make it 3200 by 480.
    /// </summary>
    public const int Width = 400, Height = 480;

    private const float Scale = 2.3f;
    private const int Steps = 8;

    private static readonly Looks s_walker = new(new(0xE3, 0xB0, 0x8C), new(0xE8, 0x8F, 0x2E), new(0x36, 0x46, 0x5C), new(0x4A, 0x2C, 0x22), false);

    private static readonly Looks[] s_neighbours =
    [
        new(new(0x9A, 0xB8, 0x9E), new(0x6C, 0x82, 0x9A), new(0x46, 0x48, 0x60), new(0x36, 0x32, 0x38), true),
        new(new(0xA6, 0xB8, 0x92), new(0x8C, 0x58, 0x5E), new(0x3E, 0x48, 0x46), new(0x5E, 0x50, 0x4A), true, new(0xC8, 0x4B, 0x36)),
        new(new(0x92, 0xB2, 0xA6), new(0x6A, 0x86, 0x68), new(0x4A, 0x3E, 0x4C), new(0x26, 0x28, 0x34), true),
    ];

    /// <summary>One step on the toes, from left to right.</summary>
    public static byte[] DrawWalker() => Draw(Steps, 1, (canvas, step, _) => Puppet.Draw(canvas, 0, 0, Scale, 1, Tiptoe(step * 2f / Steps), s_walker));

    /// <summary>A neighbour in each row: asleep, stirring, and awake, when he looks back.</summary>
    public static byte[] DrawNeighbours() => Draw(3, s_neighbours.Length, (canvas, state, row) =>
    {
        // The state decides, whatever the table says: eyes are shut in fields 0 and 1 and open in
        // 2, where a turn of -1 also makes him look left.
        var looks = s_neighbours[row] with { IsAsleep = state < 2 };
        var pose = state switch
        {
            0 => new Pose(13, 3, -3, 4, 4, 4, 14, 6),
            1 => new Pose(-4, 3, -3, 4, 4, 26, 14, 40),
            _ => new Pose(4, 8, -8, 6, 6, 74, 88, 8),
        };
        Puppet.Draw(canvas, 0, 0, Scale, state == 2 ? -1 : 1, pose, looks);
    });

    /// <summary>
    /// Two steps make a round. The eight fields stand at 0, 0.25 and so on to 1.75, and the next
    /// would equal the first, so the sheet can run in a loop. The lift stays between 4 and 9.
    /// </summary>
    private static Pose Tiptoe(float step)
    {
        var (swing, other) = (MathF.Sin(step * MathF.PI), MathF.Cos(step * MathF.PI));
        return new Pose(12, 8 + swing * 34, 8 - swing * 34, 14 + 46 * Math.Max(0, -other), 14 + 46 * Math.Max(0, other), 42 + swing * 8, 52 - swing * 8, 84, 4 + MathF.Abs(other) * 5);
    }

    private static byte[] Draw(int columns, int rows, Action<SKCanvas, int, int> draw)
    {
        using var bitmap = new SKBitmap(columns * Width, rows * Height);
        using (var canvas = new SKCanvas(bitmap))
        {
            canvas.Clear(SKColors.Transparent);
            for (var i = 0; i < columns * rows; i++)
            {
                canvas.Save();
                // Puts 0, 0 in the middle of the field, 24 above its lower edge; in the first
                // field that is 200, 456. Nothing clips, so a figure wider than its field would
                // reach into the next one.
                canvas.Translate((i % columns + 0.5f) * Width, (i / columns + 1) * Height - 24);
                draw(canvas, i % columns, i / columns);
                canvas.Restore();
            }
        }
        using var encoded = bitmap.Encode(SKEncodedImageFormat.Png, 100);
        return encoded.ToArray();
    }
}
