namespace Ambervale;

/// <summary>
/// Groups of windows, each with its own order of going back. Configs store the numbers, so new ones go to the end.
/// </summary>
public enum Controllers
{
    NONE,
    SCREENS_CONTROLLER,
    POPUPS_CONTROLLER,
    MENU_CONTROLLER,
    MAIN_CONTROLLER,
    PROFILE_CONTROLLER,
    EVENTS_CONTROLLER,
    QUESTS_CONTROLLER,
    HELP_CONTROLLER,
    ACCOUNT_CONTROLLER,
    COLLECTION_CONTROLLER,
    AVATAR_CONTROLLER,
    MERGE_CONTROLLER,
    GACHA_CONTROLLER,
}
