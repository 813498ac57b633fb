using Quarry.Engine.Files;

namespace Ambervale.Lodestar;

/// <summary>Whether the player wants to hear the hub's sounds and its music. The host can silence both, but not switch on what is off here.</summary>
public static class ChosenSounds
{
    private const string SOUND_KEY = "lodestar/sound";
    private const string MUSIC_KEY = "lodestar/music";

    public static bool Sound
    {
        get => Preferences.GetInt(SOUND_KEY, 1) != 0;
        set => Set(SOUND_KEY, value);
    }

    public static bool Music
    {
        get => Preferences.GetInt(MUSIC_KEY, 1) != 0;
        set => Set(MUSIC_KEY, value);
    }

    private static void Set(string key, bool value)
    {
        Preferences.Set(key, value ? 1 : 0);
        Preferences.Save();
    }
}
