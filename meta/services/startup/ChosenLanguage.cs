using Quarry.Engine;
using Quarry.Engine.Files;

namespace Ambervale.Lodestar;

/// <summary>What the player chose in the hub's own settings, which may be a language that the host lacks. A choice in the host's settings ends it.</summary>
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
