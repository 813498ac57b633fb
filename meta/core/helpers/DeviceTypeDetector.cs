/*
 * Sorts a screen into phone or tablet by its diagonal in inches and the ratio of its sides; the
 * overload without arguments passes in the current screen.
 */
using Quarry.Engine;

namespace Ambervale.Lodestar.Helpers;

public enum DeviceTypeEnum
{
    PHONE,
    TABLET,
}

public static class DeviceTypeDetector
{
    private const float MIN_TABLET_DIAGONAL = 7;
    private const float MAX_TABLET_ASPECT_RATIO = 2;

    public static DeviceTypeEnum GetDeviceType() => GetDeviceType(Screen.Width, Screen.Height, Screen.Dpi);

    /// <summary>Tablets are large, and not as long as phones.</summary>
    public static DeviceTypeEnum GetDeviceType(float width, float height, float dpi)
    {
        var diagonal = MathF.Sqrt(width * width + height * height) / dpi;
        // Whole division drops the fraction: 2048 x 1536 gives 1 and can be a tablet, 2400 x 1080
        // gives 2 and is a phone.
        var ratio = (int)MathF.Max(width, height) / (int)MathF.Min(width, height);
        return diagonal >= MIN_TABLET_DIAGONAL && ratio < MAX_TABLET_ASPECT_RATIO ? DeviceTypeEnum.TABLET : DeviceTypeEnum.PHONE;
    }
}
