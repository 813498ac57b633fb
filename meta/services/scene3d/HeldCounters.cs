using Ambervale.Lodestar.Services.Network;

namespace Ambervale.Lodestar.Services.CombineSubscriptionServices;

/// <summary>Counters stand still, and new collections wait, while rewards are on their way to the player.</summary>
public static class HeldCounters
{
    private static readonly string[] s_gates =
    [
        ReactiveFlagConstants.CAN_CHANGE_TICKETS_COUNT, ReactiveFlagConstants.CAN_CHANGE_AV_FIAT_COUNT,
            ReactiveFlagConstants.CAN_CHANGE_PROFILE_EXP_COUNT,
        ReactiveFlagConstants.CAN_CHANGE_PROFILE_LVL_COUNT, ReactiveFlagConstants.CAN_SHOW_NEW_COLLECTION_POPUP,
    ];

    /// <summary>Keeps the counters as they are until the returned object is disposed.</summary>
    public static IDisposable HoldCounters(this ICombineSubscriptionService gates) => gates.Close(s_gates);

    /// <summary>Holds the counters until the answer has been dealt with. Whoever shows the reward then holds them on.</summary>
    public static void HandleClaim(this ICommandHandler commands, ICombineSubscriptionService gates, BaseMetaCommand claim,
        Action<BaseMetaCommand> answered)
    {
        var held = gates.HoldCounters();
        commands.HandleCommand(claim, answer =>
        {
            using (held) answered(answer);
        });
    }
}
