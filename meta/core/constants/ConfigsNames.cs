/*
 * Lists the keys under which remote configs are looked up, together with the parts from which some
 * of those keys are built. Most code would take a constant directly; GetRewardConfigNameByRewardId
 * instead composes a key from a reward id, the separator and the postfix.
 * GetAddressableCatalogPlatformName picks the platform name for the content catalogue. Key
 * spelling is irregular in case and in number, so copy a constant instead of guessing a key from
 * its neighbours.
 */
namespace Ambervale.Lodestar.Constants;

/// <summary>The keys of the hub's remote configs.</summary>
public static class ConfigsNames
{
    public const string RARITY = "rarity";
    public const string CARDS_UI = "cardsUI";
    public const string FRAME_UI = "frameUI";
    public const string CARD_ITEM = "card__items";
    public const string COLLECTIONS_UI = "collectionsUI";
    public const string COLLECTIONS = "collections";
    public const string GACHIES = "gachies";
    /// <summary>
    /// Ends in "Ui", while keys such as "cardsUI" and "collectionsUI" end in "UI". A case-sensitive
    /// lookup treats these as different, so the suffix cannot be normalised on one side only.
    /// </summary>
    public const string GACHIES_UI = "gachiesUi";
    public const string COLLECTION_SETTINGS = "collectionSettings";
    public const string DAILY_QUESTS = "quests__daily";
    public const string QUEST_UI = "quests__ui";
    public const string SINGLE_QUESTS = "quests__single";
    /// <summary>
    /// Easily confused with DAILY_QUESTS: "dailyQuests" is the settings key, "quests__daily" the
    /// key of the quests themselves.
    /// </summary>
    public const string DAILY_QUEST_SETTINGS = "dailyQuests";
    /// <summary>
    /// This key and REWARDS_COMMON have the shape that GetRewardConfigNameByRewardId produces, a
    /// first word, "__" and "rewards". Changing either one, or the parts of the pattern, separates
    /// the constant from the computed name. Note the singular "quest" here against "quests" in the
    /// quest tables.
    /// </summary>
    public const string REWARDS_QUESTS = "quest__rewards";
    public const string REWARDS_COMMON = "common__rewards";
    public const string PREVIEW_UI = "previewUI";
    public const string ERROR_CODES = "errorCodes";
    public const string GAME_SETTINGS = "gameSettings";
    public const string LOCALIZATION_SETTINGS = "localizationSettings";
    public const string AD_SETTINGS = "adSettings";
    public const string DMP_SETTINGS = "dmpSettings";
    public const string ADVERTISING = "advertisings";
    public const string FETCH = "fetch";
    public const string BUFFS_ITEMS = "buff__items";
    public const string BUFF_STATISTIC_UI = "buffStatisticUI";
    public const string PROPERTY_BUFFS = "property__buffs";
    public const string ITEMS_UI = "itemsUI";
    public const string AB_TEST_CLIENT_DATA = "abTestClientData";
    public const string SOUND_EVENTS = "soundEvents";
    public const string TUTORIALS = "tutorials";
    public const string TUTORIALS_UI = "tutorialsUI";
    public const string COMING_SOON_COLLECTIONS_UI = "collectionComingSoonUI";
    public const string ADDRESSABLE_CATALOG_LINKS = "addressableCatalogLinksWithEngineVersions";
    public const string PROFILE_CONSTANTS = "profileConstants";
    public const string NOTIFICATIONS = "notifications";
    public const string GAME_EVENTS = "gameEvents2";
    public const string GAME_EVENTS_UI = "gameEventsUI";
    public const string GAMES_UI = "gamesUI";
    public const string CERT_ITEMS = "cert__items";
    public const string PROMO_CODE_ITEMS_UI = "promoCodeItemsUI";
    /// <summary>
    /// The key does not resemble the constant: games are read from "proposedAppsForInstall", while
    /// their look has its own key, GAMES_UI.
    /// </summary>
    public const string GAMES = "proposedAppsForInstall";
    public const string AVATAR_ANIMATIONS_CONFIGURATION = "avatarAnimationsConfiguration";
    /// <summary>
    /// The shorter key "avatarItemsConfiguration" belongs to the UI config; the items themselves
    /// are under "avatarAppearance__items" in AVATAR_ITEMS_CONFIGURATION. Swapping the two
    /// constants still compiles.
    /// </summary>
    public const string AVATAR_ITEMS_UI_CONFIGURATION = "avatarItemsConfiguration";
    public const string AVATAR_ITEM_FILTERS_CONFIGURATION = "avatarItemsFilterConfiguration";
    public const string AVATAR_ITEMS_CONFIGURATION = "avatarAppearance__items";
    public const string AVATAR_SETTINGS_CONFIGURATION = "avatarSettings";
    public const string AVATAR_APPEARANCE_BUFF_MAPS = "avatarAppearanceBuffsMaps";
    public const string AVATAR_APPEARANCE_ITEMS_SETTINGS = "avatarAppearanceItemsSettings";
    public const string AVATAR_NFT_UI_SETTINGS = "avatarNftUISettings";
    public const string AVATAR_MINT_SETTING_CONFIGS = "avatarAppearanceMintSettings";
    public const string EXP_POT = "expPot__items";
    public const string EXP_POT_UI = "expPot__itemsUI";
    public const string DOMAIN_LINKS = "domainLinks";
    public const string PROFILE_LEVELS = "profileLevels";
    public const string PROFILE_LEVELS_UI = "profileLevelsUi";
    public const string PROFILE_ICONS_UI = "profileIconsUi";
    public const string PROFILE_FRAMES_UI = "profileFramesUi";
    public const string PROFILE_VISUAL = "profileVisuals";
    public const string CLICKER_LEVELS = "clickerLevels";
    public const string CLICKER_SETTINGS_UI = "clickerSettingsUI";
    public const string GENERATOR_REWARDS = "rewardsGenerator";
    public const string GENERATOR_REWARDS_UI = "rewardsGeneratorUI";
    public const string CLICKER_BUFFS_UI = "clickerBuffsUi";
    public const string INBOX_MESSAGE_TEMPLATE = "inboxMessageTemplates";
    public const string INBOX_MESSAGE_SCREEN_SETTINGS = "inboxMessageScreenSettings";
    /// <summary>
    /// Has the same value as EXP_POT, so both lead to one config. Change them together, and do not
    /// use both as cases of one switch, which would not compile.
    /// </summary>
    public const string EXP_POT_ITEMS = "expPot__items";
    public const string REFERRAL_SETTINGS = "referralSettings";
    public const string MATERIALS = "materials";
    public const string COLORS = "colors";

    /// <summary>
    /// GetAddressableCatalogPlatformName returns this value without checking the running system, so
    /// on Windows, macOS or iOS the answer is still "Android".
    /// </summary>
    public const string CATALOG_ANDROID_PLATFORM_NAME = "Android";
    public const string CATALOG_IOS_PLATFORM_NAME = "iOS";
    public const string CATALOG_WINDOWS_PLATFORM_NAME = "StandaloneWindows64";
    public const string CATALOG_OSX_PLATFORM_NAME = "StandaloneOSX";
    /// <summary>
    /// Last part of the name built by GetRewardConfigNameByRewardId. For "quest_daily_1" the method
    /// splits at underscores, keeps "quest" and appends "__" and this word, giving
    /// "quest__rewards", which is REWARDS_QUESTS. An id without an underscore is used whole, so
    /// "common" gives "common__rewards"; null or empty input gives an empty name, which callers
    /// have to handle.
    /// </summary>
    public const string REWARD_CONFIG_NAME_POSTFIX = "rewards";
    /// <summary>
    /// Two underscores, while the reward id is split at a single one. Both "quest_1" and "quest__1"
    /// therefore give "quest", but a table name that itself contains an underscore would be cut at
    /// it.
    /// </summary>
    public const string CONFIG_NAME_SEPARATOR = "__";

    /// <summary>The hub's content is made for one platform, whatever runs it.</summary>
    public static string GetAddressableCatalogPlatformName() => CATALOG_ANDROID_PLATFORM_NAME;

    /// <summary>The table that holds the reward: its id begins with the table's name.</summary>
    public static string GetRewardConfigNameByRewardId(string? rewardId) =>
        string.IsNullOrEmpty(rewardId) ? "" : rewardId.Split('_')[0] + CONFIG_NAME_SEPARATOR + REWARD_CONFIG_NAME_POSTFIX;
}
