/*
 * Names the words found in quest configs: quest types, progress operators and parameter keys.
 */
namespace Ambervale.Lodestar.Constants;

public static class QuestConstants
{
    public const string SELF_GAME_ID = "self";
    public const string CONFIG_PARAM_ID_KEY = "id";
    public const string ACTIVE_GAME_EVENT_TYPE = "isActiveGameEvent";
    public const string INCREASE_PROGRESS_OPERATOR = "inc";
    public const string SET_PROGRESS_OPERATOR = "set";
    /// <summary>
    /// "daily" and "single" are also the second halves of the config keys "quests__daily" and
    /// "quests__single".
    /// </summary>
    public const string DAILY_TYPE = "daily";
    public const string SINGLE_TYPE = "single";
}
