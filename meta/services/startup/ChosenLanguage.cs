using Quarry.Engine;
using Quarry.Engine.Files;

namespace Ambervale.Lodestar;

/// <summary>What the player chose in the hub's own settings. From then on the host's language is no longer the hub's.</summary>
public static class ChosenLanguage
{
    private const string KEY = "lodestar/language";

    public static SystemLanguage? Value
    {
        get => Enum.TryParse<SystemLanguage>(Preferences.GetString(KEY, ""), out var language) ? language : null;
        set
        {
            Preferences.Set(KEY, value?.ToString() ?? "");
            Preferences.Save();
        }
    }
}
