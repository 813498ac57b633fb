/*
 * Defines the item and weapon categories and the tests that sort items into them. Item types
 * travel through JSON under their EnumMember names, such as "armorHead" for ARMOR_HEAD. The
 * extension methods classify a type, and their versions for an ItemConfig merely pass on its type,
 * so a rule changed on ItemType holds for both.
 */
using System.Runtime.Serialization;
using Newtonsoft.Json;
using Newtonsoft.Json.Converters;

namespace AV.Q4.Shared.Configs.Items;

[JsonConverter(typeof(StringEnumConverter))]
public enum ItemType
{
    /// <summary>
    /// Zero is also what a property holds when its record names no type.
    /// </summary>
    [EnumMember(Value = "resource")] RESOURCE,
    [EnumMember(Value = "food")] FOOD,
    [EnumMember(Value = "armorHead")] ARMOR_HEAD,
    [EnumMember(Value = "armorTorso")] ARMOR_TORSO,
    [EnumMember(Value = "armorLegs")] ARMOR_LEGS,
    [EnumMember(Value = "armorFeet")] ARMOR_FEET,
    [EnumMember(Value = "armorHands")] ARMOR_HANDS,
    [EnumMember(Value = "weaponClub")] WEAPON_CLUB,
    [EnumMember(Value = "weaponRifle")] WEAPON_RIFLE,
    [EnumMember(Value = "weaponFists")] WEAPON_FISTS,
    [EnumMember(Value = "weaponShotgun")] WEAPON_SHOTGUN,
    [EnumMember(Value = "weaponPistol")] WEAPON_PISTOL,
    [EnumMember(Value = "bag")] BAG,
    [EnumMember(Value = "weaponClubTool")] WEAPON_CLUB_TOOL,
    [EnumMember(Value = "craftBonusResource")] CRAFT_BONUS_RESOURCE,
    [EnumMember(Value = "craftHolidayResource")] CRAFT_HOLIDAY_RESOURCE,
}

/// <summary>
/// Values do not line up with ItemType: WEAPON_CLUB is 7 there and CLUB is 2 here, so convert with
/// GetWeaponType and not with a cast.
/// </summary>
public enum WeaponType
{
    FIST,
    RIFLE,
    CLUB,
    SHOTGUN,
    PISTOL,
}

public enum WeaponTargetingType
{
    SINGLE_TARGET,
    BASIC_AOE,
    THROUGH_AOE,
}

/// <summary>How an item reached the player.</summary>
[Flags]
public enum ItemGatheringType
{
    NONE = 0,
    DEFAULT_ITEM = 1,
    LOCATION_CHEST_REWARD = 2,
    HOME_CHEST = 4,
    LOCATION_GUARANTEE_REWARD = 8,
    LOCATION_ITEM = 16,
    ENEMY_DROP = 32,
    CRAFTED_ITEM = 64,
    IAP_ITEM = 128,
    /// <summary>
    /// All bits are set, so it also covers flags added later; 3 would be DEFAULT_ITEM and
    /// LOCATION_CHEST_REWARD together.
    /// </summary>
    ALL = -1,
}

public static class ItemConfigExtensions
{
    // The bag lies between the weapons, so ranges of values tell nothing.
    public static bool IsWeapon(this ItemType type) => type.IsMeleeWeapon() || type.IsRangeWeapon();

    public static bool IsMeleeWeapon(this ItemType type) => type is ItemType.WEAPON_CLUB or ItemType.WEAPON_FISTS or ItemType.WEAPON_CLUB_TOOL;

    public static bool IsRangeWeapon(this ItemType type) => type is ItemType.WEAPON_RIFLE or ItemType.WEAPON_SHOTGUN or ItemType.WEAPON_PISTOL;

    /// <summary>
    /// Depends on the enum's order: the five armour types are 2 to 6, so a new one must be declared
    /// between ARMOR_HEAD and ARMOR_HANDS to count.
    /// </summary>
    public static bool IsArmor(this ItemType type) => type is >= ItemType.ARMOR_HEAD and <= ItemType.ARMOR_HANDS;

    public static bool IsFood(this ItemType type) => type == ItemType.FOOD;

    public static bool IsResources(this ItemType type) => type == ItemType.RESOURCE;

    public static bool IsBag(this ItemType type) => type == ItemType.BAG;

    /// <summary>
    /// WEAPON_CLUB_TOOL is a melee weapon but gives false here.
    /// </summary>
    public static bool IsBreakableWeapon(this ItemType type) => type == ItemType.WEAPON_CLUB;

    public static bool IsWeapon(this ItemConfig config) => config.type.IsWeapon();

    public static bool IsArmor(this ItemConfig config) => config.type.IsArmor();

    public static bool IsFood(this ItemConfig config) => config.type.IsFood();

    public static bool IsResources(this ItemConfig config) => config.type.IsResources();

    public static bool IsBag(this ItemConfig config) => config.type.IsBag();

    public static bool IsBreakableWeapon(this ItemConfig config) => config.type.IsBreakableWeapon();

    public static bool IsStackable(this ItemConfig config) => config.maxStackSize > 1;

    /// <summary>
    /// A tool counts as a club. The config's class does not guarantee its type, so a type that is
    /// no weapon ends in the exception; a new weapon type needs a case here.
    /// </summary>
    public static WeaponType GetWeaponType(this WeaponItemConfig config) => config.type switch
    {
        ItemType.WEAPON_CLUB or ItemType.WEAPON_CLUB_TOOL => WeaponType.CLUB,
        ItemType.WEAPON_RIFLE => WeaponType.RIFLE,
        ItemType.WEAPON_FISTS => WeaponType.FIST,
        ItemType.WEAPON_SHOTGUN => WeaponType.SHOTGUN,
        ItemType.WEAPON_PISTOL => WeaponType.PISTOL,
        _ => throw new NotSupportedException("Unsupported weapon type: " + config.type),
    };

    public static string ToServerString(this ItemType type) => EnumStrings.Of(type, "Unsupported item type: ");
}
