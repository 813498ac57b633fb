namespace Ambervale.Lodestar.DataModel;

public enum RewardType
{
    UNKNOWN = 0,
    EMPTY = 1,
    AV_FIAT = 2,
    CURRENCY = 3,
    ENERGY = 4,
    PROFILE_EXP = 5,
    ITEM_UNKNOWN = 6,
    ITEM_AVATAR = 7,
    ITEM_CARD = 8,
    EXP_POT = 9,
}
