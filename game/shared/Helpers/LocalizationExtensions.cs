/*
 * Builds the table and key under which a text is found, for items, entities, places and offers.
 * Objects with a key or id in a table of their own use it as it is. Those named in the game's data
 * go through TitleOf, which forms a key in the UI table and carries the plain text along. Each
 * call makes a new LocalizedString.
 */
using Quarry.Engine;

namespace AV.Q4.Shared.Extension;

/// <summary>Which table and key the texts of the game's objects have.</summary>
public static class LocalizationExtensions
{
    public const string UI_TABLE = "UI";
    public const string ENTITIES_TABLE = "Entities";
    public const string ITEMS_TABLE = "Items";
    public const string QUEST_TABLE = "Quests";
    public const string ENEMIES_TABLE = "Enemies";
    public const string LOCATIONS_TABLE = "Locations";

    public static LocalizedString PlayerName => CreateStringUI("user_name");

    public static LocalizedString GetLocalizedTitle(this ItemConfig item) => CreateString(ITEMS_TABLE, item.titleLocKey);

    public static LocalizedString GetLocalizedTitle(this IAbilityConfig ability) => CreateString("Abilities", ability.titleLocKey);

    public static LocalizedString GetLocalizedDescription(this ItemConfig item) => CreateString(ITEMS_TABLE, item.descriptionLocKey);

    /// <summary>
    /// Shares a table with the craft machines below, so an entity's configName and a machine's id
    /// must not clash unless they mean the same text.
    /// </summary>
    public static LocalizedString GetLocalizedTitle(this IReadOnlyUpgradableEntity entity) => CreateString(ENTITIES_TABLE, entity.configName);

    public static LocalizedString GetLocalizedTitle(this CraftMachineConfig machine) => CreateString(ENTITIES_TABLE, machine.id);

    public static LocalizedString GetLocalizedTitle(this LocationConfig location) => CreateString(LOCATIONS_TABLE, location.id);

    /// <summary>
    /// The key follows the name of the enum member, so renaming one means renaming its text: a
    /// member EASY would give gameMode_easy. The invariant lower case keeps the key the same under
    /// every device language.
    /// </summary>
    public static LocalizedString GetLocalizedTitle(this LocationDifficultType difficult) =>
        CreateStringUI("gameMode_" + difficult.ToString().ToLowerInvariant());

    public static LocalizedString GetLocalizedTitle(this ShopCategoryConfig category) => TitleOf("shop", category.id, category.title);

    public static LocalizedString GetLocalizedTitle(this BaseBundleConfig bundle) => TitleOf("bundle", bundle.id, bundle.title);

    public static LocalizedString GetLocalizedTitle(this CurrencyConfig currency) => TitleOf("currency", currency.id, currency.title);

    public static LocalizedString GetLocalizedTitle(this HolidayConfig holiday) => TitleOf("holiday", holiday.id, holiday.title);

    /// <summary>
    /// The suffix keeps the description apart from the title: an id of winter gives holiday_winter
    /// for the title and holiday_winter_info here.
    /// </summary>
    public static LocalizedString GetLocalizedDescription(this HolidayConfig holiday) =>
        TitleOf("holiday", holiday.id + "_info", holiday.description);

    /// <summary>Looks have names only within the thing that wears them.</summary>
    public static LocalizedString GetLocalizedSkinTitle(string entity, UpgradableSkin skin) => TitleOf("skin", $"{entity}_{skin.index}", skin.title);

    /// <summary>
    /// The index comes from the caller and becomes part of the key, so it has to be counted the
    /// same way as in the text table.
    /// </summary>
    public static LocalizedString GetLocalizedLevelDescription(string entity, int index, UpgradableLevel level) =>
        TitleOf("level", $"{entity}_{index}", level.description);

    public static LocalizedString CreateString(string table, string entry) => new(table, entry);

    public static LocalizedString CreateString(string table, string entry, string argument) => new(table, entry, argument);

    public static LocalizedString CreateStringUI(string entry) => new(UI_TABLE, entry);

    public static LocalizedString CreateStringUI(string entry, string argument) => new(UI_TABLE, entry, argument);

    /// <summary>
    /// The number is turned into plain digits without group separators: 1500 becomes 1500, not
    /// 1,500.
    /// </summary>
    public static LocalizedString CreateStringUI(string entry, int argument) => new(UI_TABLE, entry, argument.ToString());

    /// <summary>What the game's data names in plain words, in every language that has words for it.</summary>
    private static LocalizedString TitleOf(string kind, string id, string title) => new(UI_TABLE, $"{kind}_{id}") { Otherwise = title };
}
