using Ambervale.Lodestar.Helpers;
using Quarry.Engine;
using Quarry.Engine.Drawing;

namespace Quarry.Meta.Tests.Core;

public class HelperTests
{
    [Theory]
    [InlineData(1920, 1200, 240, DeviceTypeEnum.TABLET)]
    [InlineData(2400, 1080, 400, DeviceTypeEnum.PHONE)]
    [InlineData(1440, 2960, 400, DeviceTypeEnum.PHONE)]
    public void Tablets_are_large_and_not_too_long(float width, float height, float dpi, DeviceTypeEnum wanted) =>
        Assert.Equal(wanted, DeviceTypeDetector.GetDeviceType(width, height, dpi));

    [Fact]
    public void Pictures_are_laid_over_each_other_on_a_canvas_of_512()
    {
        var white = new Picture(1, 1, [255, 255, 255, 255]);
        var made = new RenderTextureHelper(4, 4)
            .DrawBackgroundColor(new Color(0, 0, 1, 1))
            .DrawInRect(white, new Rect(256, 0, 256, 256), new Color(1, 0, 0, 0.5f))
            .GetTexture2D();
        Assert.Equal([0, 0, 255, 255], made.Pixels[..4]);
        Assert.Equal([128, 0, 128, 255], made.Pixels[8..12]);
        Assert.Equal([0, 0, 255, 255], made.Pixels[^4..]);
    }
}
