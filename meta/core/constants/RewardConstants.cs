/*
 * Turns the type and id texts of a reward into a RewardType. GetRewardType compares the type with
 * the constants first and looks at the id only for "item", where the prefix decides: "card__7"
 * gives ITEM_CARD, and "expPot__1" gives the same EXP_POT as the type "expPot" does. The arm for a
 * null or empty id must stay ahead of the prefix arms, which call StartsWith on it. Matching is
 * case-sensitive.
 */
namespace Ambervale.Lodestar.Constants;

/// <summary>What rewards are called in configs and replies.</summary>
public static class RewardConstants
{
    public const string ITEM_REWARD_TYPE = "item";
    public const string REGISTRATION_REWARD_NAME = "registration";
    public const string QUEST_EXPERIENCE_REWARD_TYPE = "dqExp";
    public const string CURRENCY_REWARD_TYPE = "currency";
    public const string CURRENCY_FIAT_REWARD_TYPE = "fiatCurrency";
    public const string UNKNOWN_REWARD_PREVIEW_ID = "UnknownQuestReward";
    /// <summary>
    /// No arm of GetRewardType names this text; like a null type, it reaches the last arm and gives
    /// RewardType.UNKNOWN.
    /// </summary>
    public const string UNKNOWN_REWARD_TYPE = "Unknown";
    public const string EMPTY_REWARD_TYPE = "Empty";
    public const string PROFILE_EXPERIENCE_REWARD_TYPE = "experience";
    public const string CLICKER_ENERGY_REWARD_TYPE = "energy";
    public const string EXP_POT_TYPE = "expPot";

    /// <summary>An item's id begins with the kind of item.</summary>
    public static RewardType GetRewardType(string? type, string? id) => type switch
    {
        EMPTY_REWARD_TYPE => RewardType.EMPTY,
        CURRENCY_FIAT_REWARD_TYPE => RewardType.AV_FIAT,
        CURRENCY_REWARD_TYPE => RewardType.CURRENCY,
        CLICKER_ENERGY_REWARD_TYPE => RewardType.ENERGY,
        PROFILE_EXPERIENCE_REWARD_TYPE => RewardType.PROFILE_EXP,
        EXP_POT_TYPE => RewardType.EXP_POT,
        ITEM_REWARD_TYPE when string.IsNullOrEmpty(id) => RewardType.ITEM_UNKNOWN,
        ITEM_REWARD_TYPE when id.StartsWith("avatarAppearance__", StringComparison.Ordinal) => RewardType.ITEM_AVATAR,
        ITEM_REWARD_TYPE when id.StartsWith("card__", StringComparison.Ordinal) => RewardType.ITEM_CARD,
        ITEM_REWARD_TYPE when id.StartsWith("expPot__", StringComparison.Ordinal) => RewardType.EXP_POT,
        _ => RewardType.UNKNOWN,
    };
}
