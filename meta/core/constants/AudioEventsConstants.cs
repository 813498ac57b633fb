/*
 * Names four sound events as plain strings, which must stay equal to the names the sounds are
 * registered under.
 */
namespace Ambervale.Lodestar.Constants;

public static class AudioEventsConstants
{
    public const string OPEN_LODESTAR_SOUND_EVENT = "OpenLodestar";
    public const string BACKGROUND_MUSIC_EVENT = "BackgroundMusic";
    public const string QUEST_REWARD_CLICKED_MUSIC_EVENT = "QuestRewardClicked";
    public const string POPUP_OPEN_SOUND_EVENT = "PopupOpen";
}
