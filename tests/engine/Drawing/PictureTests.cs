using Quarry.Engine.Drawing;

namespace Quarry.Engine.Tests.DrawingTests;

public class PictureTests
{
    // Red, green over blue, white: every way of turning it round shows.
    private static readonly Picture s_four = new(2, 2, [255, 0, 0, 255, 0, 255, 0, 255, 0, 0, 255, 255, 255, 255, 255, 128]);

    [Fact]
    public void PngKeepsEveryPixelAndItsOpacity()
    {
        var read = Picture.Decode(s_four.ToPng())!;
        Assert.Equal((2, 2), (read.Width, read.Height));
        Assert.Equal(s_four.Pixels, read.Pixels);
    }

    [Fact]
    public void FlippedSwapsRowsAndNothingElse() =>
        Assert.Equal([0, 0, 255, 255, 255, 255, 255, 128, 255, 0, 0, 255, 0, 255, 0, 255], s_four.Flipped().Pixels);

    [Theory]
    [InlineData(0)]
    [InlineData(7)]
    [InlineData(40)]
    public void DamagedFilesGiveNoPicture(int kept)
    {
        GameLoop.Reset();
        Assert.Null(Picture.Decode(s_four.ToPng().AsSpan(0, kept)));
    }
}
