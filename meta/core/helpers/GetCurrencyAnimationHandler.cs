namespace Ambervale.Lodestar.Helpers;

/// <summary>Lets won tickets fly to their counter, from wherever they were won.</summary>
public static class GetCurrencyAnimationHandler
{
    private static Action<List<RewardEntity>, bool>? m_startTicketAnimation;

    /// <summary>For the one component that draws the tickets.</summary>
    public static void Init(Action<List<RewardEntity>, bool> startTicketAnimation) => m_startTicketAnimation = startTicketAnimation;

    public static void StartTicketAnimation(List<RewardEntity> rewards, bool playSound = false) => m_startTicketAnimation?.Invoke(rewards, playSound);
}
