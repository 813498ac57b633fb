namespace Ambervale.Lodestar.Services.CombineSubscriptionServices;

public static class HeldCounters
{
    /// <summary>Lets all counters stand still, and new collections wait, until the rewards have flown to them.</summary>
    public static void HoldAll(this ICombineSubscriptionService gates, bool areHeld)
    {
        gates.ChangeCurrencyFlagsValue(!areHeld);
        gates.ChangeFlagValue(ReactiveFlagConstants.CAN_SHOW_NEW_COLLECTION_POPUP, !areHeld);
        gates.ChangeProfileFlagsValue(!areHeld);
    }
}
