/*
 * Defines the words of the protocol between the hub and its servers: method names, request
 * attributes, error codes, config consumers and compression kinds, plus the retry limits. The
 * strings are a contract with the other side, so constants may be renamed freely but values may
 * not. Several constants and values differ in wording, and some values differ from one another by
 * a single word, so choose by value when adding a call.
 */
namespace Ambervale.Lodestar.Constants;

/// <summary>The gateway's methods. "autorization" and "aa-item" are how the servers spell them.</summary>
public static class NetworkMethods
{
    public const string EXAMPLE_SDK_METHOD = "example_sdk_method";
    public const string LOGIN_METHOD = "login";
    public const string CREATE_WITH_PLAYER_METHOD = "create-with-player";
    public const string SETTINGS_MANIFEST_METHOD = "get-settings-manifest";
    public const string ROLL_GACHA_METHOD = "roll-gacha";
    public const string AUTO_UPGRADE_ROAD_MAP = "auto-upgrade-road-map";
    public const string UPDATE_COLLECTION_ITEMS = "update-collection-items";
    public const string COLLECTION_CLAIM_LEVEL_REWARD = "collection-claim-level-reward";
    public const string COLLECTION_ITEM_VIEWED = "collection-item-viewed";
    public const string COLLECTION_VIEWED = "collection-viewed";
    /// <summary>
    /// The daily quest methods are separate from UPDATE_QUEST_PROGRESS and CLAIM_QUEST_REWARD
    /// further down; their values differ only by "daily".
    /// </summary>
    public const string UPDATE_DAILY_QUEST_PROGRESS = "update-daily-quest-progress";
    public const string CLAIM_DAILY_QUEST_REWARD = "claim-daily-quest-reward";
    public const string CLAIM_DAILY_QUEST_EXPERIENCE_REWARD = "claim-daily-quests-experience-reward";
    public const string GET_UPDATES = "get-updates";
    /// <summary>
    /// Registration goes out as "set-credentials", which is the name to search for in traffic or
    /// server logs.
    /// </summary>
    public const string REGISTER_AV_ACCOUNT = "set-credentials";
    public const string LOGIN_BY_CREDENTIALS = "login-by-credentials";
    public const string CLAIM_REGISTRATION_REWARD = "claim-registration-reward";
    public const string UPDATE_PLAYER_NAME = "update-player-name";
    public const string CLAIM_ADVERTISING = "claim-advertising";
    public const string CLAIM_AD_PROGRESSBAR_REWARD = "claim-ad-progressbar-reward";
    public const string EXECUTE_TUTORIAL_ACTION = "tutorial-action";
    public const string GET_ACCOUNT_MODEL = "get-account-model";
    public const string CONFIRM_EMAIL = "confirm-email";
    public const string RESEND_CONFIRM_EMAIL_CODE = "resend-email-confirmation-code";
    public const string SEND_REFRESH_PASSWORD_CODE_BY_EMAIL = "send-refresh-password-code-by-email";
    public const string UPDATE_PASSWORD_WITH_REFRESH_CODE_BY_EMAIL = "update-password-with-refresh-code-by-email";
    public const string GET_GAME_STATE = "get-game-state";
    public const string UPDATE_QUEST_PROGRESS = "update-quest-progress";
    public const string CLAIM_QUEST_REWARD = "claim-quest-reward";
    public const string SET_LOCALE_METHOD = "set-locale";
    public const string CLAIM_APP_INSTALL_REWARD_METHOD = "claim-app-install-reward";
    public const string SUPPORT_REQUEST_METHOD = "support-request";
    /// <summary>
    /// Differs from SET_PROFILE_AVATAR, whose value is the shorter "set-avatar"; matching by prefix
    /// would confuse the two.
    /// </summary>
    public const string SET_AVATAR_SLOTS = "set-avatar-slots";
    public const string UPGRADE_AVATAR_ITEM = "upgrade-aa-item";
    public const string SET_AVATAR_ITEM_FAVORITE_STATUS = "set-item-is-favorite";
    public const string MARK_ITEMS_AS_VIEWED = "mark-items-as-viewed";
    public const string MINT_NFT_AVATAR_ITEM = "mint-avatar-item-to-nft";
    public const string CREATE_AUTHORIZATION_CODE = "create-autorization-code";
    /// <summary>
    /// Three level rewards have similar names: "claim-level-reward" for the profile,
    /// "claim-clicker-level-reward" for the clicker and "collection-claim-level-reward" for a
    /// collection.
    /// </summary>
    public const string PROFILE_LEVEL_CLAIM_REWARD = "claim-level-reward";
    public const string SET_PROFILE_FRAME = "set-frame";
    public const string SET_PROFILE_AVATAR = "set-avatar";
    public const string SEND_CLICKS = "register-clicks";
    public const string CLAIM_CLICKER_POINT_REWARDS = "claim-clicker-points-rewards";
    public const string CLAIM_CLICKER_LEVEL_REWARD = "claim-clicker-level-reward";
    /// <summary>
    /// Methods with the "rg-" prefix concern the generator's rewards. Paying and watching an
    /// advertisement are separate calls, BUY_FAST_REWARDS and BUY_FAST_REWARDS_WITH_AD.
    /// </summary>
    public const string GET_GENERATOR_REWARDS_PLAN = "rg-get-reward-plan";
    public const string CLAIM_GENERATOR_REWARDS = "rg-claim-reward";
    public const string BUY_FAST_REWARDS = "rg-claim-fast-rewards";
    public const string BUY_FAST_REWARDS_WITH_AD = "rg-claim-ads-fast-rewards";
    public const string DELETE_ACCOUNT = "delete-account";
    public const string GET_INBOX_MESSAGES = "im-get-messages";
    public const string READ_INBOX_MESSAGE = "im-mark-as-viewed";
    public const string DELETE_INBOX_MESSAGE = "im-delete";
    /// <summary>
    /// Goes out as "im-clean" and names no single message, unlike DELETE_INBOX_MESSAGE, which is
    /// "im-delete".
    /// </summary>
    public const string DELETE_ALL_READ_INBOX_MESSAGE = "im-clean";
    public const string CLAIM_INBOX_MESSAGE_REWARD = "im-claim-message-reward";
    public const string CLAIM_ALL_INBOX_MESSAGE_REWARDS = "im-claim-all-rewards";
    public const string GET_PLAYER_METHOD = "get-player";
}

/// <summary>What the transport adds to a request.</summary>
public static class AttributeNames
{
    public const string ACCESS_TOKEN = "accessToken";
    public const string GAME_ID = "gameId";
    public const string MAIN_TOKEN = "mainToken";
    public const string PLAYER_ID = "playerId";
    public const string DEVICE_INFO = "deviceInfo";
    /// <summary>
    /// The attribute is the plural "versions"; MODEL_VERSION is a separate attribute.
    /// </summary>
    public const string VERSION = "versions";
    public const string CONFIG_SETTINGS = "settings";
    public const string MODEL_VERSION = "modelVersion";
    public const string HOST_PLAYER_ID = "hostPlayerId";
    public const string CHANGE_ENTRY_POINT = "changeEntryPoint";
    /// <summary>
    /// Starts with a capital, unlike the other attributes, and must keep it wherever names are
    /// compared by case.
    /// </summary>
    public const string TRACE_ID = "TraceId";
}

public static class NetworkConstants
{
    /// <summary>
    /// Bounds the retries; raising it together with DELAY_PER_TRY multiplies the longest wait
    /// before a failure is reported.
    /// </summary>
    public const int MAX_RETRY_COUNT = 3;
    public const int DELAY_PER_TRY = 5000;
}

/// <summary>Why a server refused.</summary>
public static class ErrorCodeConstants
{
    /// <summary>
    /// The double S is part of the value that is compared with the server's code; correcting the
    /// spelling here alone would stop the match.
    /// </summary>
    public const string MODEL_VERSION_MISSMATCH = "MODEL_VERSION_MISSMATCH";
    public const string OUTDATED_SCHEMA_VERSION = "OUTDATED_SCHEMA_VERSION";
    public const string MAINTENANCE = "MAINTENANCE";
    public const string WRONG_CODE = "WRONG_CODE";
    /// <summary>
    /// Also the beginning of EMAIL_NOT_FOUND_RESTORE_CODE, so codes must be compared whole, not by
    /// prefix.
    /// </summary>
    public const string EMAIL_NOT_FOUND = "EMAIL_NOT_FOUND";
    public const string EMAIL_NOT_FOUND_RESTORE_CODE = "EMAIL_NOT_FOUND_RESTORE_CODE";
    public const string DOCUMENT_WAS_DELETED = "DOCUMENT_WAS_DELETED";
}

/// <summary>Whom configs are made for.</summary>
public static class Consumers
{
    public const string CLIENT = "client";
    /// <summary>
    /// Begins with the value of CLIENT, so consumers too must be compared whole.
    /// </summary>
    public const string CLIENT_BUNDLE = "clientBundle";
    public const string META = "meta";
    public const string ACCOUNT = "account";
    public const string GATEWAY = "gateway";
}

/// <summary>
/// Compression kinds include "json" beside "gzip", so code that picks a decoder must handle both
/// values.
/// </summary>
public static class Compressions
{
    public const string JSON = "json";
    public const string GZIP = "gzip";
}
