using Quarry.Engine.Text;

namespace Ambervale.AdNetworkSDK;

internal enum FontType
{
    MAIN_FONT = 0,
}

internal static class FontPaths
{
    public const string MAIN_FONT_RESOURCE_PATH = "Inter-Light";
}

/// <summary>The typeface of the SDK's own interface, lighter than the game's, read once.</summary>
internal static class FontPicker
{
    private static readonly Dictionary<FontType, Font> m_cacheDictionary = [];

    public static Font PickResource(FontType type)
    {
        if (!m_cacheDictionary.TryGetValue(type, out var font)) m_cacheDictionary[type] = font = new Font(FontPaths.MAIN_FONT_RESOURCE_PATH);
        return font;
    }
}
