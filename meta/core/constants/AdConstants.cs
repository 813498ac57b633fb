/*
 * Fixes the strings that tie advertisement code to configs, timers and server answers: vendor
 * names, ad types, timer ids and claim statuses. There is no logic here. The values are compared
 * as text, so a changed letter breaks the match without a compile error.
 */
namespace Ambervale.Lodestar.Constants;

/// <summary>What advertisements are watched for, and what the server answers.</summary>
public static class AdConstants
{
    public const string AVAD_VENDOR = "StravaneSDK";
    public const string FARMER_VENDOR = "farmer";
    public const string QUEST_PROGRESS_AD_TYPE = "progressbarAd";
    public const string ADV_GACHA_AD_TYPE = "advGacha";
    public const string ADV_FAST_REWARD_AD_TYPE = "adsFastRewardsRG";
    public const string ADS_CLICKER_BUFF_AD_TYPE = "adsClickerBuff";
    public const string X2_LEVEL_REWARD_AD_TYPE = "x2LevelReward";
    /// <summary>
    /// Timer ids are separate strings from the ad types and cannot be derived from them: the gacha
    /// ad type is "advGacha" but its timer is "advGachaTimer".
    /// </summary>
    public const string ADV_PROGRESSBAR_TIMER = "adProgressbarTimer";
    public const string ADV_GACHA_TIMER = "advGachaTimer";
    public const string ADV_FAST_REWARD_TIMER = "adsFRRGTimer";
    /// <summary>
    /// Same text as ADS_CLICKER_BUFF_AD_TYPE, so this id alone does not tell a timer from an ad
    /// type.
    /// </summary>
    public const string ADS_CLICKER_BUFF_TIMER = "adsClickerBuff";
    public const string CLAIM_SUCCESS_STATUS = "resolved";
    public const string CLAIM_TRY_LATER_STATUS = "tryLater";
}
