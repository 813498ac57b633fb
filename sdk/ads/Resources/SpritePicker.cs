/*
 * Turns a SpriteType into a sprite for the SDK's own interface. The kind picks a PNG among the
 * embedded resources, which is decoded at the first request and then served from a static
 * dictionary.
 */
using Quarry.Engine.Drawing;
using Quarry.Engine.Ui;

namespace Ambervale.AdNetworkSDK;

internal enum SpriteType
{
    CLOSE_BUTTON = 0,
    FRAME = 1,
    ICON_BACKGROUND = 2,
    ICON_BACKGROUND_GREEN = 3,
    LOGO = 4,
    PAUSE_ICON = 5,
    PLAY_ICON = 6,
    SOUND_ON_ICON = 7,
    SOUND_OFF_ICON = 8,
    POPUP_BACKGROUND = 9,
    GIFT_ICON = 10,
}

/// <summary>The pictures of the SDK's own interface, each unpacked once.</summary>
internal static class SpritePicker
{
    private static readonly Dictionary<SpriteType, Sprite?> m_cacheDictionary = [];

    public static Sprite? PickResource(SpriteType type)
    {
        // The result is stored even when it is null, so a picture that can't be decoded isn't
        // tried again. If Resources.Bytes throws because the file is missing, nothing is stored
        // and the next call tries anew.
        if (!m_cacheDictionary.TryGetValue(type, out var sprite)) m_cacheDictionary[type] = sprite = Unpack(type);
        return sprite;
    }

    private static Sprite? Unpack(SpriteType type)
    {
        // GIFT_ICON has no arm of its own: the last one serves it, and with it any kind added
        // without a name here.
        var file = type switch
        {
            SpriteType.CLOSE_BUTTON => "closeButton",
            SpriteType.FRAME => "frame",
            SpriteType.ICON_BACKGROUND => "iconBackground",
            SpriteType.ICON_BACKGROUND_GREEN => "iconBackgroundGreen",
            SpriteType.LOGO => "logo",
            SpriteType.PAUSE_ICON => "pauseButton",
            SpriteType.PLAY_ICON => "playButton",
            SpriteType.SOUND_ON_ICON => "soundOn",
            SpriteType.SOUND_OFF_ICON => "soundOff",
            SpriteType.POPUP_BACKGROUND => "closePanelNew",
            _ => "gift",
        };
        return Picture.Decode(Resources.Bytes(file + ".png")) is { } picture ? new Sprite(picture, file) : null;
    }
}
