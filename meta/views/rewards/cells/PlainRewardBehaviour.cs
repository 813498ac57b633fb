namespace Ambervale.Lodestar.MVVM.Views.Popups.Reward.RewardBehaviours;

/// <summary>A reward that always looks the same: experience, energy, and what nobody knows.</summary>
public sealed class PlainRewardBehaviour : BaseRewardItemBehaviour
{
    protected override Task<bool> SetupImage(RewardEntity reward) => Task.FromResult(true);
}
