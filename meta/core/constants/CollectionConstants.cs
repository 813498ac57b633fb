/*
 * Supplies the fixed vocabulary of the card collection: level bounds, rarities and their order,
 * merge rules and currency ids. RarityWeights is the one piece with structure; it turns rarity
 * names into integers so that they can be compared. The rest are literals that must match configs
 * and server data.
 */
namespace Ambervale.Lodestar.Constants;

public static class CollectionConstants
{
    public const string ALL_FILTER_ID = "all";
    public const string ALL_FILTER_PREVIEW_ASSET_PATH = "all";
    public const int MAX_COLLECTION_LEVEL = 5;
    /// <summary>
    /// Lies below FIRST_COLLECTION_LEVEL, so -1 cannot be mistaken for a real level in the range 1
    /// to 5. Code that does arithmetic on levels must test for it first: adding 1 gives 0, not the
    /// first level.
    /// </summary>
    public const int DEFAULT_COLLECTION_LEVEL = -1;
    public const int FIRST_COLLECTION_LEVEL = 1;
    public const string CARD_ITEM_TYPE = "card";
}

/// <summary>
/// Rarity names double as keys of RarityWeights, so a new rarity needs both a constant and a
/// weight. Compare weights, not strings: "epic" weighs 3 and "rare" 2, though alphabetically "epic"
/// comes first. Lookup is case-sensitive, and the indexer throws KeyNotFoundException for a name
/// that is not listed.
/// </summary>
public static class RarityConstants
{
    public const string FRAME_COLOR_LABEL = "frame";
    public const string PARTICLE_COLOR_LABEL = "particles";
    public const string TEXT_COLOR_LABEL = "text";
    public const string COMMON = "common";
    public const string UNCOMMON = "uncommon";
    public const string RARE = "rare";
    public const string EPIC = "epic";
    public const string LEGENDARY = "legendary";

    /// <summary>The rarer, the heavier.</summary>
    public static readonly IReadOnlyDictionary<string, int> RarityWeights = new Dictionary<string, int>
    {
        [""] = -1,
        [COMMON] = 0,
        [UNCOMMON] = 1,
        [RARE] = 2,
        [EPIC] = 3,
        [LEGENDARY] = 4,
    };
}

/// <summary>Which cards may be merged into one.</summary>
public static class MergeConstants
{
    /// <summary>
    /// "same" is also the value of LEVEL_RULE_SAME and RARITY_RULE_SAME, and "samePlus" is shared
    /// by the level and rarity rules. The string alone does not say which rule it belongs to; the
    /// field it was read from does.
    /// </summary>
    public const string MERGE_TYPE_SAME = "same";
    public const string MERGE_TYPE_SAME_COLLECTION = "sameCollection";
    public const string MERGE_TYPE_ANY = "any";
    public const string LEVEL_RULE_SAME = "same";
    public const string LEVEL_RULE_SAME_PLUS = "samePlus";
    public const string RARITY_RULE_SAME = "same";
    public const string RARITY_RULE_SAME_PLUS = "samePlus";
}

/// <summary>
/// Currency ids are separate from ad types even where the text agrees: ADV_GACHA equals
/// AdConstants.ADV_GACHA_AD_TYPE, whereas ADV_FAST_REWARD is "adFR" and its ad type is
/// "adsFastRewardsRG".
/// </summary>
public static class CurrenciesConstants
{
    public const string TICKETS = "tickets";
    public const string FREE_GACHA = "freeGacha";
    public const string ADV_GACHA = "advGacha";
    public const string RARE_TICKETS = "rareTickets";
    public const string EPIC_TICKETS = "epicTickets";
    public const string FIAT_AVMT = "AVMT";
    public const string ADV_FAST_REWARD = "adFR";
}
