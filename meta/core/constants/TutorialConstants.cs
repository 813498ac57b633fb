/*
 * Holds the texts by which tutorials, their states and their actions are told apart, and one table
 * that ties newer tutorial ids to older ones. SIMILAR_TUTORS takes its keys from the id constants,
 * so a changed constant moves its key along, while the older ids are written out as plain texts.
 * The table leads one way only: "avatar_tutor_1_2_10" finds "avatar_tutor", but "avatar_tutor" is
 * no key.
 */
namespace Ambervale.Lodestar.Constants;

/// <summary>Ids of tutorials, their steps and actions.</summary>
public static class TutorialConstants
{
    /// <summary>
    /// Has the same text as FINISH_STATE_ID, so a comparison can't tell the default state from the
    /// finished one, and one switch can't have a case for both.
    /// </summary>
    public const string DEFAULT_STATE_ID = "finish";
    public const string NONE_STATE_ID = "none";
    public const string START_STATE_ID = "start";
    public const string FINISH_STATE_ID = "finish";
    public const string COLLECTION_OPEN_SCREEN_STATE_ID = "open_collection_screen";
    public const string COLLECTION_STATE_ID = "open_collection";
    public const string COLLECTION_BUBBLE_STATE_ID = "collection_bubble";
    public const string TASKS_STATE_ID = "tasks";
    public const string MERGE_STATE_ID = "merge";
    public const string MERGE_SCREEN_BUBBLE = "merge_screen_bubble";
    public const string OPEN_CUSTOM_AVATAR_SCREEN = "open_custom_avatar_screen";
    public const string CLOSE_GACHA_POPUPS = "close_gacha_popups";
    public const string OPEN_PROJECT_TASK_SCREEN = "open_project_task_screen";
    public const string OPEN_PROJECT_TASK = "open_project_task";
    public const string CLOSE_GACHA_SCREEN = "close_gacha_screen";
    public const string OPEN_HUB_SCREEN = "open_hub_screen";
    public const string OPEN_GACHA_SCREEN = "open_gacha_screen";
    public const string OPEN_GACHA = "open_gacha";
    public const string OPEN_MERGE_SCREEN = "open_merge_screen";
    public const string OPEN_TASK_SCREEN = "open_task_screen";
    public const string CLOSE_MERGE_SCREEN = "close_merge_screen";
    public const string CLOSE_COLLECTION_SCREEN = "close_collection_screen";
    public const string CLICKER_CLICK_1_STATE = "click_on_avatar_1";
    public const string CLICKER_CLICK_2_STATE = "click_on_avatar_2";
    public const string CLICKER_CLICK_3_STATE = "click_on_avatar_3";
    public const string CLICKER_WAIT_CHECKPOINT_REWARD = "wait_checkpoint_reward";
    public const string CLICKER_CLICK_CHECKPOINT_REWARD = "click_checkpoint_reward";
    public const string CLICKER_GET_CHECKPOINT_REWARD = "get_checkpoint_reward";
    /// <summary>
    /// The spelling mixes underscores with a capital S in "upgradeScreen". String equality in C# is
    /// case-sensitive, so "avatar_open_upgradescreen" would be another id.
    /// </summary>
    public const string AVATAR_OPEN_UPGRADE_SCREEN = "avatar_open_upgradeScreen";
    public const string AVATAR_UPGRADESCREEN_CHOOSE_ITEMS = "avatar_upgradeScreen_choose_items";
    public const string AVATAR_UPGRADE = "avatar_upgradeScreen_upgrade";
    public const string AVATAR_UPGRADESCREEN_DESCRIPTION = "avatar_upgradeScreen_description";
    public const string NFT_OPEN_NFT_SCREEN = "nft_open_nftScreen";
    public const string COMMON_SKIP_ACTION = "skipTutor";
    public const string COMMON_CHECKPOINT_ACTION = "checkpoint";
    public const string COMMON_OLD_USER_SHORTCUT_ACTION = "oldUserShortcut";
    public const string DEFAULT_CLIENT_STEP = "defaultClient";
    public const string SKIP_TO_CHECKPOINT_STEP = "skipToScreenCheckPoint";
    public const string CLIENT_RESOLVER = "client";
    public const int SECONDS_BEFORE_FIRST_NOTICE = 30;
    /// <summary>
    /// Not a key of SIMILAR_TUTORS, although its ending looks like that of the ids which are.
    /// Reading the table by indexer with this id throws KeyNotFoundException, so look it up with
    /// TryGetValue.
    /// </summary>
    public const string BASE_TUTORIAL_ID = "base_1_2_10";
    /// <summary>
    /// A key of SIMILAR_TUTORS, where it stands for "clicker_tutor" too. If this text changes, the
    /// present one drops out of the table unless it is added to the array of older ids.
    /// </summary>
    public const string CLICKER_TUTORIAL_ID = "clicker_tutor_1_2_10";
    public const string GACHA_TUTORIAL_ID = "gacha_tutor";
    public const string MERGE_TUTORIAL_ID = "merge_tutor";
    public const string COLLECTION_TUTORIAL_ID = "collection_tutor";
    public const string AVATAR_TUTORIAL_ID = "avatar_tutor_1_2_10";
    public const string TASKS_TUTORIAL_ID = "task_tutor_1_2_10";
    public const string MARKET_TUTORIAL_ID = "market_tutor";
    public const string GAMES_TUTORIAL_ID = "games_tutor";
    public const string HUB_TUTORIAL_ID = "hub_tutor";

    /// <summary>Tutorials that were reworked, with the older ones that count as the same.</summary>
    public static readonly IReadOnlyDictionary<string, string[]> SIMILAR_TUTORS = new Dictionary<string, string[]>
    {
        [AVATAR_TUTORIAL_ID] = ["avatar_tutor"],
        [CLICKER_TUTORIAL_ID] = ["clicker_tutor"],
        [TASKS_TUTORIAL_ID] = ["task_tutor"],
    };
}
