namespace Ambervale.Lodestar.MVVM.Views.MetaBanner;

/// <summary>What the banner in the host game can say.</summary>
public enum MetaBannerType
{
    WAITING_FOR_INIT,
    INIT_ERROR,
    VERSION_ERROR,
    DEFAULT,
    REWARD_AVAILABLE,
    FREE_GACHA_AVAILABLE,
    GACHA_AVAILABLE,
    COLLECTION_REWARD_AVAILABLE,
    FINAL_REWARD_CATS,
    FINAL_REWARD_KEYS,
    FINAL_REWARD_PLANETS,
    FINAL_REWARD_SERIES,
    FINAL_REWARD_VOSTREL,
    MAINTENANCE_ERROR,
}
