namespace Ambervale.Lodestar.DataModel;

/// <summary>How far a reward on the way is.</summary>
public enum RewardStatus
{
    UNAVAILABLE = 0,
    AVAILABLE = 1,
    REWARDED = 2,
}
