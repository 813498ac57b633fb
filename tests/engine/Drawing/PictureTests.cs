using Quarry.Engine.Drawing;

namespace Quarry.Engine.Tests.DrawingTests;

public class PictureTests
{
    // Red, green over blue, white: every way of turning it round shows.
    private static readonly Picture s_four = new(2, 2, [255, 0, 0, 255, 0, 255, 0, 255, 0, 0, 255, 255, 255, 255, 255, 128]);

    [Fact]
    public void Png_keeps_every_pixel_and_its_opacity()
    {
        var file = s_four.ToPng();
        // Other programs refuse files whose check sums are wrong. An empty part always has this one.
        Assert.Equal([.. "IEND"u8, 0xAE, 0x42, 0x60, 0x82], file[^8..]);
        var read = Picture.Decode(file)!;
        Assert.Equal((2, 2), (read.Width, read.Height));
        Assert.Equal(s_four.Pixels, read.Pixels);
    }

    /// <summary>Two pixels each, as other programs write them.</summary>
    [Theory]
    [InlineData("iVBORw0KGgoAAAANSUhEUgAAAAIAAAABCAAAAADRSSBWAAAAC0lEQVR4nGPQOAEAARsA8aIJ/wAAAAAASUVORK5CYII=", new byte[] { 40, 40, 40, 255, 200, 200, 200, 255 })]
    [InlineData("iVBORw0KGgoAAAANSUhEUgAAAAIAAAABCAQAAABeK7cBAAAADUlEQVR4nGPQ+H8iCgAFjAJKh9tgSQAAAABJRU5ErkJggg==", new byte[] { 40, 40, 40, 255, 200, 200, 200, 90 })]
    [InlineData("iVBORw0KGgoAAAANSUhEUgAAAAIAAAABCAIAAAB7QOjdAAAAD0lEQVR4nGPgEpH71cAOAAUUAb6uKsUVAAAAAElFTkSuQmCC", new byte[] { 10, 20, 30, 255, 250, 128, 7, 255 })]
    public void Grey_and_opaque_pictures_get_all_four_channels(string file, byte[] pixels) =>
        Assert.Equal(pixels, Picture.Decode(Convert.FromBase64String(file))!.Pixels);

    [Fact]
    public void Flipping_swaps_rows_and_nothing_else() =>
        Assert.Equal([0, 0, 255, 255, 255, 255, 255, 128, 255, 0, 0, 255, 0, 255, 0, 255], s_four.Flipped().Pixels);

    [Fact]
    public void Jpeg_looks_like_the_picture()
    {
        // The odd size gives incomplete blocks at the borders; a slope and an edge give waves of all lengths.
        const int Width = 37;
        const int Height = 21;
        var pixels = new byte[Width * Height * 4];
        for (var i = 0; i < Width * Height; i++)
        {
            var (x, y) = (i % Width, i / Width);
            (pixels[i * 4], pixels[i * 4 + 1], pixels[i * 4 + 2], pixels[i * 4 + 3]) = ((byte)(x * 6), (byte)(y * 10), (byte)(x > 20 ? 200 : 40), 255);
        }
        var file = new Picture(Width, Height, pixels).ToJpeg(90);
        Assert.True(file.Length < pixels.Length / 2);
        var read = Picture.Decode(file)!;
        Assert.Equal((Width, Height), (read.Width, read.Height));
        var off = pixels.Zip(read.Pixels, (a, b) => Math.Abs(a - b)).ToArray();
        Assert.True(off.Average() < 3 && off.Max() < 60, $"Off by {off.Average()} on average, {off.Max()} at most.");
    }

    [Fact]
    public void What_reading_a_picture_took_is_free_again_on_every_thread()
    {
        const int Threads = 12;
        // Memory as large as the largest block so far would be given back in any case.
        var files = new[] { 2000, 1900 }.Select(size => new Picture(size, size, new byte[size * size * 4]).ToPng()).ToArray();
        // They live until the memory is measured: what a thread has kept is used by others when it ends.
        using var step = new Barrier(Threads + 1);
        for (var i = 0; i < Threads; i++)
        {
            new Thread(() =>
            {
                step.SignalAndWait();
                foreach (var file in files) Picture.Decode(file);
                step.SignalAndWait();
                step.SignalAndWait();
            }).Start();
        }
        var before = MeasureMemory();
        step.SignalAndWait();
        step.SignalAndWait();
        var kept = MeasureMemory() - before;
        step.SignalAndWait();
        Assert.True(kept < Threads * 5e6, $"{kept / 1e6:0} MB are kept.");

        static long MeasureMemory()
        {
            GC.Collect(2, GCCollectionMode.Aggressive, blocking: true, compacting: true);
            return Environment.WorkingSet;
        }
    }

    [Fact]
    public void Files_that_are_made_to_take_for_ever_are_refused()
    {
        // A "progressive" file may go over the whole picture as often as it likes, each time for a hundred bytes.
        byte[] bits = [0x7F, 0xFF, .. Enumerable.Repeat((byte)0xFF, 60)];
        byte[] Part(byte kind, params byte[] content) => [0xFF, kind, 0, (byte)(content.Length + 2), .. content];
        byte[] scan = [.. Part(0xDA, 1, 1, 0, 1, 0x3F, 0), .. bits.SelectMany(b => b == 0xFF ? new byte[] { 0xFF, 0 } : [b])];
        byte[] MakeFile(int scans) =>
        [
            0xFF, 0xD8, .. Part(0xDB, [0, .. Enumerable.Repeat((byte)1, 64)]), .. Part(0xC2, 8, 0, 64, 0, 64, 1, 1, 0x11, 0),
            .. Part(0xC4, [0x10, 1, .. new byte[15], 0xE0]), .. Enumerable.Repeat(scan, scans).SelectMany(s => s), 0xFF, 0xD9,
        ];
        Assert.NotNull(Picture.Decode(MakeFile(10)));
        Assert.Null(Picture.Decode(MakeFile(4000)));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(7)]
    [InlineData(40)]
    public void Damaged_files_give_no_picture(int kept)
    {
        GameLoop.Reset();
        Assert.Null(Picture.Decode(s_four.ToPng().AsSpan(0, kept)));
    }
}
