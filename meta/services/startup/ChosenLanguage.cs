using Quarry.Engine;
using Quarry.Engine.Files;

namespace Ambervale.Lodestar;

/// <summary>
/// What the player chose in the hub's own settings. A choice in the host's settings ends it, and so does a host that lacks the language.
/// </summary>
public static class ChosenLanguage
{
    private const string KEY = "lodestar/language";

    public static SystemLanguage? Value
    {
        get => Enum.TryParse<SystemLanguage>(Preferences.GetString(KEY, ""), out var language) && IsOffered(language) ? language : null;
        set
        {
            Preferences.Set(KEY, value?.ToString() ?? "");
            Preferences.Save();
        }
    }

    public static bool IsOffered(SystemLanguage language) => LodestarAPI.hostLanguages?.Contains(language) != false;
}
