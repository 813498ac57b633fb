/*
 * Names the flags by which counters and one popup are held back. A value repeats its constant's
 * name, so whoever sets a flag and whoever waits for it should both use the constant.
 */
namespace Ambervale.Lodestar.Constants;

/// <summary>Gates that hold counters back while rewards fly towards them.</summary>
public static class ReactiveFlagConstants
{
    public const string CAN_CHANGE_TICKETS_COUNT = "CAN_CHANGE_TICKETS_COUNT";
    public const string CAN_CHANGE_AV_FIAT_COUNT = "CAN_CHANGE_AV_FIAT_COUNT";
    public const string CAN_CHANGE_PROFILE_EXP_COUNT = "CAN_CHANGE_PROFILE_EXP_COUNT";
    public const string CAN_CHANGE_PROFILE_LVL_COUNT = "CAN_CHANGE_PROFILE_LVL_COUNT";
    /// <summary>
    /// Gates a popup, not a counter, so it is released separately from the counts above.
    /// </summary>
    public const string CAN_SHOW_NEW_COLLECTION_POPUP = "CAN_SHOW_NEW_COLLECTION_POPUP";
}
